/*
 * Blocks input to a group for a while after its contents have moved.
 */
#include "screens/store/RestingGroup.h"

#include <algorithm>

#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/touch/Touch.h"

namespace qv {

namespace {

// No double click is slower, and whoever goes on clicking clicks faster.
constexpr double SECONDS_OF_REST = 1, SECONDS_BETWEEN_CLICKS = 0.5;

}  // namespace

void RestingGroup::Describe(ClassDescription& is) {
  is.Extends<CanvasGroup>();
  is.Named("RestingGroup");
}

void RestingGroup::Rest() {
  interactable = false;
  restsUntil = GetWorld().clock.realTime + SECONDS_OF_REST;
}

void RestingGroup::EachFrame() {
  if (!IsResting()) return;
  const double now = GetWorld().clock.realTime;
  // A rest begun at 10.0 lasts until 11.0. A finger down at 10.2 changes nothing, but one at 10.8
  // extends it to 11.3.
  if (!GetWorld().Get<Touch>().Fingers().empty())
    restsUntil = std::max(restsUntil, now + SECONDS_BETWEEN_CLICKS);
  interactable = now >= restsUntil;
}

}  // namespace qv
