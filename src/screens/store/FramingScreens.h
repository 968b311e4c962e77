#pragma once

#include "ui/windows/PopupWindow.h"
#include "ui/windows/QuorvaneWindowLogic.h"

// Two windows that frame other content: the backdrop behind popups, and the buttons around a live event.

namespace qv {

class Animator;

// The backdrop behind the popups for a mission's reward. The code that opens it also has to close it.
class BackgroundPopupWindowView : public PopupWindowView {
 public:
  static void Describe(ClassDescription& is);

  Ref<Animator> backgroundAnimator;  // needs the triggers "Show" and "Hide"
};

class BackgroundPopUpWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);
  // Raised once the popup is open.
  inline static Event<> OnOpen;
  // Raise these events to fade the backdrop in or out.
  inline static Event<> ShowBackground;
  inline static Event<> HideBackground;

  void WhenCreated() override;
  void WindowShown(Window& window) override;

  Ref<BackgroundPopupWindowView> view;
};

// Handles the buttons around a live event.
class EventMainWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void BackButton();
  void ShopButton();
  void MoreLivesButton();
  void MemoryShardsButton();
};

}  // namespace qv
