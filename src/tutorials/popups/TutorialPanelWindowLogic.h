#pragma once

#include "ui/windows/QuorvaneWindowLogic.h"

namespace qv {

class UITutorialViewConfigurator;

// What every popup of a lesson does: it closes when the lesson says so, and gives back what it has borrowed.
class TutorialPanelWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  // That of the topmost popup, or null if that is no lesson's.
  static TutorialPanelWindowLogic* OnTop();

  // Closes the popup, as soon as no window moves.
  void Continue();
  void ResetTutorialButton();
  // Sends the gift that the popup shows to its counter.
  void MoveItemToDestination(UITutorialViewConfigurator& view);

  void EachFrame() override;
  void WindowPreShow(Window& window, bool forward) override;
  void WindowPreHide(Window& window, bool forward) override;

 private:
  bool pendingContinue = false;
};

}  // namespace qv
