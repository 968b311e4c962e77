/*
 * Finds swaps that work through a power tile, so no line or square is needed. Each finder examines
 * the tile of one piece and its neighbours, and appends to the caller's list. The colour bomb
 * finder adds at most one move for a piece, while the other adds one for each suitable neighbour.
 */
#include "engine/moves/PossibleTriggerFinders.h"

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "data/catalogues/TileTypeAsset.h"
#include "platform/describe/Describe.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

bool CanJoin(const AbstractTile* tile) { return tile && tile->IsUserMoveable() && tile->CanBeMatched(); }

bool IsReadyTrigger(const AbstractTile* tile) { return CanJoin(tile) && tile->isTrigger; }

// Returns the piece's tile, unless it is inside a tunnel, where it cannot be swapped.
AbstractTile* TileInReach(const Match3BoardPiece* piece) {
  return piece && !piece->IsEmpty() ? piece->Tile() : nullptr;
}

bool IsBasic(const AbstractTile& tile) {
  return TileTypeAsset::Get().GetTileFamily(tile.tileType) == TileTypeAsset::FAMILY_BASIC;
}

}  // namespace

void PossibleColorBombWithNormalMatchesFinder::Describe(ClassDescription& is) {
  is.Named("PossibleColorBombWithNormalMatchesFinder");
}

void PossibleColorBombWithNormalMatchesFinder::FindPossibleMatches(
    const Match3BoardPiece& piece, std::vector<PossibleMatch>& possibleMatches) const {
  AbstractTile* bomb = piece.Tile();
  if (!bomb || bomb->tileType != TileKind::COLOR_BOMB || !bomb->IsUserMoveable() || bomb->outOfCamera ||
      !bomb->Can(TileAbility::BE_MATCHED))
    return;
  std::size_t mostTiles = 0;
  PossibleMatch best{bomb, {}, {}};
  for (TileMoveDirection direction : DIRECTIONS) {
    AbstractTile* partner = TileInReach(NeighborOf(piece, direction));
    if (!CanJoin(partner) || !partner->canInteractWithTriggerTiles) continue;
    // A partner is either a power tile or of the basic family. Other tiles are passed over even if
    // they can be swapped.
    if (!partner->isTrigger && !IsBasic(*partner)) continue;
    const std::size_t tiles = piece.GetBoardData()->GetAllTilesOfColorInBoard(partner->tileColor).size();
    // The comparison is strict, so the first direction wins a tie: with counts of 9, 12 and 12,
    // the second partner is kept. A count of 0 is never chosen.
    if (tiles <= mostTiles) continue;
    mostTiles = tiles;
    best = {bomb, direction, {bomb, partner}};
  }
  // If no partner was found, `best` still has no real direction and no tiles, and must not reach
  // the caller.
  if (mostTiles > 0) possibleMatches.push_back(best);
}

void PossibleTriggerWithTriggerMatchesFinder::Describe(ClassDescription& is) {
  is.Named("PossibleTriggerWithTriggerMatchesFinder");
}

void PossibleTriggerWithTriggerMatchesFinder::FindPossibleMatches(
    const Match3BoardPiece& piece, std::vector<PossibleMatch>& possibleMatches) const {
  AbstractTile* trigger = piece.Tile();
  if (!IsReadyTrigger(trigger)) return;
  for (TileMoveDirection direction : DIRECTIONS) {
    AbstractTile* partner = TileInReach(NeighborOf(piece, direction));
    // The same pair can be added again when the partner's own piece is searched, then with the
    // partner as the tile to move.
    if (IsReadyTrigger(partner)) possibleMatches.push_back({trigger, direction, {trigger, partner}});
  }
}

}  // namespace qv
