#include "ui/input/RestingGroup.h"

#include <algorithm>

#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/touch/Touch.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// No double click is slower, and whoever goes on clicking clicks faster.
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
  // A click may begin and end within a frame.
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
  // A finger that came down elsewhere presses nothing here, and may lie on the screen's edge for long.
  interactable = std::ranges::none_of(GetWorld().Get<Touch>().Fingers(), [this](const FingerRecord& finger) {
    return IsPartOf(Object(), finger->startObject.Get());
  });
}

}  // namespace qv
