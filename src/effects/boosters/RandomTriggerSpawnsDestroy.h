#pragma once

#include <vector>

#include "effects/base/QVDestroyEffect.h"
#include "effects/boosters/BoardTouch.h"

namespace qv {

// A tile type and its weight in a random draw.
struct ToSpawnTilesAndWeights {
  static void Describe(ClassDescription& is);

  int tileType = 0;
  float weight = 0;
};

// The spark plug booster: turns the tapped tile and some random normal tiles into power tiles, which the
// player can then use. If it is launched without a valid tile, it waits until the player taps one.
class RandomTriggerSpawnsDestroy : public QVDestroyEffect, public ITileFilter {
 public:
  static void Describe(ClassDescription& is);
  RandomTriggerSpawnsDestroy() : QVDestroyEffect("") {}

  std::vector<ToSpawnTilesAndWeights> typesAndWeights;
  bool useReplacedColor = false;  // keep the replaced tile's colour instead of choosing a random one
  int numberOfSpawns = 3;         // including the tapped tile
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
