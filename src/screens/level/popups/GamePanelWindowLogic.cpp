/*
 * Hides the level's interface while a popup is open and puts off the player's choice until the
 * popup is gone. Retry and Exit only set a flag, and WindowHidden then runs the matching action.
 */
#include "screens/level/popups/GamePanelWindowLogic.h"

#include "platform/describe/Describe.h"
#include "screens/level/hud/GameUiController.h"

namespace qv {

void GamePanelWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Field("hideGameUIWhenShown", &GamePanelWindowLogic::hideGameUIWhenShown);
  is.Method("Retry", &GamePanelWindowLogic::Retry);
  is.Method("Exit", &GamePanelWindowLogic::Exit);
}

void GamePanelWindowLogic::WindowPreShow(Window& window, bool forward) {
  QuorvaneWindowLogic::WindowPreShow(window, forward);
  // The flag is read again in WindowPreHide, so it must not change while the popup is open, or the
  // interface could stay hidden.
  if (GameUiController* hud = GameUiController::Current(); hud && hideGameUIWhenShown) hud->DoHideGameUI();
}

void GamePanelWindowLogic::WindowPreHide(Window& window, bool forward) {
  QuorvaneWindowLogic::WindowPreHide(window, forward);
  if (GameUiController* hud = GameUiController::Current(); hud && hideGameUIWhenShown)
    hud->DoShowGameUI(true);
}

void GamePanelWindowLogic::Retry() {
  DisableButtons();
  pendingRetry = true;
}

void GamePanelWindowLogic::Exit() {
  DisableButtons();
  pendingExit = true;
}

void GamePanelWindowLogic::WindowHidden(Window&) {
  // Exit wins if both flags are set. With neither, closing the popup runs no action.
  if (pendingExit)
    DoExit();
  else if (pendingRetry)
    DoRetry();
}

void GamePanelWindowLogic::DoRetry() {
  // Calling an empty std::function would throw, so a popup without an action just closes.
  if (retryAction) retryAction();
}

void GamePanelWindowLogic::DoExit() {
  if (exitAction) exitAction();
}

}  // namespace qv
