/*
 * Provides the ways out of a paused or lost level: resume, restart with or without a check for
 * lives, and lose. RetryLevel builds on RestartOrOfferLives, which either restarts at once or
 * waits in ContinueAfterLivesOffer until the popup stack is back to its earlier size. Most
 * functions first check that the managers they need exist.
 */
#include "screens/level/popups/LevelExits.h"

#include "app/PlayerSave.h"
#include "app/scenes/LoadingScreen.h"
#include "data/BlackBoard.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "economy/belongings/HealthController.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/QVGame.h"
#include "levelflow/flow/GameFlowLogic.h"
#include "ui/input/TobrinInputManager.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// Calls `afterOffer` once the offer of more lives has closed. If the store can't make an offer, no popup
// opens and the wait ends early.
Routine ContinueAfterLivesOffer(std::size_t popupsBefore, std::function<void()> afterOffer) {
  // Waits at least one frame, so that an offer has time to reach the stack. With 1 popup before,
  // the offer makes it 2, and the wait ends once it is back to 1 and the manager is ready.
  const WindowManager& windows = *WindowManager::Instance();
  do co_await NextFrame();
  while (!windows.IsReady() || windows.PopupStack().size() > popupsBefore);
  afterOffer();
}

}  // namespace

void ResumeEngine() {
  if (Match3Manager::IsInstanceValid() && Match3Manager::Instance()->logic)
    Match3Manager::Instance()->logic->ResumeFromPause();
}

void ResumeLevel() {
  ResumeEngine();
  // Touches are enabled even if there was no engine to resume.
  if (TobrinInputManager::IsInstanceValid()) TobrinInputManager::Instance()->EnableTouches(true);
}

void RestartLevel() {
  if (!QVGame::IsInstanceValid()) return;
  BlackBoard& board = *BlackBoard::Instance();
  // Set before the scene loads, so that the new scene can tell a restart from a first start.
  board.isRestart = true;
  // Load the level again, because the colours of its boards are swapped at random each time, and the goals
  // depend on them.
  board.SetLevel(
      LevelDataController::GetCoreMemory(GameLevels::Active(), board.chapterName, board.levelNumber - 1));
  LoadingScreen::Instance()->LoadScene(GameNames::GAME_SCENE);
}

void RestartOrOfferLives(std::function<void()> afterOffer) {
  // Without a loaded save, lives aren't checked and the level restarts directly. Without a QVGame,
  // RestartLevel returns without doing anything.
  if (!PlayerSave::IsLoaded() || !QVGame::IsInstanceValid()) return RestartLevel();
  // Counted before ExecuteIfHasLives, which may open the offer. Counted afterwards, the offer
  // would be included and the wait would end too early.
  const std::size_t popups = WindowManager::Instance()->PopupStack().size();
  if (!QVManager::Instance()->healthController->ExecuteIfHasLives(RestartLevel))
    QVGame::Instance()->Start(ContinueAfterLivesOffer(popups, std::move(afterOffer)));
}

void RetryLevel(std::function<void()> withoutLife) {
  RestartOrOfferLives([withoutLife = std::move(withoutLife)] {
    // Checks again, because the offer may have closed with or without a new life. Restarts
    // directly, so no second offer can follow.
    QVManager::Instance()->healthController->CanPlay() ? RestartLevel() : withoutLife();
  });
}

bool HasLevelTakenLife() {
  const GameFlowLogic* flow = World::Current().Find<GameFlowLogic>();
  // Without a GameFlowLogic in the world, the answer is false.
  return flow && flow->lifeConsumed;
}

void ShowLosePopup(WindowContext reason) {
  WindowManager::Instance()->NavigateTo(WindowId::LosePopup,
                                        WindowViewConfiguration::In(reason, BlackBoard::ChosenLevel()));
}

void LoseLevel() {
  // The level gets its answer before the popup opens. If there is no QVGame, the answer is
  // skipped, but the popup still appears.
  AnswerOutOfMovesOffer(false);
  ShowLosePopup(WindowContext::Lose_OutOfMoves);
}

void AnswerOutOfMovesOffer(bool goesOn) {
  if (QVGame::IsInstanceValid())
    QVGame::Instance()->Logic->FinishActionSpecified(ActionMoments::LoseConditionReached, 0, goesOn);
}

}  // namespace qv
