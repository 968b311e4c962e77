/*
 * Bridges the gap between two popups with a copy of the closing popup's backdrop and with its
 * speaker. Leave() creates the copy and starts a fade that ends in Drop(), unless
 * HandleNextPopup() replaces that fade with one that keeps the copy.
 */
#include "ui/manager/LastingBackdrop.h"

#include "platform/animate/Tweens.h"
#include "platform/object/World.h"
#include "ui/layout/WideRect.h"
#include "ui/windows/PopupWindow.h"

namespace qv {

void LastingBackdrop::Leave(const PopupWindow& closing) {
  constexpr float FADE_IN_SECONDS = 0.14f, FADE_OUT_SECONDS = 0.4f;
  const PopupWindowView* view = closing.PopupView();
  if (!view || !view->backdrop) return;
  // Clears what an earlier popup left, so there is at most one copy and one speaker.
  Drop();
  SceneObject& popup = *closing.Instance();
  // Shares ownership of the captured picture, which therefore stays alive after the popup is gone.
  picture = closing.RenderedEffect();
  copy = World::Current().Instantiate(*view->backdrop, popup.Parent());
  copy->Object().SetActive(true);
  copy->Object().SetSiblingIndex(popup.SiblingIndex());
  copy->blocksTouch = false;
  TakeOver(view->speaker, popup);
  if (picture) return FadeAway(FADE_OUT_SECONDS);
  // If the popup only has a plain overlay, fade the copy in while that overlay fades out, because both
  // together would be too dark.
  copy->alpha = 0;
  // The copy is gone after 0.14 + 0.4 = 0.54 seconds. The speaker starts to fade only after the
  // first 0.14.
  fading = FadeTo(copy, 1, FADE_IN_SECONDS).InRealTime().Then([this] { FadeAway(FADE_OUT_SECONDS); });
}

// Detaches the speaking character from the closing popup, without moving them on the screen.
void LastingBackdrop::TakeOver(const Ref<CanvasGroup>& who, const SceneObject& popup) {
  speaker = who;
  if (!speaker) return;
  if (auto* place = speaker->Object().Find<WideRect>()) place->EndAllOwned(), place->SetEnabled(false);
  speaker->Object().SetParent(popup.Parent());
  speaker->Object().SetSiblingIndex(popup.SiblingIndex());
}

void LastingBackdrop::HandleNextPopup(const PopupWindow& opening) {
  constexpr float SECONDS_TO_RETURN = 0.1f, SECONDS_TO_MAKE_WAY = 0.2f;
  if (!copy) return;
  if (opening.Data().effect.empty()) return FadeAway(SECONDS_TO_MAKE_WAY);
  FadeSpeaker(SECONDS_TO_RETURN);
  // The running fade would lead to Drop(). The new one has no follow-up, so the copy stays until
  // Drop() is called from elsewhere.
  fading.Kill();
  fading = FadeTo(copy, 1, SECONDS_TO_RETURN).InRealTime();
}

void LastingBackdrop::FadeAway(float seconds) {
  fading.Kill();
  fading = FadeTo(copy, 0, seconds).Ease(IN_CUBIC).InRealTime().Then([this] { Drop(); });
  FadeSpeaker(seconds);
}

void LastingBackdrop::FadeSpeaker(float seconds) {
  speakerFading.Kill();
  if (speaker) speakerFading = FadeTo(speaker, 0, seconds).Ease(IN_CUBIC).InRealTime();
}

void LastingBackdrop::Drop() {
  fading.Kill();
  SetVisible(false);
  for (Ref<CanvasGroup>* part : {&copy, &speaker}) {
    if (*part) (*part)->Object().Destroy();
    *part = nullptr;
  }
  picture = nullptr;
}

void LastingBackdrop::SetVisible(bool isVisible) {
  for (const Ref<CanvasGroup>& part : {copy, speaker})
    if (part) part->Object().SetActive(isVisible);
}

}  // namespace qv
