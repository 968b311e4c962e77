#pragma once

#include "ui/windows/QuorvaneWindowLogic.h"

namespace qv {

class UITutorialViewConfigurator;

// Base class for the logic of all tutorial popups. Closes the popup when the tutorial requests it, and puts a
// lifted button back.
class TutorialPanelWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  // Returns the logic of the topmost popup, or null if that is not a tutorial popup.
  static TutorialPanelWindowLogic* FindTopmost();

  // Closes the popup as soon as no window is being animated.
  void Continue();
  void ResetTutorialButton();
  // Moves the reward that is shown in the popup to its counter.
  void MoveItemToDestination(UITutorialViewConfigurator& view);

  void EachFrame() override;
  void WindowPreShow(Window& window, bool forward) override;
  void WindowPreHide(Window& window, bool forward) override;

 private:
  bool pendingContinue = false;
};

}  // namespace qv
