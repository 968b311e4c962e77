#pragma once

#include "ui/windows/WindowLogic.h"

namespace qv {

class Button;

// What nearly every window of the game does: its buttons rest while it comes and goes, it is heard coming and
// going, and it tells everybody. As it is, it is all the logic that a plain popup needs. Overrides call it.
class QuorvaneWindowLogic : public WindowLogic {
 public:
  static void Describe(ClassDescription& is);

  // Any such window begins to show, or to hide.
  inline static Event<WindowId> OnEnter;
  inline static Event<WindowId> OnExit;
  // Despite its name: any of its animations has started.
  inline static Event<WindowId> OnEntryAnimationEnded;
  // Its Exit animation, not the returning one, is over.
  inline static Event<WindowId> OnExitAnimationEnded;
  // A button asks for the store; whoever runs the store opens it.
  inline static Event<> OnShopOpen;

  void WindowPreShow(Window& window, bool forward) override;
  void WindowPreHide(Window& window, bool forward) override;
  void WindowAnimationStarted(Window& window, GUIAnimationContext context) override;
  void WindowAnimationEnded(Window& window, GUIAnimationContext context) override;
  void WindowShown(Window& window) override;

  // Closes this popup, as soon as the manager is ready.
  virtual void ExitButton();
  virtual void ShopOpen() { OnShopOpen(); }
  // All buttons on active objects of the window.
  virtual void DisableButtons();
  virtual void EnableButtons();

  bool enableButtonProtection = true;              // without it the window switches its buttons on by itself
  std::vector<Ref<Button>> noInteractableButtons;  // are never switched on from here
  std::string appearAudioEvent = "UI_Appear";
  std::string disappearAudioEvent = "UI_Disappear";
  bool noEntryAnimation = false;  // it is heard when it has been shown
};

}  // namespace qv
