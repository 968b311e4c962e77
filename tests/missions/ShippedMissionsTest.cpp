/*
 * Tests the missions that come with the game, both their data and their course on screen. The data
 * tests walk the mission configuration and look up the content it names. The others win levels,
 * call OnMapFlowPreChecks to bring the missions up to date, run rewards sequences and step the
 * game until popups and news are done. Saved progress and the active configuration are shared with
 * the running game, so the order of winning, updating and collecting matters, and LoadMissions has
 * to follow each StartGame.
 */
#include "missions/ShippedMissionsTest.h"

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

// Checks that the character reaches the top level in whatever order the missions are collected. Each mission
// raises the character by one level at most.
bool EveryOrderReachesTopLevel(const ChapterMissions& chapter) {
  // Simulates each order of the rewards. With targets 50 and 100 and gains 50 and 100, the order
  // 50, 100 rises on both gains. The order 100, 50 rises once with 50 left over, and the next 50
  // makes the 100 for the second level, so the result is true.
  std::vector<int> gains;
  for (const LevelMissions& level : chapter.levelMissions)
    for (const Mission* mission : level.All()) gains.push_back(mission->rewardXp);
  // Starting from the sorted order is what makes next_permutation run through all orders before
  // found turns false.
  std::ranges::sort(gains);
  do {
    std::size_t level = 0;
    int experience = 0;
    // Each gain is tested against one target, and the surplus stays in experience for the next
    // gain. Checking level against the size first keeps the index in range once the top is
    // reached.
    for (int gain : gains)
      if (experience += gain;
          level < chapter.levelMissions.size() && experience >= chapter.levelMissions[level].targetXP)
        experience -= chapter.levelMissions[level++].targetXP;
    // One order that ends short is enough to fail. A chapter with levels but no missions fails
    // too, as the loop body runs once even for an empty list.
    if (level < chapter.levelMissions.size()) return false;
  } while (std::ranges::next_permutation(gains).found);
  return true;
}

// Covers the first chapter of each character, while the test for shared levels below goes through
// all chapters.
TEST_F(ShippedMissionsTest, AllAreAchievableAndReferToExistingContent) {
  const Missions& all = DataConf::active.missionConf;
  for (const PoolCharacterMission& character : all.poolCharacterMission) {
    SCOPED_TRACE(character.characterName);
    EXPECT_TRUE(Resources::All().Find<Sprite>("portraits/" + character.mapIcon));
    const ChapterMissions& chapter = character.chapters.at(0);
    EXPECT_TRUE(EveryOrderReachesTopLevel(chapter));
    for (const LevelMissions& level : chapter.levelMissions) {
      EXPECT_THAT(level.expertMissions, testing::IsEmpty()) << "the game never offers expert missions";
      for (const CollectTileMission& mission : level.collectTileMissions) {
        // Guards the front() call below, which needs at least one entry, and stops the test if a
        // mission lists several kinds.
        ASSERT_EQ(mission.tileTypesToCollect.size(), 1u) << mission.id;
        const CollectTileConfig& kind = mission.tileTypesToCollect.front();
        EXPECT_EQ(kind.tileType, TileTypeAsset::Get().GetTileByName("MissionTile")) << mission.id;
        EXPECT_TRUE(FindTemplate("templates/tiles/findings/QVTileRenderer_" + kind.icon)) << mission.id;
      }
    }
  }
}

// A level drops tiles for one mission only, but would count them for every mission that names it.
TEST_F(ShippedMissionsTest, NoLevelBelongsToTwoCollectMissions) {
  // Pairs of chapter and level number seen so far. A number may return in another chapter, but a
  // repeated pair makes emplace return false and names the later mission.
  std::set<std::pair<std::string, int>> searched;
  for (const PoolCharacterMission& character : DataConf::active.missionConf.poolCharacterMission)
    for (const ChapterMissions& chapter : character.chapters)
      for (const LevelMissions& level : chapter.levelMissions)
        for (const CollectTileMission& mission : level.collectTileMissions)
          for (int number : mission.targetLevelNumbers)
            EXPECT_TRUE(searched.emplace(chapter.chapterName, number).second) << mission.id << " " << number;
}

