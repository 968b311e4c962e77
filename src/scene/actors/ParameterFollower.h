#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Animator;

// Moves and rotates its object in proportion to a numeric parameter of an animator, which animator states
// can't do.
class ParameterFollower : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override { home = Place().LocalPosition(); }
  void EachLateFrame() override;

  Ref<Animator> animator;
  std::string parameter;
  vec3 shift{0, 0, 0};
  float turn = 0;  // degrees around the z axis, per unit of the parameter

 private:
  vec3 home{0, 0, 0};
};

}  // namespace qv
