#pragma once

#include <vector>

#include "platform/animate/Gradient.h"
#include "platform/draw/Renderer.h"
#include "platform/particles/Range.h"

namespace qv {

class Sprite;

// The ground of a map: dunes or snowdrifts in rows, each with a bright crest and the shadow of the row in
// front of it. It has no far end, because each camera only draws the dunes that it can see.
class MapGround : public Renderer {
 public:
  static void Describe(ClassDescription& is);

  Bounds WorldBounds() const override;
  void Draw(Painter& painter) const override;

  Rect area{{-80, 0}, {160, 220}};  // in x and z; the last colour continues beyond it
  float spacing = 7;                // distance between two crests
  float swing = 2.4f;               // how far a crest curves forwards and backwards
  Gradient colors;                  // from the near end to the far one
  Color light{1, 1, 1, 0.2f};       // mixed into the crests; the alpha is the amount
  Color shade{0, 0, 0, 0.2f};

 private:
  float CrestAt(int crest, float x) const;
  void DrawDune(Painter& painter, int dune) const;
};

// Scatters rocks or trees over an area of the ground, in the same places on every visit. They face the
// camera, and keep a distance from the path and the landmarks. Only those near the camera are active.
class MapScatter : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void EachLateFrame() override;

  std::vector<const Sprite*> sprites;
  MaterialLink material;
  Rect area;  // in x and z
  int count = 0;
  Range size = 1;
  float tilt = 0;              // pitch of the props in degrees; should match that of the camera
  float clearOfWay = 0;        // distance from x = 0 that is kept free for the path
  Ref<SceneObject> landmarks;  // parent of the objects to keep a distance from
  float clearOfLandmarks = 0;
  int order = 0;
  int seed = 1;

 private:
  bool IsFree(vec3 place) const;

  static constexpr float STRETCH = 40;
  std::vector<Ref<SceneObject>> stretches;  // sections of the path, each the parent of the props there
};

}  // namespace qv
