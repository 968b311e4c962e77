/*
 * Hands out rewards, plays a reward show or opens a booster popup as steps of a tutorial. Describe
 * registers the fields that configure a step, and Begin turns them into a call on the reward,
 * mission, world or window code. The two items for the soft coin counter share FreezeDiscCounter
 * and belong together: nothing here lifts the freeze when the first one ends, so a tutorial that
 * uses it needs the second one later.
 */
#include "tutorials/items/RewardItems.h"

#include "app/QVManager.h"
#include "economy/rewards/RewardController.h"
#include "missions/MissionsManager.h"
#include "platform/describe/Describe.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/rewards/shows/SoftCoinsReward.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// True stops the counter and false lets it run again. Without a hub window this only logs an
// error, so the calling item ends normally and the tutorial goes on.
void FreezeDiscCounter(bool isFrozen) {
  if (!BrivoBayWindow::Current()) return LogError("Logic not found.");
  BrivoBayWindow::Current()->DisableUpdateForSoftCoinsCounter(isFrozen);
}

}  // namespace

void GiftRewardTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("GiftRewardTutorialItem");
  is.Field("rewardName", &GiftRewardTutorialItem::rewardName);
  is.Field("quantity", &GiftRewardTutorialItem::quantity);
  is.Field("family", &GiftRewardTutorialItem::family);
}

void GiftRewardTutorialItem::Begin() {
  // The reward takes its family as text, so the enum value is turned into its name here.
  QVManager::Instance()->rewardController->GiveReward({rewardName, quantity, NameOf(family)});
}

void ExecuteRewardsMissionTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("ExecuteRewardsMissionTutorialItem");
  is.Field("missionId", &ExecuteRewardsMissionTutorialItem::missionId);
  is.Field("showMissionsPopupOnFinish", &ExecuteRewardsMissionTutorialItem::showMissionsPopupOnFinish);
}

void ExecuteRewardsMissionTutorialItem::Begin() {
  if (!MissionsManager::Current()) return GiveUp("there are no missions");
  MissionsManager::Current()->ExecuteRewardsSequenceForMissionId(missionId, showMissionsPopupOnFinish);
}

void SpawnSoftCoinTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("SpawnSoftCoinTutorialItem");
  is.Field("softCoinReward", &SpawnSoftCoinTutorialItem::softCoinReward);
}

void SpawnSoftCoinTutorialItem::Begin() {
  // The result is null both when no template is set and when the template lacks the component, so
  // the check below covers both cases.
  const auto* show = softCoinReward ? softCoinReward->Find<SoftCoinsReward>() : nullptr;
  if (!show) return GiveUp("the template has no SoftCoinsReward component");
  // The show runs on the new instance, not on the template.
  GetWorld().Instantiate(*show).ExecuteForTutorial();
}

void DisableUpdateSoftCoins::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("DisableUpdateSoftCoins");
}

void DisableUpdateSoftCoins::Begin() { FreezeDiscCounter(true); }

void EnableUpdateSoftCoins::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("EnableUpdateSoftCoins");
}

void EnableUpdateSoftCoins::Begin() { FreezeDiscCounter(false); }

void DisableRewardAnimationTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("DisableRewardAnimationTutorialItem");
}

void DisableRewardAnimationTutorialItem::Begin() {
  // Runs before a reward's show executes, which is the last chance to switch off its animation.
  // The subscription belongs to whilePlaying and not to the item itself, so that rewards given
  // after this item has ended are animated again.
  RewardController::OnBeforeExecute.Subscribe(&whilePlaying,
                                              [](RewardBehaviour& show) { show.disableAnimation = true; });
  // Keeps the item playing until the rewards are complete, because the handler above has to stay
  // subscribed until then. The timeout covers the case that no reward ever arrives.
  FinishOn(RewardController::OnRewardsCompleted);
  StartTimeout("timed out waiting for rewards");
}

void UIAchievePowerUpTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("UIAchievePowerUpTutorialItem");
  is.Field("popUpInfo", &UIAchievePowerUpTutorialItem::popUpInfo);
}

void UIAchievePowerUpTutorialItem::Begin() {
  // Nothing here waits for the popup. A tutorial that needs it closed first has to follow this
  // with an item that waits, such as WaitingForPopupClosedTutorialItem.
  WindowManager::Instance()->NavigateTo(WindowId::PowerUpAchievePopup,
                                        WindowViewConfiguration::With(popUpInfo));
}

void UIUnlockPowerUpTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("UIUnlockPowerUpTutorialItem");
  is.Field("popUpInfo", &UIUnlockPowerUpTutorialItem::popUpInfo);
}

void UIUnlockPowerUpTutorialItem::Begin() {
  WindowManager::Instance()->NavigateTo(WindowId::PowerUpUnlockedPopup,
                                        WindowViewConfiguration::With(popUpInfo));
}

void UIUnlockedPowerUpTutorialItem::Describe(ClassDescription& is) {
  is.Named("UIUnlockedPowerUpTutorialItem");
}

}  // namespace qv
