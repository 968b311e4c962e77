/*
 * Places an object at an offset from another one without making it a child. FollowTargetTransform
 * measures the offset when it is created or given a target and applies it in the late frame step,
 * while AbsoluteParentPosition takes it from a field and applies it in the normal frame step.
 */
#include "core/objects/FollowTargetTransform.h"

#include "platform/describe/Describe.h"

namespace qv {

void FollowTargetTransform::Describe(ClassDescription& is) {
  is.Named("FollowTargetTransform");
  is.Field("toFollowTransform", &FollowTargetTransform::toFollowTransform);
  is.Field("isInmuneToRotations", &FollowTargetTransform::isInmuneToRotations);
}

void FollowTargetTransform::WhenCreated() {
  angles = Place().Angles();
  if (toFollowTransform) ManualInitComponent(*toFollowTransform);
}

void FollowTargetTransform::ManualInitComponent(SceneObject& target) {
  toFollowTransform = target;
  offset = Place().Position() - target.Place().Position();
}

void FollowTargetTransform::EachLateFrame() {
  // Without a measured offset there has been no target yet, and then the rotation is left alone as
  // well.
  if (!offset) return;
  if (toFollowTransform) Place().SetPosition(toFollowTransform->Place().Position() + *offset);
  if (isInmuneToRotations) Place().SetAngles(angles);
}

void AbsoluteParentPosition::Describe(ClassDescription& is) {
  is.Named("AbsoluteParentPosition");
  is.Field("parent", &AbsoluteParentPosition::parent);
  is.Field("offset", &AbsoluteParentPosition::offset);
}

void AbsoluteParentPosition::EachFrame() {
  if (parent) Place().SetPosition(parent->Place().Position() + offset);
}

}  // namespace qv
