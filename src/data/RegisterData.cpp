/*
 * Fills the registries from a single call: components and resources go in by type, while win
 * conditions and character serializers are left to their own registration functions.
 */
#include "data/RegisterData.h"

#include "data/BlackBoard.h"
#include "data/catalogues/ActionTables.h"
#include "data/catalogues/ColorsAsset.h"
#include "data/catalogues/TileTypeAsset.h"
#include "data/config/AnalyticsSettings.h"
#include "data/config/TweaksSystem.h"
#include "data/levels/WinConditionSerializers.h"
#include "data/levels/characters/CharacterSerializers.h"
#include "platform/describe/ClassRegistry.h"

namespace qv {

void RegisterData() {
  ClassRegistry<Component>::All().Add<BlackBoard>();
  // A class of resource that is added to src/data needs an entry in this chain as well, since each
  // one is listed by hand.
  ClassRegistry<Resource>::All()
      .Add<TileTypeAsset>()
      .Add<ColorsAsset>()
      .Add<TweaksSystem>()
      .Add<PelmarPlaftormsConfig>()
      .Add<AnalyticsQELConfig>()
      .Add<AssetPossibleCombinations>()
      .Add<AssetPossibleMatchesFinder>()
      .Add<AssetTriggersCombined>()
      .Add<AssetActionForWinCondition>();
  RegisterWinConditions();
  RegisterCharacterSerializers();
}

}  // namespace qv
