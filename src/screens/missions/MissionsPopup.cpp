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

using ListView = MissionsPopupConfigurator;
using ListLogic = MissionsPopupWindowLogic;

constexpr std::size_t MOST_WITHOUT_SCROLLING = 3;

void CloseThroughHub() {
  if (const BrivoBayWindow* hub = BrivoBayWindow::Current()) hub->missions->CloseMissionsPopup(false);
}

// Its lower and its upper edge.
std::pair<float, float> HeightsInWorld(const SceneObject& object) {
  vec3 corners[4];
  object.Rect()->WorldCorners(corners);
  return {corners[0].y, corners[2].y};
}

}  // namespace

void ListView::Describe(ClassDescription& is) {
  is.Named("MissionsPopupConfigurator");
  is.Field("notificationContent", &ListView::notificationContent);
  is.Field("notificationCountText", &ListView::notificationCountText);
  is.Field("scrollRect", &ListView::scrollRect);
  is.Field("missionPrefab", &ListView::missionPrefab);
  is.Field("missionsContent", &ListView::missionsContent);
  is.Field("expandableBackground", &ListView::expandableBackground);
  is.Field("oneMissionHeight", &ListView::oneMissionHeight);
  is.Field("offsetForEachMission", &ListView::offsetForEachMission);
}

// It gives way as soon as the player turns to the map.
void ListView::WhenCreated() {
  AbstractLevelButton::OnButtonClicked.Subscribe(this, [](int) { CloseThroughHub(); });
  MovePathCameraBehaviour::OnMovingStarting.Subscribe(this, CloseThroughHub);
}

void ListView::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const auto* list = configuration.Find<MissionsPopupConfiguration>(0);
  if (!list) return;
  entryAnimDisabledMissionIds = list->entryAnimDisabledMissionIds;
  ConfigurePopUpInfo(list->missionsData);
}

void ListView::UpdateContent() {
  const MissionsManager* missions = MissionsManager::Current();
  if (missions && missions->HasActiveMissionsInCurrentChapter())
    ConfigurePopUpInfo(missions->GetCurrentMapActiveMissions());
}

void ListView::ConfigurePopUpInfo(const std::vector<MissionRecord>& popupInfo) {
  for (const Ref<SceneObject>& old : std::exchange(missionsInstances, {}))
    if (old) old->Destroy();
  for (const MissionRecord& mission : popupInfo) {
    if (!mission) continue;
    MissionButtonController& button = GetWorld().Instantiate(*missionPrefab, missionsContent.Get());
    button.entryAnimAuto = std::ranges::count(entryAnimDisabledMissionIds, mission->id) == 0;
    button.Configure(mission);
    missionsInstances.push_back(button.Object());
  }
  FitPanel();

  const MissionsManager* missions = MissionsManager::Current();
  const int completed = missions ? missions->GetCurrentMapCompletedActiveMissionsCount() : 0;
  notificationContent->SetActive(completed > 0);
  notificationCountText->text = ToText(completed);
  OnConfiguredMissionItems(missionsInstances);
}

void ListView::FitPanel() {
  InterfaceRect& panel = *expandableBackground->Rect();
  if (!originalExpandableBackgroundSizeDelta) originalExpandableBackgroundSizeDelta = panel.SizeDelta();
  vec2 size = *originalExpandableBackgroundSizeDelta;
  const bool scrolls = missionsInstances.size() > MOST_WITHOUT_SCROLLING;
  if (!scrolls)
    size.y = oneMissionHeight + static_cast<float>(std::ssize(missionsInstances) - 1) * offsetForEachMission;
  panel.SetSizeDelta(size);
  scrollRect->SetEnabled(scrolls);
  if (scrollRect->thumb) scrollRect->thumb->Parent()->SetActive(scrolls);
}

MissionButtonController* ListView::FindButton(const std::string& missionId) const {
  for (const Ref<SceneObject>& each : missionsInstances)
    if (auto* button = each ? each->Find<MissionButtonController>() : nullptr;
        button && button->MissionId() == missionId)
      return button;
  return nullptr;
}

// ---- What it does ----

void ListLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("MissionsPopupWindowLogic");
  is.Field("view", &ListLogic::view, is.FROM_OBJECT);
  is.Field("focusOnMissionTime", &ListLogic::focusOnMissionTime);
  is.Method("ShowInfo", &ListLogic::ShowInfo);
}

ListLogic* ListLogic::Current() {
  const WindowManager* windows = WindowManager::Current();
  if (!windows || !windows->IsOpen(WindowId::MissionsPopup)) return nullptr;
  return dynamic_cast<ListLogic*>(windows->GetActiveWindow(WindowId::MissionsPopup)->Logic());
}

void ListLogic::WindowShown(Window& window) {
  QuorvaneWindowLogic::WindowShown(window);
  OnOpenMissionsPanel();
}

void ListLogic::WindowHidden(Window& window) {
  QuorvaneWindowLogic::WindowHidden(window);
  OnCloseMissionsPanel();
}

void ListLogic::ExitButton() { CloseThroughHub(); }
void ListLogic::ShowInfo() { WindowManager::Instance()->NavigateTo(WindowId::MissionCyclePopup); }

Routine ListLogic::ScrollTo(std::string missionId) {
  const SceneObject* button = GetMissionButtonGameObject(missionId);
  if (button && view->scrollRect->IsEnabled()) {
    const auto [viewBottom, viewTop] = HeightsInWorld(view->scrollRect->Object());
    const auto [bottom, top] = HeightsInWorld(*button);
    const float rise = std::max(viewBottom - bottom, 0.0f) + std::min(viewTop - top, 0.0f);
    SceneObject& content = *view->missionsContent;
    if (rise != 0)
      co_await MoveTo(content, content.Place().Position() + vec3(0, rise, 0), focusOnMissionTime)
          .Ease(OUT_QUAD);
  }
  OnFocusOnMission();
}

SceneObject* ListLogic::GetMissionButtonGameObject(Id missionId) const {
  const MissionButtonController* button = view->FindButton(missionId);
  return button ? &button->Object() : nullptr;
}

vec3 ListLogic::GetMissionButtonCollectTileTargetPosition(Id missionId) const {
  const MissionButtonController* button = view->FindButton(missionId);
  return button && button->progressGoalIconImage ? button->progressGoalIconImage->Place().Position()
                                                 : vec3(0);
}

void ListLogic::DisableCollectRewardMission(Id missionId) {
  if (auto* button = view->FindButton(missionId)) button->disableCollectReward = true;
}

void ListLogic::HideMission(Id missionId) {
  if (auto* button = view->FindButton(missionId)) button->hiddenAfterPopupOpened = true;
}

void ListLogic::ExecuteEntryAnimationForMission(Id missionId) {
  if (auto* button = view->FindButton(missionId)) button->ExecuteEntryAnimation();
}

void ListLogic::ExecuteEntryAnimationForMissions(const std::vector<std::string>& missionsIds) {
  for (Id missionId : missionsIds) ExecuteEntryAnimationForMission(missionId);
}

void ListLogic::ShowMissionAvailable(Id missionId) {
  if (auto* button = view->FindButton(missionId)) button->ShowAvailable();
}

}  // namespace qv
