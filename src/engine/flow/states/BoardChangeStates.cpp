/*
 * Takes the level from a finished board to the next one in three separate states: announce the
 * hiding, move the old board aside, then set up the new one. Each state does its work at once in
 * Enter and ends by raising an event. None of them changes the state itself, so other code has to
 * start each step.
 */
#include "engine/flow/states/BoardChangeStates.h"

#include "board/Board.h"
#include "board/Match3BoardRenderer.h"
#include "board/goals/AbstractLoseCondition.h"
#include "engine/flow/AbstractMatch3Loader.h"
#include "engine/flow/Match3Manager.h"

namespace qv {

namespace {

// Distance between finished boards, which are lined up next to the one being played.
constexpr float BETWEEN_BOARDS = 15;

void CarryMovesOver(const AbstractLoseCondition* from, AbstractLoseCondition* to) {
  // Both boards must count moves, otherwise the new board keeps its own numbers.
  if (!from || !to || !from->CountsMoves() || !to->CountsMoves()) return;
  to->SetRemainingMoves(from->RemainingMoves());
  to->SetStartMoves(from->StartMoves());
}

}  // namespace

void HideBoardState::Enter(const FSM::Parameters& parameters) {
  EngineState::Enter(parameters);
  Match3Logic::OnHideBoard(std::any_cast<float>(parameters.at("delayedTime")),
                           std::any_cast<float>(parameters.at("durationTime")));
}

void CleanBoardState::Enter(const FSM::Parameters& parameters) {
  EngineState::Enter(parameters);
  Board& board = *Root().ActiveBoard();
  // Board 0 moves to x = 15 and board 1 to x = 30, so finished boards never overlap at the same
  // spot.
  board.Place().SetLocalPosition({BETWEEN_BOARDS * static_cast<float>(board.levelPosition + 1), 0, 0});
  board.ReleaseBoardCamera();
  Engine().LeaveBoard();
  Match3Logic::OnCurrentBoardCleaned(board.levelPosition);
}

void LoadNextBoardState::Enter(const FSM::Parameters& parameters) {
  EngineState::Enter(parameters);
  // Fetched before the loader advances, while it still belongs to the finished board.
  const AbstractLoseCondition* oldMoves = Root().LoseCondition();
  Board& board = *Root().gameLoader->GetNextLevel();
  board.Initialize();
  board.LockBoardCamera();
  board.LaunchBoardAudios();
  CarryMovesOver(oldMoves, board.LoseCondition());
  Match3BoardRenderer::LaunchEventBordersNeedRecalculation();
  Engine().EnterBoard();
  Match3Logic::OnNextBoardLoaded(board.levelPosition);
}

}  // namespace qv
