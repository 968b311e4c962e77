/*
 * Freezes the level while the pause popup is open and decides how it goes on. WindowPreShow pauses
 * the engine, changes the sound and blocks touches; WindowPreHide restores the sound and resumes
 * the level unless a retry or an exit is pending. Those two requests close the popup first and
 * then continue in DoRetry or DoExit, where Ask opens the confirmation dialog.
 */
#include "screens/level/popups/PausePopup.h"

#include "app/PlayerSave.h"
#include "audio/AudioMixerManager.h"
#include "audio/MasterSoundManager.h"
#include "economy/belongings/HealthController.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/describe/Describe.h"
#include "screens/level/popups/LevelExits.h"
#include "ui/input/TobrinInputManager.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void PausePanelWindowConfigurator::Describe(ClassDescription& is) {
  is.Extends<OptionsWindowConfigurator>();
  is.Named("PausePanelWindowConfigurator");
}

void PausePanelWindowLogic::Describe(ClassDescription& is) {
  is.Extends<GamePanelWindowLogic>();
  is.Named("PausePanelWindowLogic");
  is.Field("lifeConsumedText", &PausePanelWindowLogic::lifeConsumedText);
  is.Field("noLifeConsumedText", &PausePanelWindowLogic::noLifeConsumedText);
  is.Method("Continue", &PausePanelWindowLogic::Continue);
}

void PausePanelWindowLogic::WindowPreShow(Window& window, bool forward) {
  if (Match3Manager::IsInstanceValid()) {
    Match3Logic& engine = *Match3Manager::Instance()->logic;
    // Request the pause first and check it afterwards, since the engine can refuse it. ExitButton
    // doesn't end this method: the rest of the set-up still runs, and WindowPreHide restores the
    // sound.
    engine.ChangeStateToGamePausedMatch3();
    // If the level ended in the same frame as the request, there is nothing to pause, so close the popup.
    if (!engine.IsPaused()) ExitButton();
  }
  MasterSoundManager::Instance()->audioMixerManager->ChangeToPausetSnaposhot();
  if (TobrinInputManager::IsInstanceValid()) TobrinInputManager::Instance()->EnableTouches(false);
  GamePanelWindowLogic::WindowPreShow(window, forward);
}

void PausePanelWindowLogic::WindowPreHide(Window& window, bool forward) {
  MasterSoundManager::Instance()->audioMixerManager->ChangeToDefaultSnaposhot();
  // A pending retry or exit keeps the level paused, so that it doesn't run on behind the
  // confirmation dialog.
  if (!pendingRetry && !pendingExit) ResumeLevel();
  GamePanelWindowLogic::WindowPreHide(window, forward);
}

void PausePanelWindowLogic::Retry() {
  GamePanelWindowLogic::Retry();
  ExitButton();
}

void PausePanelWindowLogic::Exit() {
  GamePanelWindowLogic::Exit();
  ExitButton();
}

// If the level hasn't taken a life, there is nothing to confirm and it restarts at once.
void PausePanelWindowLogic::DoRetry() {
  HasLevelTakenLife() ? Ask(WindowContext::Dialog_RetryLevel) : RestartLevel();
}

void PausePanelWindowLogic::Ask(WindowContext question) const {
  // The message mentions a lost life if the level has taken one and isn't free. Without a loaded
  // save the level counts as not free, so HasLevelTakenLife alone decides.
  const bool isFree = PlayerSave::IsLoaded() && QVManager::Instance()->healthController->IsLevelFree();
  WindowManager::Instance()->NavigateTo(
      WindowId::QuitLevelPopup,
      WindowViewConfiguration::In(question,
                                  HasLevelTakenLife() && !isFree ? lifeConsumedText : noLifeConsumedText));
}

}  // namespace qv
