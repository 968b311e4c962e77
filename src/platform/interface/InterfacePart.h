#pragma once

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class Mask;

// Settings that apply to an object on a canvas and to everything below it.
struct InheritedSettings {
  Color tint{1, 1, 1, 1};
  bool takesTouches = true;
  const Mask* mask = nullptr;  // the innermost mask around the object
  // The scale at which the object is drawn, and the point in world space that stays in place. Touches ignore
  // the scale.
  float size = 1;
  vec3 centre{0, 0, 0};

  bool operator==(const InheritedSettings&) const = default;
};

// A component that affects how a canvas is arranged, drawn or touched.
class InterfacePart : public Component {
 public:
  // Changes the settings for its object and everything below it.
  virtual void Affect(InheritedSettings&) {}

  // Positions its own rectangle or its children. Called from the top of the canvas down, before each frame is
  // drawn.
  virtual void Arrange() {}
};

}  // namespace qv
