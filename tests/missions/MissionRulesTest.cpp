/*
 * Checks the mission rules without any screens, using a small configuration of its own. Winning
 * levels makes missions active, progress is measured from levels or collected tiles, and
 * collecting a mission turns it into experience that raises a character's level. MissionsManager
 * receives the events of the game and announces changes, while its data controller answers
 * questions about missions and characters. The fixture installs the configuration before
 * initialising the manager, and tests win levels before they collect missions or tiles.
 */
#include "economy/EconomyTest.h"
#include "missions/MissionsManager.h"

namespace qv {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Ann becomes active with level 3 and has two mission levels, needing 100 and then 50 experience.
// Her rewards of 70 for walk and 60 for gather overshoot the first level by 30, and 20 for more
// completes the second exactly. Changing these numbers breaks the experience tests. Bob has no
// activation level, and Secret is kept unknown.
constexpr const char* TWO_CHARACTERS = R"({"missions": {"poolCharacterMission": [
  {"characterName": "Secret", "forceUnknown": true, "chapters": [{"chapterName": "Drennos"}]},
  {"characterName": "Ann", "characterKey": "ann", "characterPrefabBundleForDialogPopUp": "b",
   "characterPrefabNameForDialogPopUp": "n", "chapters": [{"chapterName": "Drennos", "levelNumberToActivate": 3,
   "levelMissions": [
    {"targetXP": 100, "rewards": [{"name": "Gems", "quantity": 3}],
     "progressMissions": [
       {"id": "walk", "activationLevelNumber": 3, "targetLevelNumber": 8, "rewardXp": 70, "activationText": "level"},
       {"id": "nowhere", "targetLevelNumber": 999}],
     "expertMissions": [{"id": "shine", "targetLevelNumbers": [2, 3], "rewardXp": 10}],
     "collectTileMissions": [
       {"id": "endless", "targetLevelNumbers": [4],
        "tileTypesToCollect": [{"tileType": 17, "count": 10}, {"tileType": 0, "color": 2, "count": 5}]},
       {"id": "gather", "targetLevelNumbers": [4, 5], "rewardXp": 60, "activationText": "level",
        "tileTypesToCollect": [{"tileType": 17, "count": 10, "icon": "nut"}]}]},
    {"targetXP": 50, "collectTileMissions": [
       {"id": "more", "targetLevelNumbers": [5], "rewardXp": 20, "tileTypesToCollect": [{"tileType": 17, "count": 4}]}]}]}]},
  {"characterName": "Bob", "characterKey": "bob", "chapters": [{"chapterName": "Drennos", "levelMissions": [
    {"targetXP": 10, "progressMissions": [{"id": "stroll", "targetLevelNumber": 2, "rewardXp": 10}]}]}]}]}})";

constexpr int MISSION_TILE = 17;

class MissionRulesTest : public EconomyTest {
 protected:
  // The order matters: the manager is initialised last, when both the configuration and the
  // current map are in place.
  MissionRulesTest() {
    DataConf::active.missionConf = DataConf::Read(TWO_CHARACTERS, "two characters")->missionConf;
    Card().user.SetCurrentMap("Drennos");
    MissionManager().InitComponent();
  }

  static MissionsManager& MissionManager() { return *Root().Object().Find<MissionsManager>(); }
  static MissionsDataController& Rules() { return MissionManager().Data(); }
  static MissionsManager::Ids Active() { return Rules().GetActiveMissionsIdForChapterName("Drennos"); }
  static float ProgressOf(const char* id) { return Rules().GetMissionData(id)->percentageCompleted; }
  // Stores the mission's reward without asking whether its target has been reached, which lets the
  // experience tests collect gather without any tiles.
  static void Collect(const char* id) {
    MissionManager().SaveCollectedMissionId(*Rules().GetCollectedMissionInfoForMissionId(id));
  }

  // Levels are stored by index, so index 1 is level 2, the one level stored with 2 instead of 1.
  // The checks before the map flow then look for new and completed missions.
  static void WinLevels(int levels) {
    for (int level = 0; level < levels; ++level)
      Card().progression.AddOrUpdateProgression("Drennos", SaveGame::MAIN_TRACK, level, level == 1 ? 2 : 1,
                                                100);
    MissionManager().OnMapFlowPreChecks();
  }
};

