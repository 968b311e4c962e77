/*
 * Plays the popups of a collected mission one after another, by requesting each from the window
 * manager and then waiting until it is gone. The backdrop is requested first and closed last, so
 * it stays behind the popups in between.
 */
#include "screens/missions/MissionRewards.h"

#include "missions/MissionProgress.h"
#include "missions/MissionsManager.h"
#include "screens/rewards/popup/RewardsPopup.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

Routine ShowUntilOver(WindowId popup, WindowViewConfiguration configuration) {
  WindowManager::Instance()->NavigateTo(popup, configuration);
  co_await UntilPopupIsOver(popup);
}

Routine ShowLevelRewards(CollectedMissionInfo info) {
  // Lives as long as this routine, which limits the subscription below to this popup. The mission
  // is saved at the tap, not when the popup closes.
  Owner whileShown;
  RewardsPopupWindowView::OnTap.Subscribe(
      &whileShown, [info] { MissionsManager::Current()->SaveCollectedMissionId(info); });
  WindowManager::Instance()->NavigateTo(
      WindowId::RewardsPopup,
      WindowViewConfiguration::With("Mission Reward", AsRewards(info.rewards, info.chapterName)));
  MissionsManager::OnCharacterRewardShowed(info.missionId);
  co_await UntilPopupIsOver(WindowId::RewardsPopup);
}

}  // namespace

Routine UntilPopupIsOver(WindowId popup) {
  // A requested popup may not be open yet while the manager isn't ready, so checking IsOpen alone
  // could end the wait too early. The wait also ends if the manager is destroyed.
  const Ref<WindowManager> windows = WindowManager::Current();
  while (windows && (!windows->IsReady() || windows->IsOpen(popup))) co_await NextFrame();
}

Routine ShowMissionRewards(CollectedMissionInfo info) {
  WindowManager::Instance()->NavigateTo(WindowId::BackgroundPopup);
  co_await ShowUntilOver(WindowId::CharacterProgressPopup, WindowViewConfiguration::With(info));
  if (info.levelUp)
    co_await ShowLevelRewards(info);
  else
    MissionsManager::Current()->SaveCollectedMissionId(info);
  WindowManager::Instance()->ClosePopup(WindowId::BackgroundPopup);
  co_await UntilPopupIsOver(WindowId::BackgroundPopup);
}

Routine ShowProgressPopup(CollectedMissionInfo info) {
  WindowManager::Instance()->NavigateTo(WindowId::BackgroundPopup);
  co_await ShowUntilOver(WindowId::CharacterProgressPopup, WindowViewConfiguration::With(info, true));
  WindowManager::Instance()->ClosePopup(WindowId::BackgroundPopup);
}

}  // namespace qv
