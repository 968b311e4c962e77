#pragma once

#include <functional>
#include <vector>

#include "tiles/SpecialTile.h"

namespace qv {

class Match3BoardPiece;

// A capsule, or whatever else the player has to bring down to an exit of the board. Nothing harms it on its
// way. Once it is there it lets those who waited for it do their part, and goes like any destroyed tile.
class DropTile : public SpecialTile {
 public:
  static void Describe(ClassDescription& is);

  // True if it is done at once; otherwise its owner calls FinishOneActionBeforeDestroy later.
  using DropAction = std::function<bool(AbstractTile&)>;

  // One has been collected.
  inline static Event<DropTile&> OnDropTileReachedDestination;
  // The exits may have moved.
  inline static Event<> OnDropExitGraphicsNeedRecalculation;
  static void RaiseOnDropExitGraphicsNeedRecalculation() { OnDropExitGraphicsNeedRecalculation(); }

  inline static int aliveDropTiles = 0;

  // ---- Where it leaves the board, besides on pieces with a despawner ----
  bool destroyOnBoardLimit = true;    // in the last row
  bool destroyOnColumnLimit = true;   // then also wherever it cannot fall any further
  bool destroyOnManualLimit = false;  // on or below a drop goal
  float delayForDestruction = 0.5f;   // seconds that it stays there if nobody waits for it

  // Whether it is collected when it comes to rest on this piece.
  bool IsCollectedOn(const Match3BoardPiece& piece) const;
  bool HasReachedDestination() const { return hasReachedDestination; }

  // The actions run when it arrives, and it goes when the last of them is done.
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

// Lies on a piece that swallows some tiles.
class TileDespawnerBehaviour : public Component {
 public:
  virtual bool WillConsumeTile(const AbstractTile* tile) const = 0;
};

// An exit for drop tiles anywhere on the board.
class DropTileDespawnerBehaviour : public TileDespawnerBehaviour {
 public:
  static void Describe(ClassDescription& is);

  bool WillConsumeTile(const AbstractTile* tile) const override {
    return dynamic_cast<const DropTile*>(tile);
  }
};

}  // namespace qv
