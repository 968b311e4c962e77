/*
 * Provides tutorial steps that lead the player through the missions and the album. The pointing
 * steps compute a target for the hand, or none while it isn't there, and some close when the
 * matching press is reported. The others open the missions popup, or wait for an animation or the
 * album's cards, with a timeout as a way out. Subscriptions made through whilePlaying end with the
 * step, while input holds and a locked button are released separately.
 */
#include "tutorials/items/MissionItems.h"

#include "core/LevelHolds.h"
#include "levelflow/missions/MissionTileIndicator.h"
#include "missions/MissionsManager.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Button.h"
#include "screens/album/AlbumPopup.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/hub/window/HubMissions.h"
#include "screens/missions/MissionButtonController.h"
#include "screens/missions/MissionsPopup.h"
#include "tutorials/items/PointingItems.h"
#include "tutorials/map/TutorialMapController.h"
#include "tutorials/popups/CharacterTutorialPopup.h"
#include "ui/input/InputManager.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

void AllowTapsButNotDrags() {
  TutorialMapController::Instance()->UnlockInputMap();
  TutorialMapController::Instance()->LockCamera();
}

bool MapHasMissions() {
  return MissionsManager::Current() && MissionsManager::Current()->HasActiveMissionsInCurrentChapter();
}

}  // namespace

void UIHighlightMissionTileIndicatorTutorialItem::Describe(ClassDescription& is) {
  is.Extends<UIHandTutorialItem>();
  is.Named("UIHighlightMissionTileIndicatorTutorialItem");
  is.Field("handOffset", &UIHighlightMissionTileIndicatorTutorialItem::handOffset);
}

std::optional<vec3> UIHighlightMissionTileIndicatorTutorialItem::GetTargetViewportPosition() const {
  const auto* counter =
      MissionsManager::Current() ? MissionsManager::Current()->GetMissionTileIndicator() : nullptr;
  // A null counter gives no target. The offset is added to the world position before projection,
  // so it isn't a fraction of the screen.
  return ViewportPointInLevel(counter ? &counter->Object() : nullptr, handOffset);
}

void UIMissionButtonPushTutorialItem::Describe(ClassDescription& is) {
  is.Extends<UIHandTutorialItem>();
  is.Named("UIMissionButtonPushTutorialItem");
  is.Field("characterBundle", &UIMissionButtonPushTutorialItem::characterBundle);
  is.Field("characterTemplateName", &UIMissionButtonPushTutorialItem::characterTemplateName);
  is.Field("handOffsetPosition", &UIMissionButtonPushTutorialItem::handOffsetPosition);
}

std::optional<vec3> UIMissionButtonPushTutorialItem::GetTargetViewportPosition() const {
  const BrivoBayWindow* hub = BrivoBayWindow::Current();
  // The hub can exist while its missions button isn't showing, and then there is nothing to point
  // at.
  if (!hub || !hub->missions->ShowingMissionButton()) return std::nullopt;
  return ViewportPointInWindows(hub->missions->missionsButton->Object(), handOffsetPosition);
}

WindowViewConfiguration UIMissionButtonPushTutorialItem::PopupParameters() {
  return WindowViewConfiguration::With(
      CharacterTutorialViewConfiguration{GeneratePopupInfo(), characterBundle, characterTemplateName});
}

void UIMissionButtonPushTutorialItem::WhenPopupShown() {
  AllowTapsButNotDrags();
  HubMissions::OnOpenMissionsPanel.Subscribe(&whilePlaying, [this] { CloseNow(); });
}

void UIMissionItemTutorialItem::Describe(ClassDescription& is) {
  is.Extends<UIHandTutorialItem>();
  is.Named("UIMissionItemTutorialItem");
  is.Field("missionItemIndex", &UIMissionItemTutorialItem::missionItemIndex);
  is.Field("handOffsetPosition", &UIMissionItemTutorialItem::handOffsetPosition);
}

void UIMissionItemTutorialItem::WhenCreated() {
  UIHandTutorialItem::WhenCreated();
  // Subscribed for the whole life of the object instead of whilePlaying, because the popup may
  // configure its missions before this step is played, for example during a step that opens it.
  MissionsPopupConfigurator::OnConfiguredMissionItems.Subscribe(
      this, [this](const auto& buttons) { missionItems = buttons; });
}

std::optional<vec3> UIMissionItemTutorialItem::GetTargetViewportPosition() const {
  // With two mission items, the index can be 0 or 1. A reference is also empty once its object has
  // been destroyed.
  if (missionItemIndex < 0 || missionItemIndex >= std::ssize(missionItems) || !missionItems[missionItemIndex])
    return std::nullopt;
  // Added after projection: a button at 0.5 with an offset of 0.1 gives 0.6 of the screen's width.
  return ViewportPointInWindows(*missionItems[missionItemIndex]) + vec3(handOffsetPosition, 0);
}

