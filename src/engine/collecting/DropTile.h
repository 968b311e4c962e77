#pragma once

#include <functional>
#include <vector>

#include "tiles/SpecialTile.h"

namespace qv {

class Match3BoardPiece;

// A collectable that the player has to bring down to an exit of the board, such as a capsule. It cannot be
// destroyed before it gets there. At the exit, it runs the registered actions and is then removed like any
// destroyed tile.
class DropTile : public SpecialTile {
 public:
  static void Describe(ClassDescription& is);

  // Returns true if the action is already complete. Otherwise, the code that added it must call
  // FinishOneActionBeforeDestroy later.
  using DropAction = std::function<bool(AbstractTile&)>;

  // Raised when a drop tile has been collected.
  inline static Event<DropTile&> OnDropTileReachedDestination;
  // Raised when the exits may have moved.
  inline static Event<> OnDropExitGraphicsNeedRecalculation;
  static void RaiseOnDropExitGraphicsNeedRecalculation() { OnDropExitGraphicsNeedRecalculation(); }

  inline static int aliveDropTiles = 0;

  // ---- Exits, in addition to pieces with a despawner ----
  bool destroyOnBoardLimit = true;  // collect the tile in the last row
  // With destroyOnBoardLimit, the tile is also collected in the last cell of its column, above a hole.
  bool destroyOnColumnLimit = true;
  bool destroyOnManualLimit = false;  // collect the tile on or below a DropGoalBoardPiece
  float delayForDestruction = 0.5f;   // seconds that the tile stays at the exit if there are no actions

  // Whether the tile is collected when it comes to rest on this piece.
  bool IsCollectedOn(const Match3BoardPiece& piece) const;
  bool HasReachedDestination() const { return hasReachedDestination; }

  // Adds an action that runs when the tile reaches an exit. The tile is removed when the last action has
  // finished.
  void AddActionBeforeDestroy(DropAction action) { actionsBeforeDestroy.push_back(std::move(action)); }
  void FinishOneActionBeforeDestroy();

  void WhenCreated() override;
  void EachFrame() override;
  void WhenDestroyed() override;
  bool BreakGem(bool) override { return false; }

 protected:
  void TileDestroy(DestroyOptions options) override;
  void TileForcedDestroy(DestroyOptions options) override;

 private:
  void Arrive();
  Routine GoAfterDelay();

  std::vector<DropAction> actionsBeforeDestroy;
  std::size_t actionsRunning = 0;
  TileLock arrived;
  bool hasReachedDestination = false;
};

// Marks a piece as an exit for certain tiles.
class TileDespawnerBehaviour : public Component {
 public:
  virtual bool WillConsumeTile(const AbstractTile* tile) const = 0;
};

// An exit for drop tiles, anywhere on the board.
class DropTileDespawnerBehaviour : public TileDespawnerBehaviour {
 public:
  static void Describe(ClassDescription& is);

  bool WillConsumeTile(const AbstractTile* tile) const override {
    return dynamic_cast<const DropTile*>(tile);
  }
};

}  // namespace qv
