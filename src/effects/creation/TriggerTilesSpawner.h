#pragma once

#include <memory>
#include <vector>

#include "effects/creation/AbstractActionForCombinations.h"
#include "engine/flow/Match3Manager.h"

namespace qv {

struct AssetPossibleCombinations;

// Rewards large matches: asks each match for its shape before it is destroyed, and puts the power tile that
// it has earned where one of its tiles goes.
class TriggerTilesSpawner : public Component, public IEnginePart {
 public:
  static void Describe(ClassDescription& is);

  // A power tile has come into being.
  inline static Event<AbstractTile&> OnTriggerTileCreation;

  // The shapes that are known, the most valuable first.
  const AssetPossibleCombinations* assetPossibleCombinations = nullptr;

  void InitComponent() override;

  // What the match earns, if anything. It will then be made when its tile goes.
  std::optional<SpawnAction> CheckForSpawnPatterns(const MatchesFinder::Group& match);

 protected:
  // Before the tiles of a match go that leaves a power tile.
  virtual void PrepareTilesForTriggerCreation(const MatchesFinder::Group&) {}
  virtual void SpawnFakeTilesAndAnimate(const SpawnAction&) {}
  // Makes the power tile; null if the board has no such tile.
  virtual AbstractTile* SpawnTile(const SpawnAction& action);
  // None of the tiles is left that were to leave a power tile.
  virtual void HandleNothingPending() {}

 private:
  void HandleOnDestroyMatch(const MatchesFinder::Group& match);
  void HandleOnAnyTileDestroyed(AbstractTile& tile);
  void Forget(AbstractTile& tile);

  std::vector<std::unique_ptr<AbstractActionForCombinations>> possibleCombinationsSpawners;
  std::vector<SpawnAction> spawnActions;  // those whose tile has not gone yet
};

}  // namespace qv
