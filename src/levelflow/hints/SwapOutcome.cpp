/*
 * Works out which cells a swap hits and what that leaves behind. The constructor picks one of
 * three cases, a colour bomb, a pair of power tiles or plain matches, then hits what lies beside
 * the matches; the results stay in matched and hit, which IsDestroyed, LeavesRoom and LandingOf
 * read. Cells here are positions after the swap, and PlaceOf translates between them and the
 * board, which itself is not changed.
 */
#include "levelflow/hints/SwapOutcome.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/collecting/DropTile.h"
#include "engine/moves/PossibleMatch.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

// Crates, quicksand, parcels, things to be picked up: a match beside them is enough.
bool FeelsMatchesBeside(const AbstractTile& tile) {
  // A blocker decides by its own flag. Of the other tiles, those that can have no colour and are
  // not power tiles feel the match.
  if (const auto* blocker = dynamic_cast<const BlockerTile*>(&tile)) return blocker->hasColateralHits;
  return !tile.canHaveColor && !tile.isTrigger;
}

}  // namespace

SwapOutcome::SwapOutcome(const BoardData& board, BoardCoord from, BoardCoord to,
                         const std::vector<const PossibleMatch*>& moves,
                         const std::vector<BoardCoord>& crystalTargets)
    : board(board), from(from), to(to), crystalTargets(crystalTargets) {
  const AbstractTile *one = TileAt(from), *other = TileAt(to);
  // Colour bombs are handled before pairs, so SetOffPair never gets one. Both tiles must be there,
  // because these cases read the partner without a further test.
  if (one && one->tileType == TileKind::COLOR_BOMB && other)
    SetOffColorBomb(from, to);
  else if (other && other->tileType == TileKind::COLOR_BOMB && one)
    SetOffColorBomb(to, from);
  else if (one && other && one->isTrigger && other->isTrigger)
    SetOffPair();
  else
    Match(moves);
  // Must come last, as it starts from matched. After a pair, matched is empty and nothing happens
  // here.
  HitBesideMatches();
}

const AbstractTile* SwapOutcome::TileAt(BoardCoord cell) const {
  const AbstractBoardPiece* piece = board.Find(PlaceOf(cell));
  return piece ? piece->Tile() : nullptr;
}

// ---- What is hit ----

void SwapOutcome::Match(const std::vector<const PossibleMatch*>& moves) {
  for (const PossibleMatch* move : moves)
    for (const Ref<AbstractTile>& tile : move->matcheableTiles) matched.insert(PlaceOf(tile->Position()));
  // Strikes only after all moves are collected. Strike adds to hit and leaves matched alone, so
  // this loop is not disturbed by chain reactions.
  for (const BoardCoord cell : matched) Strike(cell);
}

void SwapOutcome::SetOffColorBomb(BoardCoord bomb, BoardCoord other) {
  const AbstractTile& chosen = *TileAt(other);
  matched.insert(bomb);
  // A power tile as partner makes the bomb take every tile; otherwise colour decides.
  for (const AbstractTile* tile : board.GetAllTilesInBoard())
    if (chosen.isTrigger || tile->tileColor == chosen.tileColor) matched.insert(PlaceOf(tile->Position()));
  // Marks the bomb as hit beforehand, so that Strike turns back at its cell and doesn't add a
  // blast of its own.
  hit.insert(bomb);
  for (const BoardCoord cell : matched) Strike(cell);
}

void SwapOutcome::SetOffPair() {
  // Both tiles count as spent before the joint blast, which would otherwise set each of them off
  // singly as well.
  hit.insert({from, to});
  const auto isLine = [this](BoardCoord cell) { return TileKind::IsDirectional(TileAt(cell)->tileType); };
  if (!isLine(from) && !isLine(to)) return StrikeAround(to, 2, 2);
  // Two line tiles strike one row and one column. A line tile with another power tile has breadth
  // 1 and strikes three rows and three columns. Without a line tile, the case above strikes 5 by 5
  // cells.
  const int breadth = isLine(from) && isLine(to) ? 0 : 1;
  StrikeAround(to, breadth, board.numColumns);
  StrikeAround(to, board.numRows, breadth);
}

