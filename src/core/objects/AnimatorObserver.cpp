/*
 * Polls one layer of an animator and reports when it changes to a listed state. Each frame
 * compares the state with the last one seen; a new state that is listed becomes the current state
 * and goes to the event's listeners first, then to the named calls.
 */
#include "core/objects/AnimatorObserver.h"

#include <algorithm>

#include "core/log/Debug.h"
#include "platform/describe/Describe.h"

namespace qv {

void AnimatorObserver::Describe(ClassDescription& is) {
  is.Named("AnimatorObserver");
  is.Field("animator", &AnimatorObserver::animator);
  is.Field("layerIndex", &AnimatorObserver::layerIndex);
  is.Field("states", &AnimatorObserver::states);
  is.Field("onStateChange", &AnimatorObserver::calls);
}

void AnimatorObserver::GiveUp(const char* reason) {
  Debug::LogWarning(reason);
  // Disabling the component keeps the warning from being repeated every frame.
  SetEnabled(false);
}

void AnimatorObserver::EachFrame() {
  if (!animator) return GiveUp("[AnimatorObserver] Animator == NULL");
  int layers = animator->graph ? static_cast<int>(animator->graph->layers.size()) : 0;
  if (layerIndex < 0 || layerIndex >= layers) return GiveUp("[AnimatorObserver] Invalid Layer Index");
  const std::string& state = animator->FullState(layerIndex);
  if (state == seen) return;
  // Stored before the list is checked, so going from a listed state to an unlisted one and back
  // reports the listed state again.
  seen = state;
  if (std::ranges::count(states, state) == 0) return;
  currentState = state;
  InvokeOnStateChange();
}

void AnimatorObserver::Initialize() {
  seen.clear();
  currentState.clear();
}

void AnimatorObserver::InvokeOnStateChange() {
  OnStateChange(currentState);
  for (NamedCall& call : calls) call.text = currentState;
  Make(calls, Object());
}

}  // namespace qv
