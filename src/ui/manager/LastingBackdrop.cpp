#include "ui/manager/LastingBackdrop.h"

#include "platform/animate/Tweens.h"
#include "platform/object/World.h"
#include "ui/windows/PopupWindow.h"

namespace qv {

void LastingBackdrop::Leave(const PopupWindow& closing) {
  constexpr float FADE_SECONDS = 0.4f;
  const PopupWindowView* view = closing.PopupView();
  if (!view || !view->backdrop) return;
  Drop();
  SceneObject& popup = *closing.Instance();
  picture = closing.RenderedEffect();
  copy = World::Current().Instantiate(*view->backdrop, popup.Parent());
  copy->Object().SetSiblingIndex(popup.SiblingIndex());
  copy->blocksTouch = false;
  FadeTo(copy, 0, FADE_SECONDS).Ease(IN_CUBIC).InRealTime().Then([this] { Drop(); });
}

void LastingBackdrop::Hold() {
  constexpr float RETURN_SECONDS = 0.1f;
  if (copy) FadeTo(copy, 1, RETURN_SECONDS).InRealTime();
}

void LastingBackdrop::Drop() {
  SetInSight(false);
  if (copy) copy->Object().Destroy();
  copy = nullptr;
  picture = nullptr;
}

void LastingBackdrop::SetInSight(bool isInSight) {
  if (copy) copy->Object().SetActive(isInSight);
}

}  // namespace qv
