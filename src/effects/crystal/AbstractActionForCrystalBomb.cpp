/*
 * Sorts the tiles on the board into ranked lists of candidates for a crystal bomb. The getters for
 * single pieces share one pattern: they check that the piece is a valid target, then return its
 * tile if the kind fits. GetGenericTargets runs each piece through two of them, with the optional
 * custom search in between, while the cages come from the list of auxiliary tiles.
 */
#include "effects/crystal/AbstractActionForCrystalBomb.h"

#include "board/AbstractBoardPiece.h"
#include "board/BoardLookUps.h"
#include "data/catalogues/TileTypeAsset.h"
#include "engine/cages/CagePanel.h"
#include "engine/targets/ValidTarget.h"
#include "tiles/TileKind.h"

namespace qv {

bool AbstractActionForCrystalBomb::IsValidTarget(const AbstractBoardPiece* piece) {
  return HasValidTarget(piece);
}

AbstractTile* AbstractActionForCrystalBomb::GetBlocker(const AbstractBoardPiece& piece) {
  if (!IsValidTarget(&piece)) return nullptr;
  const std::string& family = TileTypeAsset::Get().GetTileFamily(piece.Tile()->tileType);
  return family == TileTypeAsset::FAMILY_BLOCKER ? piece.Tile() : nullptr;
}

AbstractTile* AbstractActionForCrystalBomb::GetNormal(const AbstractBoardPiece& piece) {
  return GetTileByType(piece, "Normal");
}

AbstractTile* AbstractActionForCrystalBomb::GetTrigger(const AbstractBoardPiece& piece,
                                                       bool includeCrystalBomb) {
  // The validity test has to come first, because the rest of the method reads the tile without a
  // null check.
  if (!IsValidTarget(&piece) || !piece.Tile()->isTrigger) return nullptr;
  return includeCrystalBomb || piece.Tile()->tileType != TileKind::CRYSTAL_BOMB ? piece.Tile() : nullptr;
}

AbstractTile* AbstractActionForCrystalBomb::GetTileByType(const AbstractBoardPiece& piece,
                                                          std::string_view typeKey) {
  if (!IsValidTarget(&piece)) return nullptr;
  return piece.Tile()->tileType == TileTypeAsset::Get().GetTileByName(typeKey) ? piece.Tile() : nullptr;
}

std::vector<AbstractTile*> AbstractActionForCrystalBomb::PowerTiles(bool includeCrystalBombs) {
  std::vector<AbstractTile*> tiles;
  for (const AbstractBoardPiece* piece : GetBoardPiecesByColumn())
    if (AbstractTile* tile = GetTrigger(*piece, includeCrystalBombs)) tiles.push_back(tile);
  return tiles;
}

// Returns the auxiliary tiles that belong to no rectangular cage, then the tile of the last rectangular cage.
std::vector<AbstractTile*> AbstractActionForCrystalBomb::CageTiles() {
  std::vector<AbstractTile*> tiles;
  AbstractTile* ofLastCage = nullptr;
  for (const Ref<AuxiliarTile>& tile : AuxiliarTile::AllAuxiliarTiles()) {
    const auto* cage = dynamic_cast<CagePanel*>(tile->panel.Get());
    if (!cage && tile->CanBeTarget()) tiles.push_back(tile.Get());
    // A cage counts only if its layer or its sorting order is above 0. Each match replaces the one
    // before it.
    if (cage && (cage->Layer() > 0 || cage->SortingOrder() > 0)) ofLastCage = tile.Get();
  }
  if (ofLastCage) tiles.push_back(ofLastCage);
  return tiles;
}

CandidateLists AbstractActionForCrystalBomb::GetGenericTargets() const {
  if (!ActiveBoardData()) return {};
  CandidateLists ranks{CageTiles(), {}, {}, {}, {}};
  const AbstractCustomSearchForCrystalBomb* custom = abstractCustomSearchTiles;
  for (const AbstractBoardPiece* piece : GetBoardPiecesByColumn()) {
    if (!IsValidTarget(piece)) continue;
    // Rank 0 holds the cages, and the iterator moves on before each candidate, so the four
    // candidates belong to ranks 1 to 4. A null moves it too: a piece with only a normal tile
    // passes ranks 1, 2 and 3 and adds its tile to rank 4.
    auto rank = ranks.begin();
    for (AbstractTile* tile :
         {custom ? custom->GetTilesBeforeBlockerTiles(*piece) : nullptr, GetBlocker(*piece),
          custom ? custom->GetTilesBeforeNormalTiles(*piece) : nullptr, GetNormal(*piece)}) {
      ++rank;
      if (tile) rank->push_back(tile);
    }
  }
  return ranks;
}

}  // namespace qv
