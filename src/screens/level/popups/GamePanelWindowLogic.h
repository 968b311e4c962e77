#pragma once

#include <functional>

#include "ui/windows/QuorvaneWindowLogic.h"

namespace qv {

// A popup that interrupts or ends a level. The level's interface makes way for it, and what its two buttons
// lead to begins only when it has left the screen.
class GamePanelWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void WindowPreShow(Window& window, bool forward) override;
  void WindowPreHide(Window& window, bool forward) override;
  void WindowHidden(Window& window) override;

  // They note the choice and switch the buttons off; closing the popup is up to the override.
  virtual void Retry();
  virtual void Exit();

  bool hideGameUIWhenShown = true;

 protected:
  virtual void DoRetry();
  virtual void DoExit();

  bool pendingRetry = false;
  bool pendingExit = false;
  std::function<void()> retryAction;
  std::function<void()> exitAction;
};

}  // namespace qv
