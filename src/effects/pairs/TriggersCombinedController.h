#pragma once

#include <map>
#include <memory>
#include <vector>

#include "effects/pairs/AbstractTriggersCombined.h"
#include "engine/flow/Match3Manager.h"
#include "tiles/ITriggersCombined.h"

namespace qv {

struct AssetTriggersCombined;

// Keeps the rules of all pairs of power tiles and leads the steps of a swap to those that hold: the first
// one prepares the pair, and each of them sets off its effect.
class TriggersCombinedController : public Component, public IEnginePart, public ITriggersCombined {
 public:
  static void Describe(ClassDescription& is);

  // Which pair makes which effect, unless its tiles name a table of their own.
  const AssetTriggersCombined* assetTriggersCombined = nullptr;

  void InitComponent() override;
  void WhenDestroyed() override;

  bool PrepareCombinedTriggerTiles(AbstractTile& mainTile, AbstractTile& combinedTile) override;
  void StartDestroyForTriggerTiles(AbstractTile& mainTile, AbstractTile& combinedTile) override;
  void TriggerCombinedTilesLogic(AbstractTile& mainTile, AbstractTile& combinedTile) override;

 private:
  using Rules = std::vector<std::unique_ptr<AbstractTriggersCombined>>;

  const Rules& RulesOf(const AssetTriggersCombined* table);
  // In the order of their table; none unless both are power tiles.
  std::vector<AbstractTriggersCombined*> RulesFor(AbstractTile& mainTile, AbstractTile& combinedTile);

  std::map<const AssetTriggersCombined*, Rules> triggersCombined;
};

}  // namespace qv
