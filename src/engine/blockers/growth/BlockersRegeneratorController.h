#pragma once

#include <vector>

#include "engine/blockers/growth/GrowthController.h"

namespace qv {

class AbstractTile;
class BlockerTile;

// A group of blockers that were connected when the board was set up.
struct BlockerTilesIsland {
  std::vector<Ref<BlockerTile>> blockerTiles;
  int turnsSinceLastHit = 0;
  bool wasHitLastTurn = false;
  Ref<BlockerTile> announced;  // the blocker that will grow next
};

// Makes dunes grow back. If no blocker of an island has been hit for some moves, one of them regains a layer.
// The blocker is announced one move in advance.
class BlockersRegeneratorController : public GrowthController {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<BlockerTile&> OnBlockerIsOneTurnToRegen;

  BlockersRegeneratorController() : GrowthController(TurnStates::Basic) {}

  int tileTypeToRegen = 0;  // blockers of this type join the islands of their neighbours
  int regenAfterTurns = 1;

  void InitComponent() override;
  const std::vector<BlockerTilesIsland>& BlockerIslands() const { return blockerIslands; }

 protected:
  void OnNewMove() override { needsRegen = true; }
  void HandleOnStableBoard() override;

 private:
  void FindQuickSandsAndFillIslands();
  void RecursiveIslandFiller(BlockerTile& blocker, BlockerTilesIsland& island);
  BlockerTilesIsland* IslandOf(const AbstractTile& tile);
  bool CheckIfRegenWillBeUsed() const;
  void HandleOnWasBlockerHit(BlockerTile& blocker);
  void TileDestroyed(const AbstractTile& tile);
  void Regeneration(BlockerTilesIsland& island);
  BlockerTile* ChooseNextToGrow(const BlockerTilesIsland& island) const;
  static void CancelAnnouncement(BlockerTilesIsland& island);

  std::vector<BlockerTilesIsland> blockerIslands;
  bool needsRegen = false;
};

}  // namespace qv
