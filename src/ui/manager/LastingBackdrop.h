#pragma once

#include <memory>

#include "platform/animate/Tween.h"
#include "platform/draw/Texture.h"
#include "platform/interface/CanvasGroup.h"

namespace qv {

class PopupWindow;

// Keeps the screen dark between two popups, because the next one often opens only after the first has closed.
// A copy of the popup's backdrop fades out more slowly than the popup itself, and stays if another popup
// opens. The character who was speaking also fades out slowly, because they may speak in the next popup too.
class LastingBackdrop {
 public:
  void Leave(const PopupWindow& closing);
  // Keeps the backdrop until the opening popup covers it. If that popup only has a plain overlay, fades the
  // backdrop out instead.
  void HandleNextPopup(const PopupWindow& opening);
  void Drop();
  bool IsThere() const { return copy.Get(); }

  // Hides the backdrop while the background of another popup is being captured.
  void SetVisible(bool isVisible);

 private:
  void TakeOver(const Ref<CanvasGroup>& who, const SceneObject& popup);
  void FadeAway(float seconds);
  void FadeSpeaker(float seconds);

  Ref<CanvasGroup> copy;
  Ref<CanvasGroup> speaker;
  std::shared_ptr<const Texture> picture;
  Tween fading, speakerFading;
};

}  // namespace qv
