/*
 * Builds the mission buttons, fits the panel to their number, and passes commands for a mission to
 * its button. The configurator keeps the created objects, and the window logic reaches them
 * through its view by mission id. Showing the window raises OnOpenMissionsPanel, which starts the
 * buttons that wait for it. Closing goes through the hub, whether the player uses the exit button,
 * a level or the map.
 */
#include "screens/missions/MissionsPopup.h"

#include "map/camera/MovePathCameraBehaviour.h"
#include "map/nodes/AbstractLevelButton.h"
#include "missions/MissionsManager.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/interface/Label.h"
#include "platform/interface/ScrollView.h"
#include "platform/object/World.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/hub/window/HubMissions.h"
#include "screens/missions/MissionButtonController.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

constexpr std::size_t MAX_WITHOUT_SCROLLING = 3;

void CloseThroughHub() {
  if (const BrivoBayWindow* hub = BrivoBayWindow::Current()) hub->missions->CloseMissionsPopup(false);
}

// Returns the lower and the upper edge.
std::pair<float, float> HeightsInWorld(const SceneObject& object) {
  // Corner 0 is the lower left one and corner 2 the upper right one, so these two are enough for
  // both edges.
  vec3 corners[4];
  object.Rect()->WorldCorners(corners);
  return {corners[0].y, corners[2].y};
}

}  // namespace

void MissionsPopupConfigurator::Describe(ClassDescription& is) {
  is.Named("MissionsPopupConfigurator");
  is.Field("notificationContent", &MissionsPopupConfigurator::notificationContent);
  is.Field("notificationCountText", &MissionsPopupConfigurator::notificationCountText);
  is.Field("scrollRect", &MissionsPopupConfigurator::scrollRect);
  is.Field("missionPrefab", &MissionsPopupConfigurator::missionPrefab);
  is.Field("missionsContent", &MissionsPopupConfigurator::missionsContent);
  is.Field("expandableBackground", &MissionsPopupConfigurator::expandableBackground);
  is.Field("oneMissionHeight", &MissionsPopupConfigurator::oneMissionHeight);
  is.Field("offsetForEachMission", &MissionsPopupConfigurator::offsetForEachMission);
}

// Closes the list as soon as the player uses the map.
void MissionsPopupConfigurator::WhenCreated() {
  AbstractLevelButton::OnButtonClicked.Subscribe(this, [](int) { CloseThroughHub(); });
  MovePathCameraBehaviour::OnMovingStarting.Subscribe(this, CloseThroughHub);
}

void MissionsPopupConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const auto* list = configuration.Find<MissionsPopupConfiguration>(0);
  // Without the expected parameter, the current content stays.
  if (!list) return;
  // Must be stored before the buttons are built, because ConfigurePopUpInfo reads it.
  // UpdateContent also uses the ids stored here.
  entryAnimDisabledMissionIds = list->entryAnimDisabledMissionIds;
  ConfigurePopUpInfo(list->missionsData);
}

void MissionsPopupConfigurator::UpdateContent() {
  const MissionsManager* missions = MissionsManager::Current();
  if (missions && missions->HasActiveMissionsInCurrentChapter())
    ConfigurePopUpInfo(missions->GetCurrentMapActiveMissions());
}

void MissionsPopupConfigurator::ConfigurePopUpInfo(const std::vector<MissionRecord>& popupInfo) {
  // Empties the list before destroying the old buttons, so that the new ones start from an empty
  // list. Entries whose object is already gone are skipped.
  for (const Ref<SceneObject>& old : std::exchange(missionsInstances, {}))
    if (old) old->Destroy();
  for (const MissionRecord& mission : popupInfo) {
    if (!mission) continue;
    MissionButtonController& button = GetWorld().Instantiate(*missionPrefab, missionsContent.Get());
    // A mission in this list doesn't start its animation by itself, but waits for
    // ExecuteEntryAnimationForMission.
    button.entryAnimAuto = std::ranges::count(entryAnimDisabledMissionIds, mission->id) == 0;
    button.Configure(mission);
    missionsInstances.push_back(button.Object());
  }
  // Needs the final number of buttons, so it follows the loop.
  FitPanel();

  const MissionsManager* missions = MissionsManager::Current();
  // Counts the map's completed missions through the manager, not those in popupInfo.
  const int completed = missions ? missions->GetCurrentMapCompletedActiveMissionsCount() : 0;
  notificationContent->SetActive(completed > 0);
  notificationCountText->text = ToText(completed);
  // Raised last, so that listeners find the buttons, the panel and the badge up to date.
  OnConfiguredMissionItems(missionsInstances);
}

void MissionsPopupConfigurator::FitPanel() {
  InterfaceRect& panel = *expandableBackground->Rect();
  // Keeps the template's size from the first call, because SetSizeDelta overwrites it. Otherwise a
  // list that grows from one mission to four would keep the height of the short one.
  if (!originalExpandableBackgroundSizeDelta) originalExpandableBackgroundSizeDelta = panel.SizeDelta();
  vec2 size = *originalExpandableBackgroundSizeDelta;
  const bool scrolls = missionsInstances.size() > MAX_WITHOUT_SCROLLING;
  // Example: one mission gives a height of 865, and three give 865 + 2 * 450 = 1765. The signed
  // size matters for an empty list, where the factor is -1 and not a huge number.
  if (!scrolls)
    size.y = oneMissionHeight + static_cast<float>(std::ssize(missionsInstances) - 1) * offsetForEachMission;
  panel.SetSizeDelta(size);
  // A short list is shown completely, so scrolling is off. ScrollTo uses this setting to tell
  // whether it has to move anything.
  scrollRect->SetEnabled(scrolls);
  if (scrollRect->thumb) scrollRect->thumb->Parent()->SetActive(scrolls);
}

