/*
 * Implements small components that don't depend on each other. CounterTweener, RotateFollowingFill
 * and HideWhileLocked recompute what they show from frame to frame, while GenericCounter and
 * GoToUrl act when created or called. CounterTweener switches itself off when a count ends, and
 * SetCounter switches it on again.
 */
#include "ui/widgets/SmallWidgets.h"

#include <algorithm>

#include "core/LevelHolds.h"
#include "core/texts/Localization.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "platform/object/World.h"
#include "platform/system/Device.h"
#include "ui/input/InputManager.h"
#include "ui/windows/Window.h"

namespace qv {

void CounterTweener::Describe(ClassDescription& is) {
  is.Named("CounterTweener");
  is.Field("text", &CounterTweener::text, ClassDescription::FROM_OBJECT);
  is.Field("currentCounter", &CounterTweener::currentCounter);
  is.Field("speed", &CounterTweener::speed);
}

void CounterTweener::InitOnCounterChanged(int oldTargetCounter) {
  currentCounter = oldTargetCounter;
  Show();
}

void CounterTweener::SetCounter(int newTargetCounter) {
  // Starts from the current number, so a call during a count continues without a jump.
  fromCounter = currentCounter;
  targetCounter = newTargetCounter;
  timeCount = 0;
  SetEnabled(true);
}

void CounterTweener::EachFrame() {
  if (currentCounter == targetCounter || timeCount >= 1) return SetEnabled(false);
  timeCount = std::clamp(timeCount + Object().FrameTime() * speed, 0.0f, 1.0f);
  // Rounds up: from 0 to 10, a timeCount of 0.25 gives 3, and 10 is reached just after 0.9. From
  // 10 to 0 it gives 8, and 0 is reached at 1. Doubles hold every int exactly.
  currentCounter =
      static_cast<int>(std::ceil(std::lerp(double(fromCounter), double(targetCounter), double(timeCount))));
  if (text) text->text = (format ? format : Localization::GetNumberFormatted)(currentCounter);
}

void CounterTweener::Show() {
  if (text) text->text = ToText(currentCounter);
}

void GenericCounter::Describe(ClassDescription& is) {
  is.Named("GenericCounter");
  is.Field("uiText", &GenericCounter::uiText);
  is.Field("lockedImage", &GenericCounter::lockedImage);
  is.Field("iconImage", &GenericCounter::iconImage);
}

void GenericCounter::WhenCreated() {
  if (lockedImage) lockedImage->SetActive(false);
  Object().SetActive(false);
}

void RotateFollowingFill::Describe(ClassDescription& is) {
  is.Named("RotateFollowingFill");
  is.Field("fillImage", &RotateFollowingFill::fillImage);
}

void RotateFollowingFill::EachFrame() {
  // A quarter fill gives -90 degrees; the other two angles are kept.
  if (fillImage) Place().SetAngles({vec2(Place().Angles()), -360 * fillImage->FillAmount()});
}

void HideWhileLocked::Describe(ClassDescription& is) { is.Named("HideWhileLocked"); }

void HideWhileLocked::EachLateFrame() {
  constexpr float FADE_SECONDS = 0.15f;
  const auto* logic = Object().FindInParents<WindowLogic>();
  const Window* window = logic ? logic->GetWindow() : nullptr;
  if (window && window->Visibility() == WindowVisibility::Background) {
    // Hidden without a fade, so that a screenshot for the popup's background doesn't catch a
    // half-faded button.
    visibleFraction = 0;
    return;
  }
  const bool isLocked = LevelHolds::interfaceInput.IsHeld();
  // While the player is leaving for another scene, don't change the button. It disappears with its window.
  if (!isLocked && InputManager::backKey.IsHeld()) return;
  // A frame of 0.03 seconds changes the fraction by 0.2, so a full fade takes five.
  const float step = GetWorld().clock.realFrameTime / FADE_SECONDS;
  visibleFraction = std::clamp(visibleFraction + (isLocked ? -step : step), 0.0f, 1.0f);
}

void GoToUrl::Describe(ClassDescription& is) {
  is.Named("GoToUrl");
  is.Field("url", &GoToUrl::url);
  is.Method("GoTo", &GoToUrl::GoTo);
}

void GoToUrl::GoTo() { GetWorld().Get<Device>().OpenAddress(url); }

}  // namespace qv
