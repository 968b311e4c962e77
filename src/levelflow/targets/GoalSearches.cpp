/*
 * Turns a board goal into candidates. GetCandidates is the common gate: it checks the goal and
 * only then calls the subclass's GetWinConditionCandidates. Entries flattens the goal's data into
 * one list, which the tile goals search by and PictureFor uses to find the matching thumbnail.
 * Init must run first, as a search without a goal yields nothing.
 */
#include "levelflow/targets/GoalSearches.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "data/catalogues/TileTypeAsset.h"
#include "engine/targets/BattleSides.h"
#include "levelflow/goals/TilesGoal.h"
#include "levelflow/targets/AISearchController.h"

namespace qv {

void AbstractWinConditionAISearch::Init(AbstractWinCondition& goal) { winCondition = goal; }

// Returns nothing for a goal that has been met, so that the next goal is served.
AbstractAISearch::Pieces AbstractWinConditionAISearch::GetCandidates() const {
  return winCondition && !winCondition->Check() ? GetWinConditionCandidates() : Pieces();
}

DestroyTilePairAISearch::Entries AbstractWinConditionAISearch::Entries() const {
  DestroyTilePairAISearch::Entries entries;
  // Keeps the order of the goal data. PictureFor needs this, because it uses the position in this
  // list as the thumbnail's index.
  if (winCondition)
    for (const GoalData& data : winCondition->GetCondition())
      entries.insert(entries.end(), data.entries.begin(), data.entries.end());
  return entries;
}

const Sprite* AbstractWinConditionAISearch::PictureFor(const AbstractTile& target) const {
  // Score searches also stand in for goals without a search of their own, so there is no entry to
  // match.
  if (dynamic_cast<const ScoreWinConditionAISearch*>(this)) return nullptr;
  const DestroyTilePairAISearch::Entries entries = Entries();
  auto served = std::ranges::find_if(entries, [&](const DestroyTilesPair* entry) {
    return entry->Pending() > 0 && TilesGoal::IsMatching(target, *entry);
  });
  // The target itself isn't needed, so it must be blocking a tile that is. Such tiles are never counted by
  // colour.
  if (served == entries.end())
    served = std::ranges::find_if(
        entries, [](const DestroyTilesPair* entry) { return entry->Pending() > 0 && !entry->isByColor; });
  // The index runs across all goal data: with two entries in the first and one in the second, a
  // match on the last gives 2. If nothing fits, the first thumbnail is used.
  return winCondition->GetThumbnail(served == entries.end() ? 0 : static_cast<int>(served - entries.begin()));
}

AbstractAISearch::Pieces BattleModeWinConditionAISearch::GetWinConditionCandidates() const {
  const BattleSides sides = BattleSides::Now();
  const Pieces opponents = FilterValid(sides.opponents);
  // Unowned pieces count only if no opponent's piece passes the filter. Neither list is shuffled,
  // so the order of BattleSides is kept.
  return opponents.empty() ? FilterValid(sides.unowned) : opponents;
}

std::string CollectTilesWinConditionAISearch::GetTypeName() const {
  return DestroyTilePairAISearch::NameWith("CollectTilesWinConditionAISearch", Entries());
}

AbstractAISearch::Pieces CollectTilesWinConditionAISearch::GetWinConditionCandidates() const {
  Pieces all;
  for (const DestroyTilesPair* entry : Entries()) {
    if (entry->Pending() < 1) continue;
    const auto ofFamily =
        AISearchController::GetDefaultAISearch(TileTypeAsset::Get().GetTileFamily(entry->tileType));
    // Entries whose family has no search, or one of another kind, add nothing. The pointer is
    // valid only within this pass of the loop, as ofFamily owns the search.
    auto* search = ofFamily ? dynamic_cast<NormalTileAISearch*>(ofFamily->aiSearch.get()) : nullptr;
    if (!search) continue;
    // Starts from the search's own settings and replaces just the type and colour, so its rules
    // for blocked and empty tiles still apply.
    TileSpawnInfo& wanted = search->tileInfo.emplace(search->GetTileInfo());
    wanted.tileType = entry->tileType;
    wanted.isByColor = entry->isByColor;
    wanted.tileColor = entry->tileColor;
    // Shuffle again, because a single shuffle never leaves a candidate in its original place.
    for (AbstractBoardPiece* piece : Shuffled(search->GetCandidates())) all.push_back(piece);
  }
  return all;
}

std::string DestroyTilesWinConditionAISearch::GetTypeName() const {
  return DestroyTilePairAISearch::NameWith("DestroyTilesWinConditionAISearch", Entries());
}

}  // namespace qv
