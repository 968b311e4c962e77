/*
 * Finds all matches on the board and recolours their tiles one by one with colours from their
 * islands that complete no match. Later tiles are tested against the colours already given to
 * earlier ones. One pass can leave or create matches, so the caller repeats it until it returns
 * false.
 */
#include "engine/reshuffle/MatchesUndoer.h"

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "engine/moves/ColorRuns.h"
#include "engine/reshuffle/BoardColorIslandsSeparator.h"
#include "engine/reshuffle/ReplaceTile.h"
#include "platform/object/World.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

// After a reshuffle just normal tiles may change. During setup, other matchable tiles with a
// colour may too, unless match systems ignore them.
bool MayChangeColor(const AbstractTile& tile, bool isBoardSetup) {
  const bool isNormal = tile.tileType == TileKind::NORMAL;
  if (tile.isTrigger) return false;
  if (!isBoardSetup) return isNormal;
  return !tile.isTileIgnoredByMatchSystems && (isNormal || (tile.canHaveColor && tile.CanBeMatched()));
}

const Match3BoardPiece& PieceBelow(const AbstractTile& tile) {
  return dynamic_cast<const Match3BoardPiece&>(*tile.BoardPiece());
}

std::vector<int> ColorsOf(const Match3BoardRenderer& board) {
  const auto& all = RuleEntry::genericColors;
  // A maximum of 4 yields the first four generic colours; a maximum beyond the list yields the
  // whole list.
  return {all.begin(), all.begin() + std::min(board.maximumNumBoardColors, static_cast<int>(all.size()))};
}

}  // namespace

bool MatchesUndoer::FindMatchesAndUndo(bool isBoardSetup, bool isUrgent) {
  if (!matchesFinder.FindMatches(board, true)) return false;
  std::vector<Ref<AbstractTile>> tiles = matchesFinder.AllTiles();
  std::erase_if(tiles, [=](const Ref<AbstractTile>& tile) { return !MayChangeColor(*tile, isBoardSetup); });
  // Set only when there are matches, so IsStuck is meaningful after a pass that returned true.
  isStuck = tiles.empty();

  bool isAnyChanged = false;
  for (const Ref<AbstractTile>& tile : tiles) {
    const Match3BoardPiece& piece = PieceBelow(*tile);
    std::vector<int> colors = ColorsFor(piece, isUrgent);
    // If the first tile of 1 1 1 has become 2, the second may draw 1 again, as 2 1 1 is no match.
    std::erase_if(colors, [&](int color) { return ColorRuns(piece, color).MakeMatch(); });
    isAnyChanged |= Recolor(*tile, colors, isBoardSetup);
  }
  if (isUrgent && !isAnyChanged && !tiles.empty()) {
    AbstractTile& cornered = *World::Current().random.Pick(tiles);
    std::vector<int> others = ColorsFor(PieceBelow(cornered), true);
    // Without its own colour in the list, the tile is sure to change.
    std::erase(others, cornered.tileColor);
    isStuck = !Recolor(cornered, others, isBoardSetup);
  }
  return true;
}

std::vector<int> MatchesUndoer::ColorsFor(const Match3BoardPiece& piece, bool all) const {
  std::vector<int> colors;
  for (const RuleEntry& entry : islands.GetBoardPieceAvailableRuleEntries(piece)) {
    if (all && entry.randomColor) return ColorsOf(*piece.BoardRenderer());
    // Colour 0 is skipped, so a piece may end up with no choice and keep its tile.
    if (const int color = entry.RuleTileColor()) colors.push_back(color);
  }
  return colors;
}

bool MatchesUndoer::Recolor(AbstractTile& tile, const std::vector<int>& colors, bool isBoardSetup) {
  if (colors.empty()) return false;
  const Ref<AbstractTile> old(tile);
  AbstractTile& made = ReplaceTile(tile, World::Current().random.Pick(colors), isBoardSetup);
  // Listeners hear only of a tile that differs from the one passed in.
  if (old != &made) OnNewTileSpawnedFromMatchesUndoer(made);
  return true;
}

}  // namespace qv