void UIMissionItemTutorialItem::Begin() {
  // Returning before any condition is set makes PlayTutorial finish the step at once. If the
  // player may close the popup, the step goes on even without missions, since a press on one isn't
  // required.
  if (!allowUserToClose && !MapHasMissions())
    return LogWarning("The tutorial {} needs a mission, but there is none", ItemId);
  // Stop if the missions popup closes, because there is nothing left to press then. The map may close it when
  // it moves.
  MissionsPopupWindowLogic::OnCloseMissionsPanel.Subscribe(&whilePlaying, [this] { StopTutorial(); });
  UIHandTutorialItem::Begin();
}

void UIMissionItemTutorialItem::WhenPopupShown() {
  AllowTapsButNotDrags();
  MissionButtonController::OnButtonPushed.Subscribe(&whilePlaying,
                                                    [this](const std::string&) { CloseNow(); });
}

void OpenMissionsPopupTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("OpenMissionsPopupTutorialItem");
  is.Field("missionIdsToShow", &OpenMissionsPopupTutorialItem::missionIdsToShow);
  is.Field("hiddenMissionIds", &OpenMissionsPopupTutorialItem::hiddenMissionIds);
  is.Field("disableCollectRewardMissionIds", &OpenMissionsPopupTutorialItem::disableCollectRewardMissionIds);
}

Routine OpenMissionsPopupTutorialItem::Open() {
  TutorialMapController::Instance()->LockMap();
  const Ref<BrivoBayWindow> hub = BrivoBayWindow::Current();
  // Ending the coroutine here also finishes the step, through RunAndFinish.
  if (!hub || !MapHasMissions()) co_return;
  noBackKey = Hold(InputManager::backKey, this);
  noPresses = Hold(LevelHolds::interfaceInput, this);
  // Covers both the wait for the window manager and the opening. When it runs out, Finish also
  // stops this coroutine.
  StartTimeout("timed out opening the missions");
  // Wait for the animation of a popup that the player has just closed, because until then the popup still
  // counts as open.
  while (!WindowManager::Instance()->IsReady()) co_await NextFrame();
  // Check again, since the hub may have gone or the missions may have been opened during the wait.
  if (!hub || MissionsPopupWindowLogic::Current()) co_return;

  // Subscribe before requesting the popup, so that its missions are adjusted however early they
  // are configured.
  MissionsPopupConfigurator::OnConfiguredMissionItems.Subscribe(
      &whilePlaying, [this](const auto&) { HandleOnConfigured(); });
  MissionsManager::Current()->ShowMissionsPopup(missionIdsToShow, missionIdsToShow);
  co_await MissionsPopupWindowLogic::OnOpenMissionsPanel;
  TutorialMapController::Instance()->UnlockMap(false);
  if (auto* popup = MissionsPopupWindowLogic::Current())
    popup->ExecuteEntryAnimationForMissions(missionIdsToShow);
}

// Runs each time the popup configures its missions while this step plays. Later configurations
// aren't altered.
void OpenMissionsPopupTutorialItem::HandleOnConfigured() {
  MissionsPopupWindowLogic* popup = MissionsPopupWindowLogic::Current();
  if (!popup) return;
  for (const std::string& id : hiddenMissionIds) popup->HideMission(id);
  for (const std::string& id : disableCollectRewardMissionIds) popup->DisableCollectRewardMission(id);
}

void WaitingForMissionButtonFinishAnimationTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("WaitingForMissionButtonFinishAnimationTutorialItem");
}

void WaitingForMissionButtonFinishAnimationTutorialItem::Begin() {
  // The first mission whose animation ends finishes the step, whichever it is. Without one, the
  // step is given up after 10 seconds.
  FinishOn(MissionButtonController::OnEntryAnimationFinished);
  StartTimeout("timed out waiting for a mission");
}

void WaitingForAlbumPopupConfiguredTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("WaitingForAlbumPopupConfiguredTutorialItem");
  is.Field("timeAfterConfigure", &WaitingForAlbumPopupConfiguredTutorialItem::timeAfterConfigure);
  is.Field("lockBackInTransition", &WaitingForAlbumPopupConfiguredTutorialItem::lockBackInTransition);
}

Routine WaitingForAlbumPopupConfiguredTutorialItem::Wait() {
  WindowManager::Instance()->OnWindowShown.Subscribe(&whilePlaying, [this](Window& window) {
    if (window.Id() != WindowId::AlbumPopup || !lockBackInTransition) return;
    lockedButton = window.GetWindowComponent<AlbumPopupWindowConfigurator>()->backButton;
    if (lockedButton) lockedButton->SetInteractable(false);
    window.GetWindowComponent<AlbumPopupWindowLogic>()->DisableCardInteraction = true;
  });
  // The extra time keeps the full 10 seconds for the cards: with timeAfterConfigure at 3, the step
  // is given up after 13 seconds, so the final delay can't use up the timeout.
  StartTimeout("timed out waiting for the album's cards", timeAfterConfigure);
  co_await AlbumPopupWindowConfigurator::OnConfigured;
  co_await Seconds(timeAfterConfigure);
}

// Runs on every ending, including a timeout or destruction, so that the button doesn't stay
// disabled. Finish has already ended the subscriptions, so no window shown afterwards can lock
// another button. The reference is empty if nothing was locked or the button is gone.
void WaitingForAlbumPopupConfiguredTutorialItem::CleanUp() {
  if (lockedButton) lockedButton->SetInteractable(true);
}

}  // namespace qv
