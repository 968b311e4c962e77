#pragma once

#include <vector>

#include "platform/animate/Gradient.h"
#include "platform/draw/Renderer.h"
#include "platform/particles/Range.h"

namespace qv {

class Sprite;

// The ground of a map: dunes or drifts that lie one behind the other, each with a lit crest and the shade of
// the one before it. It has no far end: each camera gets the dunes before it, however long the way is.
class MapGround : public Renderer {
 public:
  static void Describe(ClassDescription& is);

  Bounds WorldBounds() const override;
  void Draw(Painter& painter) const override;

  Rect area{{-80, 0}, {160, 220}};  // in x and z; beyond it the last colour goes on
  float spacing = 7;                // from one crest to the next
  float swing = 2.4f;               // how far a crest winds to and fro
  Gradient colors;                  // from the near end to the far one
  Color light{1, 1, 1, 0.2f};       // mixed into a crest, as much as its alpha says
  Color shade{0, 0, 0, 0.2f};

 private:
  float CrestAt(int crest, float x) const;
  void DrawDune(Painter& painter, int dune) const;
};

// Strews rocks or trees over a part of the ground, the same on every visit. They stand square to the camera,
// and keep clear of the way and of the landmarks. Only those near the camera are switched on.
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
  float tilt = 0;              // the camera's
  float clearOfWay = 0;        // the way winds about x = 0, within this much
  Ref<SceneObject> landmarks;  // each object below has some room around it
  float clearOfLandmarks = 0;
  int order = 0;
  int seed = 1;

 private:
  bool IsFree(vec3 place) const;

  static constexpr float STRETCH = 40;
  std::vector<Ref<SceneObject>> stretches;  // of the way, each with what is strewn there
};

}  // namespace qv
