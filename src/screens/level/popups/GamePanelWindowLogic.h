#pragma once

#include <functional>

#include "ui/windows/QuorvaneWindowLogic.h"

namespace qv {

// Base class for popups that interrupt or end a level. The level's interface is hidden while the popup is
// open. The action behind a button only runs once the popup has closed.
class GamePanelWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void WindowPreShow(Window& window, bool forward) override;
  void WindowPreHide(Window& window, bool forward) override;
  void WindowHidden(Window& window) override;

  // Both functions store the player's choice and disable the buttons. Overrides also have to close the popup.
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
