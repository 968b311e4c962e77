#pragma once

#include <map>
#include <memory>
#include <vector>

#include "effects/pairs/AbstractTriggersCombined.h"
#include "engine/flow/Match3Manager.h"
#include "tiles/ITriggersCombined.h"

namespace qv {

struct AssetTriggersCombined;

// Keeps the rules of all pairs of power tiles and leads the steps of a swap to the one that holds.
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
  // Calls the step with the rule that holds for these two, if there is one.
  template <class Step>
  bool WithRuleFor(AbstractTile& mainTile, AbstractTile& combinedTile, Step step);

  std::map<const AssetTriggersCombined*, Rules> triggersCombined;
};

}  // namespace qv
