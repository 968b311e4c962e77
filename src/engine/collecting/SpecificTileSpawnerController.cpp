/*
 * Decides, after tiles have been destroyed, whether more special tiles are queued and how many.
 * Moves advance two counters in NewMove, which opens the window; a destroyed tile leads to
 * TryToSpawn, which closes the window, recounts the board and checks the limits before it adds
 * spawnRule to the shared queue. The limits rest on the tiles on the board, in the queue and
 * destroyed so far, so HandleOnShowBoard has to take the initial count before the first request.
 * ProbabilitySpawnerController adds a random roll by overriding CanSpawn.
 */
#include "engine/collecting/SpecificTileSpawnerController.h"

#include <algorithm>

#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "board/goals/AbstractWinCondition.h"
#include "data/levels/DestroyTilesPair.h"
#include "engine/flow/Match3Logic.h"
#include "engine/spawning/TileSpawnerBehavior.h"
#include "engine/spawning/TileSpawnerController.h"
#include "engine/swap/BoardAnimations.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

namespace {

// Clamps `wish` to the range from 1 to `most`. If `most` is less than 1, a wish of 1 or more becomes `most`.
int ClampFromOne(int most, int wish) { return wish < 1 ? 1 : std::min(wish, most); }

}  // namespace

void SpecificTileSpawnerController::Describe(ClassDescription& is) {
  using Self = SpecificTileSpawnerController;
  is.Named("SpecificTileSpawnerController");
  is.Field("autoCalculeByWinCondition", &Self::autoCalculeByWinCondition);
  is.Field("isInfiniteSpawner", &Self::isInfiniteSpawner);
  is.Field("totalTilesToSpawn", &Self::totalTilesToSpawn);
  is.Field("initialTurnsDelay", &Self::initialTurnsDelay);
  is.Field("turnsToSpawn", &Self::turnsToSpawn);
  is.Field("maxTilesToSpawnPerTurn", &Self::maxTilesToSpawnPerTurn);
  is.Field("maxTilesOnBoard", &Self::maxTilesOnBoard);
}

void SpecificTileSpawnerController::InitComponent() {
  tileSpawnerController = Match3Manager::Instance()->tileSpawnerController;
  Match3Logic::OnShowBoard.Subscribe(&listening, [this](float, float) { HandleOnShowBoard(); });
  Match3Logic::OnTileSpawnersMoved.Subscribe(&listening, [this] { FindSpawners(); });
  Match3Logic::OnFreeFall.Subscribe(&listening, [this] { SetEnabled(false); });
  BoardAnimations::OnUserStartedTilesSwitch.Subscribe(
      &listening, [this](AbstractTile&, AbstractTile*) { tileTypeCount = TileTypeCount(); });
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(
      &listening, [this](AbstractTile& tile) { HandleOnAnyTileDestroyed(tile); });
  Match3TurnDirector::OnNewMove.Subscribe(&listening, [this](AbstractTile&, AbstractTile*) {
    Match3Manager::Instance()->match3TurnDirector->LockMoveTurn(this, TurnStates::Basic, 0,
                                                                [this](Hold) { NewMove(); });
  });
}

// Removes spawnRule from the shared queue, where it would block the special tiles of the next board forever.
void SpecificTileSpawnerController::WhenDisabled() {
  listening.EndAllOwned();
  if (tileSpawnerController) tileSpawnerController->RemoveCommonTileSpawnRule(*spawnRule);
}

// ---- When the board is shown ----

void SpecificTileSpawnerController::HandleOnShowBoard() {
  // The order matters: TileTypeCount visits the spawners found here, and TakeTotalFromGoals
  // subtracts the initial count.
  FindSpawners();
  tileTypeCount = initialTilesTypeCount = TileTypeCount();
  if (autoCalculeByWinCondition) TakeTotalFromGoals();
}

void SpecificTileSpawnerController::FindSpawners() {
  const auto found = Match3Manager::Instance()->GetBoardData()->Object().FindAllInTree<TileSpawnerBehavior>();
  spawners.assign(found.begin(), found.end());
}

// Takes the total from the first matching entry of a goal that collects tiles, less the tiles the
// board starts with. A goal of 10 with 3 tiles on the board gives a total of 7.
void SpecificTileSpawnerController::TakeTotalFromGoals() {
  if (AbstractWinCondition* goals = Match3Manager::Instance()->WinConditions())
    for (AbstractWinCondition* goal : goals->GetWinConditions())
      for (const GoalData asked = goal->GetCondition().front();
           const DestroyTilesPair* entry : asked.entries) {
        if (!goal->CollectsTiles() || !ContainsSpawnTileType(entry->tileType)) continue;
        totalTilesToSpawn = entry->number - initialTilesTypeCount;
        return;
      }
  // No goal asks for this kind, so the total set before applies, and a total of 0 means no limit.
  autoCalculeByWinCondition = false;
  if (totalTilesToSpawn == 0) isInfiniteSpawner = true;
}

