/*
 * Decides which tiles a crystal bomb should go for, given the kind of goal or the state of the
 * board. The strategies scan the board's pieces, collect the matching tiles into one or more
 * candidate lists and drop those that fail a filter. Filtering can leave a list empty but doesn't
 * remove it. Two strategies also raise OnTargettingPiecesAndNotTiles with the pieces beneath the
 * candidates, so that the aim follows the cells and not the tiles. RegisterCrystalActions has to
 * run before the classes can be found in their registries.
 */
#include "levelflow/targets/strategies/CrystalActions.h"

#include <algorithm>

#include "board/BoardLookUps.h"
#include "core/collections/ListExtensions.h"
#include "data/catalogues/TileTypeAsset.h"
#include "data/levels/DestroyTilesPair.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "engine/targets/BattleSides.h"
#include "levelflow/targets/BoardSearches.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"
#include "tiles/TriggerTile.h"

namespace qv {

namespace {

using Rank = std::vector<AbstractTile*>;

// Returns the tiles on the board that match an entry. A tile that matches several entries is listed several
// times.
Rank TilesWantedBy(const std::vector<DestroyTilesPair*>& entries) {
  Rank wanted;
  for (const AbstractBoardPiece* piece : GetBoardPiecesByColumn())
    for (const DestroyTilesPair* entry : entries) {
      AbstractTile* tile = piece->Tile();
      // An entry that goes by colour skips power tiles, even those of the right colour. An entry
      // that doesn't go by colour accepts them if type and colour match.
      if (tile && entry->Matches(tile->tileType, tile->tileColor) && !(entry->isByColor && tile->isTrigger))
        wanted.push_back(tile);
    }
  return wanted;
}

// Takes the list by value, so the caller's list stays as it was. The remaining tiles keep their
// order.
template <class Test>
Rank Filtered(Rank tiles, Test isKept) {
  std::erase_if(tiles, [&](const AbstractTile* tile) { return !isKept(*tile); });
  return tiles;
}

bool IsCalm(const AbstractTile& tile) {
  return AbstractActionForCrystalBomb::IsValidTarget(tile.BoardPiece());
}

// Accepts null, so callers can pass the content of an empty piece directly.
bool IsOfFamily(const AbstractTile* tile, const char* family) {
  return tile && TileTypeAsset::Get().GetTileFamily(tile->tileType) == family;
}

// Tries the opponents' pieces first, then the unowned ones, and returns the first result that
// isn't empty. If two of five tiles lie on unowned pieces and none on the opponents', just those
// two are returned. If neither group holds a tile, the list comes back unfiltered, so a non-empty
// list never becomes empty here.
Rank FilterForBattleMode(const Rank& tiles, const BattleSides& sides) {
  for (const auto* pieces : {&sides.opponents, &sides.unowned}) {
    Rank there =
        Filtered(tiles, [&](const AbstractTile& tile) { return Contains(*pieces, tile.BoardPiece()); });
    if (!there.empty()) return there;
  }
  return tiles;
}

}  // namespace

void CrystalActionBasicTiles::Describe(ClassDescription& is) { is.Named("CrystalActionBasicTiles"); }
void CrystalActionWinCollectTiles::Describe(ClassDescription& is) {
  is.Named("CrystalActionWinCollectTiles");
}
void CrystalActionWinDestroyTiles::Describe(ClassDescription& is) {
  is.Named("CrystalActionWinDestroyTiles");
}
void CrystalActionIlluminablePieces::Describe(ClassDescription& is) {
  is.Named("CrystalActionIlluminablePieces");
}
void CrystalActionQVWinDropTiles::Describe(ClassDescription& is) { is.Named("CrystalActionQVWinDropTiles"); }
void CrystalActionWinBattleMode::Describe(ClassDescription& is) { is.Named("CrystalActionWinBattleMode"); }
void CustomRecipeActionForCrystalBomb::Describe(ClassDescription& is) {
  is.Named("CustomRecipeActionForCrystalBomb");
}
void CustomSearchForCrystalBombFindMissionTile::Describe(ClassDescription& is) {
  is.Named("CustomSearchForCrystalBombFindMissionTile");
}

void RegisterCrystalActions() {
  ClassRegistry<AbstractActionForCrystalBomb>::All()
      .Add<CrystalActionBasicTiles>()
      .Add<CrystalActionWinCollectTiles>()
      .Add<CrystalActionWinDestroyTiles>()
      .Add<CrystalActionIlluminablePieces>()
      .Add<CrystalActionQVWinDropTiles>()
      .Add<CrystalActionWinBattleMode>();
  ClassRegistry<AbstractCustomActionForCrystalBomb>::All().Add<CustomRecipeActionForCrystalBomb>();
  ClassRegistry<AbstractCustomSearchForCrystalBomb>::All().Add<CustomSearchForCrystalBombFindMissionTile>();
}

// ---- Goals about tiles ----

CandidateLists CrystalActionWinCollectTiles::GetGoalTargets(const GoalData& condition, AbstractTile&) const {
  // Works on a copy, because erasing finished entries from the goal's own list would change the
  // goal. An entry with 0 pending is dropped, one with 1 pending stays.
  std::vector<DestroyTilesPair*> open = condition.entries;
  std::erase_if(open, [](const DestroyTilesPair* entry) { return entry->Pending() < 1; });
  return {Filtered(TilesWantedBy(open), IsCalm)};
}

CandidateLists CrystalActionWinDestroyTiles::GetGoalTargets(const GoalData& condition, AbstractTile&) const {
  return {Filtered(TilesWantedBy(condition.entries), IsCalm)};
}

// ---- Floors ----

CandidateLists CrystalActionIlluminablePieces::GetGoalTargets(const GoalData&,
                                                              AbstractTile& ownerTile) const {
  // The power tiles go in as one more list after the generic ones, and the loop below then filters
  // all lists alike.
  CandidateLists candidates = GetGenericTargets();
  candidates.push_back(PowerTiles(true));
  std::vector<AbstractBoardPiece*> floors;
  for (Rank& rank : candidates) {
    // The cast gives null for a piece of another class, so its tile is dropped, as is a tile on a
    // floor whose layers are used up.
    rank = Filtered(rank, [](const AbstractTile& tile) {
      const auto* floor = dynamic_cast<LayeredBoardPiece*>(tile.BoardPiece());
      return floor && floor->NumLayers > 0;
    });
    for (const AbstractTile* tile : rank) {
      // The filter above kept only tiles on a LayeredBoardPiece, so this cast needs no check.
      auto* floor = static_cast<LayeredBoardPiece*>(tile->BoardPiece());
      // These conditions limit what the bomb aims at, not the returned candidates. A tile may be
      // in several lists, so Contains keeps its floor from being added twice.
      if (!floor->cantBeTarget && floor->AllowTileFalling() && !Contains(floors, floor))
        floors.push_back(floor);
    }
  }
  if (!floors.empty()) OnTargettingPiecesAndNotTiles(floors, ownerTile);
  return candidates;
}

// ---- Drop tiles ----

CandidateLists CrystalActionQVWinDropTiles::GetGoalTargets(const GoalData&, AbstractTile&) const {
  // Without a drop tile, or with nothing to hit below it, this is null. No tile's address equals
  // null, so all lists then end up empty.
  const AbstractTile* inTheWay = GetBottomTileToDropper(GetDropPieceNearestToBottom());
  CandidateLists candidates = GetGenericTargets();
  candidates.push_back(PowerTiles(true));
  for (Rank& rank : candidates)
    rank = Filtered(rank, [&](const AbstractTile& tile) { return &tile == inTheWay; });
  return candidates;
}

// Rows count downwards, so the largest row is the lowest. On a tie the strict comparison keeps the
// piece that was visited first. Returns null if the board has no drop tile.
const AbstractBoardPiece* CrystalActionQVWinDropTiles::GetDropPieceNearestToBottom() {
  const AbstractBoardPiece* lowest = nullptr;
  for (const AbstractBoardPiece* piece : GetBoardPiecesByColumn())
    if (IsOfFamily(piece->Tile(), TileTypeAsset::FAMILY_DROPPER) &&
        (!lowest || piece->BoardPosition().row > lowest->BoardPosition().row))
      lowest = piece;
  return lowest;
}

// Walks down the column from the cell under the drop tile and returns the first tile that is a
// valid target, passing over cells that aren't. For a drop tile in row 3 of a board with 9 rows,
// it checks rows 4 to 8. A drop tile that can't fall yields null.
AbstractTile* CrystalActionQVWinDropTiles::GetBottomTileToDropper(const AbstractBoardPiece* drop) {
  if (!drop || !drop->Tile()->Can(TileAbility::FALL)) return nullptr;
  const BoardData& board = *drop->GetBoardData();
  const auto [row, column] = drop->BoardPosition();
  for (int below = row + 1; below < board.numRows; ++below)
    if (IsValidTarget(board.At(below, column))) return board.At(below, column)->Tile();
  return nullptr;
}

// ---- Levels against a rival ----

CandidateLists CrystalActionWinBattleMode::GetGoalTargets(const GoalData&, AbstractTile& ownerTile) const {
  Rank normalTiles;
  for (const AbstractBoardPiece* piece : GetBoardPiecesByColumn())
    if (AbstractTile* tile = GetNormal(*piece)) normalTiles.push_back(tile);
  // Read once, so that both lists are split by the same ownership.
  const BattleSides sides = BattleSides::Now();
  const CandidateLists candidates{FilterForBattleMode(PowerTiles(false), sides),
                                  FilterForBattleMode(normalTiles, sides)};

  std::vector<AbstractBoardPiece*> pieces;
  // The bomb aims at the pieces of one list only: ordinary tiles count just when there are no
  // power tiles.
  for (const AbstractTile* tile : candidates[0].empty() ? candidates[1] : candidates[0])
    pieces.push_back(tile->BoardPiece());
  // A piece without a tile returns null, which counts as false. If no opponent's piece holds a
  // tile, the event isn't raised and only the candidates are returned.
  const bool opponentHasTiles = std::ranges::any_of(sides.opponents, &AbstractBoardPiece::Tile);
  if (opponentHasTiles && !pieces.empty()) OnTargettingPiecesAndNotTiles(pieces, ownerTile);
  return candidates;
}

// ---- Hooks ----

CandidateLists CustomRecipeActionForCrystalBomb::GetCustomTargets() const {
  return {Filtered(TilesWantedBy(CollectRecipeAISearch::Recipes()),
                   [](const AbstractTile& tile) { return TriggerTile::IsValidTarget(&tile); })};
}

AbstractTile* CustomSearchForCrystalBombFindMissionTile::GetTilesBeforeNormalTiles(
    const AbstractBoardPiece& piece) const {
  return IsOfFamily(piece.Tile(), TileTypeAsset::FAMILY_MISSION) ? piece.Tile() : nullptr;
}

}  // namespace qv
