#pragma once

#include "missions/MissionRecords.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Label;
class MissionButtonController;
class ScrollView;

// The list of a planet's missions, shown beside its map. Its parameter is a MissionsPopupConfiguration. Open
// it through HubMissions only.
class MissionsPopupConfigurator : public WindowViewConfigurator {
 public:
  using Buttons = std::vector<Ref<SceneObject>>;
  static void Describe(ClassDescription& is);

  inline static Event<const Buttons&> OnConfiguredMissionItems;

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;
  void WhenCreated() override;

  void ConfigurePopUpInfo(const std::vector<MissionRecord>& popupInfo);
  // Lists the missions that are active now. Does nothing if there are none.
  void UpdateContent();
  const Buttons& MissionButtons() const { return missionsInstances; }
  MissionButtonController* FindButton(const std::string& missionId) const;

  Ref<SceneObject> notificationContent;  // badge with the number of missions that can be collected
  Ref<Label> notificationCountText;
  Ref<ScrollView> scrollRect;
  Ref<MissionButtonController> missionPrefab;
  Ref<SceneObject> missionsContent;
  // The panel grows with the number of missions, up to three. If there are more, it has the height given by
  // the template, and the missions scroll.
  Ref<SceneObject> expandableBackground;
  float oneMissionHeight = 865;
  float offsetForEachMission = 450;

 private:
  void FitPanel();

  Buttons missionsInstances;
  std::vector<std::string> entryAnimDisabledMissionIds;
  std::optional<vec2> originalExpandableBackgroundSizeDelta;
};

// Controls the buttons in the list of missions. Functions that take a mission's id do nothing if the mission
// isn't in the list.
class MissionsPopupWindowLogic : public QuorvaneWindowLogic {
 public:
  using Id = const std::string&;
  static void Describe(ClassDescription& is);

  // Returns null unless the popup is open.
  static MissionsPopupWindowLogic* Current();

  inline static Event<> OnOpenMissionsPanel;
  inline static Event<> OnCloseMissionsPanel;
  inline static Event<> OnFocusOnMission;

  void WindowShown(Window& window) override;
  void WindowHidden(Window& window) override;

  void ExitButton() override;
  void ShowInfo();

  // Scrolls until the mission's button is completely visible.
  RoutineRef FocusOnMission(Id missionId) { return Start(ScrollTo(missionId)); }
  SceneObject* GetMissionButtonGameObject(Id missionId) const;
  // Returns the target for the mission's flying tiles.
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
