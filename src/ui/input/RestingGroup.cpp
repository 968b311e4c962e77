#include "ui/input/RestingGroup.h"

#include <algorithm>

#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/touch/Touch.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// SECONDS_OF_REST is longer than any double click. SECONDS_BETWEEN_CLICKS is longer than the pause between
// two clicks of a player who clicks repeatedly.
constexpr double SECONDS_OF_REST = 1, SECONDS_BETWEEN_CLICKS = 0.5;

bool IsPartOf(const SceneObject& whole, const SceneObject* part) {
  while (part && part != &whole) part = part->Parent();
  return part != nullptr;
}

}  // namespace

void RestingGroup::Describe(ClassDescription& is) {
  is.Extends<CanvasGroup>();
  is.Named("RestingGroup");
}

void RestingGroup::WhenCreated() {
  // Use the event instead of checking each frame, because a click can start and end within a single frame.
  GetWorld().Get<Touch>().onDown.Subscribe(this, [this](const FingerRecord&) {
    if (IsResting()) RestFor(SECONDS_BETWEEN_CLICKS);
  });
  if (WindowManager* windows = WindowManager::Current())
    windows->OnVisibilityChanged.Subscribe(this, [this](Window&, WindowVisibility visibility) {
      if (visibility == WindowVisibility::Foreground) Rest();
    });
}

void RestingGroup::Rest() { RestFor(SECONDS_OF_REST); }

void RestingGroup::RestFor(double seconds) {
  interactable = false;
  restsUntil = std::max(restsUntil, GetWorld().clock.realTime + seconds);
}

void RestingGroup::EachFrame() {
  if (!IsResting() || GetWorld().clock.realTime < restsUntil) return;
  // Wait until all fingers that touched down on this group have been lifted. Other fingers can't press
  // anything here, and may rest on the edge of the screen for a long time.
  interactable = std::ranges::none_of(GetWorld().Get<Touch>().Fingers(), [this](const FingerRecord& finger) {
    return IsPartOf(Object(), finger->startObject.Get());
  });
}

}  // namespace qv
