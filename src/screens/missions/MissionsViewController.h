#pragma once

#include "missions/IMissionsView.h"
#include "platform/base/Hold.h"
#include "platform/object/Component.h"

namespace qv {

class BrivoBayCharacterMissionIconController;
class CollectTilesReward;
class MapController;
class Texture;

// Tells the player on a map what has happened to the missions, and leads through the collecting of one. It
// lives on the root; while the hub's window is not the current one, it shows nothing.
class MissionsViewController : public Component, public IMissionsView {
 public:
  static constexpr const char* MOTIVATOR_KEY = "characterDialog";
  static void Describe(ClassDescription& is);

  // Null until the game has started up.
  static MissionsViewController* Current();

  inline static Event<> OnStartMapMissionsProcess;
  inline static Event<> OnFinishMapMissionsProcess;

  void WhenCreated() override;

  // ---- Sequences; each ends with its map ----

  // Tiles fly to their mission, a character presents a new one, a completed one fills its bar.
  void ExecuteMapMissionsProcess(const MissionNews& news) override;
  bool RunningMissionProcess() const override { return telling.IsRunning(); }
  void ExecuteRewardsSequence(const CollectedMissionInfo& info, bool showMissionsPopupOnFinish) override;
  bool ExecutingCollectMissions() const override { return collecting.IsRunning(); }
  void ShowCharacterStanding(const std::string& character, const std::string& chapter);

  // ---- The hub's window ----

  void ShowMissionsPopup(const Ids& missionsIdToShow, const Ids& missionsIdToDisableEntryAnim) override;
  void HideMissionsPopup() override;
  bool IsShowingMissionsPopup() const;
  void ShowMissionsButton() override;
  void HideMissionsButton();
  // Both the popup and its button go.
  void StopMapMissionsView();
  void HideMapMissions() { StopMapMissionsView(); }
  void UpdateBrivoBayUI();
  // False for a mission that nobody presents.
  bool ShowCharacterDialogPopup(const std::string& missionId);
  static bool IsRunningTutorial();
  static std::string GetCurrentChapterName();
  // Null if the game comes with no such sprite.
  static const Texture* GetTextureFromResources(const std::string& spriteName);

  bool MissionsButtonEnabled = true;  // it shows by itself when the missions change
  Ref<CollectTilesReward> collectTileMissionsRewardPrefab;
  Ref<BrivoBayCharacterMissionIconController> characterIconPrefab;

 private:
  Routine TellNews(MissionNews news);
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

  RoutineRef telling;
  RoutineRef collecting;
  RoutineRef showingCharacter;
  Hold interfaceLock;
  Ref<MapController> lockedMap;
};

}  // namespace qv
