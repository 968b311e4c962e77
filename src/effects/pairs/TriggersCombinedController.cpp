/*
 * Turns tables of pairs into rule objects and runs the rules that fit two swapped tiles. RulesOf
 * builds the rules of a table on first use and keeps them, and RulesFor picks those that match.
 * The swap goes through PrepareCombinedTriggerTiles, then StartDestroyForTriggerTiles;
 * TriggerCombinedTilesLogic is a separate step for effects that start later.
 */
#include "effects/pairs/TriggersCombinedController.h"

#include "data/catalogues/ActionTables.h"
#include "platform/content/Template.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"
#include "tiles/TriggerTile.h"

namespace qv {

void TriggersCombinedController::Describe(ClassDescription& is) {
  is.Named("TriggersCombinedController");
  is.Field("assetTriggersCombined", &TriggersCombinedController::assetTriggersCombined);
}

void TriggersCombinedController::InitComponent() {
  current = this;
  // Destroys the rules built so far, so no pointer returned by RulesFor may be kept across this
  // call.
  triggersCombined.clear();
  RulesOf(assetTriggersCombined);
}

const TriggersCombinedController::Rules& TriggersCombinedController::RulesOf(
    const AssetTriggersCombined* table) {
  // A null table gets an empty list. References to the lists stay valid when other tables are
  // added, because a std::map doesn't move its elements.
  const auto [known, isNew] = triggersCombined.try_emplace(table);
  Rules& rules = known->second;
  if (!isNew || !table) return rules;
  for (std::size_t i = 0; i < table->simpleActions.size(); ++i) {
    const std::string& name = table->simpleActions[i].action;
    auto rule = ClassRegistry<AbstractTriggersCombined>::All().Create(name);
    if (!rule) {
      LogError("[TriggersCombinedController] unknown pair of power tiles {}", name);
      continue;
    }
    // simpleActions and destroyEffects are parallel lists: entry i of one belongs to entry i of
    // the other, and at() throws if the second is shorter. A rule without an effect is still kept,
    // with a null prefab.
    if (const Template* effect = table->destroyEffects.at(i).destroyEffect)
      rule->destroyEffectPrefab = &effect->Root();
    rules.push_back(std::move(rule));
  }
  return rules;
}

void TriggersCombinedController::WhenDestroyed() {
  // Another controller may have become the current one since, and must stay so.
  if (current == this) current = nullptr;
}

std::vector<AbstractTriggersCombined*> TriggersCombinedController::RulesFor(AbstractTile& mainTile,
                                                                            AbstractTile& combinedTile) {
  const auto* main = dynamic_cast<TriggerTile*>(&mainTile);
  const auto* combined = dynamic_cast<TriggerTile*>(&combinedTile);
  if (!main || !combined) return {};
  std::vector<AbstractTriggersCombined*> applicable;
  // A table on the main tile replaces the default one entirely, so the two orders of a pair can
  // use different tables.
  for (const auto& rule :
       RulesOf(main->assetTriggersCombined ? main->assetTriggersCombined : assetTriggersCombined))
    if (rule->AppliesTo(*main, *combined)) applicable.push_back(rule.get());
  return applicable;
}

bool TriggersCombinedController::PrepareCombinedTriggerTiles(AbstractTile& mainTile,
                                                             AbstractTile& combinedTile) {
  const std::vector<AbstractTriggersCombined*> rules = RulesFor(mainTile, combinedTile);
  if (rules.empty()) return false;
  // The casts hold because RulesFor returns nothing unless both tiles are TriggerTiles.
  rules.front()->PrepareTriggerTilesForCombination(static_cast<TriggerTile&>(mainTile),
                                                   static_cast<TriggerTile&>(combinedTile));
  return true;
}

void TriggersCombinedController::StartDestroyForTriggerTiles(AbstractTile& mainTile,
                                                             AbstractTile& combinedTile) {
  std::vector<AbstractTriggersCombined*> rules = RulesFor(mainTile, combinedTile);
  if (rules.empty()) return;
  // A pair whose rules all lack an effect still counts as a valid swap, but ends in the fallback
  // below. A pair that no rule matches has already returned and is left untouched.
  std::erase_if(rules, [](const AbstractTriggersCombined* rule) { return !rule->destroyEffectPrefab; });
  for (AbstractTriggersCombined* rule : rules)
    rule->StartTriggerTilesDestruction(static_cast<TriggerTile&>(mainTile),
                                       static_cast<TriggerTile&>(combinedTile));
  if (!rules.empty()) return;
  // If the pair has no combined effect, each tile launches its own.
  mainTile.isTriggerCombined = combinedTile.isTriggerCombined = false;
  mainTile.Destroy();
  combinedTile.Destroy();
}

void TriggersCombinedController::TriggerCombinedTilesLogic(AbstractTile& mainTile,
                                                           AbstractTile& combinedTile) {
  for (AbstractTriggersCombined* rule : RulesFor(mainTile, combinedTile))
    if (rule->destroyEffectPrefab)
      rule->LaunchTriggerTilesCombinedLogic(static_cast<TriggerTile&>(mainTile),
                                            static_cast<TriggerTile&>(combinedTile));
}

}  // namespace qv