// Ann joins through her activation level and Bob through a reward. Until then, a character without
// a mission level reached is shown as a question mark.
TEST_F(MissionRulesTest, CharactersJoinByLevelOrReward) {
  const auto names = [] {
    std::vector<std::string> shown;
    for (const auto& info : MissionManager().GetCurrentMapCharactersInfoForChapter())
      shown.push_back(info.nameToShow);
    return shown;
  };
  WinLevels(2);
  EXPECT_THAT(Active(), IsEmpty());
  EXPECT_THAT(names(), ElementsAre("Ann", "?", "Coming soon"));
  WinLevels(3);
  EXPECT_THAT(Active(), ElementsAre("walk", "gather"));
  EXPECT_THAT(names(), ElementsAre("Ann", "Bob", "Coming soon"));
  // The key is written in capitals here and in small letters in the configuration, and must match
  // all the same.
  Rewards().GiveReward({"BOB", 1, "Character", "Drennos"});
  // Missions are ordered by type before character: Bob's progress mission comes between Ann's two.
  EXPECT_THAT(Active(), ElementsAre("walk", "stroll", "gather"));
  EXPECT_EQ(Rules().GetNumberOfNotSeenUnlockedCharacters(), 2);
}

TEST_F(MissionRulesTest, MeasuresProgressByMissionType) {
  // Progress runs from the activation level 3 to the target 8. With no level won it is (0 - 3) / 5
  // = -0.6, and with five levels (5 - 3) / 5 = 0.4.
  EXPECT_FLOAT_EQ(ProgressOf("walk"), -0.6f);
  WinLevels(5);
  EXPECT_FLOAT_EQ(ProgressOf("walk"), 0.4f);
  // Of levels 2 and 3, only level 2 was stored with the higher value, so half is done and level 3
  // remains.
  EXPECT_FLOAT_EQ(ProgressOf("shine"), 0.5f);
  EXPECT_THAT(Rules().GetMissionData("shine")->GetLevelNumbersToGo(), ElementsAre(3));

  // Level 3 is not a target of gather, so no mission is returned and the 12 tiles that follow are
  // not counted.
  EXPECT_FALSE(MissionManager().BeginLevel("Drennos", 3));
  MissionManager().CollectTiles({{MISSION_TILE, 12}});
  EXPECT_EQ(ProgressOf("gather"), 0);
  EXPECT_EQ(MissionManager().BeginLevel("Drennos", 5)->id, "gather");
  // 4 of 10 tiles give 0.4. The second entry is of a type that gather does not ask for.
  MissionManager().CollectTiles({{MISSION_TILE, 4}, {0, 3, 5}});
  EXPECT_FLOAT_EQ(ProgressOf("gather"), 0.4f);

  const auto two = std::dynamic_pointer_cast<const CharacterLevelCollectTileMissionData>(
      Rules().GetMissionData("endless"));
  Rules().AddTilesCollectedToMissions({two}, {{MISSION_TILE, 12}, {0, 3, 5}});
  // Each demand counts for half and is capped: 12 of 10 is full, and the plain tiles have a color
  // other than 2, so (1 + 0) / 2 = 0.5. Adding up all tiles would give 10 of 15 instead.
  EXPECT_FLOAT_EQ(ProgressOf("endless"), 0.5f);
}

// Tiles are kept during a level so that they survive if it is not ended normally. The counts are
// running totals for the level, so each call replaces the last one.
TEST_F(MissionRulesTest, CountsTilesKeptBeforeLevelEndOnce) {
  const int& notifications = Count(MissionsManager::OnCollectedTile);
  WinLevels(5);
  // Plays the level twice. The second round starts with the 5 tiles of the first, and exactly one
  // notification has been sent by then.
  for (const int before : {0, 5}) {
    ASSERT_TRUE(MissionManager().BeginLevel("Drennos", 5));
    MissionManager().KeepTiles({{MISSION_TILE, 0}});
    MissionManager().KeepTiles({{MISSION_TILE, 2}});
    MissionManager().KeepTiles({{MISSION_TILE, 4}});
    // Totals of 0, 2 and 4 leave 4 on disk, not 6, and keeping them sends no notification.
    EXPECT_EQ(OnDisk()["missions"]["missionsTilesCollected"][0]["tilesCollected"][0]["count"], before + 4);
    EXPECT_EQ(notifications, before / 5);
    MissionManager().CollectTiles({{MISSION_TILE, 5}});
    EXPECT_EQ(notifications, before / 5 + 1);
    const auto gather = std::dynamic_pointer_cast<const CharacterLevelCollectTileMissionData>(
        Rules().GetMissionData("gather"));
    // The final total of 5 replaces the 4 tiles already kept. Adding it to them would give 9.
    EXPECT_EQ(gather->tileTypesCollected.at(0).count, before + 5);
    const auto& previous = gather->previousTileTypesCollected;
    EXPECT_EQ(previous.empty() ? 0 : previous.at(0).count, before);
  }
}

