#include "data/catalogues/TileTypeAsset.h"
#include "missions/MissionProgress.h"
#include "missions/MissionsManager.h"
#include "platform/content/Template.h"
#include "platform/draw/Sprite.h"
#include "platform/interface/Pointers.h"
#include "screens/missions/CharacterLooks.h"
#include "screens/missions/MissionsPopup.h"
#include "support/HubTest.h"

namespace qv {

namespace {

class MissionsOfTheGameTest : public HubTest {
 protected:
  MissionsOfTheGameTest() { BringMissions(); }

  static void BringMissions() { DataConf::inPlay.missionConf = DataConf::LoadOwn()->missionConf; }
  static MissionsManager& Keeper() { return *MissionsManager::Current(); }
  static MissionsDataController& Rules() { return Keeper().Data(); }

  // The player is on the map after so many levels, and has heard of all missions so far.
  void StandAt(const std::string& chapter, int levels) {
    Finish(chapter, levels);
    Keeper().OnMapFlowPreChecks();
    EnterMap();
  }
  void Await(WindowId popup) {
    ASSERT_TRUE(StepUntil([popup] { return Top() == popup && Manager().IsReady(); }));
  }
  void TapOn(std::string_view name) {
    ASSERT_TRUE(StepUntil([&] { return Sees(name) && Manager().IsReady(); })) << name;
    Tap(*ObjectsCalled(world, name).front()->Find<Button>());
  }
};

// In whatever order missions are collected, each brings at most one level.
bool EveryOrderReachesTheTop(const ChapterMissions& chapter) {
  std::vector<int> gains;
  for (const LevelMissions& level : chapter.levelMissions)
    for (const Mission* mission : level.All()) gains.push_back(mission->rewardXp);
  std::ranges::sort(gains);
  do {
    std::size_t level = 0;
    int experience = 0;
    for (int gain : gains)
      if (experience += gain;
          level < chapter.levelMissions.size() && experience >= chapter.levelMissions[level].targetXP)
        experience -= chapter.levelMissions[level++].targetXP;
    if (level < chapter.levelMissions.size()) return false;
  } while (std::ranges::next_permutation(gains).found);
  return true;
}

TEST_F(MissionsOfTheGameTest, AllCanBeFulfilledAndNameOnlyWhatExists) {
  const Missions& all = DataConf::inPlay.missionConf;
  for (const PoolCharacterMission& character : all.poolCharacterMission) {
    SCOPED_TRACE(character.characterName);
    EXPECT_TRUE(Resources::All().Find<Sprite>("portraits/" + character.mapIcon));
    const ChapterMissions& chapter = character.chapters.at(0);
    EXPECT_TRUE(EveryOrderReachesTheTop(chapter));
    for (const LevelMissions& level : chapter.levelMissions) {
      EXPECT_THAT(level.expertMissions, testing::IsEmpty()) << "they are never offered";
      for (const Mission* mission : level.All())
        EXPECT_EQ(FaultOf(all.GetMissionInfo(mission->id)), "") << mission->id;
      for (const CollectTileMission& mission : level.collectTileMissions) {
        ASSERT_EQ(mission.tileTypesToCollect.size(), 1u) << mission.id;
        const CollectTileConfig& kind = mission.tileTypesToCollect.front();
        EXPECT_EQ(kind.tileType, TileTypeAsset::Get().GetTileByName("MissionTile")) << mission.id;
        EXPECT_TRUE(FindTemplate("templates/tiles/findings/QVTileRenderer_" + kind.icon)) << mission.id;
      }
      for (const MissionReward& reward : level.rewards)
        EXPECT_TRUE(reward.family != FamilyRewards::Character ||
                    all.GetPoolCharacterMissionFromCharacterKey(reward.name))
            << reward.name;
    }
  }
}

TEST_F(MissionsOfTheGameTest, ALongListScrollsToTheMissionThatIsMeant) {
  Rules().ActivateCharacterMissions("Brozzel", "Drennos");
  StandAt("Drennos", 15);
  TapOn("Missions");
  Await(WindowId::MissionsPopup);
  StepSeconds(2);
  SavePictures("Missions-Many");
  MissionsPopupWindowLogic& list = *MissionsPopupWindowLogic::Current();
  EXPECT_FALSE(WhereToPress(world, "brozzel_1"));
  list.FocusOnMission("brozzel_1");
  StepSeconds(1);
  EXPECT_TRUE(WhereToPress(world, "brozzel_1"));
  TapOn("MissionsPopup/Info");
  Await(WindowId::MissionCyclePopup);
}

TEST_F(MissionsOfTheGameTest, LeavingTheMapDuringTheNewsFreesTheInput) {
  Finish("Drennos", 8);
  LoadHub();
  AwaitTable();
  Press("Go");
  ASSERT_TRUE(StepUntil([] { return Keeper().IsRunningMissionProcess(); }));
  Hub().UnloadCurrentPlanet();
  AwaitTable();
  EXPECT_FALSE(Keeper().IsRunningMissionProcess());
  EXPECT_TRUE(world.Get<Pointers>().IsEnabled());
}

TEST_F(MissionsOfTheGameTest, AGameThatEndsBeforeTheChestIsOpenedKeepsTheMission) {
  StandAt("Drennos", 9);
  Keeper().ExecuteRewardsSequenceForMissionId("ysmerai_1", true);
  Await(WindowId::RewardsPopup);
  Restart();
  StartGame();
  BringMissions();
  Keeper().InitComponent();
  EXPECT_FALSE(Rules().IsCollectedMission("ysmerai_1"));

  EnterMap();
  Keeper().ExecuteRewardsSequenceForMissionId("ysmerai_1", true);
  TapOn("RewardsPopup/Tap");
  Step(2);
  Restart();
  StartGame();
  BringMissions();
  EXPECT_TRUE(Rules().IsCollectedMission("ysmerai_1"));
  EXPECT_EQ(Rules().GetCurrentCharacterMissionLevel("Ysmerai", "Drennos"), 1);
}

TEST_F(MissionsOfTheGameTest, LookingAtACharacterEarnsItNothing) {
  Finish("Drennos", 9);
  Keeper().OnMapFlowPreChecks();
  LoadHub();
  AwaitTable();
  SavePictures("Hub-Crew");
  TapOn("crew_icon(Clone)");
  Await(WindowId::CharacterProgressPopup);
  StepSeconds(2.2f);
  EXPECT_TRUE(Shows("0/50") && Shows("Level 1"));
  PressEscape();
  Await(WindowId::BrivoBayMain);
  EXPECT_FALSE(Rules().IsCollectedMission("ysmerai_1"));
}

TEST_F(MissionsOfTheGameTest, TheAlbumShowsACharacterAtItsTopAndOneFromABundle) {
  Finish("Drennos", 30);
  Finish("Vellumor", 3);
  Keeper().OnMapFlowPreChecks();
  for (const Mission* mission :
       DataConf::inPlay.missionConf.GetAllCharacterMissions("HennorakBastrel", "Vellumor"))
    Keeper().SaveCollectedMissionId(*Rules().GetCollectedMissionInfoForMissionId(mission->id));
  LoadHub();
  AwaitTable();
  EXPECT_TRUE(Sees("Album/Badge/1"));
  TapOn("Album");
  StepSeconds(2);
  EXPECT_EQ(Rules().GetNumberOfNotSeenUnlockedCharacters(), 0);
  SavePictures("Album");
  ObjectsCalled(world, "HennorakBastrel_Old Card").at(0)->Call("OnTap");
  Await(WindowId::CharacterDetailPopup);
  StepSeconds(1.5f);
  EXPECT_TRUE(StepUntil([this] { return !world.FindAll<CharacterDialogueController>().empty(); }));
  SavePictures("Album-Top");
}

}  // namespace

}  // namespace qv
