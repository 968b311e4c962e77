#pragma once

#include "missions/IMissionsView.h"
#include "missions/MissionsDataController.h"

namespace qv {

class MissionTileIndicator;

// Adds a mission's tiles to a level and counts the collected ones. Implemented by a component of the level.
class IMissionTileSource {
 public:
  virtual int CollectedTiles() const = 0;
  virtual MissionTileIndicator* Indicator() const = 0;

 protected:
  ~IMissionTileSource() = default;
};

// Manages the missions of all characters. Checks for news whenever a map is entered, records the tiles of a
// won level and the experience of a collected mission, and raises events for each of these. Attached to the
// root.
class MissionsManager : public Component {
 public:
  using Name = const std::string&;
  using Ids = std::vector<std::string>;

  static void Describe(ClassDescription& is);

  // Returns null until the game has started up, and when a level or window runs on its own.
  static MissionsManager* Current();

  // Initialises the manager. The save must be loaded. Missions that are already active or completed are not
  // reported as news.
  void InitComponent();
  bool Ready() const { return missionsDataController && missionsDataController->Ready(); }
  bool IsReady() const { return Ready(); }

  // ---- On a map ----

  // Lets characters join once the player has reached their level, and collects the news for the map.
  void OnMapFlowPreChecks();
  bool HasMapMissionsToShow() const { return !news.IsEmpty(); }
  // Shows the news, unless the next planet is being announced.
  void ExecuteMapMissionsProcess(bool updateMapMissionsData);
  bool IsRunningMissionProcess() const;
  // Returns whether news is being shown or a mission is being collected.
  bool IsShowingAnything() const;
  // Called by the view when it starts to show the news, and when it has finished.
  void HandleOnStartMapMissionsProcess() { OnStartMapMissionsProcess(); }
  void HandleOnFinishMapMissionsProcess();

  void ShowMissionsPopup(const Ids& missionsIdToShow = {}, const Ids& missionsIdToDisableEntryAnim = {});
  void HideMissionsPopup();
  void ShowMissionsButton();

  // ---- Collecting a mission ----

  void ExecuteRewardsSequenceForMissionId(Name missionId, bool showMissionsPopupOnFinish);
  // Saves the mission's experience, and the character's new level if there is one, in a single write. Does
  // nothing if the mission has already been collected.
  void SaveCollectedMissionId(const CollectedMissionInfo& info);

  // ---- In a level ----

  // Returns the mission whose tiles appear in the level that is about to start, or null.
  CollectMissionRecord BeginLevel(Name chapter, int levelNumber);
  // Sets the component that adds these tiles to the level.
  void ActivateTileCollecting(Component& spawner);
  // Saves the tiles collected so far in a won level, replacing those saved earlier for the same level. Raises
  // no events.
  void KeepTiles(const std::vector<CollectTileData>& tilesColleted);
  // Saves all tiles collected in the level, and raises OnCollectedTile.
  void CollectTiles(const std::vector<CollectTileData>& tilesColleted);

  int GetCurrentCollectedTilesNotSaved() const;
  MissionTileIndicator* GetMissionTileIndicator() const;
  // Both functions return an empty value outside a level with mission tiles.
  CollectMissionRecord GetCurrentCollectMission() const;
  std::string GetCurrentCollectMissionId() const {
    return missionSpawnerController ? lastCollectMissonId : "";
  }
  std::vector<CollectMissionRecord> GetCurrentActiveCollectTileMissionDatasForLevel(
      Name chapter, int levelNumber, bool ignoreCompleted) const {
    return Data().GetActiveCollectTileMissionDatasForLevel(chapter, levelNumber, ignoreCompleted);
  }

  // ---- Queries; "current" refers to the planet that the player is on ----

  MissionsDataController& Data() const { return *missionsDataController; }

  std::string GetCurrentChapterName() const;
  std::vector<MissionRecord> GetCurrentMapActiveMissions() const {
    return Data().GetActiveMissionsForChapter(GetCurrentChapterName());
  }
  bool HasActiveMissionsInCurrentChapter() const { return !GetCurrentMapActiveMissions().empty(); }
  int GetCurrentMapCompletedActiveMissionsCount() const {
    return Data().GetCompletedActiveMissionsForChapterCount(GetCurrentChapterName());
  }
  std::vector<CharacterMissionsInfoData> GetCurrentMapCharactersInfoForChapter() const {
    return Data().GetCharactersInfoForChapter(GetCurrentChapterName());
  }

  std::string GetCharacterNameForMissionId(Name id) const { return Data().GetCharacterNameForMissionId(id); }
  // Returns the character's level, starting at 0.
  int GetCurrentCharacterLevel(Name character, Name chapter) const {
    return Data().GetCurrentCharacterMissionLevel(character, chapter);
  }
  int GetMissionOrderId(Name id) const { return Data().GetMissionOrderId(id); }
  int GetLastLevelNumberGoneByMissionId(Name id) const {
    return Data().GetLastLevelNumberGoneByMissionId(id);
  }
  void SetLastLevelNumberGoneByMissionId(Name id, int level) {
    Data().SetLastLevelNumberGoneByMissionId(id, level);
  }

  // ---- Events; a single name is a mission's id, unless stated otherwise ----

  inline static Event<> OnUpdatedMapMissions;
  inline static Event<const Ids&> OnActivateMission;
  inline static Event<const Ids&> OnCompletedMission;
  inline static Event<Name, Name> OnCollectedTilesInMap;  // mission, picture of its tiles
  inline static Event<> OnStartMapMissionsProcess;
  inline static Event<> OnFinishMapMissionsProcess;

  inline static Event<Name> OnCollectReward;
  inline static Event<Name, Name> OnCharacterLevelUp;  // character, mission
  inline static Event<Name> OnCharacterMaxLevel;       // key of a character that has completed its last level
  inline static Event<Name> OnCharacterRewardShowed;
  // Raised with the character whenever a mission has been collected, even without a new level.
  inline static Event<Name> OnCharacterLevelUpCompleteSequence;

  inline static Event<Name> OnActivateMissionTileCollecting;
  inline static Event<Name> OnCollectedTile;

  Ref<MissionsDataController> missionsDataController;
  MissionNews news;  // news that hasn't been shown yet

 private:
  IMissionsView* View() const { return Object().Find<IMissionsView>(); }
  const IMissionTileSource* TileSource() const;
  void MarkAllAsSeen();
  void ActivateCharacters(Name chapter);
  void FindNewTiles();
  void FindNewActive(Name chapter);
  void FindNewCompleted(Name chapter);
  bool SaveTiles(const std::vector<CollectTileData>& tilesColleted);

  // The active and completed missions that no longer count as news.
  std::map<std::string, Ids> activeMissionsIdByChapterName;
  std::map<std::string, Ids> completedMissionsIdByChapterName;

  Ref<Component> missionSpawnerController;
  std::vector<CollectMissionRecord> activeCollectTileMissionDatas;
  bool areTilesKept = false;  // whether KeepTiles has saved the tiles of the current level
  std::string lastCollectMissonId;
  // The mission whose tiles have been saved but not yet reported on a map, and the sprite of these tiles.
  std::string lastTilesColletedMissionId;
  std::string lastTilesColletedSpriteName;
};

}  // namespace qv
