#pragma once

#include <optional>

#include "platform/object/Component.h"

namespace qv {

// Keeps its object as far from another one as it stood when it began to follow.
class FollowTargetTransform : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> toFollowTransform;
  bool isInmuneToRotations = false;  // it also keeps the angles that it had when it was made

  // Follows this object from now on.
  void ManualInitComponent(SceneObject& target);

  void WhenCreated() override;
  void EachLateFrame() override;

 private:
  std::optional<vec3> offset;
  vec3 angles{0, 0, 0};
};

// Keeps its object at a fixed distance from another one, whichever its own parent is.
class AbsoluteParentPosition : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> parent;
  vec3 offset{0, 0, 0};

  void EachFrame() override;
};

}  // namespace qv
