/*
 * Predicts the match that a swap will make and lights up its tiles before the swap ends. For each
 * moved tile, the possible moves are searched for the largest match in its direction. A routine
 * then watches this match frame by frame, and finally removes the glow from the tiles that weren't
 * matched.
 */
#include "rendering/hints/MatchGlow.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "core/quality/QualityConfig.h"
#include "engine/flow/Match3Manager.h"
#include "engine/moves/PossibleMatchesController.h"
#include "engine/swap/BoardAnimations.h"
#include "platform/describe/Describe.h"
#include "rendering/tiles/QVNormal_EffectsController.h"
#include "rendering/tiles/TileGraphicController.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

QVNormal_EffectsController* EffectsOf(const Ref<AbstractTile>& tile) {
  // The tile, its graphics or its drawing can be missing. The result is then null, and callers
  // skip the tile.
  const auto* graphics = tile ? tile->Object().Find<TileGraphicController>() : nullptr;
  const SceneObject* drawing = graphics ? graphics->TileRenderer() : nullptr;
  return drawing ? drawing->Find<QVNormal_EffectsController>() : nullptr;
}

TileMoveDirection DirectionTo(const AbstractTile& from, const AbstractTile& to) {
  // Expects neighbouring tiles. Rows count downwards: going from row 4 to row 3 gives -1, which is
  // Top.
  const BoardCoord way = to.Position() - from.Position();
  if (way.col == 0) return way.row < 0 ? TileMoveDirection::Top : TileMoveDirection::Bottom;
  return way.col < 0 ? TileMoveDirection::Left : TileMoveDirection::Right;
}

// Returns the largest match that results from moving the tile in this direction, or null if there is none.
const PossibleMatch* LargestFor(const std::vector<PossibleMatch>& moves, const AbstractTile& tile,
                                TileMoveDirection direction) {
  // The result points into `moves`, so the vector has to outlive it. Of equally large matches the
  // first is kept: sizes 3, 5, 5 give the second move.
  const PossibleMatch* largest = nullptr;
  for (const PossibleMatch& move : moves)
    if (move.toMoveTile == &tile && move.directionToMove == direction &&
        (!largest || move.matcheableTiles.size() > largest->matcheableTiles.size()))
      largest = &move;
  return largest;
}

}  // namespace

void MatchGlow::Describe(ClassDescription& is) { is.Named("MatchGlow"); }

void MatchGlow::WhenCreated() {
  if (QualityConfig::GetDeviceLevel() <= QualityConfig::Medium) return;
  BoardAnimations::OnUserStartedTilesSwitch.Subscribe(this, &MatchGlow::HandleOnUserStartedTilesSwitch);
  BoardAnimations::OnUserStartedTileSwitchToBlankPiece.Subscribe(
      this, [this](AbstractTile& moved, TileMoveDirection direction) { Announce(moved, direction); });
}

void MatchGlow::HandleOnUserStartedTilesSwitch(AbstractTile& moved, AbstractTile* other) {
  // Ignore swaps of two power tiles, or of a colour bomb and any tile, because they trigger the tiles instead
  // of making a match.
  if (!other || (moved.isTrigger && other->isTrigger)) return;
  if (moved.tileType == TileKind::COLOR_BOMB || other->tileType == TileKind::COLOR_BOMB) return;
  // The two tiles move in opposite directions, and each of them can complete a match of its own.
  Announce(moved, DirectionTo(moved, *other));
  Announce(*other, DirectionTo(*other, moved));
}

void MatchGlow::Announce(const AbstractTile& moved, TileMoveDirection direction) {
  const auto& moves = Match3Manager::Instance()->matchesController;
  // The colour bomb is checked here again, because a move to a blank piece doesn't pass through
  // the check for swaps.
  if (!moves || moved.tileType == TileKind::COLOR_BOMB) return;
  const std::vector<PossibleMatch> possible = moves->FindPossibleMatches();
  const PossibleMatch* match = LargestFor(possible, moved, direction);
  if (!match) return;
  for (const Ref<AbstractTile>& tile : match->matcheableTiles) {
    QVNormal_EffectsController* effects = EffectsOf(tile);
    if (!effects) continue;
    effects->ActivateGlowPermanently();
    if (tile != match->toMoveTile) effects->LaunchScalePunch();
  }
  // The match is passed by value, since `possible` is gone by the time the routine continues.
  Start(CancelIfNeeded(*match));
}

// Removes the glow if the match doesn't happen, because one of its tiles starts to fall or the swap ends
// without a match.
Routine MatchGlow::CancelIfNeeded(PossibleMatch match) {
  // The swap moves tiles too, so only movement outside a swap counts as leaving.
  const auto isLeaving = [](const Ref<AbstractTile>& tile) {
    return tile && tile->IsMoving() && !tile->isTileSwitching;
  };
  do co_await NextFrame();
  while (match.toMoveTile && match.toMoveTile->isTileSwitching &&
         std::ranges::none_of(match.matcheableTiles, isLeaving));
  // Matched tiles keep their glow. EffectsOf returns null for a missing tile, so IsMatched is only
  // called on an existing one.
  for (const Ref<AbstractTile>& tile : match.matcheableTiles)
    if (QVNormal_EffectsController* effects = EffectsOf(tile); effects && !tile->IsMatched())
      effects->CancelPermanentGlow();
}

}  // namespace qv
