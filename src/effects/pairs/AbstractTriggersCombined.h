#pragma once

#include <vector>

#include "platform/describe/ClassInfo.h"

namespace qv {

class SceneObject;
class TriggerTile;

// The rule of one pair of power tiles: for whom it holds, and what happens when the player puts them
// together. Its effect stands beside it in data/TriggersCombined. Of two tiles, each asks as the main one;
// where both are of the same kind, the one that the player moved acts.
class AbstractTriggersCombined {
 public:
  static void Describe(ClassDescription& is);
  virtual ~AbstractTriggersCombined() = default;

  std::vector<int> mainTileType;
  std::vector<int> combinedTileType;
  const SceneObject* destroyEffectPrefab = nullptr;

  bool HoldsFor(const TriggerTile& mainTile, const TriggerTile& combinedTile) const;

  // The swap begins: whatever the colours say, it is a move, and neither tile goes back.
  virtual void PrepareTriggerTilesForCombination(TriggerTile& mainTile, TriggerTile& combinedTile);
  // The swap has ended.
  virtual void StartTriggerTilesDestruction(TriggerTile& mainTile, TriggerTile& combinedTile) = 0;
  // The colour bomb of the pair goes off.
  virtual void LaunchTriggerTilesCombinedLogic(TriggerTile&, TriggerTile&) {}

 protected:
  AbstractTriggersCombined(std::vector<int> main, std::vector<int> combined)
      : mainTileType(std::move(main)), combinedTileType(std::move(combined)) {}

  void SpawnEffect(TriggerTile& owner, bool isVertical = false) const;
  // The tile sets off nothing of its own and leaves nothing behind.
  static void Silence(TriggerTile& tile);
  // Nothing is seen of the tile any more: the other one has taken it in.
  static void Hide(TriggerTile& tile);
};

}  // namespace qv
