/*
 * Simulates a swap without changing the board. The constructor does the whole calculation: it sets
 * off a colour bomb, a pair of power tiles or the ordinary matches, and then hits what lies beside
 * the matched cells. Strike and SetOff call each other to follow chains of power tiles, and the
 * set `hit` ends these chains because a cell is struck once at most. The query methods then read
 * the collected sets. The board and crystalTargets are kept by reference, so both must outlive
 * this object.
 */
#include "debug/player/SwapOutcome.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/moves/PossibleMatch.h"
#include "levelflow/pipes/PipeTile.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

// Whether a match beside the tile is enough to hit it, as for crates, quicksand, parcels and things to
// collect.
bool IsHitByAdjacentMatches(const AbstractTile& tile) {
  if (const auto* blocker = dynamic_cast<const BlockerTile*>(&tile)) return blocker->hasColateralHits;
  return tile.neighboursListener && !tile.canHaveColor && !tile.isTrigger;
}

}  // namespace

SwapOutcome::SwapOutcome(const BoardData& board, BoardCoord from, BoardCoord to,
                         const std::vector<const PossibleMatch*>& moves,
                         const std::vector<BoardCoord>& crystalTargets)
    : board(board), from(from), to(to), crystalTargets(crystalTargets) {
  // These are the tiles after the swap: `one` is the tile that arrives at `from`. A colour bomb is
  // tested first, because it has its own rule even if the other tile is a power tile too.
  const AbstractTile *one = TileAt(from), *other = TileAt(to);
  if (one && one->tileType == TileKind::COLOR_BOMB && other)
    SetOffColorBomb(from, to);
  else if (other && other->tileType == TileKind::COLOR_BOMB && one)
    SetOffColorBomb(to, from);
  else if (one && other && one->isTrigger && other->isTrigger)
    SetOffPair();
  else
    Match(moves);
  HitBesideMatches();
}

const AbstractTile* SwapOutcome::TileAt(BoardCoord cell) const {
  // PlaceOf is its own inverse. The tile that will be at `to` is therefore found at `from` on the
  // unchanged board.
  const AbstractBoardPiece* piece = board.Find(PlaceOf(cell));
  return piece ? piece->Tile() : nullptr;
}

// ---- Hits ----

void SwapOutcome::Match(const std::vector<const PossibleMatch*>& moves) {
  for (const PossibleMatch* move : moves) {
    for (const Ref<AbstractTile>& tile : move->matcheableTiles) matched.insert(PlaceOf(tile->Position()));
    const bool arePipes = dynamic_cast<const PipeTile*>(move->toMoveTile.Get());
    // A match of four or more tiles leaves a power tile where the moved tile ends up, except for
    // pipes.
    if (move->matcheableTiles.size() > 3 && !arePipes)
      newPowerTiles.insert(PlaceOf(move->toMoveTile->Position()));
  }
  for (const BoardCoord cell : matched) Strike(cell);
}

void SwapOutcome::SetOffColorBomb(BoardCoord bomb, BoardCoord other) {
  const AbstractTile& chosen = *TileAt(other);
  // Swapped with a power tile, the bomb takes all tiles, otherwise those with the colour of the
  // other tile.
  for (const AbstractTile* tile : board.GetAllTilesInBoard())
    if (chosen.isTrigger || tile->tileColor == chosen.tileColor) matched.insert(PlaceOf(tile->Position()));
  matched.insert(bomb);
  // Marked as hit beforehand, so that the loop below skips the bomb. Otherwise Strike could set it
  // off once more, with the 3 by 3 blast that SetOff uses for the remaining kinds.
  hit.insert(bomb);
  for (const BoardCoord cell : matched) Strike(cell);
}

void SwapOutcome::SetOffPair() {
  const int one = TileAt(from)->tileType, other = TileAt(to)->tileType;
  // The combined effect replaces the two separate ones. Because both cells count as hit already,
  // the blasts below don't set off either tile on its own.
  hit.insert({from, to});
  if (one == TileKind::CRYSTAL_BOMB && other == TileKind::CRYSTAL_BOMB) {
    // The three crystals find different targets, because the target of an earlier one is already
    // hit.
    for (int crystal = 0; crystal < 3; ++crystal) SendCrystal(TileKind::NORMAL);
  } else if (one == TileKind::CRYSTAL_BOMB || other == TileKind::CRYSTAL_BOMB) {
    SendCrystal(one == TileKind::CRYSTAL_BOMB ? other : one);
  } else if (!TileKind::IsDirectional(one) && !TileKind::IsDirectional(other)) {
    // Reaches two cells to each side, which makes an area of 5 by 5.
    Sweep(to, 2, 2);
  } else {
    // Two directional tiles clear one row and one column. A directional tile with another kind
    // clears three of each, and as a breadth of 1 is not a line for Sweep, those blasts hit pipes
    // too.
    const int breadth = TileKind::IsDirectional(one) && TileKind::IsDirectional(other) ? 0 : 1;
    Sweep(to, breadth, board.numColumns);
    Sweep(to, board.numRows, breadth);
  }
}

