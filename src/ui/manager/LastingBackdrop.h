#pragma once

#include <memory>

#include "platform/animate/Tween.h"
#include "platform/draw/Texture.h"
#include "platform/interface/CanvasGroup.h"

namespace qv {

class PopupWindow;

// Keeps the screen dark from one popup to the next, which often opens only when the first has gone: a copy of
// what lies behind a popup fades more slowly than the popup does, and waits if another one opens. So does who
// spoke in it, and may have more to say.
class LastingBackdrop {
 public:
  void Leave(const PopupWindow& closing);
  // Another popup opens: it stays until that one has covered it, or makes way for a mere shade.
  void MeetNext(const PopupWindow& opening);
  void Drop();
  bool IsThere() const { return copy.Get(); }

  // No other popup's background has it in its picture.
  void SetInSight(bool isInSight);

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
