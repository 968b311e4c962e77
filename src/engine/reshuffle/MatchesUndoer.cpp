#include "engine/reshuffle/MatchesUndoer.h"

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "engine/moves/ColorRuns.h"
#include "engine/reshuffle/BoardColorIslandsSeparator.h"
#include "engine/reshuffle/ReplaceTile.h"
#include "platform/object/World.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

bool MayChangeColor(const AbstractTile& tile, bool isBoardSetup) {
  const bool isNormal = tile.tileType == TileKind::NORMAL;
  if (tile.isTrigger) return false;
  if (!isBoardSetup) return isNormal;
  return !tile.isTileIgnoredByMatchSystems && (isNormal || (tile.canHaveColor && tile.CanBeMatched()));
}

}  // namespace

bool MatchesUndoer::FindMatchesAndUndo(bool isBoardSetup) {
  if (!matchesFinder.FindMatches(board, true)) return false;
  for (const Ref<AbstractTile>& tile : matchesFinder.AllTiles()) {
    if (!MayChangeColor(*tile, isBoardSetup)) continue;
    const int color = PickColor(dynamic_cast<const Match3BoardPiece&>(*tile->BoardPiece()));
    if (!color) continue;
    AbstractTile& made = ReplaceTile(*tile, color, isBoardSetup);
    if (tile != &made) OnNewTileSpawnedFromMatchesUndoer(made);
  }
  return true;
}

int MatchesUndoer::PickColor(const Match3BoardPiece& piece) const {
  std::vector<int> colors;
  for (const RuleEntry& entry : islands.GetBoardPieceAvailableRuleEntries(piece)) {
    const int color = entry.RuleTileColor();
    if (color && !ColorRuns(piece, color).MakeMatch()) colors.push_back(color);
  }
  if (colors.empty()) return 0;
  const int drawn = piece.GetWorld().random.Range(0, static_cast<int>(colors.size()));
  return colors[static_cast<std::size_t>(drawn)];
}

}  // namespace qv
