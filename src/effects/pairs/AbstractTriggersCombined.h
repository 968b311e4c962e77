#pragma once

#include <vector>

#include "platform/describe/ClassInfo.h"

namespace qv {

class SceneObject;
class TriggerTile;

// The rule for one pair of power tiles: which types it applies to, and what happens when the player swaps
// them. data/TriggersCombined lists the rules with their effects. The rules are looked up twice, once with
// each tile as the main tile. If both have the same type, only the one that the player moved acts.
class AbstractTriggersCombined {
 public:
  static void Describe(ClassDescription& is);
  virtual ~AbstractTriggersCombined() = default;

  std::vector<int> mainTileType;
  std::vector<int> combinedTileType;
  const SceneObject* destroyEffectPrefab = nullptr;

  bool AppliesTo(const TriggerTile& mainTile, const TriggerTile& combinedTile) const;

  // Called when the swap begins. Marks both tiles as matched, so that the swap is a valid move regardless of
  // their colours and isn't reversed.
  virtual void PrepareTriggerTilesForCombination(TriggerTile& mainTile, TriggerTile& combinedTile);
  // Called when the swap has ended.
  virtual void StartTriggerTilesDestruction(TriggerTile& mainTile, TriggerTile& combinedTile) = 0;
  // Called when the pair's colour bomb goes off.
  virtual void LaunchTriggerTilesCombinedLogic(TriggerTile&, TriggerTile&) {}

 protected:
  AbstractTriggersCombined(std::vector<int> main, std::vector<int> combined)
      : mainTileType(std::move(main)), combinedTileType(std::move(combined)) {}

  void SpawnEffect(TriggerTile& owner, bool isVertical = false) const;
  // Keeps the tile from launching its own effect and from leaving a time bomb behind.
  static void SuppressEffect(TriggerTile& tile);
  // Hides the tile, because the other one has absorbed it.
  static void Hide(TriggerTile& tile);
};

}  // namespace qv
