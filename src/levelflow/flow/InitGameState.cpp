/*
 * Runs the level's appearance as a single coroutine, in which each step waits for the one before.
 * The tiles' appear effect is held back from the start and released once the objective panel is
 * closed. When the effects and the last actions are over, control passes to InGameState, which
 * enables swaps.
 */
#include "levelflow/flow/InitGameState.h"

#include "board/Board.h"
#include "board/Match3BoardRenderer.h"
#include "engine/flow/Match3BoardAudioLibrary.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/ILevelInterface.h"
#include "levelflow/QVGame.h"
#include "levelflow/flow/GameFlowLogic.h"

namespace qv {

void InitGameState::Enter(const FSM::Parameters& parameters) {
  FlowState::Enter(parameters);
  Begin(ShowLevel());
}

Routine InitGameState::ShowLevel() {
  Board().SetHasToWaitToDoAppearEffect(true);
  Flow().CenterPerspectiveCamera();
  QVGame& game = *QVGame::Instance();
  Engine().ChangeStateToShowBoard(game.showBoardDelay, game.showBoardTime);

  co_await Flow().RunActions(ActionMoments::BeforeObjectivePanel);
  const int board = Match3Manager::Instance()->ActiveBoard()->levelPosition;
  // Wait for the panel only if it was opened here. Otherwise nothing may ever raise
  // OnObjectivePanelClosed, and the level would hang.
  if (game.UI() && Flow().ShouldShowObjectivePanel(board)) {
    Engine().ChangeStateToShowObjective();
    co_await ILevelInterface::OnObjectivePanelClosed;
  }
  co_await EndOfFrame();

  Flow().LetPlayerSwap(false);
  if (const auto& sounds = Match3Manager::Instance()->boardAudioLibrary) sounds->ReproduceAppearClip();
  Board().SetHasToWaitToDoAppearEffect(false);
  co_await Match3BoardRenderer::OnAppearEffectsFinished;

  co_await Flow().RunActions(ActionMoments::AfterTheTilesAreOnTheBoard);
  Flow().ChangeStateToInGame();
}

}  // namespace qv