// ---- Windows ----

void SpecificTileSpawnerController::NewMove() {
  ++generalTurnCounter;
  ++localTurnCounter;
  // The delay holds back the window but not localTurnCounter. With a delay of 5, a turnsToSpawn of
  // 3 and a tile of this kind on the board, NewMove opens the first window on move 5 and the next
  // on move 8.
  const bool isDelayed = generalTurnCounter < initialTurnsDelay && tileTypeCount > 0;
  if (isDelayed || localTurnCounter < turnsToSpawn) return;
  canSpawn = true;
  localTurnCounter = 0;
}

// Tries to spawn in a destroy turn, which runs after all tiles destroyed in this frame have been counted.
void SpecificTileSpawnerController::HandleOnAnyTileDestroyed(const AbstractTile& tile) {
  if (ContainsSpawnTileType(tile.tileType)) ++totalTilesDestroyed;
  // The controller may be disabled between the event and the turn, so the test is made inside the
  // callback.
  Match3Manager::Instance()->match3TurnDirector->LockDestroyTurn(this, [this] {
    if (IsEnabled()) TryToSpawn();
  });
}

void SpecificTileSpawnerController::TryToSpawn() {
  if (forceTrySpanwnOnNextMove) canSpawn = true;
  if (!canSpawn ||
      std::ranges::any_of(toIgnoreTypes, [this](int type) { return ContainsSpawnTileType(type); }))
    return;
  // The window is used up even if a limit then refuses the request. Until the first request
  // succeeds, forceTrySpanwnOnNextMove opens it again at the next attempt; later, only NewMove
  // does.
  canSpawn = false;
  CheckSpawners();
  tileTypeCount = TileTypeCount();
  if (!tileSpawnerController || !CanSpawn()) return;

  forceTrySpanwnOnNextMove = false;
  // Fills the queue up to the limit per turn: with a limit of 3 and 1 tile queued, 2 are added.
  // Unless the spawner is infinite, the tiles still to come cap this again, so with 1 remaining
  // only 1 is added.
  int number = ClampFromOne(std::abs(Queued() - maxTilesToSpawnPerTurn), maxTilesToSpawnPerTurn);
  if (!isInfiniteSpawner) number = ClampFromOne(RemainingToSpawn(Queued()), number);
  tileSpawnerController->AddCommonTileSpawnRule(spawnRule, number);
}

void SpecificTileSpawnerController::CheckSpawners() {
  for (const Ref<TileSpawnerBehavior>& spawner : spawners)
    if (spawner && std::ranges::count(spawnersToIgnore, spawner) == 0)
      spawner->AddSpecialSpawnRule(*spawnRule);
}

// ---- Limits ----

bool SpecificTileSpawnerController::CanSpawn() { return CanByNumber(Queued()) && CanByMaxOnBoard(Queued()); }

// Needs tileSpawnerController, which TryToSpawn tests before it calls CanSpawn.
int SpecificTileSpawnerController::Queued() const {
  return tileSpawnerController->GetCommonTileSpawnRuleCount(*spawnRule);
}

// Tiles that are queued, on the board or already destroyed all count as delivered. With a total of
// 7 and 3 initial tiles, 1 queued, 4 on the board and 2 destroyed leave 7 + 3 - 7 = 3.
int SpecificTileSpawnerController::RemainingToSpawn(int queued) const {
  return totalTilesToSpawn + initialTilesTypeCount - (queued + tileTypeCount + totalTilesDestroyed);
}

bool SpecificTileSpawnerController::ContainsSpawnTileType(int tileType) const {
  return std::ranges::count(spawnRule->ruleEntries, tileType, &RuleEntry::RuleTileType) > 0;
}

// Includes tiles that have left the queue but have not reached their first piece yet.
int SpecificTileSpawnerController::TileTypeCount() const {
  std::vector<AbstractTile*> tiles = Match3Manager::Instance()->GetBoardData()->GetAllTilesInBoard();
  for (const Ref<TileSpawnerBehavior>& spawner : spawners)
    if (spawner && spawner->IsSpawning()) tiles.push_back(spawner->BoardPiece().ReservedByTile());
  return static_cast<int>(std::ranges::count_if(
      tiles, [this](const AbstractTile* tile) { return ContainsSpawnTileType(tile->GetFinalTileType()); }));
}

// ---- Probability ----

void ProbabilitySpawnerController::Describe(ClassDescription& is) {
  is.Extends<SpecificTileSpawnerController>();
  is.Named("ProbabilitySpawnerController");
  is.Field("probability", &ProbabilitySpawnerController::probability);
}

bool ProbabilitySpawnerController::CanSpawnByProbability() {
  return GetWorld().random.Range(1, 100) <= probability;
}

// Adds no field of its own: probability and the limits come from the base classes.
void DroppersTileSpawnerController::Describe(ClassDescription& is) {
  is.Extends<ProbabilitySpawnerController>();
  is.Named("DroppersTileSpawnerController");
}

}  // namespace qv
