/*
 * Decides how a level ends once the player is out of moves, and carries out a loss or a win.
 * Running out of moves is not yet a loss: the board first has to settle, since cascades and
 * pending actions can still meet the goals or add moves. The loss and win states then raise the
 * final events, the win only after the board is stable again.
 */
#include "engine/flow/states/LevelEndStates.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/Board.h"
#include "board/BoardData.h"
#include "board/goals/AbstractLoseCondition.h"
#include "board/goals/AbstractWinCondition.h"
#include "engine/flow/Match3Manager.h"
#include "engine/flow/states/PlayStates.h"

namespace qv {

// ---- Out of moves ----

void LoseConditionReached::Enter(const FSM::Parameters& parameters) {
  EngineState::Enter(parameters);
  LogNote("[Match3BoardGameLogic] LoseConditionReached!!!!");
  Begin(WaitStableBoardAndTryWin());
}

Routine LoseConditionReached::WaitStableBoardAndTryWin() {
  // Remembered before the board settles, to notice moves gained since then. Going from 0 to 5
  // resumes play, while staying at 0 leads to the lose condition.
  const int movesBefore = MovesLeft();
  Engine().AskForStableBoard();
  co_await NextFrame();
  while (Root().IsBoardReshuffling() || !Engine().IsBoardStable()) co_await NextFrame();

  while (IsAnyActionPending()) {
    // The pending action may need a stable board before it can start, and then makes the board unstable
    // again. Therefore, wait until the board has become stable twice.
    for (int calmBoards = 0; calmBoards < 2; ++calmBoards) {
      Engine().AskForStableBoard();
      co_await Match3Logic::OnStableBoard;
    }
  }

  AbstractWinCondition* goals = Root().WinConditions();
  // Goals are checked before moves, so a board that is won and also gained moves counts as won.
  if (goals && goals->Check()) {
    Engine().BoardWon();
  } else if (MovesLeft() > movesBefore) {
    Engine().ChangeStateToPlaying();
  } else {
    // The state remains current after the event, so swaps stay locked until other code changes the
    // state.
    LockSwaps();
    Match3Logic::OnLoseConditionReached();
  }
}

bool LoseConditionReached::IsAnyActionPending() const {
  const auto tiles = Root().GetBoardData()->GetAllTilesInBoard();
  return std::any_of(tiles.begin(), tiles.end(),
                     [](const AbstractTile* tile) { return tile->GetPendingAction(); });
}

int LoseConditionReached::MovesLeft() const {
  const AbstractLoseCondition* moves = Root().LoseCondition();
  return moves ? moves->RemainingMoves() : 0;
}

void LoseConditionReached::Exit(FSMState* nextState) {
  EngineState::Exit(nextState);
  // Only a return to play restarts the board's audio, but the event below is raised whichever
  // state follows, even a lost game.
  if (dynamic_cast<PlayingGameState*>(nextState)) Root().ActiveBoard()->LaunchBoardAudios();
  Match3Logic::OnLoseConditionReachedSolved();
}

// ---- Lost ----

void LoseGameState::Enter(const FSM::Parameters& parameters) {
  EngineState::Enter(parameters);
  Engine().SetIsMatch3EngineGameStarted(false);
  Engine().LetPlayerSwap(false);
  Engine().EndBoard();
  Match3Logic::OnLoseGame();
}

// ---- Won ----

void WinGameState::Enter(const FSM::Parameters& parameters) {
  EngineState::Enter(parameters);
  Begin(TryWinGame());
}

Routine WinGameState::TryWinGame() {
  Engine().AskForStableBoard();
  Match3Logic::OnTryToWinGame();
  co_await Match3Logic::OnStableBoard;
  // Tells the lose condition about the win before subscribers of OnWinGame can read it.
  if (AbstractLoseCondition* lose = Root().LoseCondition()) lose->WasWon();
  Match3Logic::OnWinGame();
}

}  // namespace qv