class PlanetMissionsTest : public ShippedMissionsTest, public ::testing::WithParamInterface<const char*> {
 protected:
  // Collects a mission's rewards, and taps whenever a popup asks for it.
  void Collect(const std::string& id) {
    SCOPED_TRACE(id);
    MissionManager().ExecuteRewardsSequenceForMissionId(id, false);
    // Ends when nothing is shown or after 2000 frames, so a stuck popup cannot hang the test. The
    // check after the loop then reports the mission as not collected.
    for (int frames = 0; frames < 2000 && MissionManager().IsShowingAnything(); ++frames) {
      for (const char* name : {"RewardsPopup/Tap", "CharacterDialoguePopup/Continue"})
        if (frames % 10 == 0 && Sees(name) && Manager().IsReady())
          Tap(*FindByNameOrText(world, name).front()->Find<Button>());
      Step();
    }
    ASSERT_TRUE(Rules().IsCollectedMission(id));
  }
};

// Level 1 is won before the map opens; levels 2 to 30 are then won once each, with rewards
// collected as soon as they are due.
TEST_P(PlanetMissionsTest, WinningEachLevelOnceCompletesBothCharacters) {
  const std::string chapter = GetParam();
  frameTime = 0.1f;
  OpenMapAfter(chapter, 1);
  for (int level = 2; level <= 30; ++level) {
    // BeginLevel comes before Finish, as in play. It gives an empty record when the level has no
    // search to serve.
    if (const CollectMissionRecord search = MissionManager().BeginLevel(chapter, level))
      MissionManager().CollectTiles({{search->tileTypesToCollect.front().tileType, 3}});
    Finish(chapter, level);
    MissionManager().OnMapFlowPreChecks();
    // Without ASSERT_NO_FATAL_FAILURE, a failed Collect would return here and the loop would carry
    // on with the next mission.
    for (const std::string& id : Rules().GetCompletedActiveMissionsForChapter(chapter))
      ASSERT_NO_FATAL_FAILURE(Collect(id));
  }
  for (const CharacterMissionsInfoData& character : Rules().GetCharactersInfoForChapter(chapter)) {
    // The level counter goes one past MAX_CHARACTER_LEVEL when the last level is complete.
    EXPECT_EQ(character.level, MAX_CHARACTER_LEVEL + 1) << character.characterName;
    const auto achievement =
        EnumNamed<AchievementController::AchievementsEnum>(character.characterKey + "_LevelMax").value();
    // Reads the saved preference, so the check covers what was stored and not just what was shown.
    EXPECT_NE(Preferences::All().GetInt(AchievementController::IdOf(achievement)),
              AchievementController::NOT_EARNED);
  }
  EXPECT_THAT(Rules().GetActiveMissionsIdForChapterName(chapter), testing::IsEmpty());
  Settle();
  ExpectFreeMap();
  // With no active missions left, the map must not offer the button either.
  EXPECT_FALSE(WhereToPress(world, "Missions"));
}
INSTANTIATE_TEST_SUITE_P(Planets, PlanetMissionsTest, ::testing::Values("Drennos", "Vellumor"));

TEST_F(ShippedMissionsTest, CompletedSearchBlocksNextUntilCollected) {
  OpenMapAfter("Drennos", 17);
  const CollectMissionRecord search = MissionManager().BeginLevel("Drennos", 13);
  ASSERT_TRUE(search);
  MissionManager().CollectTiles({{search->tileTypesToCollect.front().tileType, 5}});
  // Level 17 can be begun again after the save below, so the completed but uncollected search is
  // the one thing in its way.
  EXPECT_FALSE(MissionManager().BeginLevel("Drennos", 17));
  Rules().SaveCollectedMissionId(search->id);
  EXPECT_TRUE(MissionManager().BeginLevel("Drennos", 17));
}

