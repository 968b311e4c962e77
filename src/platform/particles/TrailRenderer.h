#pragma once

#include <vector>

#include "platform/animate/Curve.h"
#include "platform/animate/Gradient.h"
#include "platform/draw/Renderer.h"

namespace qv {

class Sprite;

// Draws a ribbon behind a moving object, such as a missile. The ribbon vanishes from its oldest end.
class TrailRenderer : public Renderer {
 public:
  static void Describe(ClassDescription& is);

  float time = 0.5f;  // seconds until each point of the trail vanishes
  float width = 0.2f;
  Curve widthOverLength{1};  // from the object (0) to the trail's end (1)
  Gradient colorOverLength;
  Color color{1, 1, 1, 1};
  float distance = 0.05f;          // the minimum distance between two points of the trail
  const Sprite* sprite = nullptr;  // stretched over the whole trail; plain colour if null
  bool additive = false;           // blends additively, unless a material is set
  bool draws = true;               // if false, the trail stops growing and vanishes
  bool destroysItself = false;     // destroys its object once the trail has vanished

  // Removes the trail, for example before the object jumps to another position.
  void Clear();

  // The number of points in the trail, including the object's current position.
  int PointCount() const { return static_cast<int>(points.size()); }

  Bounds WorldBounds() const override;
  void Draw(Painter& painter) const override;
  void EachLateFrame() override;

 protected:
  void ActivationChanged() override;

 private:
  struct Point {
    vec3 place;
    float age;
  };

  std::vector<Point> points;  // the oldest first; the last one is the object's current position
};

}  // namespace qv