void SwapOutcome::HitBesideMatches() {
  // Only matched cells pass hits on, not those reached by a blast. A neighbour already hit is
  // turned away by Strike.
  for (const BoardCoord cell : matched)
    for (const BoardCoord side : SIDES)
      if (const AbstractTile* tile = TileAt(cell + side); tile && FeelsMatchesBeside(*tile))
        Strike(cell + side);
}

void SwapOutcome::Strike(BoardCoord cell) {
  const AbstractTile* tile = TileAt(cell);
  const bool canBeHit = tile && tile->Can(TileAbility::BE_DESTROYED) && !dynamic_cast<const DropTile*>(tile);
  // Recording the cell before spreading ends chains in which power tiles strike each other, and
  // means that a cell is hit at most once.
  if (!canBeHit || !hit.insert(cell).second) return;
  // The crystal bomb must be tested before isTrigger, or it could be taken for a tile that strikes
  // the 3 by 3 cells around it.
  if (tile->tileType == TileKind::HORIZONTAL)
    StrikeAround(cell, 0, board.numColumns);
  else if (tile->tileType == TileKind::VERTICAL)
    StrikeAround(cell, board.numRows, 0);
  else if (tile->tileType == TileKind::CRYSTAL_BOMB)
    StrikeNextTarget();
  else if (tile->isTrigger)
    StrikeAround(cell, 1, 1);
}

void SwapOutcome::StrikeAround(BoardCoord centre, int rows, int columns) {
  for (int down = -rows; down <= rows; ++down)
    for (int right = -columns; right <= columns; ++right) Strike(centre + BoardCoord{down, right});
}

void SwapOutcome::StrikeNextTarget() {
  // Takes the first target in list order that is not hit yet, so a second crystal bomb goes on to
  // the next one.
  const auto next =
      std::ranges::find_if(crystalTargets, [this](BoardCoord cell) { return !hit.contains(cell); });
  if (next != crystalTargets.end()) Strike(*next);
}

// ---- What comes of it ----

bool SwapOutcome::IsDestroyed(BoardCoord cell) const {
  const auto* blocker = dynamic_cast<const BlockerTile*>(TileAt(cell));
  // A hit blocker with two or more layers stays in place. Other tiles are gone once hit.
  return hit.contains(cell) && (!blocker || blocker->NumLayers() < 2);
}

// What was in quicksand, in a parcel or behind bars takes their place.
bool SwapOutcome::LeavesRoom(BoardCoord cell) const {
  const AbstractTile* tile = TileAt(cell);
  // Of the destroyed blockers, only a MetalBlockerTile leaves its cell empty. An empty cell leaves
  // room without being hit.
  return !tile || (IsDestroyed(cell) &&
                   (!dynamic_cast<const BlockerTile*>(tile) || dynamic_cast<const MetalBlockerTile*>(tile)));
}

const Match3BoardPiece* SwapOutcome::LandingOf(BoardCoord cell) const {
  // If the cell has no such piece, the walk is skipped, room stays 0 and the result is null.
  const auto* landing = dynamic_cast<const Match3BoardPiece*>(board.Find(cell));
  int room = 0, longestWay = board.numRows * board.numColumns;  // gravity may lead around in a ring
  for (const Match3BoardPiece* next = landing ? landing->BottomLink() : nullptr;
       next && next->AllowTileFalling() && longestWay-- > 0; next = next->BottomLink()) {
    const BoardCoord place = next->BoardPosition();
    // Tiles that can fall don't end the walk, since they move down too and keep their order. If an
    // empty cell, a falling tile, another empty cell and a fixed tile lie below, room is 2 and the
    // landing is two steps down, just above where the falling tile comes to rest.
    if (LeavesRoom(place))
      ++room;
    else if (!TileAt(place)->Can(TileAbility::FALL))
      break;
  }
  while (room-- > 0) landing = landing->BottomLink();
  return landing;
}

}  // namespace qv
