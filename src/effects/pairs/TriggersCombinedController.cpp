#include "effects/pairs/TriggersCombinedController.h"

#include "data/catalogues/ActionTables.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/describe/Family.h"
#include "tiles/TriggerTile.h"

namespace qv {

void TriggersCombinedController::Describe(ClassDescription& is) {
  is.Named("TriggersCombinedController");
  is.Field("assetTriggersCombined", &TriggersCombinedController::assetTriggersCombined);
}

void TriggersCombinedController::InitComponent() {
  current = this;
  triggersCombined.clear();
  RulesOf(assetTriggersCombined);
}

const TriggersCombinedController::Rules& TriggersCombinedController::RulesOf(
    const AssetTriggersCombined* table) {
  const auto [known, isNew] = triggersCombined.try_emplace(table);
  Rules& rules = known->second;
  if (!isNew || !table) return rules;
  for (std::size_t i = 0; i < table->simpleActions.size(); ++i) {
    const std::string& name = table->simpleActions[i].action;
    auto rule = Family<AbstractTriggersCombined>::All().Create(name);
    if (!rule) {
      LogError("[TriggersCombinedController] there is no pair of power tiles called {}", name);
      continue;
    }
    if (const Template* effect = table->destroyEffects.at(i).destroyEffect)
      rule->destroyEffectPrefab = &effect->Root();
    rules.push_back(std::move(rule));
  }
  return rules;
}

void TriggersCombinedController::WhenDestroyed() {
  if (current == this) current = nullptr;
}

template <class Step>
bool TriggersCombinedController::WithRuleFor(AbstractTile& mainTile, AbstractTile& combinedTile, Step step) {
  auto* main = dynamic_cast<TriggerTile*>(&mainTile);
  auto* combined = dynamic_cast<TriggerTile*>(&combinedTile);
  if (!main || !combined) return false;
  for (const auto& rule :
       RulesOf(main->assetTriggersCombined ? main->assetTriggersCombined : assetTriggersCombined)) {
    if (!rule->HoldsFor(*main, *combined)) continue;
    step(*rule, *main, *combined);
    return true;
  }
  return false;
}

bool TriggersCombinedController::PrepareCombinedTriggerTiles(AbstractTile& mainTile,
                                                             AbstractTile& combinedTile) {
  return WithRuleFor(mainTile, combinedTile, [](auto& rule, TriggerTile& main, TriggerTile& combined) {
    rule.PrepareTriggerTilesForCombination(main, combined);
  });
}

void TriggersCombinedController::StartDestroyForTriggerTiles(AbstractTile& mainTile,
                                                             AbstractTile& combinedTile) {
  WithRuleFor(mainTile, combinedTile, [](auto& rule, TriggerTile& main, TriggerTile& combined) {
    if (rule.destroyEffectPrefab) return rule.StartTriggerTilesDestruction(main, combined);
    // Without an effect of their own, each does what it does alone.
    main.isTriggerCombined = combined.isTriggerCombined = false;
    main.Destroy();
    combined.Destroy();
  });
}

void TriggersCombinedController::TriggerCombinedTilesLogic(AbstractTile& mainTile,
                                                           AbstractTile& combinedTile) {
  WithRuleFor(mainTile, combinedTile, [](auto& rule, TriggerTile& main, TriggerTile& combined) {
    rule.LaunchTriggerTilesCombinedLogic(main, combined);
  });
}

}  // namespace qv
