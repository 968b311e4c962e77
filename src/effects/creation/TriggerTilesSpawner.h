#pragma once

#include <memory>
#include <vector>

#include "effects/creation/AbstractActionForCombinations.h"
#include "engine/flow/Match3Manager.h"

namespace qv {

struct AssetPossibleCombinations;

// Creates power tiles for large matches. It checks the shape of each match before the match is destroyed, and
// then replaces one of the tiles with the power tile that the match has earned.
class TriggerTilesSpawner : public Component, public IEnginePart {
 public:
  static void Describe(ClassDescription& is);

  // Raised when a power tile has been created.
  inline static Event<AbstractTile&> OnTriggerTileCreation;

  // The known shapes of matches, most valuable first.
  const AssetPossibleCombinations* assetPossibleCombinations = nullptr;

  void InitComponent() override;

  // Returns the power tile that the match earns, if any. It is created later, when the tile that it replaces
  // is destroyed.
  std::optional<SpawnAction> CheckForSpawnPatterns(const MatchesFinder::Group& match);

 protected:
  // Called before the tiles of a match that earns a power tile are destroyed.
  virtual void PrepareTilesForTriggerCreation(const MatchesFinder::Group&) {}
  virtual void SpawnFakeTilesAndAnimate(const SpawnAction&) {}
  // Creates the power tile. Returns null if the board has no such tile.
  virtual AbstractTile* SpawnTile(const SpawnAction& action);
  // Called when no power tile is pending any more, because the last tile to be replaced was removed without
  // being destroyed.
  virtual void HandleNothingPending() {}

 private:
  void HandleOnDestroyMatch(const MatchesFinder::Group& match);
  void HandleOnAnyTileDestroyed(AbstractTile& tile);
  void Forget(AbstractTile& tile);

  std::vector<std::unique_ptr<AbstractActionForCombinations>> possibleCombinationsSpawners;
  std::vector<SpawnAction> spawnActions;  // power tiles that have not been created yet
};

}  // namespace qv
