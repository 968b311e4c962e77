#pragma once

#include "missions/MissionRecords.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Label;
class MissionButtonController;
class ScrollView;

// The list of a planet's missions, which lies beside its map. Opened with a MissionsPopupConfiguration, and
// only by the hub's window.
class MissionsPopupConfigurator : public WindowViewConfigurator {
 public:
  using Buttons = std::vector<Ref<SceneObject>>;
  static void Describe(ClassDescription& is);

  inline static Event<const Buttons&> OnConfiguredMissionItems;

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;
  void WhenCreated() override;

  void ConfigurePopUpInfo(const std::vector<MissionRecord>& popupInfo);
  // Lists what is active now, if anything is.
  void UpdateContent();
  const Buttons& MissionButtons() const { return missionsInstances; }
  MissionButtonController* FindButton(const std::string& missionId) const;

  Ref<SceneObject> notificationContent;  // counts what can be collected
  Ref<Label> notificationCountText;
  Ref<ScrollView> scrollRect;
  Ref<MissionButtonController> missionPrefab;
  Ref<SceneObject> missionsContent;
  // The panel grows with up to three missions; with more it is as high as its template, and they scroll.
  Ref<SceneObject> expandableBackground;
  float oneMissionHeight = 865;
  float offsetForEachMission = 450;

 private:
  void FitPanel();

  Buttons missionsInstances;
  std::vector<std::string> entryAnimDisabledMissionIds;
  std::optional<vec2> originalExpandableBackgroundSizeDelta;
};

// What is asked of a mission that has no button is ignored.
class MissionsPopupWindowLogic : public QuorvaneWindowLogic {
 public:
  using Id = const std::string&;
  static void Describe(ClassDescription& is);

  // Null unless the popup is open.
  static MissionsPopupWindowLogic* Current();

  inline static Event<> OnOpenMissionsPanel;
  inline static Event<> OnCloseMissionsPanel;
  inline static Event<> OnFocusOnMission;

  void WindowShown(Window& window) override;
  void WindowHidden(Window& window) override;

  void ExitButton() override;
  void ShowInfo();

  // Scrolls until all of its button is seen.
  RoutineRef FocusOnMission(Id missionId) { return Start(ScrollTo(missionId)); }
  SceneObject* GetMissionButtonGameObject(Id missionId) const;
  // Where its tiles fly to.
  vec3 GetMissionButtonCollectTileTargetPosition(Id missionId) const;

  void DisableCollectRewardMission(Id missionId);
  void HideMission(Id missionId);
  void ExecuteEntryAnimationForMission(Id missionId);
  void ExecuteEntryAnimationForMissions(const std::vector<std::string>& missionsIds);
  void ShowMissionAvailable(Id missionId);

  Ref<MissionsPopupConfigurator> view;
  float focusOnMissionTime = 1;

 private:
  Routine ScrollTo(std::string missionId);
};

}  // namespace qv
