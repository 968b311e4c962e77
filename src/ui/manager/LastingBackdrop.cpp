#include "ui/manager/LastingBackdrop.h"

#include "platform/animate/Tweens.h"
#include "platform/object/World.h"
#include "ui/windows/PopupWindow.h"

namespace qv {

void LastingBackdrop::Leave(const PopupWindow& closing) {
  constexpr float SECONDS_TO_COME = 0.14f, SECONDS_TO_GO = 0.4f;
  const PopupWindowView* view = closing.PopupView();
  if (!view || !view->backdrop) return;
  Drop();
  SceneObject& popup = *closing.Instance();
  picture = closing.RenderedEffect();
  copy = World::Current().Instantiate(*view->backdrop, popup.Parent());
  copy->Object().SetActive(true);
  copy->Object().SetSiblingIndex(popup.SiblingIndex());
  copy->blocksTouch = false;
  if (picture) return FadeAway(SECONDS_TO_GO);
  // A mere shade comes as the popup's own goes: together they would be too dark.
  copy->alpha = 0;
  fading = FadeTo(copy, 1, SECONDS_TO_COME).InRealTime().Then([this] { FadeAway(SECONDS_TO_GO); });
}

void LastingBackdrop::MeetNext(const PopupWindow& opening) {
  constexpr float SECONDS_TO_RETURN = 0.1f, SECONDS_TO_MAKE_WAY = 0.2f;
  if (!copy) return;
  if (opening.Data().effect.empty()) return FadeAway(SECONDS_TO_MAKE_WAY);
  fading.Kill();
  fading = FadeTo(copy, 1, SECONDS_TO_RETURN).InRealTime();
}

void LastingBackdrop::FadeAway(float seconds) {
  fading.Kill();
  fading = FadeTo(copy, 0, seconds).Ease(IN_CUBIC).InRealTime().Then([this] { Drop(); });
}

void LastingBackdrop::Drop() {
  fading.Kill();
  SetInSight(false);
  if (copy) copy->Object().Destroy();
  copy = nullptr;
  picture = nullptr;
}

void LastingBackdrop::SetInSight(bool isInSight) {
  if (copy) copy->Object().SetActive(isInSight);
}

}  // namespace qv
