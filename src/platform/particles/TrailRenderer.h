#pragma once

#include <vector>

#include "platform/animate/Curve.h"
#include "platform/animate/Gradient.h"
#include "platform/draw/Renderer.h"

namespace qv {

class Sprite;

// A ribbon that an object draws behind itself, as light and missiles do. It fades from its oldest end.
class TrailRenderer : public Renderer {
 public:
  static void Describe(ClassDescription& is);

  float time = 0.5f;  // seconds until a piece of it has vanished
  float width = 0.2f;
  Curve widthOverLength{1};  // from the object (0) to the trail's end (1)
  Gradient colorOverLength;
  Color color{1, 1, 1, 1};
  float distance = 0.05f;          // the object must have moved this far before the trail takes note
  const Sprite* sprite = nullptr;  // laid along the whole trail; plain colour if there is none
  bool additive = false;           // adds light instead of covering, unless a material says otherwise
  bool draws = true;               // off: it lets what is there vanish
  bool destroysItself = false;     // its object ends when the trail has vanished again

  // Forgets what was drawn, as before the object is put somewhere else.
  void Clear();

  // How many points make up the trail, the object's own place included.
  int PointCount() const { return static_cast<int>(points.size()); }

  Bounds WorldBounds() const override;
  void Draw(Painter& painter) const override;
  void EachLateFrame() override;

 protected:
  void WorkChanged() override;

 private:
  struct Point {
    vec3 place;
    float age;
  };

  std::vector<Point> points;  // the oldest first; the last one is the object's own place
};

}  // namespace qv
