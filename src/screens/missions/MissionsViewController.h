#pragma once

#include "missions/IMissionsView.h"
#include "platform/base/Hold.h"
#include "platform/object/Component.h"

namespace qv {

class BrivoBayCharacterMissionIconController;
class CollectTilesReward;
class MapController;
class Texture;

// Shows the player news about missions on the map, and runs the sequence for collecting a mission. Part of
// the root object. Shows nothing while the hub's window isn't current.
class MissionsViewController : public Component, public IMissionsView {
 public:
  static constexpr const char* MOTIVATOR_KEY = "characterDialog";
  static void Describe(ClassDescription& is);

  // Returns null until the game has started up.
  static MissionsViewController* Current();

  inline static Event<> OnStartMapMissionsProcess;
  inline static Event<> OnFinishMapMissionsProcess;

  void WhenCreated() override;

  // ---- Sequences, which stop when the player leaves the map ----

  // Lets collected tiles fly to their mission, lets a character present a new mission, and fills the progress
  // bar of a completed one.
  void ExecuteMapMissionsProcess(const MissionNews& news) override;
  bool RunningMissionProcess() const override { return showingNews.IsRunning(); }
  void ExecuteRewardsSequence(const CollectedMissionInfo& info, bool showMissionsPopupOnFinish) override;
  bool ExecutingCollectMissions() const override { return collecting.IsRunning(); }
  void ShowCharacterProgress(const std::string& character, const std::string& chapter);

  // ---- The hub's window ----

  void ShowMissionsPopup(const Ids& missionsIdToShow, const Ids& missionsIdToDisableEntryAnim) override;
  void HideMissionsPopup() override;
  bool IsShowingMissionsPopup() const;
  void ShowMissionsButton() override;
  void HideMissionsButton();
  // Hides both the missions popup and its button.
  void StopMapMissionsView();
  void HideMapMissions() { StopMapMissionsView(); }
  void UpdateBrivoBayUI();
  // Returns false if the mission has no character to present it.
  bool ShowCharacterDialogPopup(const std::string& missionId);
  static bool IsRunningTutorial();
  static std::string GetCurrentChapterName();
  // Returns null if there is no built-in sprite with this name.
  static const Texture* GetTextureFromResources(const std::string& spriteName);

  bool MissionsButtonEnabled = true;  // show the button whenever the missions change
  Ref<CollectTilesReward> collectTileMissionsRewardPrefab;
  Ref<BrivoBayCharacterMissionIconController> characterIconPrefab;

 private:
  Routine ShowNews(MissionNews news);
  Routine ShowTiles(MissionNews news);
  Routine ShowNewMission(std::string missionId, std::string completedId);
  Routine ShowCompleted(std::string missionId);
  Routine ShowMotivator();
  Routine OpenList(Ids heldBack);
  Routine FocusOn(std::string missionId, bool unlocks);
  Routine Collect(CollectedMissionInfo info, bool showsListAfterwards);
  void StopSequences();

  void LockInput();
  void UnlockInput();

  void HandleOnUpdatedMapMissions();
  void FillCharacterIcons(SceneObject& row);

  RoutineRef showingNews;
  RoutineRef collecting;
  RoutineRef showingCharacter;
  Hold interfaceLock;
  Ref<MapController> lockedMap;
};

}  // namespace qv
