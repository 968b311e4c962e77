#pragma once

#include <memory>
#include <set>
#include <vector>

#include "board/AbstractBoardController.h"

namespace qv {

class AbstractTile;
class TileSpawnerBehavior;
class TileSpawnerController;

// Lets the spawners of its board bring special tiles of one kind, within limits. It makes no tile itself. A
// move may open a window; the next tile that is destroyed uses it up, and puts the rule into the common queue
// if the limits allow.
class SpecificTileSpawnerController : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);

  // ---- Filled from the layout ----
  std::shared_ptr<TileSpawnRule> spawnRule = std::make_shared<TileSpawnRule>();
  std::vector<Ref<TileSpawnerBehavior>> spawnersToIgnore;
  bool autoCalculeByWinCondition = false;  // so many come as the board's goal still lacks
  bool isInfiniteSpawner = false;
  int totalTilesToSpawn = 0;
  int initialTurnsDelay = 0;  // moves before the first window, as long as one of the kind is on the board
  int turnsToSpawn = 1;       // from one window to the next
  int maxTilesToSpawnPerTurn = 0;
  int maxTilesOnBoard = 0;

  void InitComponent() override;
  // It has done its work for good.
  void WhenDisabled() override;

  // Counts a move. A booster that has been launched is one, too.
  void NewMove();

  bool ContainsSpawnTileType(int tileType) const;
  // While a type of its rule is ignored, nothing comes; an open window stays open.
  void AddToIgnoreTypesList(int tileType) { toIgnoreTypes.insert(tileType); }
  void RemoveFromIgnoreTypesList(int tileType) { toIgnoreTypes.erase(tileType); }

 protected:
  // Tells the spawners that they may take its tiles.
  virtual void CheckSpawners();
  virtual bool CanSpawn();
  // The limits, when so many tiles are in the queue already.
  virtual bool CanByNumber(int queued) const { return isInfiniteSpawner || StillToCome(queued) > 0; }
  virtual bool CanByMaxOnBoard(int queued) const { return queued + tileTypeCount < maxTilesOnBoard; }

  // Whoever listens does so in this name, which ends with the board or with its win.
  Owner listening;
  std::vector<Ref<TileSpawnerBehavior>> spawners;
  int tileTypeCount = 0;                 // on the board, when they were last counted
  bool forceTrySpanwnOnNextMove = true;  // until the first tile has come, the window is always open

 private:
  void HandleOnShowBoard();
  void HandleOnAnyTileDestroyed(const AbstractTile& tile);
  void FindSpawners();
  void TakeTotalFromGoals();
  void TryToSpawn();
  int TileTypeCount() const;
  int Queued() const;
  int StillToCome(int queued) const;

  Ref<TileSpawnerController> tileSpawnerController;
  std::set<int> toIgnoreTypes;
  bool canSpawn = false;
  int initialTilesTypeCount = 0;
  int totalTilesDestroyed = 0;
  int generalTurnCounter = 0;
  int localTurnCounter = 0;  // since the last window
};

// The same, but only by chance.
class ProbabilitySpawnerController : public SpecificTileSpawnerController {
 public:
  static void Describe(ClassDescription& is);

  int probability = 100;  // percent

 protected:
  bool CanSpawn() override { return SpecificTileSpawnerController::CanSpawn() && CanSpawnByProbability(); }
  virtual bool CanSpawnByProbability();
};

// Brings the tiles that have to be brought down.
class DroppersTileSpawnerController : public ProbabilitySpawnerController {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
