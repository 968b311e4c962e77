/*
 * Counts the player's moves and reports a loss when none are left and the board has come to rest.
 * A new move locks the turn at its Lose state, where CountMove lowers the counter and starts a
 * routine that waits before testing for the loss. The hold on tile input follows the counter: it
 * is taken at 0 and released when moves are added or the component is disabled.
 */
#include "levelflow/goals/LoseMoves.h"

#include <algorithm>

#include "board/Match3BoardRenderer.h"
#include "core/LevelHolds.h"
#include "data/config/TweaksSystem.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/Describe.h"

namespace qv {

void LoseMoves::Describe(ClassDescription& is) {
  is.Named("LoseMoves");
  is.Field("startMoves", &LoseMoves::startMoves);
}

void LoseMoves::WhenCreated() {
  startMoves =
      TweaksSystem::Instance().IntValue(Format("Level{}Moves", Match3BoardRenderer::levelIdx), startMoves);
  // Copied after the tweak has been applied. A later SetStartMoves doesn't change the remaining
  // moves.
  remainingMoves = startMoves;
}

void LoseMoves::WhenEnabled() {
  isWon = false;
  Match3TurnDirector::OnNewMove.Subscribe(this, &LoseMoves::HandleOnNewMove);
}

// Stops counting moves and enables swaps again. If no moves are left for the next board, that board's
// LoseMoves disables them again.
void LoseMoves::WhenDisabled() {
  Match3TurnDirector::OnNewMove.Unsubscribe(this, &LoseMoves::HandleOnNewMove);
  noSwaps.Release();
}

void LoseMoves::SetRemainingMoves(int count) {
  remainingMoves = count;
  if (count != 0)
    noSwaps.Release();
  else if (!noSwaps.IsHolding())
    noSwaps = Hold(LevelHolds::tileInput, this);
  OnMoveSetted();
}

void LoseMoves::HandleOnNewMove(AbstractTile&, AbstractTile*) {
  Match3Manager::Instance()->match3TurnDirector->LockMoveTurn(this, TurnStates::Lose, 0,
                                                              [this](Hold) { CountMove(); });
}

void LoseMoves::CountMove() {
  // The count stops at 0. After AllowOneMoreSwap, the extra move leaves it at 0, and setting it
  // again takes back the hold on input.
  if (!isEnemyTurn) SetRemainingMoves(std::max(0, remainingMoves - 1));
  // Wait until everything that the move has triggered is over.
  Match3Manager::Instance()->logic->AskForStableBoard();
  Start(TestOnceSettled());
}

Routine LoseMoves::TestOnceSettled() {
  const Ref<Match3Logic> engine = Match3Manager::Instance()->logic;
  while (!engine->IsBoardStable() || testBlock.IsHeld()) co_await NextFrame();
  // Tested only after the wait, because the move's effects may have added moves or won the board.
  if (Check() && !isWon) OnLoseChecked();
}

}  // namespace qv
