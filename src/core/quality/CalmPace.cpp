/*
 * Keeps a hold on the world's calm frame pace for as long as the derived class reports that it is
 * waiting.
 */
#include "core/quality/CalmPace.h"

#include "platform/animate/AnimatorRunner.h"
#include "platform/animate/RunningTween.h"
#include "platform/screen/FramePace.h"

namespace qv {

void CalmPace::EachFrame() {
  const bool isWaiting = IsWaiting();
  // Acts only when the state changes, so a continuing wait keeps its existing hold.
  if (isWaiting != calm.IsHolding()) calm = isWaiting ? Hold(GetWorld().Get<FramePace>().calm, this) : Hold();
}

bool CalmPace::IsSomethingUnderWay() const {
  return GetWorld().Get<TweenRunner>().IsAnimating() || GetWorld().Get<AnimatorRunner>().IsAnimating();
}

}  // namespace qv