MissionButtonController* MissionsPopupConfigurator::FindButton(const std::string& missionId) const {
  // Skips objects that have been destroyed since the list was built. Comparing ids needs a
  // configured button, which ConfigurePopUpInfo ensures by leaving out null records.
  for (const Ref<SceneObject>& each : missionsInstances)
    if (auto* button = each ? each->Find<MissionButtonController>() : nullptr;
        button && button->MissionId() == missionId)
      return button;
  return nullptr;
}

// ---- MissionsPopupWindowLogic ----

void MissionsPopupWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("MissionsPopupWindowLogic");
  is.Field("view", &MissionsPopupWindowLogic::view, is.FROM_OBJECT);
  is.Field("focusOnMissionTime", &MissionsPopupWindowLogic::focusOnMissionTime);
  is.Method("ShowInfo", &MissionsPopupWindowLogic::ShowInfo);
}

MissionsPopupWindowLogic* MissionsPopupWindowLogic::Current() {
  const WindowManager* windows = WindowManager::Current();
  // Checked first, because the window is dereferenced below.
  if (!windows || !windows->IsOpen(WindowId::MissionsPopup)) return nullptr;
  return dynamic_cast<MissionsPopupWindowLogic*>(windows->GetActiveWindow(WindowId::MissionsPopup)->Logic());
}

void MissionsPopupWindowLogic::WindowShown(Window& window) {
  QuorvaneWindowLogic::WindowShown(window);
  // Buttons with ON_OPEN_MISSION_POPUP start their entry animation from this event.
  OnOpenMissionsPanel();
}

void MissionsPopupWindowLogic::WindowHidden(Window& window) {
  QuorvaneWindowLogic::WindowHidden(window);
  OnCloseMissionsPanel();
}

void MissionsPopupWindowLogic::ExitButton() { CloseThroughHub(); }
void MissionsPopupWindowLogic::ShowInfo() {
  WindowManager::Instance()->NavigateTo(WindowId::MissionCyclePopup);
}

// Takes the id by value, because the routine can outlive the string that the caller passed by
// reference.
Routine MissionsPopupWindowLogic::ScrollTo(std::string missionId) {
  const SceneObject* button = GetMissionButtonGameObject(missionId);
  if (button && view->scrollRect->IsEnabled()) {
    const auto [viewBottom, viewTop] = HeightsInWorld(view->scrollRect->Object());
    const auto [bottom, top] = HeightsInWorld(*button);
    // At most one term matters if the button fits into the view. Example: in a view from 100 to
    // 500, a button from 40 to 200 gives a rise of 60, and one from 400 to 560 gives -60. A button
    // that is completely visible gives 0.
    const float rise = std::max(viewBottom - bottom, 0.0f) + std::min(viewTop - top, 0.0f);
    SceneObject& content = *view->missionsContent;
    if (rise != 0)
      co_await MoveTo(content, content.Place().Position() + vec3(0, rise, 0), focusOnMissionTime)
          .Ease(OUT_QUAD);
  }
  // Raised in every case, even if the button wasn't found or nothing had to move, so listeners
  // don't wait in vain.
  OnFocusOnMission();
}

SceneObject* MissionsPopupWindowLogic::GetMissionButtonGameObject(Id missionId) const {
  const MissionButtonController* button = view->FindButton(missionId);
  return button ? &button->Object() : nullptr;
}

vec3 MissionsPopupWindowLogic::GetMissionButtonCollectTileTargetPosition(Id missionId) const {
  const MissionButtonController* button = view->FindButton(missionId);
  // Gives the zero vector if the mission isn't listed or its button has no tile icon.
  return button && button->progressGoalIconImage ? button->progressGoalIconImage->Place().Position()
                                                 : vec3(0);
}

void MissionsPopupWindowLogic::DisableCollectRewardMission(Id missionId) {
  if (auto* button = view->FindButton(missionId)) button->disableCollectReward = true;
}

void MissionsPopupWindowLogic::HideMission(Id missionId) {
  // Only prevents the automatic entry animation. A new, incomplete mission therefore stays
  // transparent, as Configure left it, until ExecuteEntryAnimationForMission is called.
  if (auto* button = view->FindButton(missionId)) button->hiddenAfterPopupOpened = true;
}

void MissionsPopupWindowLogic::ExecuteEntryAnimationForMission(Id missionId) {
  if (auto* button = view->FindButton(missionId)) button->ExecuteEntryAnimation();
}

void MissionsPopupWindowLogic::ExecuteEntryAnimationForMissions(const std::vector<std::string>& missionsIds) {
  for (Id missionId : missionsIds) ExecuteEntryAnimationForMission(missionId);
}

void MissionsPopupWindowLogic::ShowMissionAvailable(Id missionId) {
  if (auto* button = view->FindButton(missionId)) button->ShowAvailable();
}

}  // namespace qv
