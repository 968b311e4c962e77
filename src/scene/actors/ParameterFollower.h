#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Animator;

// Shows a number of an animator, which states alone cannot: its object is shifted and turned by so much for
// each unit of it.
class ParameterFollower : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override { home = Place().LocalPosition(); }
  void EachLateFrame() override;

  Ref<Animator> animator;
  std::string parameter;
  vec3 shift{0, 0, 0};
  float turn = 0;  // degrees on the screen

 private:
  vec3 home{0, 0, 0};
};

}  // namespace qv