// Waits for the news to start, then sends Escape on each step until it ends. The missions were not
// updated after Finish, which leaves news to tell.
TEST_F(ShippedMissionsTest, EscapeDuringNewsNeverLocksInput) {
  Finish("Drennos", 9);
  LoadHub();
  AwaitTable();
  Press("Go");
  ASSERT_TRUE(StepUntil([] { return MissionManager().IsRunningMissionProcess(); }));
  ASSERT_TRUE(StepUntil([this] {
    if (MissionManager().IsRunningMissionProcess()) world.Get<Touch>().FeedKey(Touch::ESCAPE);
    return !MissionManager().IsRunningMissionProcess();
  }));
  EXPECT_TRUE(Rules().IsProcessedActiveMission("ysmerai_2"));
  EXPECT_TRUE(world.Get<Pointers>().IsEnabled());
}

// Runs one rewards sequence under constant Escape presses. Derived tests then check that levels,
// friends and gems came out as if nothing had been skipped.
class EscapeWhileCollectingTest : public ShippedMissionsTest {
 protected:
  void Collect(const char* missionId, std::vector<const char*> after) {
    OpenMapAfter("Drennos", 17);
    // These missions are stored straight away to prepare the character's experience; just
    // missionId goes through the popups.
    for (const char* id : after)
      MissionManager().SaveCollectedMissionId(*Rules().GetCollectedMissionInfoForMissionId(id));
    MissionManager().ExecuteRewardsSequenceForMissionId(missionId, true);
    for (int frames = 0; frames < 600 && MissionManager().IsShowingAnything(); ++frames) {
      world.Get<Touch>().FeedKey(Touch::ESCAPE);
      Step();
      // Escape does not replace the tap on the chest, so it is given on every twentieth frame
      // while the prompt is visible.
      if (frames % 20 == 19 && Sees("Click to collect")) TapOn("RewardsPopup/Tap");
    }
    EXPECT_FALSE(MissionManager().IsShowingAnything());
    EXPECT_TRUE(world.Get<Pointers>().IsEnabled());
  }
};

TEST_F(EscapeWhileCollectingTest, StillUnlocksNewFriend) {
  Collect("ysmerai_4", {"ysmerai_1", "ysmerai_3"});
  EXPECT_EQ(Rules().GetCurrentCharacterMissionLevel("Ysmerai", "Drennos"), 2);
  EXPECT_TRUE(Rules().IsActiveCharacterMissions("Brozzel", "Drennos"));
}

TEST_F(EscapeWhileCollectingTest, GivesEachRewardOnce) {
  // In the test above Brozzel becomes active through another character's rewards; here he has to
  // be activated by hand.
  Rules().ActivateCharacterMissions("Brozzel", "Drennos");
  const int gems = QVManager::Instance()->currencyController->HardCoins();
  Collect("brozzel_4", {"brozzel_1", "brozzel_2", "brozzel_3"});
  EXPECT_EQ(Rules().GetCurrentCharacterMissionLevel("Brozzel", "Drennos"), 3);
  // Compares with the count taken before Collect, so both a lost and a doubled reward would fail.
  EXPECT_EQ(QVManager::Instance()->currencyController->HardCoins(), gems + 5);
}

TEST_F(ShippedMissionsTest, LongListScrollsToFocusedMission) {
  Rules().ActivateCharacterMissions("Brozzel", "Drennos");
  OpenMapAfter("Drennos", 15);
  TapOn("Missions");
  Await(WindowId::MissionsPopup);
  StepSeconds(2);
  SavePictures("Missions-Many");
  MissionsPopupWindowLogic& list = *MissionsPopupWindowLogic::Current();
  // Shows that the list is long enough to hide this entry, which gives the scroll below something
  // to prove.
  EXPECT_FALSE(WhereToPress(world, "brozzel_1"));
  list.FocusOnMission("brozzel_1");
  StepSeconds(1);
  EXPECT_TRUE(WhereToPress(world, "brozzel_1"));
  TapOn("MissionsPopup/Info");
  Await(WindowId::MissionCyclePopup);
}

