/*
 * Keeps goals that are filled by destroying tiles, either all entries at once or one entry after
 * the other. A destroyed tile reaches the goal through the turn director's event, waits in
 * LockDestroyTurn, and then goes to TileDestroyed, which adds its tileValue to the matching entry
 * and calls CheckWin. Check reads the entries; in the sequential goal it also moves on to the next
 * one, so asking it changes state.
 */
#include "levelflow/goals/WinCollectTiles.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/Describe.h"

namespace qv {

void CollectGoal::InitComponent() {
  TilesGoal::InitComponent();
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(&listening, [this](AbstractTile& destroyed) {
    // The count runs later than the event, so it holds a Ref instead of the plain reference. A
    // tile that is gone by then, or one that comes after the goal was achieved, is skipped.
    const auto count = [this, tile = Ref<AbstractTile>(destroyed)] {
      if (tile && !IsConditionAchieved()) TileDestroyed(*tile);
    };
    Match3Manager::Instance()->match3TurnDirector->LockDestroyTurn(this, count);
  });
}

float CollectGoal::CalculateObjectiveProgress() const {
  int done = 0, whole = 0;
  for (const DestroyTilesPair& entry : destroyTiles) {
    // Surplus on one entry must not make up for another: 5 of 3 and 0 of 3 give 3 of 6, not 5 of
    // 6. The inner max keeps the upper bound from falling below 0, which std::clamp requires.
    done += std::clamp(entry.current, 0, std::max(0, entry.number));
    whole += entry.number;
  }
  return FractionOf(done, whole);
}

int CollectGoal::GetObjectivesLeft() const {
  int left = 0;
  for (const DestroyTilesPair& entry : destroyTiles) left += std::max(0, entry.Pending());
  return left;
}

std::string CollectGoal::CheckErrors() const {
  for (const DestroyTilesPair& entry : destroyTiles) {
    if (entry.number < 1) return "Destroy Tiles: Target could not be 0";
    if (entry.Pending() <= 0) return "Destroy Tiles: Current can't be more than Target";
  }
  return "";
}

// ---- WinCollectTiles ----

void WinCollectTiles::Describe(ClassDescription& is) {
  is.Extends<TilesGoal>();
  is.Named("WinCollectTiles");
}

void WinCollectTiles::TileDestroyed(AbstractTile& tile) {
  for (DestroyTilesPair& entry : destroyTiles) {
    // There is no break after a match, so one tile counts for several entries if it matches them.
    if (!IsMatching(tile, entry)) continue;
    entry.current += tile.tileValue;
    OnUpdateGoalInfo(*this, ToText(entry.Pending()), "-1", &tile);
  }
  CheckWin();
  // Cuts off surplus: a tile worth 3 on an entry at 4 of 5 gives 7, which becomes 5 here.
  for (DestroyTilesPair& entry : destroyTiles) entry.current = std::min(entry.current, entry.number);
}

bool WinCollectTiles::Check() {
  return std::ranges::all_of(destroyTiles,
                             [](const DestroyTilesPair& entry) { return entry.Pending() <= 0; });
}

void WinCollectTiles::InitializeGoalInfo() {
  for (const DestroyTilesPair& entry : destroyTiles)
    OnCreateAndInitializeGoalInfo(*this, ToText(entry.Pending()), true, &entry);
}

// ---- WinCollectTilesSequential ----

void WinCollectTilesSequential::Describe(ClassDescription& is) {
  is.Extends<TilesGoal>();
  is.Named("WinCollectTilesSequential");
  is.Field("waitUntilExternal", &WinCollectTilesSequential::waitUntilExternal);
}

void WinCollectTilesSequential::TileDestroyed(AbstractTile& tile) {
  // Tiles destroyed during the pause are lost to the goal; they are not saved up for the next
  // entry.
  if (destroyTiles.empty() || (waitUntilExternal && isWaiting)) return;
  DestroyTilesPair& entry = Current();
  if (IsMatching(tile, entry)) {
    entry.current += tile.tileValue;
    OnUpdateGoalInfo(*this, ToText(entry.Pending()), "-" + ToText(tile.tileValue), &tile);
  }
  CheckWin();
}

bool WinCollectTilesSequential::Check() {
  if (destroyTiles.empty()) return true;
  // Moves on by at most one entry per call. With two entries, completing the first raises the
  // index to 1 and returns false; completing the second finds 1 + 1 == 2 and returns true. The
  // index stops at the last entry, which keeps Current() in range.
  if (Current().Pending() > 0) return false;
  if (numberOfSequencesCompleted + 1 == static_cast<int>(destroyTiles.size())) return true;
  ++numberOfSequencesCompleted;
  isWaiting = true;
  return false;
}

std::vector<GoalData> WinCollectTilesSequential::GetCondition() {
  GoalData data;
  // Holds a pointer into destroyTiles, so the result must not be used after that vector is
  // resized. MoveJudge thus sees only the entry now being collected.
  if (!destroyTiles.empty()) data.entries = {&Current()};
  return {data};
}

WinConditionStatusData WinCollectTilesSequential::GetWinConditionStatus() const {
  const WinConditionStatusData all = TilesGoal::GetWinConditionStatus();
  // The result has one element even without entries, so a caller may take front().
  return {all.empty() ? ObjectiveStatus() : all.back()};
}

void WinCollectTilesSequential::InitializeGoalInfo() {
  if (destroyTiles.empty()) return;
  const DestroyTilesPair& first = destroyTiles.front();
  OnCreateAndInitializeGoalInfo(*this, ToText(first.Pending()), true, &first);
}

}  // namespace qv
