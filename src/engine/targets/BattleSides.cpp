/*
 * Sorts the pieces of the active board by owner in a single pass; without an active board, both
 * lists stay empty.
 */
#include "engine/targets/BattleSides.h"

#include "board/AbstractBoardPiece.h"
#include "board/BoardLookUps.h"

namespace qv {

BattleSides BattleSides::Now() {
  BattleSides sides;
  const BoardData* board = ActiveBoardData();
  if (!board) return sides;
  const auto* turns = board->Object().FindInTree<IBattleTurns>();
  // If the board has no turn controller, the player is taken to be on turn.
  const BattleOwner opponent = turns && turns->IsEnemyTurn() ? BattleOwner::player : BattleOwner::enemy;
  for (AbstractBoardPiece* piece : board->GetAllPiecesInBoard()) {
    const auto* fought = dynamic_cast<IBattlePiece*>(piece);
    if (fought && fought->OwnedBy() == opponent) sides.opponents.push_back(piece);
    if (fought && fought->OwnedBy() == BattleOwner::none) sides.unowned.push_back(piece);
  }
  return sides;
}

}  // namespace qv
