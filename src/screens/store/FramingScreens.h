#pragma once

#include "ui/windows/PopupWindow.h"
#include "ui/windows/QuorvaneWindowLogic.h"

// Two screens that stand around what others show.

namespace qv {

class Animator;

// The backdrop behind the popups of a mission's reward. It stays until whoever opened it closes it.
class BackgroundPopupWindowView : public PopupWindowView {
 public:
  static void Describe(ClassDescription& is);

  Ref<Animator> backgroundAnimator;  // with the triggers "Show" and "Hide"
};

class BackgroundPopUpWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);
  // It stands.
  inline static Event<> OnOpen;
  // Raised by others.
  inline static Event<> ShowBackground;
  inline static Event<> HideBackground;

  void WhenCreated() override;
  void WindowShown(Window& window) override;

  Ref<BackgroundPopupWindowView> view;
};

// The buttons around a live event.
class EventMainWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void BackButton();
  void ShopButton();
  void MoreLivesButton();
  void MemoryShardsButton();
};

}  // namespace qv
