/*
 * Decides from the neighbour counts of matched tiles whether a match earns a power tile, and which
 * tile it replaces. Each CheckCombination picks a candidate with ChooseTile or
 * ChooseTileWhichLastMoved, tests the shape and returns a type with a tile, or nothing. The
 * classes keep no state and change no tile, so the caller decides which shape is tried first.
 */
#include "effects/creation/AbstractActionForCombinations.h"

#include <algorithm>

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "data/catalogues/TileTypeAsset.h"
#include "platform/describe/Describe.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

// Return the number of other tiles in this tile's horizontal or vertical run.
int InRow(const AbstractTile& tile) { return tile.matchCount[0] + tile.matchCount[2]; }
// The tile itself is not counted: in a run of five, the middle tile has 2 + 2 = 4 and an end tile
// 4 + 0 = 4.
int InColumn(const AbstractTile& tile) { return tile.matchCount[1] + tile.matchCount[3]; }

bool IsBlocker(const AbstractTile& tile) {
  return TileTypeAsset::Get().GetTileFamily(tile.tileType) == TileTypeAsset::FAMILY_BLOCKER;
}

std::optional<SpawnAction> Spawn(int type, AbstractTile* tile) { return SpawnAction{type, tile}; }

}  // namespace

// ---- Choosing the tile to replace ----

AbstractTile* AbstractActionForCombinations::ChooseTileWhichLastMoved(const Match& match) {
  // With equal times, the first tile in the match wins. If no time is above 0 and no tile was
  // tapped, that candidate is still returned, so the result is null only when the match has no
  // usable tile.
  AbstractTile* last = nullptr;
  for (const Ref<AbstractTile>& tile : match)
    if (tile && !IsBlocker(*tile) && (!last || tile->timeStoppedMoving > last->timeStoppedMoving))
      last = tile.Get();
  if (last && last->timeStoppedMoving > 0) return last;
  auto touched = std::ranges::find_if(match, [](auto& tile) { return tile && tile->wasTappedFirst; });
  return touched == match.end() ? last : touched->Get();
}

bool AbstractActionForCombinations::MatchHasTileTappedByUser(const Match& match) {
  return std::ranges::any_of(match, [](auto& tile) { return tile && tile->wasTappedFirst; });
}

bool AbstractActionForCombinations::PieceHasTileInMatch(const AbstractBoardPiece& piece, const Match& match) {
  return piece.Tile() && std::ranges::count(match, Ref<AbstractTile>(piece.Tile())) > 0;
}

template <class Test>
AbstractTile* AbstractActionForCombinations::ChooseTile(const Match& match, Test isPartOfShape) {
  // After a tap the test is not applied, so the result may lie outside the shape. Callers must
  // therefore test the returned tile again.
  if (MatchHasTileTappedByUser(match)) return ChooseTileWhichLastMoved(match);
  Match shape;
  std::ranges::copy_if(match, std::back_inserter(shape),
                       [&](auto& tile) { return tile && isPartOfShape(*tile); });
  return ChooseTileWhichLastMoved(shape);
}

// ---- Shapes ----

void SpawnColorBomb::Describe(ClassDescription& is) { is.Named("SpawnColorBomb"); }

std::optional<SpawnAction> SpawnColorBomb::CheckCombination(const Match& match) const {
  auto isInLineOfFive = [](const AbstractTile& tile) { return InRow(tile) >= 4 || InColumn(tile) >= 4; };
  AbstractTile* tile = ChooseTile(match, isInLineOfFive);
  if (!tile || !isInLineOfFive(*tile)) return std::nullopt;
  return Spawn(TileKind::COLOR_BOMB, tile);
}

void SpawnBomb::Describe(ClassDescription& is) { is.Named("SpawnBomb"); }

std::optional<SpawnAction> SpawnBomb::CheckCombination(const Match& match) const {
  AbstractTile* tile =
      ChooseTile(match, [](const AbstractTile& each) { return InRow(each) >= 2 && InColumn(each) >= 2; });
  // An arm of 2 or 3 means a run of three or four. A corner with two tiles to its right and two
  // below it has 2 and 2 and passes, while a run of five gives 4 and is refused.
  auto isArm = [](int count) { return count == 2 || count == 3; };
  if (!tile || !isArm(InRow(*tile)) || !isArm(InColumn(*tile))) return std::nullopt;
  return Spawn(TileKind::BOMB, tile);
}

void SpawnDirectionalDestroy::Describe(ClassDescription& is) { is.Named("SpawnDirectionalDestroy"); }

std::optional<SpawnAction> SpawnDirectionalDestroy::CheckCombination(const Match& match) const {
  AbstractTile* tile =
      ChooseTile(match, [](const AbstractTile& each) { return InRow(each) == 3 || InColumn(each) == 3; });
  // The count must be exactly 3, so a run of five does not qualify. A row of four earns a vertical
  // tile, and the row wins if both counts are 3.
  if (tile && InRow(*tile) == 3) return Spawn(TileKind::VERTICAL, tile);
  if (tile && InColumn(*tile) == 3) return Spawn(TileKind::HORIZONTAL, tile);
  return std::nullopt;
}

void SpawnCrystalBomb::Describe(ClassDescription& is) { is.Named("SpawnCrystalBomb"); }

std::optional<SpawnAction> SpawnCrystalBomb::CheckCombination(const Match& match) const {
  // In a two by two square all four tiles have a neighbour in both directions, which gives 4. An L
  // of five tiles has just one such tile, its corner.
  const auto corners = std::ranges::count_if(
      match, [](auto& tile) { return tile && InRow(*tile) >= 1 && InColumn(*tile) >= 1; });
  AbstractTile* tile = corners >= 4 ? ChooseTileWhichLastMoved(match) : nullptr;
  if (!tile) return std::nullopt;
  return Spawn(TileKind::CRYSTAL_BOMB, tile);
}

}  // namespace qv
