/*
 * Checks the game's own missions, first as plain data and then by driving the hub, the map and the
 * popups as a player would. Most scenarios win levels, let OnMapFlowPreChecks update the missions,
 * start a rewards sequence and step frames until nothing is showing. They share the global mission
 * data and the saved progress, so a test that restarts the game brings the missions in again after
 * StartGame. Several end by checking that Pointers is enabled, because a sequence cut short must
 * hand the input back.
 */
#include "missions/MissionsOfTheGameTest.h"

#include <set>

#include "app/cloud/AchievementController.h"
#include "data/catalogues/TileTypeAsset.h"
#include "platform/content/Template.h"
#include "platform/describe/EnumNames.h"
#include "platform/draw/Sprite.h"
#include "platform/interface/Pointers.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/storage/Preferences.h"
#include "screens/missions/CharacterLooks.h"
#include "screens/missions/MissionsPopup.h"

namespace qv {

namespace {

// In whatever order missions are collected, each brings at most one level.
bool EveryOrderReachesTheTop(const ChapterMissions& chapter) {
  // Replays every distinct order of the rewards. With targets 50 and 50 and gains 20 and 80, the
  // order 20, 80 stays at 20, then reaches 100, rises once and ends with 50 left over. That is one
  // level short, so the result is false although the total would be enough.
  std::vector<int> gains;
  for (const LevelMissions& level : chapter.levelMissions)
    for (const Mission* mission : level.All()) gains.push_back(mission->rewardXp);
  // next_permutation visits every order just when it starts from the sorted one. Equal gains are
  // not permuted among themselves, which keeps the number of rounds down.
  std::ranges::sort(gains);
  do {
    std::size_t level = 0;
    int experience = 0;
    // A single if, not a loop, allows one rise per gain, and what exceeds the target is carried
    // over. The level bound is tested before targetXP is read, so gains after the top do not index
    // past the end.
    for (int gain : gains)
      if (experience += gain;
          level < chapter.levelMissions.size() && experience >= chapter.levelMissions[level].targetXP)
        experience -= chapter.levelMissions[level++].targetXP;
    if (level < chapter.levelMissions.size()) return false;
  } while (std::ranges::next_permutation(gains).found);
  return true;
}

// Looks at the first chapter of each character; at(0) throws if there is none.
TEST_F(MissionsOfTheGameTest, AllCanBeFulfilledAndNameOnlyWhatExists) {
  const Missions& all = DataConf::inPlay.missionConf;
  for (const PoolCharacterMission& character : all.poolCharacterMission) {
    SCOPED_TRACE(character.characterName);
    EXPECT_TRUE(Resources::All().Find<Sprite>("portraits/" + character.mapIcon));
    const ChapterMissions& chapter = character.chapters.at(0);
    EXPECT_TRUE(EveryOrderReachesTheTop(chapter));
    for (const LevelMissions& level : chapter.levelMissions) {
      EXPECT_THAT(level.expertMissions, testing::IsEmpty()) << "they are never offered";
      for (const CollectTileMission& mission : level.collectTileMissions) {
        // Must be an ASSERT, since front() on an empty list is undefined. A failure ends the whole
        // test, not just this mission.
        ASSERT_EQ(mission.tileTypesToCollect.size(), 1u) << mission.id;
        const CollectTileConfig& kind = mission.tileTypesToCollect.front();
        EXPECT_EQ(kind.tileType, TileTypeAsset::Get().GetTileByName("MissionTile")) << mission.id;
        EXPECT_TRUE(FindTemplate("templates/tiles/findings/QVTileRenderer_" + kind.icon)) << mission.id;
      }
    }
  }
}

// A level drops the tiles of one mission only, and would book them to all that name it.
TEST_F(MissionsOfTheGameTest, NoTwoSearchTheSameLevel) {
  // The key holds the chapter too, because level 13 of one chapter is not level 13 of another.
  // emplace reports false for a pair that is already there, so the second mission to name a level
  // is the one printed.
  std::set<std::pair<std::string, int>> searched;
  for (const PoolCharacterMission& character : DataConf::inPlay.missionConf.poolCharacterMission)
    for (const ChapterMissions& chapter : character.chapters)
      for (const LevelMissions& level : chapter.levelMissions)
        for (const CollectTileMission& mission : level.collectTileMissions)
          for (int number : mission.targetLevelNumbers)
            EXPECT_TRUE(searched.emplace(chapter.chapterName, number).second) << mission.id << " " << number;
}

class MissionsOfAPlanet : public MissionsOfTheGameTest, public ::testing::WithParamInterface<const char*> {
 protected:
  // Taps wherever the rewards ask for it.
  void Collect(const std::string& id) {
    SCOPED_TRACE(id);
    Keeper().ExecuteRewardsSequenceForMissionId(id, false);
    // The limit of 2000 frames turns a sequence that hangs into a failure at the ASSERT below.
    // Taps are tried on frames 0, 10, 20 and so on, which leaves the popup time to react between
    // them.
    for (int frames = 0; frames < 2000 && Keeper().IsShowingAnything(); ++frames) {
      for (const char* name : {"RewardsPopup/Tap", "CharacterDialoguePopup/Continue"})
        if (frames % 10 == 0 && Sees(name) && Manager().IsReady())
          Tap(*ObjectsCalled(world, name).front()->Find<Button>());
      Step();
    }
    ASSERT_TRUE(Rules().IsCollectedMission(id));
  }
};

// Plays a whole chapter in the order a player would: begin the level, collect tiles, win, update
// the missions, then collect whatever is complete.
TEST_P(MissionsOfAPlanet, WinningEachLevelOnceBringsBothCharactersToTheirTop) {
  const std::string chapter = GetParam();
  // Longer frames let the many reward sequences finish in fewer steps.
  frameTime = 0.1f;
  StandAt(chapter, 1);
  for (int level = 2; level <= 30; ++level) {
    // The record is empty when no search runs in this level. Otherwise the level yields 3 tiles,
    // so a search over two levels would get 6 from one win each.
    if (const CollectMissionRecord search = Keeper().BeginLevel(chapter, level))
      Keeper().CollectTiles({{search->tileTypesToCollect.front().tileType, 3}});
    Finish(chapter, level);
    Keeper().OnMapFlowPreChecks();
    // An ASSERT inside Collect leaves just Collect, so the macro is needed to stop the test as
    // well.
    for (const std::string& id : Rules().GetCompletedActiveMissionsForChapter(chapter))
      ASSERT_NO_FATAL_FAILURE(Collect(id));
  }
  for (const CharacterMissionsInfoData& character : Rules().GetCharactersInfoForChapter(chapter)) {
    // A character that has passed its last level stands one above MAX_CHARACTER_LEVEL.
    EXPECT_EQ(character.level, MAX_CHARACTER_LEVEL + 1) << character.characterName;
    // The enum name is built from the character's key; value() throws if no such achievement
    // exists.
    const auto achievement =
        EnumNamed<AchievementController::AchievementsEnum>(character.characterKey + "_LevelMax").value();
    EXPECT_NE(Preferences::All().GetInt(AchievementController::IdOf(achievement)),
              AchievementController::NOT_EARNED);
  }
  EXPECT_THAT(Rules().GetActiveMissionsIdForChapterName(chapter), testing::IsEmpty());
  Settle();
  ExpectFreeMap();
  EXPECT_FALSE(WhereToPress(world, "Missions"));
}
INSTANTIATE_TEST_SUITE_P(Both, MissionsOfAPlanet, ::testing::Values("Drennos", "Vellumor"));

TEST_F(MissionsOfTheGameTest, ACompleteSearchBarsTheNextUntilItIsCollected) {
  StandAt("Drennos", 17);
  const CollectMissionRecord search = Keeper().BeginLevel("Drennos", 13);
  ASSERT_TRUE(search);
  // Five tiles complete the search, yet it stays uncollected until SaveCollectedMissionId below,
  // and that state is what refuses level 17.
  Keeper().CollectTiles({{search->tileTypesToCollect.front().tileType, 5}});
  EXPECT_FALSE(Keeper().BeginLevel("Drennos", 17)) << "it would find what the player's list does not show";
  Rules().SaveCollectedMissionId(search->id);
  EXPECT_TRUE(Keeper().BeginLevel("Drennos", 17));
}

// Finish is used without OnMapFlowPreChecks, so the news is still untold when the map is entered
// through Go.
TEST_F(MissionsOfTheGameTest, EscapeAtEveryMomentOfTheNewsLeavesTheInputFree) {
  Finish("Drennos", 9);
  LoadHub();
  AwaitTable();
  Press("Go");
  ASSERT_TRUE(StepUntil([] { return Keeper().IsRunningMissionProcess(); }));
  ASSERT_TRUE(StepUntil([this] {
    if (Keeper().IsRunningMissionProcess()) world.Get<Touch>().FeedKey(Touch::ESCAPE);
    return !Keeper().IsRunningMissionProcess();
  }));
  // News that was skipped must still count as told.
  EXPECT_TRUE(Rules().IsProcessedActiveMission("ysmerai_2"));
  EXPECT_TRUE(world.Get<Pointers>().IsEnabled());
}

// Presses Escape on every frame of a rewards sequence to show that skipping loses no reward and
// leaves the input on.
class EscapeWhileCollecting : public MissionsOfTheGameTest {
 protected:
  void Collect(const char* missionId, std::vector<const char*> after) {
    StandAt("Drennos", 17);
    // Books the earlier missions directly, without their sequences, so that missionId is the one
    // that lifts the character.
    for (const char* id : after)
      Keeper().SaveCollectedMissionId(*Rules().GetCollectedMissionInfoForMissionId(id));
    Keeper().ExecuteRewardsSequenceForMissionId(missionId, true);
    for (int frames = 0; frames < 600 && Keeper().IsShowingAnything(); ++frames) {
      world.Get<Touch>().FeedKey(Touch::ESCAPE);
      Step();
      // The chest needs a real tap, tried on frames 19, 39, 59 and so on. TapOn may step further
      // frames itself, which the limit of 600 does not count.
      if (frames % 20 == 19 && Sees("Click to collect")) TapOn("RewardsPopup/Tap");
    }
    EXPECT_FALSE(Keeper().IsShowingAnything());
    EXPECT_TRUE(world.Get<Pointers>().IsEnabled());
  }
};

TEST_F(EscapeWhileCollecting, StillBringsTheNewFriend) {
  Collect("ysmerai_4", {"ysmerai_1", "ysmerai_3"});
  EXPECT_EQ(Rules().GetCurrentCharacterMissionLevel("Ysmerai", "Drennos"), 2);
  EXPECT_TRUE(Rules().IsActiveCharacterMissions("Brozzel", "Drennos"));
}

TEST_F(EscapeWhileCollecting, GivesEachRewardOnce) {
  Rules().ActivateCharacterMissions("Brozzel", "Drennos");
  // Read before Collect, so that a reward paid twice would show as more than 5 gems.
  const int gems = QVManager::Instance()->currencyController->HardCoins();
  Collect("brozzel_4", {"brozzel_1", "brozzel_2", "brozzel_3"});
  EXPECT_EQ(Rules().GetCurrentCharacterMissionLevel("Brozzel", "Drennos"), 3);
  EXPECT_EQ(QVManager::Instance()->currencyController->HardCoins(), gems + 5);
}

TEST_F(MissionsOfTheGameTest, ALongListScrollsToTheMissionThatIsMeant) {
  Rules().ActivateCharacterMissions("Brozzel", "Drennos");
  StandAt("Drennos", 15);
  TapOn("Missions");
  Await(WindowId::MissionsPopup);
  StepSeconds(2);
  SavePictures("Missions-Many");
  MissionsPopupWindowLogic& list = *MissionsPopupWindowLogic::Current();
  // The entry must start out of view, or the check after FocusOnMission would prove no scrolling.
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
  // Leaves the map while the news is known to be running, so its normal end cannot be what frees
  // the input.
  Hub().UnloadCurrentPlanet();
  AwaitTable();
  EXPECT_FALSE(Keeper().IsRunningMissionProcess());
  EXPECT_TRUE(world.Get<Pointers>().IsEnabled());
}

TEST_F(MissionsOfTheGameTest, AGameThatEndsBeforeTheChestIsOpenedKeepsTheMission) {
  StandAt("Drennos", 9);
  Keeper().ExecuteRewardsSequenceForMissionId("ysmerai_1", true);
  Await(WindowId::RewardsPopup);
  // The first restart comes while the chest is still closed, the second two frames after the tap.
  // The mission must therefore be saved at the tap and not at the end of the sequence.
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
  // The mission's experience must not show before it is collected, so the bar still reads 0 after
  // time enough to move.
  EXPECT_TRUE(Shows("0/50") && Shows("Level 1"));
  for (ParticleSystem* sparks : Manager().TopWindow()->Instance()->FindAllInTree<ParticleSystem>())
    EXPECT_FALSE(sparks->IsAlive()) << "the bar stands still";
  PressEscape();
  Await(WindowId::BrivoBayMain);
  EXPECT_FALSE(Rules().IsCollectedMission("ysmerai_1"));
}

TEST_F(MissionsOfTheGameTest, TheAlbumShowsACharacterAtItsTopAndOneFromABundle) {
  Finish("Drennos", LastLevel());
  Finish("Vellumor", 3);
  Keeper().OnMapFlowPreChecks();
  // Books all of this character's missions in the chapter without playing them, which puts it at
  // its top.
  for (const Mission* mission :
       DataConf::inPlay.missionConf.GetAllCharacterMissions("HennorakBastrel", "Vellumor"))
    Keeper().SaveCollectedMissionId(*Rules().GetCollectedMissionInfoForMissionId(mission->id));
  LoadHub();
  AwaitTable();
  EXPECT_TRUE(Sees("Album/Badge/1"));
  TapOn("Album");
  StepSeconds(2);
  // Opening the album marks the characters as seen, while the card below still has its badge.
  EXPECT_EQ(Rules().GetNumberOfNotSeenUnlockedCharacters(), 0);
  EXPECT_TRUE(Sees("HennorakBastrel_Old Card/Badge"));
  SavePictures("Album");
  ObjectsCalled(world, "HennorakBastrel_Old Card").at(0)->Call("OnTap");
  Await(WindowId::CharacterDetailPopup);
  StepSeconds(1.5f);
  EXPECT_TRUE(StepUntil([this] { return !world.FindAll<CharacterDialogueController>().empty(); }));
  SavePictures("Album-Top");
}

}  // namespace

}  // namespace qv
