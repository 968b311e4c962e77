/*
 * Describes the rule tables to the reader of content files and answers the one lookup they offer.
 * Each Describe function binds the key used in the data to a member. AssetTriggersCombined also
 * has its two parallel lists checked after reading, so code that walks both by the same index can
 * rely on their lengths.
 */
#include "data/catalogues/ActionTables.h"

#include <algorithm>

#include "platform/content/Template.h"
#include "platform/describe/Describe.h"

namespace qv {

void SimpleAction::Describe(ClassDescription& is) { is.Field("action", &SimpleAction::action); }

void AssetPossibleCombinations::Describe(ClassDescription& is) {
  is.Named("AssetPossibleCombinations");
  is.Field("simpleActions", &AssetPossibleCombinations::simpleActions);
}

void AssetPossibleMatchesFinder::Describe(ClassDescription& is) {
  is.Named("AssetPossibleMatchesFinder");
  is.Field("simpleActions", &AssetPossibleMatchesFinder::simpleActions);
}

void AssetTriggersCombined::KeyAndDestroyEffect::Describe(ClassDescription& is) {
  is.Field("key", &KeyAndDestroyEffect::key);
  is.Field("destroyEffect", &KeyAndDestroyEffect::destroyEffect);
}

void AssetTriggersCombined::Describe(ClassDescription& is) {
  is.Named("AssetTriggersCombined");
  is.Field("simpleActions", &AssetTriggersCombined::simpleActions);
  is.Field("destroyEffects", &AssetTriggersCombined::destroyEffects);
  is.AfterReading(&AssetTriggersCombined::Check);
}

// Only a shortage of effects is reported and repaired; surplus effects stay in the list. With 5
// actions and 3 effects, the problem is reported and two entries with a null destroyEffect are
// appended, so index 4 exists but has no template.
void AssetTriggersCombined::Check(Reading& reading) {
  if (destroyEffects.size() >= simpleActions.size()) return;
  reading.ReportProblem("found {} effects for {} actions, expected one for each", destroyEffects.size(),
                        simpleActions.size());
  destroyEffects.resize(simpleActions.size());
}

void AssetActionForWinCondition::PairWinConditionAction::Describe(ClassDescription& is) {
  is.Field("winCondition", &PairWinConditionAction::winCondition);
  is.Field("action", &PairWinConditionAction::action);
}

void AssetActionForWinCondition::Describe(ClassDescription& is) {
  is.Named("AssetActionForWinCondition");
  is.Field("pairs", &AssetActionForWinCondition::pairs);
}

const AssetActionForWinCondition::PairWinConditionAction* AssetActionForWinCondition::FindFor(
    const std::vector<std::string>& winConditions) const {
  // The order of the rows decides, not the order of the goals. With rows for A and then B, the
  // goals {B, A} give the row for A. The result points into pairs, so it is valid only while that
  // list is unchanged.
  auto pair = std::ranges::find_if(
      pairs, [&](auto& row) { return std::ranges::count(winConditions, row.winCondition) > 0; });
  return pair == pairs.end() ? nullptr : &*pair;
}

}  // namespace qv
