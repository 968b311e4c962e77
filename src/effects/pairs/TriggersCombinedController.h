#pragma once

#include <map>
#include <memory>
#include <vector>

#include "effects/pairs/AbstractTriggersCombined.h"
#include "engine/flow/Match3Manager.h"
#include "tiles/ITriggersCombined.h"

namespace qv {

struct AssetTriggersCombined;

// Holds the rules for all pairs of power tiles. During a swap, applies those that match the two tiles: the
// first rule prepares the pair, and each rule launches its effect.
class TriggersCombinedController : public Component, public IEnginePart, public ITriggersCombined {
 public:
  static void Describe(ClassDescription& is);

  // The table of pairs and their effects. Tiles can override it with a table of their own.
  const AssetTriggersCombined* assetTriggersCombined = nullptr;

  void InitComponent() override;
  void WhenDestroyed() override;

  bool PrepareCombinedTriggerTiles(AbstractTile& mainTile, AbstractTile& combinedTile) override;
  void StartDestroyForTriggerTiles(AbstractTile& mainTile, AbstractTile& combinedTile) override;
  void TriggerCombinedTilesLogic(AbstractTile& mainTile, AbstractTile& combinedTile) override;

 private:
  using Rules = std::vector<std::unique_ptr<AbstractTriggersCombined>>;

  const Rules& RulesOf(const AssetTriggersCombined* table);
  // Returns the matching rules in the order of their table, or none if one of the tiles is not a power tile.
  std::vector<AbstractTriggersCombined*> RulesFor(AbstractTile& mainTile, AbstractTile& combinedTile);

  std::map<const AssetTriggersCombined*, Rules> triggersCombined;
};

}  // namespace qv
