#pragma once

#include <vector>

#include "effects/base/QVDestroyEffect.h"
#include "effects/boosters/BoardTouch.h"

namespace qv {

// A kind of tile, and how likely it is drawn among others.
struct ToSpawnTilesAndWeights {
  static void Describe(ClassDescription& is);

  int tileType = 0;
  float weight = 0;
};

// The spark plug: turns the tapped tile and some ordinary ones into power tiles, for the player to use.
// Launched without a tile that it can turn, it waits for a tap on one.
class RandomTriggerSpawnsDestroy : public QVDestroyEffect, public IChoosyEffect {
 public:
  static void Describe(ClassDescription& is);
  RandomTriggerSpawnsDestroy() : QVDestroyEffect("") {}

  std::vector<ToSpawnTilesAndWeights> typesAndWeights;
  bool useReplacedColor = false;  // otherwise any colour of the board
  int numberOfSpawns = 3;         // the tapped tile among them
  Ref<SceneObject> spawnGraphicPrefab;

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;
  bool IsValidTile(const AbstractTile* tile) const override;

 private:
  void HandleTap(const FingerRecord& finger);
  void LaunchEffect(AbstractTile& tappedTile);
  void SpawnTileOnTile(AbstractTile& tile);
  int TypeSelector() const;
};

}  // namespace qv