TEST_F(ShippedMissionsTest, LeavingMapDuringNewsReleasesInput) {
  Finish("Drennos", 8);
  LoadHub();
  AwaitTable();
  Press("Go");
  ASSERT_TRUE(StepUntil([] { return MissionManager().IsRunningMissionProcess(); }));
  // The planet goes away in the middle of the news, so its cleanup has to end the process and
  // enable the pointers.
  Hub().UnloadCurrentPlanet();
  AwaitTable();
  EXPECT_FALSE(MissionManager().IsRunningMissionProcess());
  EXPECT_TRUE(world.Get<Pointers>().IsEnabled());
}

TEST_F(ShippedMissionsTest, MissionStaysUncollectedUntilChestIsOpened) {
  OpenMapAfter("Drennos", 9);
  MissionManager().ExecuteRewardsSequenceForMissionId("ysmerai_1", true);
  Await(WindowId::RewardsPopup);
  // Restarting with the popup open but the chest untouched must leave the mission to be collected
  // again.
  Restart();
  StartGame();
  LoadMissions();
  MissionManager().InitComponent();
  EXPECT_FALSE(Rules().IsCollectedMission("ysmerai_1"));

  EnterMap();
  MissionManager().ExecuteRewardsSequenceForMissionId("ysmerai_1", true);
  TapOn("RewardsPopup/Tap");
  // Two frames are enough for the tap to be handled, so the reward must be saved at once and
  // survive the restart.
  Step(2);
  Restart();
  StartGame();
  LoadMissions();
  EXPECT_TRUE(Rules().IsCollectedMission("ysmerai_1"));
  EXPECT_EQ(Rules().GetCurrentCharacterMissionLevel("Ysmerai", "Drennos"), 1);
}

TEST_F(ShippedMissionsTest, ViewingCharacterGrantsNoExperience) {
  Finish("Drennos", 9);
  MissionManager().OnMapFlowPreChecks();
  LoadHub();
  AwaitTable();
  SavePictures("Hub-Crew");
  TapOn("crew_icon(Clone)");
  Await(WindowId::CharacterProgressPopup);
  // Gives the progress bar time to move, so that 0/50 is its resting value and not the start of an
  // animation.
  StepSeconds(2.2f);
  EXPECT_TRUE(Shows("0/50") && Shows("Level 1"));
  for (ParticleSystem* sparks : Manager().TopWindow()->Instance()->FindAllInTree<ParticleSystem>())
    EXPECT_FALSE(sparks->IsAlive()) << "no particles are expected while the progress bar does not move";
  PressEscape();
  Await(WindowId::BrivoBayMain);
  EXPECT_FALSE(Rules().IsCollectedMission("ysmerai_1"));
}

TEST_F(ShippedMissionsTest, AlbumShowsCompletedAndBundledCharacters) {
  Finish("Drennos", LastLevel());
  Finish("Vellumor", 3);
  MissionManager().OnMapFlowPreChecks();
  // Stores every mission of this character in the chapter, so its card shows it as complete.
  for (const Mission* mission :
       DataConf::active.missionConf.GetAllCharacterMissions("HennorakBastrel", "Vellumor"))
    MissionManager().SaveCollectedMissionId(*Rules().GetCollectedMissionInfoForMissionId(mission->id));
  LoadHub();
  AwaitTable();
  EXPECT_TRUE(Sees("Album/Badge/1"));
  TapOn("Album");
  StepSeconds(2);
  // The unseen count drops to 0 by opening the album, though the card checked next still carries a
  // badge.
  EXPECT_EQ(Rules().GetNumberOfNotSeenUnlockedCharacters(), 0);
  EXPECT_TRUE(Sees("HennorakBastrel_Old Card/Badge"));
  SavePictures("Album");
  // Calls the card's handler by name instead of tapping a Button on it.
  FindByNameOrText(world, "HennorakBastrel_Old Card").at(0)->Call("OnTap");
  Await(WindowId::CharacterDetailPopup);
  StepSeconds(1.5f);
  EXPECT_TRUE(StepUntil([this] { return !world.FindAll<CharacterDialogueController>().empty(); }));
  SavePictures("Album-Top");
}

}  // namespace

}  // namespace qv
