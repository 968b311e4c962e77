/*
 * Adds the component classes for rewards to the shared registry for Component: the reward shows,
 * the popup with its variants and chest, and the items with their flight settings. The groups are
 * separate statements on the same registry.
 */
#include "screens/rewards/RegisterRewards.h"

#include "platform/describe/ClassRegistry.h"
#include "screens/rewards/items/GemController.h"
#include "screens/rewards/items/RewardItems.h"
#include "screens/rewards/popup/RewardChestController.h"
#include "screens/rewards/popup/RewardsPopup.h"
#include "screens/rewards/shows/HardCoinsReward.h"
#include "screens/rewards/shows/MapReward.h"
#include "screens/rewards/shows/SoftCoinsReward.h"

namespace qv {

void RegisterRewards() {
  auto& components = ClassRegistry<Component>::All();
  components.Add<HardCoinsReward>()
      .Add<SoftCoinsReward>()
      .Add<PowerUpReward>()
      .Add<TutorialMemoryShardReward>();

  components.Add<RewardsPopupConfigurator>().Add<RewardsPopupWindowView>().Add<RewardsPopupWindowLogic>();
  components.Add<RewardsPopupSimple>().Add<RewardsPopupChest>().Add<RewardsPopupCharacter>();
  components.Add<RewardChestController>();

  components.Add<DooberingEditConfig>().Add<SimpleReward>().Add<CharacterReward>();
  // GemController's description extends RewardUIController, so the two classes belong together
  // here.
  components.Add<RewardUIController>().Add<GemController>();
}

}  // namespace qv
