#include "engine/gravity/FallRules.h"

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/gravity/TileGravityController.h"
#include "tiles/AuxiliarTile.h"

namespace qv {

namespace {

// ---- One piece ----

// The piece's tile is falling out of it, so that another may follow.
bool IsBeingLeft(const Match3BoardPiece& piece) {
  const AbstractTile* tile = piece.Tile();
  return tile && tile->gravity && tile->gravity->IsFalling();
}

bool IsFree(const Match3BoardPiece* piece) { return piece && !piece->IsReserved() && !piece->Tile(); }

// No tile comes through here.
bool IsBlockingFall(const Match3BoardPiece* piece) {
  return !piece || piece->IsEmpty() || piece->IsBlocked();
}

// Nobody waits for it to fall, not even for a blocker that could.
bool IsFixed(const AbstractTile& tile) {
  return dynamic_cast<const BlockerTile*>(&tile) || dynamic_cast<const AuxiliarTile*>(&tile);
}

// ---- What will happen to a column ----

// Follows the links from a piece until the answer is known, or until there are no more: then it is no. Links
// may run in a circle where gravities differ, so nobody is asked more often than there are pieces.
template <class Answer>
bool Follow(const Match3BoardPiece* piece, LinkType way, Answer answer) {
  if (!piece) return false;
  const BoardData& board = *piece->GetBoardData();
  for (int left = board.numRows * board.numColumns; piece && left > 0; --left, piece = piece->GetLink(way))
    if (std::optional<bool> known = answer(*piece)) return *known;
  return false;
}

// A spawner above will fill the piece.
bool WillBeFilledFromAbove(const Match3BoardPiece& piece) {
  return Follow(&piece, LinkType::Top, [](const Match3BoardPiece& above) -> std::optional<bool> {
    if (IsBlockingFall(&above) && !above.isTunnelPiece) return false;
    if (above.IsTileSpawner()) return true;
    return std::nullopt;
  });
}

// A tile that stands higher up will come down to the piece.
bool HasTilesAbove(const Match3BoardPiece& piece) {
  return Follow(piece.TopLink(), LinkType::Top, [](const Match3BoardPiece& above) -> std::optional<bool> {
    if (above.Tile() && above.Tile()->Can(TileAbility::FALL) && !above.IsBlocked()) return true;
    if (IsBlockingFall(&above) && !above.isTunnelPiece) return false;
    return std::nullopt;
  });
}

// Tiles may slide from the side into the column above the piece, and then come down to it.
bool WillBeFilledByDetour(const Match3BoardPiece& piece) {
  return Follow(piece.TopLink(), LinkType::Top, [](const Match3BoardPiece& above) -> std::optional<bool> {
    if (IsBlockingFall(&above)) return false;
    for (LinkType side : {LinkType::TopLeft, LinkType::TopRight}) {
      const Match3BoardPiece* source = above.GetLink(side);
      if (!IsBlockingFall(source) && (source->Tile() || WillBeFilledFromAbove(*source))) return true;
    }
    return std::nullopt;
  });
}

// Something below gives way, so that the piece's tile will fall straight down if it waits.
bool WillFallStraight(const Match3BoardPiece& piece) {
  return Follow(&piece, LinkType::Bottom, [](const Match3BoardPiece& below) -> std::optional<bool> {
    const AbstractTile* tile = below.Tile();
    if (tile && (IsFixed(*tile) || below.IsBlocked() || !below.AllowTileFalling())) return false;
    if (tile ? tile->IsMoving() : !IsBlockingFall(&below) && below.AllowTileFalling()) return true;
    return std::nullopt;
  });
}

// ---- The three ways down ----

bool CanFallStraight(const Match3BoardPiece& from) {
  const Match3BoardPiece* below = from.BottomLink();
  return below && below->AllowTileFalling() && FallRules::HasRoom(*below) &&
         (below->Tile() || !below->IsBlocked());
}

// What every slide to the side needs: the piece can take a tile, and none will come to it from above.
bool CanTakeFromTheSide(const Match3BoardPiece& to) {
  return FallRules::HasRoom(to) && !to.ignoredByDiagonalFall && !IsBlockingFall(&to) && !to.IsTileSpawner() &&
         to.AllowTileFalling() && !WillBeFilledFromAbove(to) && !HasTilesAbove(to);
}

// A resting tile only slides when it can't come down in its own column, and when the piece lies in a shadow:
// what is above it lets nothing through, or nothing will ever come from there.
bool CanStartToTheSide(const Match3BoardPiece& from, const Match3BoardPiece& to) {
  if (!CanTakeFromTheSide(to) || WillFallStraight(from)) return false;
  const Match3BoardPiece* aboveFrom = from.TopLink();
  const Match3BoardPiece* aboveTo = to.TopLink();
  if (IsBlockingFall(aboveTo) || (IsBlockingFall(aboveFrom) && !aboveTo->Tile())) return true;
  if (to.Tile()) return false;
  return (!WillBeFilledFromAbove(from) && IsFree(aboveTo) && IsFree(aboveFrom)) || !WillBeFilledByDetour(to);
}

}  // namespace

bool FallRules::HasRoom(const Match3BoardPiece& piece) {
  return !piece.IsReserved() && (!piece.Tile() || IsBeingLeft(piece));
}

Match3BoardPiece* FallRules::WhereToStart(const Match3BoardPiece& from) {
  if (CanFallStraight(from)) return from.BottomLink();
  for (Match3BoardPiece* side : {from.BottomLeftLink(), from.BottomRightLink()})
    if (side && CanStartToTheSide(from, *side)) return side;
  return nullptr;
}

Match3BoardPiece* FallRules::WhereToGoOn(const Match3BoardPiece& from) {
  if (CanFallStraight(from)) return from.BottomLink();
  for (Match3BoardPiece* side : {from.BottomLeftLink(), from.BottomRightLink()})
    if (side && CanTakeFromTheSide(*side)) return side;
  return nullptr;
}

}  // namespace qv
