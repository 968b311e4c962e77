/*
 * Brings a level from loading to the first swap. Loading blocks swaps, and they stay blocked until
 * StartGameState allows them again. Each state calls EngineState::Enter first, then reports its
 * step through a Match3Logic event.
 */
#include "engine/flow/states/LevelStartStates.h"

#include "board/Board.h"
#include "board/goals/AbstractLoseCondition.h"
#include "engine/flow/AbstractMatch3Loader.h"
#include "engine/flow/Match3Manager.h"

namespace qv {

void LoadLevelState::Enter(const FSM::Parameters& parameters) {
  EngineState::Enter(parameters);
  Begin(Load());
}

Routine LoadLevelState::Load() {
  Engine().LetPlayerSwap(false);
  AbstractMatch3Loader& loader = *Root().gameLoader;
  const bool isLoaded = co_await loader.LoadLevelFromBlackboard();
  // A load can report success and still leave no active board, so both are checked. On failure the
  // routine ends with swaps still blocked.
  if (!isLoaded || !loader.ActiveBoard()) {
    LogError("The level cannot be played: {}", loader.LoadError());
    Match3Logic::OnLevelLoadFailed(loader.LoadError());
    co_return;
  }
  Match3Logic::OnLevelPreLoaded();
  loader.InitializeAllAvailableBoards();
  Engine().EnterBoard();
  Engine().SetIsMatch3EngineInitialized(true);
  Match3Logic::OnLevelLoaded();
}

void ShowBoardState::Enter(const FSM::Parameters& parameters) {
  EngineState::Enter(parameters);
  // any_cast needs the exact type: a delay stored as a double throws instead of being converted.
  Match3Logic::OnShowBoard(std::any_cast<float>(parameters.at("delayedTime")),
                           std::any_cast<float>(parameters.at("durationTime")));
}

void ShowObjectiveState::Enter(const FSM::Parameters& parameters) {
  EngineState::Enter(parameters);
  Match3Logic::OnShowObjectivePanel();
}

void StartGameState::Enter(const FSM::Parameters& parameters) {
  EngineState::Enter(parameters);
  Match3Logic::OnStartGame(Root().ActiveBoard()->levelPosition);
  Engine().AskForStableBoard();
  Engine().LetPlayerSwap(true);
  Engine().SetIsMatch3EngineGameStarted(true);
  Engine().ChangeStateToPlaying();

  // The previous board may have used up all the moves, so check them before the player's first swap.
  const AbstractLoseCondition* lose = Root().LoseCondition();
  // With 0 moves left, this replaces the playing state just entered. A lose condition that does
  // not count moves is skipped.
  if (lose && lose->CountsMoves() && lose->RemainingMoves() < 1) Engine().ChangeStateToLoseConditionReached();
}

}  // namespace qv
