#pragma once

#include <optional>

#include "platform/object/Component.h"

namespace qv {

// Makes its object follow another one, keeping the offset between them.
class FollowTargetTransform : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> toFollowTransform;
  bool isInmuneToRotations = false;  // also keeps the object's initial rotation

  // Starts following this object at the current offset.
  void ManualInitComponent(SceneObject& target);

  void WhenCreated() override;
  void EachLateFrame() override;

 private:
  std::optional<vec3> offset;
  vec3 angles{0, 0, 0};
};

// Keeps its object at a fixed offset from another one, regardless of its parent in the hierarchy.
class AbsoluteParentPosition : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> parent;
  vec3 offset{0, 0, 0};

  void EachFrame() override;
};

}  // namespace qv
