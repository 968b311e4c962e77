/*
 * Turns a goal into ranked lists of tiles that a character may act on. Each finder reads the
 * active board, or its tile templates, at the moment of the call and keeps no state, so the
 * pointers should be used before the board changes. Weighting works through repetition: a tile
 * pushed more often into a list is more likely to be drawn from it.
 */
#include "characters/behaviours/TargetFinders.h"

#include <algorithm>

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "board/BoardLookUps.h"
#include "board/Match3BoardRenderer.h"
#include "data/catalogues/TileTypeAsset.h"
#include "data/levels/DestroyTilesPair.h"
#include "engine/moves/PossibleMatchesController.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

using Candidates = AbstractActionForWinCondition::Candidates;

// Pieces can be null or empty, so callers get only real tiles.
std::vector<AbstractTile*> TilesByColumn() {
  std::vector<AbstractTile*> tiles;
  for (const AbstractBoardPiece* piece : GetBoardPiecesByColumn())
    if (piece && piece->Tile()) tiles.push_back(piece->Tile());
  return tiles;
}

// Excludes tiles that are already part of a swap, a match or a destruction, because they may be
// gone before the character reaches them.
bool IsFree(const AbstractTile& tile) {
  return tile.CanBeTarget() && !tile.isTileSwitching && !tile.IsDestroying() && !tile.IsMatched() &&
         !tile.IsBroken();
}

bool IsWorthStealing(const AbstractTile& tile, const DestroyTilesPair& pair) {
  // The colour has to match even for a pair that goes by type; isByColor only waives the type
  // check.
  return tile.tileColor == pair.tileColor && (pair.isByColor || tile.tileType == pair.tileType);
}

}  // namespace

void StealWinDestroyTiles::Describe(ClassDescription& is) { is.Named("StealWinDestroyTiles"); }
void SpawnWinDestroyTiles::Describe(ClassDescription& is) { is.Named("SpawnWinDestroyTiles"); }
void DestroyInmortalBlocker::Describe(ClassDescription& is) { is.Named("DestroyInmortalBlocker"); }
void SpawnDefault::Describe(ClassDescription& is) { is.Named("SpawnDefault"); }
void StealDefault::Describe(ClassDescription& is) { is.Named("StealDefault"); }

Candidates StealWinDestroyTiles::GetTargets(const GoalData& condition) const {
  std::vector<Ref<AbstractTile>> inMoves;
  for (const PossibleMatch& move : Match3Manager::Instance()->matchesController->FindPossibleMatches())
    for (const DestroyTilesPair* pair : condition.entries)
      if (move.toMoveTile && IsWorthStealing(*move.toMoveTile, *pair))
        inMoves.insert(inMoves.end(), move.matcheableTiles.begin(), move.matcheableTiles.end());

  std::vector<AbstractTile*> matchable, wanted, ordinary;
  for (AbstractTile* tile : TilesByColumn()) {
    if (!IsFree(*tile)) continue;
    const auto moves = std::count(inMoves.begin(), inMoves.end(), Ref<AbstractTile>(tile));
    for (const DestroyTilesPair* pair : condition.entries) {
      // Repeats the tile once per useful move, for each entry of the goal. With one entry, a tile
      // found in three moves is added three times; a tile in no move is added zero times and so is
      // left out.
      matchable.insert(matchable.end(), static_cast<std::size_t>(moves), tile);
      // Special tiles can only get into the first list. The two fallback lists are limited to type
      // 0.
      if (tile->tileType != 0) continue;
      if (IsWorthStealing(*tile, *pair)) wanted.push_back(tile);
      ordinary.push_back(tile);
    }
  }
  return {matchable, wanted, ordinary};
}

Candidates SpawnWinDestroyTiles::GetTargets(const GoalData& condition) const {
  std::vector<AbstractTile*> found;
  for (const DestroyTilesPair* pair : condition.entries) {
    if (pair->isByColor) {
      for (AbstractTile* tile : TilesByColumn())
        if (IsFree(*tile) && tile->tileColor == pair->tileColor) found.push_back(tile);
      continue;
    }
    // For a type, the results are the templates' own tiles and not tiles on the board, so the
    // caller must copy them and not move or destroy them.
    for (const Ref<SceneObject>& model : Match3BoardRenderer::Active()->tileTemplates) {
      auto* tile = model ? model->Find<AbstractTile>() : nullptr;
      if (!tile)
        LogError("The board has an unassigned tile template");
      else if (tile->tileType == pair->tileType)
        found.push_back(tile);
    }
  }
  return {found};
}

Candidates DestroyInmortalBlocker::GetTargets(const GoalData&) const {
  // The result is a single list, whose size FerrulakBehaviour also uses to count the blockers.
  return {ActiveBoardData()->GetAllTilesOfTypeInBoard(TileTypeAsset::Get().GetTileByName("InmortalBlocker"))};
}

Candidates SpawnDefault::GetTargets(const GoalData&) const {
  std::vector<AbstractTile*> tiles = TilesByColumn();
  // This is looser than IsFree: a tile that is switching or matched stays in.
  // CreatureBehaviour::SeekTarget later drops tiles that aren't at rest.
  std::erase_if(tiles, [](const AbstractTile* tile) { return tile->tileType != 0 || !tile->CanBeTarget(); });
  return {tiles};
}

}  // namespace qv
