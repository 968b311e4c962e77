#include "engine/gravity/FallRules.h"

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/gravity/TileGravityController.h"
#include "tiles/AuxiliarTile.h"

namespace qv {

namespace {

// Whether the piece's tile is falling away, so that another one may follow.
bool IsBeingVacated(const Match3BoardPiece& piece) {
  const AbstractTile* tile = piece.Tile();
  return tile && tile->gravity && tile->gravity->IsFalling();
}

bool IsFree(const Match3BoardPiece* piece) { return piece && !piece->IsReserved() && !piece->Tile(); }

// Whether the tile counts as an obstacle for the tiles above it. All blockers do, even those that can fall.
bool IsFixed(const AbstractTile& tile) {
  return dynamic_cast<const BlockerTile*>(&tile) || dynamic_cast<const AuxiliarTile*>(&tile);
}

// Follows the links from a piece until `answer` returns a result. Returns false at the end of the links. The
// number of steps is limited, because links between pieces with different gravity can form a loop.
template <class Answer>
bool Follow(const Match3BoardPiece* piece, LinkType way, Answer answer) {
  if (!piece) return false;
  const BoardData& board = *piece->GetBoardData();
  for (int left = board.numRows * board.numColumns; piece && left > 0; --left, piece = piece->GetLink(way))
    if (std::optional<bool> known = answer(*piece)) return *known;
  return false;
}

}  // namespace

// ---- A single piece ----

bool FallRules::HasRoom(const Match3BoardPiece& piece) {
  return !piece.IsReserved() && (!piece.Tile() || IsBeingVacated(piece));
}

bool FallRules::IsPieceBlockingFall(const Match3BoardPiece* piece) {
  return !piece || piece->IsEmpty() || piece->IsBlocked();
}

bool FallRules::IsValidPieceToMoveTileTo(const Match3BoardPiece* piece) {
  return !IsPieceBlockingFall(piece) && !piece->IsTileSpawner() && piece->AllowTileFalling();
}

bool FallRules::IsBottomEmptyAndTransitable(const Match3BoardPiece& piece) {
  const Match3BoardPiece* below = piece.BottomLink();
  return below && !below->IsBlocked() && below->AllowTileFalling() && !below->Tile();
}

// ---- Predictions for a column ----

bool FallRules::BoardPieceWillBeFilledVertically(const Match3BoardPiece& piece) {
  return Follow(&piece, LinkType::Top, [](const Match3BoardPiece& above) -> std::optional<bool> {
    if (IsPieceBlockingFall(&above) && !above.isTunnelPiece) return false;
    if (above.IsTileSpawner()) return true;
    return std::nullopt;
  });
}

bool FallRules::HasTilesReadyToFallVertically(const Match3BoardPiece& piece) {
  return Follow(piece.TopLink(), LinkType::Top, [](const Match3BoardPiece& above) -> std::optional<bool> {
    if (above.Tile() && above.Tile()->Can(TileAbility::FALL) && !above.IsBlocked()) return true;
    if (IsPieceBlockingFall(&above) && !above.isTunnelPiece) return false;
    return std::nullopt;
  });
}

bool FallRules::TileWillFallVertically(const Match3BoardPiece& piece) {
  return Follow(&piece, LinkType::Bottom, [](const Match3BoardPiece& below) -> std::optional<bool> {
    const AbstractTile* tile = below.Tile();
    if (tile && (IsFixed(*tile) || below.IsBlocked() || !below.AllowTileFalling())) return false;
    if (tile ? tile->IsMoving() : !IsPieceBlockingFall(&below) && below.AllowTileFalling()) return true;
    return std::nullopt;
  });
}

// Whether tiles can slide diagonally into the column above the piece and then fall down to it.
bool FallRules::WillBeFilledByDetour(const Match3BoardPiece& piece) {
  return Follow(piece.TopLink(), LinkType::Top, [](const Match3BoardPiece& above) -> std::optional<bool> {
    if (IsPieceBlockingFall(&above)) return false;
    for (LinkType side : {LinkType::TopLeft, LinkType::TopRight}) {
      const Match3BoardPiece* source = above.GetLink(side);
      if (!IsPieceBlockingFall(source) && (source->Tile() || BoardPieceWillBeFilledVertically(*source)))
        return true;
    }
    return std::nullopt;
  });
}

// ---- Straight and diagonal falls ----

bool FallRules::CanFallStraight(const Match3BoardPiece& from) {
  const Match3BoardPiece* below = from.BottomLink();
  if (!below || !HasRoom(*below)) return false;
  return below->Tile() ? below->AllowTileFalling() : IsBottomEmptyAndTransitable(from);
}

// The condition for every diagonal fall: the piece has room, and no tile will reach it from above.
bool FallRules::CanTakeFromTheSide(const Match3BoardPiece& to) {
  return HasRoom(to) && !to.ignoredByDiagonalFall && IsValidPieceToMoveTileTo(&to) &&
         !BoardPieceWillBeFilledVertically(to) && !HasTilesReadyToFallVertically(to);
}

// A resting tile only slides diagonally if it cannot fall in its own column and no tile can reach the target
// from above. The latter is the case if the piece above the target lets nothing through, or if nothing will
// ever come from there.
bool FallRules::CanStartToTheSide(const Match3BoardPiece& from, const Match3BoardPiece& to) {
  if (!CanTakeFromTheSide(to) || TileWillFallVertically(from)) return false;
  const Match3BoardPiece* aboveFrom = from.TopLink();
  const Match3BoardPiece* aboveTo = to.TopLink();
  if (IsPieceBlockingFall(aboveTo) || (IsPieceBlockingFall(aboveFrom) && !aboveTo->Tile())) return true;
  if (to.Tile()) return false;
  return (!BoardPieceWillBeFilledVertically(from) && IsFree(aboveTo) && IsFree(aboveFrom)) ||
         !WillBeFilledByDetour(to);
}

Match3BoardPiece* FallRules::FindFirstFallTarget(const Match3BoardPiece& from) {
  if (CanFallStraight(from)) return from.BottomLink();
  for (Match3BoardPiece* side : {from.BottomLeftLink(), from.BottomRightLink()})
    if (side && CanStartToTheSide(from, *side)) return side;
  return nullptr;
}

Match3BoardPiece* FallRules::FindNextFallTarget(const Match3BoardPiece& from) {
  if (CanFallStraight(from)) return from.BottomLink();
  for (Match3BoardPiece* side : {from.BottomLeftLink(), from.BottomRightLink()})
    if (side && CanTakeFromTheSide(*side)) return side;
  return nullptr;
}

}  // namespace qv