// Winning three levels activates both walk and gather, but only gather is presented. Once
// processed, it must not be announced again.
TEST_F(MissionRulesTest, PresentsOnlyLatestNewMissionOnce) {
  const int& announced = Count(MissionsManager::OnActivateMission);
  WinLevels(3);
  EXPECT_EQ(MissionManager().news.newActiveMissionId, "gather");
  MissionManager().HandleOnFinishMapMissionsProcess();
  EXPECT_TRUE(Rules().IsProcessedActiveMission("gather"));
  WinLevels(4);
  EXPECT_FALSE(MissionManager().HasMapMissionsToShow());
  // Level 8 is the target of walk, so now its completion is the news.
  WinLevels(8);
  EXPECT_EQ(MissionManager().news.newCompletedMissionId, "walk");
  EXPECT_EQ(announced, 1);
}

// The second collection of walk must not count: 70 stays below the 100 needed, while 140 would
// raise the level.
TEST_F(MissionRulesTest, ExperienceCountsOnceAndCarriesOver) {
  const int& levels = Count(MissionsManager::OnCharacterLevelUp);
  const int& finished = Count(MissionsManager::OnCharacterMaxLevel);
  WinLevels(8);
  Collect("walk");
  Collect("walk");
  EXPECT_EQ(levels, 0);

  const int& writes = Count(Card().OnSaved);
  // 70 + 60 = 130 passes the first level and carries 30 over. All of it must be written in a
  // single save.
  Collect("gather");
  EXPECT_EQ(writes, 1);
  EXPECT_EQ(Rules().GetCharacterCollectedXPForCurrentLevel("Ann", "Drennos"), 30);
  // Asking what more would bring already reports the level up, since 30 + 20 = 50, but does not
  // store or announce anything.
  EXPECT_TRUE(Rules().GetCollectedMissionInfoForMissionId("more")->levelUp);
  EXPECT_EQ(finished, 0);

  Collect("more");
  EXPECT_EQ(levels, 2);
  EXPECT_EQ(finished, 1);
  const auto standing = *Rules().GetCollectedMissionInfoForCharacterAndChapter("Ann", "Drennos");
  // Past the last configured level, the character stands at level 3 with the bar of level 2 full,
  // and no further level up is pending.
  EXPECT_EQ(std::tuple(standing.characterLevel, standing.currentXP, standing.targetXP, standing.levelUp),
            std::tuple(3, 50, 50, false));
}

// Experience is computed from the current configuration, so a change to it can leave a character
// with less than its level requires.
TEST_F(MissionRulesTest, FinishedLevelsFollowConfigurationChanges) {
  const auto change = [](int targetXP, int rewardXp) {
    // Entry 1 is Ann, and her first progress mission is walk.
    LevelMissions& first = DataConf::active.missionConf.poolCharacterMission[1].chapters[0].levelMissions[0];
    first.targetXP = targetXP;
    first.progressMissions[0].rewardXp = rewardXp;
  };
  const auto standing = [] { return Rules().GetCharacterCollectedXPForCurrentLevel("Ann", "Drennos"); };
  WinLevels(8);
  Collect("walk");
  Collect("gather");
  // Now 30 + 60 = 90 is less than the 100 needed. The level is kept and the experience within it
  // is 0, not negative.
  change(100, 30);
  EXPECT_EQ(standing(), 0) << "a character must keep its level if the required experience rises";
  // With 60 needed, 90 - 60 = 30 carries over again, and the 20 from more then completes the
  // second level.
  change(60, 30);
  EXPECT_EQ(standing(), 30);
  Collect("more");
  EXPECT_TRUE(Rules().IsFinishedCharacterMissionLevels("Ann", "Drennos"));
}

}  // namespace

}  // namespace qv
