#pragma once

#include <memory>
#include <set>
#include <vector>

#include "board/AbstractBoardController.h"

namespace qv {

class AbstractTile;
class TileSpawnerBehavior;
class TileSpawnerController;

// Makes the board's spawners create special tiles of one kind, within limits. Every few moves, a "window" for
// new tiles opens. It closes as soon as any tile on the board is destroyed. If the limits allow it, spawnRule
// is added to the spawners' shared queue in TileSpawnerController at that moment.
class SpecificTileSpawnerController : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);

  // ---- Set from the layout ----
  std::shared_ptr<TileSpawnRule> spawnRule = std::make_shared<TileSpawnRule>();
  std::vector<Ref<TileSpawnerBehavior>> spawnersToIgnore;
  bool autoCalculeByWinCondition = false;  // spawn as many tiles as the board's goal still needs
  bool isInfiniteSpawner = false;
  int totalTilesToSpawn = 0;
  // Once the first tile has been requested, no window opens before the board's move with this number, unless
  // the board has no tile of this kind.
  int initialTurnsDelay = 0;
  int turnsToSpawn = 1;  // moves from one window to the next
  int maxTilesToSpawnPerTurn = 0;
  int maxTilesOnBoard = 0;

  void InitComponent() override;
  // The controller cannot be enabled again after this.
  void WhenDisabled() override;

  // Counts a move. Launching a booster also counts as one.
  void NewMove();

  bool ContainsSpawnTileType(int tileType) const;
  // While one of the rule's types is ignored, no tiles are requested and an open window stays open.
  void AddToIgnoreTypesList(int tileType) { toIgnoreTypes.insert(tileType); }
  void RemoveFromIgnoreTypesList(int tileType) { toIgnoreTypes.erase(tileType); }

 protected:
  // Tells the spawners to accept this controller's tiles.
  virtual void CheckSpawners();
  virtual bool CanSpawn();
  // Check the limits. `queued` is the number of tiles that are already in the queue.
  virtual bool CanByNumber(int queued) const { return isInfiniteSpawner || RemainingToSpawn(queued) > 0; }
  virtual bool CanByMaxOnBoard(int queued) const { return queued + tileTypeCount < maxTilesOnBoard; }

  // Owner of the subscriptions, which end when the board is deactivated or won.
  Owner listening;
  std::vector<Ref<TileSpawnerBehavior>> spawners;
  int tileTypeCount = 0;                 // tiles of this kind on the board when last counted
  bool forceTrySpanwnOnNextMove = true;  // keeps the window open until the first tile has been requested

 private:
  void HandleOnShowBoard();
  void HandleOnAnyTileDestroyed(const AbstractTile& tile);
  void FindSpawners();
  void TakeTotalFromGoals();
  void TryToSpawn();
  int TileTypeCount() const;
  int Queued() const;
  int RemainingToSpawn(int queued) const;

  Ref<TileSpawnerController> tileSpawnerController;
  std::set<int> toIgnoreTypes;
  bool canSpawn = false;
  int initialTilesTypeCount = 0;
  int totalTilesDestroyed = 0;
  int generalTurnCounter = 0;
  int localTurnCounter = 0;  // moves since the last window
};

// Like SpecificTileSpawnerController, but only spawns with a certain probability.
class ProbabilitySpawnerController : public SpecificTileSpawnerController {
 public:
  static void Describe(ClassDescription& is);

  int probability = 100;  // percent

 protected:
  bool CanSpawn() override { return SpecificTileSpawnerController::CanSpawn() && CanSpawnByProbability(); }
  virtual bool CanSpawnByProbability();
};

// Spawns tiles that have to be brought down.
class DroppersTileSpawnerController : public ProbabilitySpawnerController {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