// Only matched cells pass hits on to their neighbours, so the blasts of a pair don't, as `matched`
// is empty then. A neighbour between two matched cells is hit once.
void SwapOutcome::HitBesideMatches() {
  for (const BoardCoord cell : matched)
    for (const BoardCoord side : SIDES)
      if (const AbstractTile* tile = TileAt(cell + side); tile && IsHitByAdjacentMatches(*tile))
        Strike(cell + side);
}

bool SwapOutcome::CanBeHit(BoardCoord cell) const {
  const AbstractTile* tile = TileAt(cell);
  // Capsules and the head of the pit creature cannot be targeted, and blasts don't affect them.
  return tile && tile->Can(TileAbility::BE_DESTROYED) && tile->Can(TileAbility::BE_TARGETED) &&
         !tile->outOfCamera && !hit.contains(cell);
}

void SwapOutcome::Strike(BoardCoord cell) {
  if (!CanBeHit(cell)) return;
  // This must come before SetOff. Two power tiles within reach of each other would otherwise set
  // each other off without end.
  hit.insert(cell);
  if (TileAt(cell)->isTrigger) SetOff(TileAt(cell)->tileType, cell);
}

void SwapOutcome::SetOff(int powerTile, BoardCoord cell) {
  // The board's full width is used as the reach to both sides, so the row is covered from any
  // cell. Sweep also passes places beyond the edge, where Strike finds no tile.
  if (powerTile == TileKind::HORIZONTAL)
    Sweep(cell, 0, board.numColumns);
  else if (powerTile == TileKind::VERTICAL)
    Sweep(cell, board.numRows, 0);
  else if (powerTile == TileKind::CRYSTAL_BOMB)
    SendCrystal(TileKind::NORMAL);
  else if (powerTile != TileKind::NORMAL)
    Sweep(cell, 1, 1);
}

void SwapOutcome::Sweep(BoardCoord centre, int rows, int columns) {
  for (int down = -rows; down <= rows; ++down)
    for (int right = -columns; right <= columns; ++right) {
      const BoardCoord cell = centre + BoardCoord{down, right};
      swept.insert(cell);
      // Blasts along a row or column don't affect pipes.
      const bool isLine = rows == 0 || columns == 0;
      if (!isLine || !dynamic_cast<const PipeTile*>(TileAt(cell))) Strike(cell);
    }
}

void SwapOutcome::SendCrystal(int carried) {
  // Starts from the front each time. No position needs to be remembered, because targets that have
  // been hit in the meantime are skipped.
  const auto next = std::ranges::find_if(crystalTargets, [this](BoardCoord cell) { return CanBeHit(cell); });
  if (next == crystalTargets.end()) return;
  // If the target is a power tile itself, it goes off first, and then the carried one goes off in
  // the same cell. NORMAL stands for a crystal that carries nothing.
  Strike(*next);
  SetOff(carried, *next);
}

// ---- Results ----

bool SwapOutcome::IsDestroyed(BoardCoord cell) const {
  const auto* blocker = dynamic_cast<const BlockerTile*>(TileAt(cell));
  // A hit takes one layer, so a blocker with two or more layers survives it.
  return hit.contains(cell) && (!blocker || blocker->NumLayers() < 2);
}

// Whether tiles can fall into this cell. It stays occupied if its tile is not destroyed, if the match creates
// a power tile there, or if the destroyed tile is quicksand, a parcel or bars, which leave their content
// behind.
bool SwapOutcome::LeavesRoom(BoardCoord cell) const {
  const AbstractTile* tile = TileAt(cell);
  if (newPowerTiles.contains(cell)) return false;
  return !tile || (IsDestroyed(cell) &&
                   (!dynamic_cast<const BlockerTile*>(tile) || dynamic_cast<const MetalBlockerTile*>(tile)));
}

const Match3BoardPiece* SwapOutcome::LandingOf(BoardCoord cell) const {
  // First counts the cells below that become free, then goes down by that many links. For example,
  // if the three cells below hold a destroyed tile, a tile that can fall and nothing, the count is
  // 2: the middle tile falls as well and stays underneath. A tile that cannot fall ends the
  // search. The result is null if the cell has no Match3BoardPiece.
  const auto* landing = dynamic_cast<const Match3BoardPiece*>(board.Find(cell));
  int room = 0, longestWay = board.numRows * board.numColumns;  // limited, because gravity may form a loop
  for (const Match3BoardPiece* next = landing ? landing->BottomLink() : nullptr;
       next && next->AllowTileFalling() && longestWay-- > 0; next = next->BottomLink()) {
    const BoardCoord place = next->BoardPosition();
    if (LeavesRoom(place))
      ++room;
    else if (!TileAt(place)->Can(TileAbility::FALL))
      break;
  }
  while (room-- > 0) landing = landing->BottomLink();
  return landing;
}

}  // namespace qv
