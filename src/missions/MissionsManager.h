#pragma once

#include "missions/IMissionsView.h"
#include "missions/MissionsDataController.h"

namespace qv {

class MissionTileIndicator;

// Who drops a mission's tiles into a level and counts those that are taken: a component of that level.
class IMissionTileSource {
 public:
  virtual int CollectedTiles() const = 0;
  virtual MissionTileIndicator* Indicator() const = 0;

 protected:
  ~IMissionTileSource() = default;
};

// Keeps the characters' missions going: finds what is new whenever a map is entered, books the tiles of a won
// level and the experience of a collected mission, and tells everybody. It lives on the root.
class MissionsManager : public Component {
 public:
  using Name = const std::string&;
  using Ids = std::vector<std::string>;

  static void Describe(ClassDescription& is);

  // Null until the game has started up, and where a level or a window stands by itself.
  static MissionsManager* Current();

  // The save must be loaded. What is active and completed by now is no news.
  void InitComponent();
  bool Ready() const { return missionsDataController && missionsDataController->Ready(); }
  bool IsReady() const { return Ready(); }

  // ---- On a map ----

  // Lets the characters join whose time has come, and finds the news.
  void OnMapFlowPreChecks();
  bool HasMapMissionsToShow() const { return !news.IsEmpty(); }
  // Has the news shown, unless the next planet is being announced.
  void ExecuteMapMissionsProcess(bool updateMapMissionsData);
  bool IsRunningMissionProcess() const;
  // News are being told, or a mission is being collected.
  bool IsShowingAnything() const;
  // From the view: it begins to show them, and it has shown them all.
  void HandleOnStartMapMissionsProcess() { OnStartMapMissionsProcess(); }
  void HandleOnFinishMapMissionsProcess();

  void ShowMissionsPopup(const Ids& missionsIdToShow = {}, const Ids& missionsIdToDisableEntryAnim = {});
  void HideMissionsPopup();
  void ShowMissionsButton();

  // ---- Collecting a mission ----

  void ExecuteRewardsSequenceForMissionId(Name missionId, bool showMissionsPopupOnFinish);
  // Its experience and the level that this brings, in one write, and only once.
  void SaveCollectedMissionId(const CollectedMissionInfo& info);

  // ---- In a level ----

  // The mission whose tiles fall in the level that begins, or null.
  CollectMissionRecord BeginLevel(Name chapter, int levelNumber);
  // This spawner drops them.
  void ActivateTileCollecting(Component& spawner);
  // Books what the won level has brought so far, in place of what was kept of it before; nobody hears of it.
  void KeepTiles(const std::vector<CollectTileData>& tilesColleted);
  // Books all that it has brought, and tells of it.
  void CollectTiles(const std::vector<CollectTileData>& tilesColleted);

  int GetCurrentCollectedTilesNotSaved() const;
  MissionTileIndicator* GetMissionTileIndicator() const;
  // Null and empty outside of such a level.
  CollectMissionRecord GetCurrentCollectMission() const;
  std::string GetCurrentCollectMissionId() const {
    return missionSpawnerController ? lastCollectMissonId : "";
  }
  std::vector<CollectMissionRecord> GetCurrentActiveCollectTileMissionDatasForLevel(
      Name chapter, int levelNumber, bool ignoreCompleted) const {
    return Data().GetActiveCollectTileMissionDatasForLevel(chapter, levelNumber, ignoreCompleted);
  }

  // ---- Questions; "current" is the chapter that the player is in ----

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
  // Counts from 0.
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

  // ---- Events; a single name is a mission's id, unless it is said ----

  inline static Event<> OnUpdatedMapMissions;
  inline static Event<const Ids&> OnActivateMission;
  inline static Event<const Ids&> OnCompletedMission;
  inline static Event<Name, Name> OnCollectedTilesInMap;  // the mission, and the picture of its tiles
  inline static Event<> OnStartMapMissionsProcess;
  inline static Event<> OnFinishMapMissionsProcess;

  inline static Event<Name> OnCollectReward;
  inline static Event<Name, Name> OnCharacterLevelUp;  // the character, and the mission
  inline static Event<Name> OnCharacterMaxLevel;       // the key of one that has finished its last level
  inline static Event<Name> OnCharacterRewardShowed;
  // The character; at the end of every collecting, also without a new level.
  inline static Event<Name> OnCharacterLevelUpCompleteSequence;

  inline static Event<Name> OnActivateMissionTileCollecting;
  inline static Event<Name> OnCollectedTile;

  Ref<MissionsDataController> missionsDataController;
  MissionNews news;  // not yet shown

 private:
  IMissionsView* View() const { return Object().Find<IMissionsView>(); }
  const IMissionTileSource* TileSource() const;
  void RememberWhatIsKnown();
  void ActivateCharacters(Name chapter);
  void TakeOverTiles();
  void FindNewActive(Name chapter);
  void FindNewCompleted(Name chapter);
  bool Book(const std::vector<CollectTileData>& tilesColleted);

  // As they were last seen.
  std::map<std::string, Ids> activeMissionsIdByChapterName;
  std::map<std::string, Ids> completedMissionsIdByChapterName;

  Ref<Component> missionSpawnerController;
  std::vector<CollectMissionRecord> activeCollectTileMissionDatas;
  bool areTilesKept = false;  // of the level that is played
  std::string lastCollectMissonId;
  // Booked, and not yet taken over by a map.
  std::string lastTilesColletedMissionId;
  std::string lastTilesColletedSpriteName;
};

}  // namespace qv
