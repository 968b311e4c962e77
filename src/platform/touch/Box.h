#pragma once

#include "platform/object/Component.h"
#include "platform/touch/BoxShape.h"

namespace qv {

// A collision box: gives its object a shape that touches and trigger volumes can hit. This only works while
// it is enabled on an active object. Enabling or disabling it takes effect immediately.
class Box : public Component {
 public:
  static void Describe(ClassDescription& is);

  vec3 centre{0, 0, 0};  // in the object's local space
  vec3 size{1, 1, 1};

  // A trigger volume, such as the reach of a bomb, detects other boxes and notifies the components of both
  // objects: see Contacts.
  bool isTrigger = false;

  // The current shape in world space.
  BoxShape Shape() const { return {centre, size, Place().Matrix()}; }
  Bounds WorldBounds() const { return Shape().AxisAlignedBounds(); }

 protected:
  void ActivationChanged() override;

 private:
  friend class Contacts;
  unsigned age = 0;       // numbers the boxes in the order in which they were first active; 0 before that
  std::size_t place = 0;  // its index among the active boxes
};

}  // namespace qv
