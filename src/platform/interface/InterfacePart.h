#pragma once

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class Mask;

// What holds for an object of a canvas and for everything below it.
struct Surroundings {
  Color tint{1, 1, 1, 1};
  bool takesTouches = true;
  const Mask* mask = nullptr;  // the innermost one
  float size = 1;              // how large it is drawn, seen from a point of the world; touches do not notice
  vec3 centre{0, 0, 0};

  bool operator==(const Surroundings&) const = default;
};

// Any component that has a say in how a canvas is arranged, drawn or touched.
class InterfacePart : public Component {
 public:
  // Changes what holds for its object and everything below.
  virtual void Affect(Surroundings&) {}

  // Puts its own rectangle or its children in place. Runs from the top of the canvas down, before each
  // drawing.
  virtual void Arrange() {}
};

}  // namespace qv
