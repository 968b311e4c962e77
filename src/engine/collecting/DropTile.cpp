/*
 * Lets a tile leave the board once it rests at an exit. Each frame, a resting tile checks its
 * piece against the enabled kinds of exit. On arrival it is locked in place and either waits for a
 * delay or runs its registered actions; the last of these to finish forces the destruction. The
 * flag hasReachedDestination ties this together: it stops further checks and is what allows
 * TileDestroy to take effect.
 */
#include "engine/collecting/DropTile.h"

#include "board/BoardData.h"
#include "board/IMatchEngine.h"
#include "board/Match3BoardPiece.h"
#include "engine/pieces/ExpandableBoardPiece.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

// Follows `step` from `start` and returns whether any of the pieces after `start` passes the test. The number
// of steps is limited because the links can form a loop between pieces with different gravity.
template <class Step, class Test>
bool AnyPieceAlong(const Match3BoardPiece& start, Step step, Test test) {
  const BoardData& board = *start.GetBoardData();
  const Match3BoardPiece* piece = step(start);
  // A walk without loops visits each piece at most once, so the number of cells is a sufficient
  // limit: 81 steps on a 9 by 9 board.
  for (int left = board.numRows * board.numColumns; piece && left > 0; --left, piece = step(*piece))
    if (test(*piece)) return true;
  return false;
}

bool AllBotPiecesAreEmpty(const Match3BoardPiece& piece) {
  // Also true if nothing is linked below. An expandable piece counts as occupied even while it is
  // empty.
  return !AnyPieceAlong(piece, std::mem_fn(&Match3BoardPiece::BottomLink), [](const Match3BoardPiece& below) {
    return !below.IsEmpty() || dynamic_cast<const ExpandableBoardPiece*>(&below);
  });
}

bool IsOnOrBelowDropGoal(const Match3BoardPiece& piece) {
  const auto above = [](const Match3BoardPiece& from) { return from.GetNeighbor(LinkType::Top); };
  const auto isGoal = [](const Match3BoardPiece& one) {
    return dynamic_cast<const DropGoalBoardPiece*>(&one);
  };
  // A piece without a neighbour on its top side is rejected before the goal test, even if it is a
  // goal itself.
  return above(piece) && (isGoal(piece) || AnyPieceAlong(piece, above, isGoal));
}

}  // namespace

void DropTile::Describe(ClassDescription& is) {
  is.Extends<SpecialTile>();
  is.Named("DropTile");
  is.Field("destroyOnBoardLimit", &DropTile::destroyOnBoardLimit);
  is.Field("destroyOnColumnLimit", &DropTile::destroyOnColumnLimit);
  is.Field("destroyOnManualLimit", &DropTile::destroyOnManualLimit);
  is.Field("delayForDestruction", &DropTile::delayForDestruction);
}

void DropTile::WhenCreated() {
  SpecialTile::WhenCreated();
  ++aliveDropTiles;
}

void DropTile::WhenDestroyed() {
  --aliveDropTiles;
  SpecialTile::WhenDestroyed();
}

// ---- Reaching an exit ----

bool DropTile::IsCollectedOn(const Match3BoardPiece& piece) const {
  const auto* despawner = piece.Object().Find<TileDespawnerBehaviour>();
  if (despawner && despawner->WillConsumeTile(this)) return true;
  if (destroyOnBoardLimit) {
    // Looks at the grid cell in the next row, whereas the column test below follows the links
    // between pieces.
    if (!piece.GetBoardData()->Find(piece.BoardPosition() + BoardCoord{1, 0})) return true;
    if (destroyOnColumnLimit && AllBotPiecesAreEmpty(piece)) return true;
  }
  return destroyOnManualLimit && IsOnOrBelowDropGoal(piece);
}

// Do not collect the tile during a swap, which may be undone, or while it is in a cage.
void DropTile::EachFrame() {
  if (hasReachedDestination || IsMoving() || isTileSwitching || !Can(TileAbility::BE_DESTROYED)) return;
  const IMatchEngine* engine = IMatchEngine::Current();
  const auto* piece = dynamic_cast<const Match3BoardPiece*>(BoardPiece());
  if (engine && engine->IsPlayRunning() && piece && IsCollectedOn(*piece)) Arrive();
}

void DropTile::Arrive() {
  // Set before anything else, so that EachFrame cannot start a second arrival while the delay or
  // the actions are running.
  hasReachedDestination = true;
  arrived = TileLock(*this, {TileAbility::BE_MOVED, TileAbility::FALL}, this);
  // Keeps the level from being lost until the tile has been counted.
  SetPendingAction(true);
  if (actionsBeforeDestroy.empty()) {
    Start(GoAfterDelay());
    return;
  }
  // The full count is set before the first action runs. Otherwise, an action that completes at
  // once could bring it to zero while others are still due. With three actions of which two return
  // true, the count stays at 1 until the third reports back. The loop runs over a copy, so an
  // action may register another without invalidating it.
  actionsRunning = actionsBeforeDestroy.size();
  for (const DropAction& action : std::vector(actionsBeforeDestroy))
    if (action(*this)) FinishOneActionBeforeDestroy();
}

Routine DropTile::GoAfterDelay() {
  co_await Seconds(delayForDestruction);
  ForceTileDestroy();
}

void DropTile::FinishOneActionBeforeDestroy() {
  // The count is unsigned, so a surplus call must not decrement it below zero.
  if (actionsRunning > 0 && --actionsRunning == 0) ForceTileDestroy();
}

// ---- Destruction ----

void DropTile::TileDestroy(DestroyOptions) {
  // Ordinary destruction has no effect on a tile that is still on its way.
  if (!hasReachedDestination) return;
  SetPendingAction(false);
  FinishTileDestroy({.useEffect = false});
  OnDropTileReachedDestination(*this);
}

void DropTile::TileForcedDestroy(DestroyOptions options) {
  // TileDestroy ignores tiles without this flag. A forced destruction therefore raises the
  // collected event too, wherever the tile is.
  hasReachedDestination = true;
  TileDestroy(options);
}

void DropTileDespawnerBehaviour::Describe(ClassDescription& is) { is.Named("DropTileDespawnerBehaviour"); }

}  // namespace qv
