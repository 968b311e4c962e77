/*
 * Keeps two goals that clear tiles from the board by different ways of counting. WinDestroyTiles
 * recounts the board whenever a listed tile goes or, later on, appears, stores the result in each
 * entry's number, and is won when the numbers add up to zero. WinDestroyThisOrThat leaves number
 * alone and raises current for tiles that reach it through LockDestroyTurn; it is won when either
 * of its lists is complete.
 */
#include "levelflow/goals/WinDestroyTiles.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "engine/flow/Match3Logic.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/Describe.h"

namespace qv {

void WinDestroyTiles::Describe(ClassDescription& is) {
  is.Extends<TilesGoal>();
  is.Named("WinDestroyTiles");
  is.Field("tilesWillFlyToUI", &WinDestroyTiles::tilesWillFlyToUI);
}

void WinDestroyTiles::InitComponent() {
  TilesGoal::InitComponent();
  // The count must come before tilesAtStart is taken, because that sum is the fixed base of the
  // progress.
  CountTilesOnBoard();
  tilesAtStart = TilesLeft();
  // Checks once without waiting for an event: if the board holds none of the tiles, no removal
  // would ever lead to UpdateValues.
  CheckWin();
  AbstractTile::OnAnyTileGameObjDestroyed.Subscribe(&listening,
                                                    [this](AbstractTile& tile) { UpdateValues(tile); });
  // Tiles created while the board is first being filled cause no update of their own. A later
  // recount still includes them, since it looks at the whole board.
  Match3Logic::OnStableBoard.Subscribe(&listening, [this] { isManaged = true; });
  Match3TurnDirector::OnTileCreated.Subscribe(&listening, [this](AbstractTile& tile) {
    if (isManaged) UpdateValues(tile);
  });
}

void WinDestroyTiles::CountTilesOnBoard() {
  // Needs a BoardData among the parents of this object. Whatever number an entry had before is
  // overwritten.
  const auto* board = Object().FindInParents<BoardData>();
  for (DestroyTilesPair& entry : destroyTiles)
    entry.number = static_cast<int>(board->GetAllTilesOfTypeInBoard(entry.tileType).size());
}

void WinDestroyTiles::UpdateValues(AbstractTile& tile) {
  // Tiles of unlisted types end here, before the costlier recount. The iterator stays valid
  // afterwards, because CountTilesOnBoard changes numbers but not the vector.
  const auto entry = std::ranges::find(destroyTiles, tile.tileType, &DestroyTilesPair::tileType);
  if (entry == destroyTiles.end()) return;
  // Recounts instead of subtracting one, so that the numbers stay right when tiles are both
  // created and destroyed.
  CountTilesOnBoard();
  OnUpdateGoalInfo(*this, ToText(entry->number), "-1", &tile);
  CheckWin();
}

int WinDestroyTiles::TilesLeft() const {
  int left = 0;
  for (const DestroyTilesPair& entry : destroyTiles) left += entry.number;
  return left;
}

bool WinDestroyTiles::Check() { return TilesLeft() == 0; }

float WinDestroyTiles::CalculateObjectiveProgress() const {
  // With 12 tiles at the start and 3 left, this is the fraction of 9 in 12.
  return FractionOf(tilesAtStart - TilesLeft(), tilesAtStart);
}

int WinDestroyTiles::GetObjectivesLeft() const {
  // The minimum below needs at least one entry, so an empty list is answered here.
  if (destroyTiles.empty()) return 999;
  return std::ranges::min(destroyTiles, {}, &DestroyTilesPair::number).number;
}

void WinDestroyTiles::InitializeGoalInfo() {
  // tilesWillFlyToUI may be shorter than destroyTiles; entries beyond its end count as false.
  for (std::size_t i = 0; i < destroyTiles.size(); ++i)
    OnCreateAndInitializeGoalInfo(*this, ToText(destroyTiles[i].number),
                                  i < tilesWillFlyToUI.size() && tilesWillFlyToUI[i], &destroyTiles[i]);
}

// ---- WinDestroyThisOrThat ----

namespace {

bool IsDestroyed(const WinDestroyThisOrThat::Option& option) {
  // all_of is true for an empty list. Without the first test, a level that fills in only option A
  // would be won at once through option B.
  return !option.empty() &&
         std::ranges::all_of(option, [](const DestroyTilesPair& entry) { return entry.Pending() <= 0; });
}

float ProgressOf(const WinDestroyThisOrThat::Option& option) {
  int done = 0, whole = 0;
  for (const DestroyTilesPair& entry : option) done += entry.current, whole += entry.number;
  // An empty option gives 0 instead of a division by zero, so the other option decides the maximum
  // in CalculateObjectiveProgress.
  return whole > 0 ? static_cast<float>(done) / static_cast<float>(whole) : 0;
}

}  // namespace

void WinDestroyThisOrThat::Describe(ClassDescription& is) {
  is.Extends<AbstractWinCondition>();
  is.Named("WinDestroyThisOrThat");
  is.Field("destroyTilesOptionA", &WinDestroyThisOrThat::destroyTilesOptionA);
  is.Field("destroyTilesOptionB", &WinDestroyThisOrThat::destroyTilesOptionB);
}

void WinDestroyThisOrThat::InitComponent() {
  AbstractWinCondition::InitComponent();
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(&listening, [this](AbstractTile& destroyed) {
    // The callback is run later by the turn director, so it keeps a Ref and does nothing if the
    // tile is gone by then.
    const auto count = [this, tile = Ref<AbstractTile>(destroyed)] {
      if (tile) UpdateTileDestroyPairsThisOrThat(*tile);
    };
    Match3Manager::Instance()->match3TurnDirector->LockDestroyTurn(this, count);
  });
}

void WinDestroyThisOrThat::UpdateTileDestroyPairsThisOrThat(const AbstractTile& tile) {
  const auto countFor = [&tile](Option& option, Event<const Option&>& onWholeOption) {
    std::size_t counted = 0;
    // A tile may count for several entries, and for both options, as countFor is called once for
    // each list with the same tile.
    for (DestroyTilesPair& entry : option) {
      if (!TilesGoal::IsMatching(tile, entry)) continue;
      entry.current += tile.tileValue;
      ++counted;
      OnThisOrThatDestroyedObjectiveTiles(entry);
    }
    if (counted > 0 && counted == option.size()) onWholeOption(option);
  };
  countFor(destroyTilesOptionA, OnThisOrThatDestroyedOptionA);
  countFor(destroyTilesOptionB, OnThisOrThatDestroyedOptionB);
  CheckWin();
}

bool WinDestroyThisOrThat::Check() {
  return IsDestroyed(destroyTilesOptionA) || IsDestroyed(destroyTilesOptionB);
}

float WinDestroyThisOrThat::CalculateObjectiveProgress() const {
  // With nothing to destroy in either list, progress is full. Otherwise the option that is further
  // on counts: 3 of 10 in A and 4 of 8 in B give 0.5.
  if (destroyTilesOptionA.empty() && destroyTilesOptionB.empty()) return 1;
  return std::max(ProgressOf(destroyTilesOptionA), ProgressOf(destroyTilesOptionB));
}

std::vector<GoalData> WinDestroyThisOrThat::GetCondition() {
  GoalData data;
  // Puts both lists into one GoalData, the entries of A first. The pointers lead into the two
  // vectors, which must not be resized while the result is in use.
  for (Option* option : {&destroyTilesOptionA, &destroyTilesOptionB})
    for (DestroyTilesPair& entry : *option) data.entries.push_back(&entry);
  return {data};
}

}  // namespace qv
