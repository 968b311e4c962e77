/*
 * Gives each move a worth and picks at random among those with the highest. The worth combines the
 * tiles that unfinished goals ask for with the size of the match. The goals are read once for each
 * call, so all moves are measured against the same list.
 */
#include "engine/moves/UsefulMatch.h"

#include <algorithm>
#include <set>

#include "board/AbstractTile.h"
#include "board/goals/AbstractWinCondition.h"
#include "engine/flow/Match3Manager.h"
#include "engine/moves/AbstractPossibleMatchFinder.h"
#include "platform/object/World.h"

namespace qv {

namespace {

// Keeps only objectives about tiles that still have some remaining. Without goals the list is
// empty, and moves are then judged by size alone.
WinConditionStatusData WhatIsWanted() {
  WinConditionStatusData wanted;
  AbstractWinCondition* goals = Match3Manager::Instance()->WinConditions();
  if (!goals) return wanted;
  for (const AbstractWinCondition* goal : goals->GetWinConditions())
    for (const ObjectiveStatus& objective : goal->GetWinConditionStatus())
      if (objective.isTile && objective.remaining > 0) wanted.push_back(objective);
  return wanted;
}

// Where the tile will stand in the match.
const Match3BoardPiece* PlaceIn(const PossibleMatch& move, const AbstractTile& tile) {
  const auto* piece = dynamic_cast<const Match3BoardPiece*>(tile.BoardPiece());
  // The swap has not happened yet, so the moved tile still stands on its old piece and its place
  // must be worked out from the direction.
  if (!piece || move.toMoveTile != &tile) return piece;
  return AbstractPossibleMatchFinder::NeighborOf(*piece, move.directionToMove);
}

// A match takes its own tiles, and breaks what lies beside them.
std::size_t CountWanted(const PossibleMatch& move, const WinConditionStatusData& wanted) {
  const auto isWanted = [&](const AbstractTile& tile, bool byColor) {
    return std::ranges::any_of(wanted, [&](const ObjectiveStatus& objective) {
      return objective.isByColor == byColor &&
             objective.tileData == (byColor ? tile.tileColor : tile.tileType);
    });
  };
  // A set, because a tile may lie beside several tiles of the match, or be in it, and must count
  // once.
  std::set<const AbstractTile*> found;
  for (const Ref<AbstractTile>& tile : move.matcheableTiles) {
    if (!tile) continue;
    // Tiles of the match can be wanted by colour or by type, but the tiles beside them only by
    // type.
    if (isWanted(*tile, true) || isWanted(*tile, false)) found.insert(tile.Get());
    const Match3BoardPiece* piece = PlaceIn(move, *tile);
    // Visits sides 0, 2, 4 and 6 and skips the odd ones. A null place skips the neighbours
    // altogether.
    for (std::size_t side = 0; piece && side < 8; side += 2)
      if (const Match3BoardPiece* next = piece->Neighbors()[side].Get(); next && next->Tile())
        if (isWanted(*next->Tile(), false)) found.insert(next->Tile());
  }
  return found.size();
}

std::size_t WorthOf(const PossibleMatch& move, const WinConditionStatusData& wanted) {
  constexpr std::size_t WORTH_OF_A_PAIR =
      6;  // of power tiles, which has only two tiles but the largest blast
  const std::size_t size = move.matcheableTiles.size();
  // A line of 3 with one wanted tile is worth 4 + 3 = 7 and beats a pair with none, worth 6, which
  // in turn beats a line of 5 with none.
  return 4 * CountWanted(move, wanted) + (size == 2 ? WORTH_OF_A_PAIR : size);
}

}  // namespace

std::optional<PossibleMatch> MostUsefulOf(const std::vector<PossibleMatch>& moves) {
  const WinConditionStatusData wanted = WhatIsWanted();
  std::vector<const PossibleMatch*> best;
  std::size_t most = 0;
  for (const PossibleMatch& move : moves) {
    const std::size_t worth = WorthOf(move, wanted);
    // A better move discards the earlier ones and is then added by the next line. Worths of 7, 10,
    // 10 and 6 leave the two moves with 10.
    if (worth > most) best.clear(), most = worth;
    if (worth == most) best.push_back(&move);
  }
  if (best.empty()) return std::nullopt;
  // The pointers lead into `moves`, so the chosen move is copied out. The index relies on Range
  // leaving out its upper bound.
  return *best[static_cast<std::size_t>(World::Current().looks.Range(0, static_cast<int>(best.size())))];
}

}  // namespace qv
