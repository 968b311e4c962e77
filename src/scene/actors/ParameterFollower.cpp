/*
 * Reads an animator parameter in each late frame and turns it into a local offset and rotation.
 */
#include "scene/actors/ParameterFollower.h"

#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"

namespace qv {

void ParameterFollower::Describe(ClassDescription& is) {
  using Self = ParameterFollower;
  is.Named("ParameterFollower");
  is.Field("animator", &Self::animator);
  is.Field("parameter", &Self::parameter);
  is.Field("shift", &Self::shift);
  is.Field("turn", &Self::turn);
}

void ParameterFollower::EachLateFrame() {
  if (!animator) return;
  const float value = animator->Get(parameter);
  // Counts from home, so offsets don't add up over frames: a shift of 2 and a value of 0.5 give
  // home + 1 each time.
  Place().SetLocalPosition(home + shift * value);
  Place().SetLocalAngles({0, 0, turn * value});
}

}  // namespace qv
