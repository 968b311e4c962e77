#pragma once

#include "ui/windows/WindowLogic.h"

namespace qv {

class Button;

// Base class for the logic of almost all windows. Disables the buttons while the window is being animated,
// plays sounds when it opens and closes, and raises events that any code can listen to. Simple popups can use
// this class directly. Overrides have to call the base class.
class QuorvaneWindowLogic : public WindowLogic {
 public:
  static void Describe(ClassDescription& is);

  // Raised when a window with this logic starts to open (OnEnter) or close (OnExit).
  inline static Event<WindowId> OnEnter;
  inline static Event<WindowId> OnExit;
  // Despite its name, raised when any animation of a window starts.
  inline static Event<WindowId> OnEntryAnimationEnded;
  // Raised when the animation Exit has ended, but not for ExitReturning.
  inline static Event<WindowId> OnExitAnimationEnded;
  // Raised when a button requests the shop. The PaymentsManager then opens it.
  inline static Event<> OnShopOpen;

  void WindowPreShow(Window& window, bool forward) override;
  void WindowPreHide(Window& window, bool forward) override;
  void WindowAnimationStarted(Window& window, GUIAnimationContext context) override;
  void WindowAnimationEnded(Window& window, GUIAnimationContext context) override;
  void WindowShown(Window& window) override;

  // Closes this popup as soon as the manager is ready.
  virtual void ExitButton();
  virtual void ShopOpen() { OnShopOpen(); }
  // Disable or enable all buttons on active objects of the window.
  virtual void DisableButtons();
  virtual void EnableButtons();

  bool enableButtonProtection = true;              // if false, the window has to enable its buttons itself
  std::vector<Ref<Button>> noInteractableButtons;  // never enabled by EnableButtons
  std::string appearAudioEvent = "UI_Appear";
  std::string disappearAudioEvent = "UI_Disappear";
  bool noEntryAnimation = false;  // play appearAudioEvent once the window is open
};

}  // namespace qv
