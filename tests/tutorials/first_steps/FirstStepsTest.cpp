/*
 * Drives the tutorial system end to end in a simulated game, from single items up to map guides
 * that react to saved progress. The tests share one fixture, which builds items in the test world,
 * records events in a common list and advances time until a popup opens or all tutorials stop. A
 * typical test prepares the player's progress first, then loads the hub or map, plays or awaits a
 * tutorial, and finally checks that the map is free again. That order matters, because the hub and
 * map react to the progress and subscriptions that exist when they load.
 */
#include "map/camera/MovePathCameraBehaviour.h"
#include "missions/MissionsManager.h"
#include "platform/content/Template.h"
#include "platform/draw/Layers.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/storage/Preferences.h"
#include "screens/hub/window/BrivoBayWindowLogic.h"
#include "screens/hub/window/HubMissions.h"
#include "screens/missions/MissionsPopup.h"
#include "screens/rewards/shows/SoftCoinsReward.h"
#include "screens/store/PowerUpPopups.h"
#include "support/TutorialTest.h"
#include "tutorials/ftue/FTUEController.h"
#include "tutorials/ftue/TipsController.h"
#include "tutorials/items/CharacterItems.h"
#include "tutorials/items/CompositeItems.h"
#include "tutorials/items/PointingItems.h"
#include "tutorials/items/UITutorialLevel.h"
#include "tutorials/launchers/ScreenLaunchers.h"
#include "tutorials/levelitems/PowerUpItems.h"
#include "tutorials/manager/TutorialsItemsGenerator.h"
#include "tutorials/manager/TutorialsManager.h"
#include "tutorials/map/TutorialMapsManager.h"
#include "tutorials/popups/TutorialButton.h"

namespace qv {

namespace {

using testing::ElementsAre;

// A tutorial item that plays until the test finishes it.
class ManualTutorialItem : public AbstractTutorialItem {
 public:
  using AbstractTutorialItem::Finish;
  // KeepPlaying() leaves the item running when Begin() returns. The using declaration makes
  // Finish() callable from a test, which therefore decides when the item ends.
  void Begin() override { KeepPlaying(); }
};

class FirstStepsTest : public TutorialTest {
 protected:
  static TutorialsManager& Tutorials() { return *TutorialsManager::Current(); }
  static TutorialsItemsGenerator& Generator() { return *QVManager::Instance()->tutorialsItemsGenerator; }

  // Creates an item and calls setUp before the item becomes active.
  template <class Item, class SetUp>
  Ref<Item> Make(const std::string& name, SetUp setUp) {
    // The object is switched off before the component is added, so setUp can fill in the fields
    // while the item is still inactive. Without this the item could start with default values.
    SceneObject& object = world.NewObject(name);
    object.SetActive(false);
    Item& item = object.Add<Item>();
    setUp(item);
    object.SetActive(true);
    return item;
  }
  Ref<ManualTutorialItem> MakeManualItem(const std::string& name, const std::string& group = "") {
    return Make<ManualTutorialItem>(name, [&](auto& item) { item.groupId = group; });
  }

  void RecordEvents() {
    // The inner lambda takes any arguments, because the events pass different parameters and only
    // their order is of interest. It keeps just the pointer to the name, so the name must outlive
    // the subscription, as a string literal does.
    const auto record = [this](const char* what) {
      return [this, what](auto&&...) { events.push_back(what); };
    };
    TutorialsManager::OnBeforePlayTutorialItem.Subscribe(&listener, record("before"));
    TutorialsManager::OnGroupIdChanged.Subscribe(&listener, record("group"));
    TutorialsManager::OnPlayTutorialItem.Subscribe(&listener, record("play"));
    TutorialsManager::OnStartRunningTutorials.Subscribe(&listener, record("start"));
    TutorialsManager::OnRemovedTutorialItems.Subscribe(&listener, record("removed"));
    TutorialsManager::OnStopTutorialItem.Subscribe(&listener, record("stop"));
    TutorialsManager::OnFinishRunningTutorials.Subscribe(&listener, record("finish"));
  }

  // The name is a path below templates/tutorials, such as "workshop/Windows". The three steps give
  // the new items time to register and start before the test goes on.
  void CreateTutorial(const std::string& tutorial) {
    Generator().GenerateTutorialItem(FindTemplate<AbstractTutorialItem>("templates/tutorials/" + tutorial));
    Step(3);
  }
  // Waits at most 40 seconds of game time. A failed ASSERT leaves only this helper, so Settle() is
  // skipped but the calling test carries on.
  void AwaitEnd() {
    for (float passed = 0; passed < 40 && Tutorials().IsPlayingTutorial(); passed += frameTime) Step();
    ASSERT_FALSE(Tutorials().IsPlayingTutorial());
    Settle();
  }
  void AwaitPopup(WindowId id) {
    // The window manager is checked first, so that Top() is not asked while a scene change has
    // left no manager.
    ASSERT_TRUE(StepUntil([id] { return WindowManager::Current() && Top() == id; }));
    Settle();
  }
  // Enables tutorials and missions for a player who has seen a map before.
  static void EnableTutorials() {
    DataConf::active.missionConf = DataConf::LoadBuiltIn()->missionConf;
    Generator().Activate();
    // With this entry missing, the tutorial of the first map visit would still count as unseen and
    // could get in the way of the one under test.
    Card().tutorials.SetExecutedTutorialItem("FirstMap");
  }
  static int Gems() { return QVManager::Instance()->currencyController->HardCoins(); }

  // Filled by the callbacks and not cleared by the fixture, so a test that runs several rounds
  // should look only at the last entry.
  std::vector<std::string> events;
  // Owner of the subscriptions made in these tests. It is declared after events and is therefore
  // destroyed before the list that the callbacks write to.
  Owner listener;
};

// The group event is expected twice: once before the item plays and once between the start of the
// run and the removal of the item.
TEST_F(FirstStepsTest, ItemRaisesEventsInOrderAndCompletesGroup) {
  const auto item = MakeManualItem("Swap", "basics");
  RecordEvents();
  Tutorials().PlayTutorialItemId("Swap");
  Step(3);
  // The group already counts as executed while its only item is still playing, so this check has
  // to stay ahead of Finish().
  EXPECT_TRUE(Tutorials().HasBeenExecutedTutorialGroup("basics"));
  item->Finish();
  Step();
  EXPECT_THAT(events, ElementsAre("before", "group", "play", "start", "group", "removed", "stop", "finish"));
  // The reference turns false because a completed item is removed from the world.
  EXPECT_FALSE(item);
}

TEST_F(FirstStepsTest, DelayedItemsPlayOnceOneAtATime) {
  const auto delayed = [](auto& item) {
    // The item's type depends on the lambda's parameter, so the template keyword is needed to call
    // Add with an explicit type.
    item.Object().template Add<OnStartSceneTutorialLauncher>().timeToLaunch = 2;
  };
  const auto first = Make<ManualTutorialItem>("Swap", delayed),
             second = Make<ManualTutorialItem>("Swap(Clone)", delayed);
  // After 1.5 of the 2 seconds the manager already reports a running tutorial, although the first
  // item itself has not begun. One more second takes the time to 2.5, past both delays, yet the
  // second item has to wait for the first.
  StepSeconds(1.5f);
  EXPECT_TRUE(Tutorials().IsPlayingTutorial());
  EXPECT_FALSE(first->IsPlayingTutorial());
  StepSeconds(1);
  EXPECT_FALSE(second->IsPlayingTutorial());
  first->Finish();
  // One step is enough here, which shows that the second item does not wait another two seconds
  // after its predecessor.
  Step();
  EXPECT_TRUE(second->IsPlayingTutorial());
  second->Finish();
  Step();

  // A new item whose name has already been played is not started again, even though it is a
  // different object.
  MakeManualItem("Swap");
  Tutorials().PlayTutorialItemId("Swap");
  EXPECT_FALSE(Tutorials().IsPlayingTutorial());
}

// Ends a run in two ways, by stopping it through the manager and by destroying the item's object.
// Both must still raise the finish event, or listeners would believe that a tutorial is running.
TEST_F(FirstStepsTest, InterruptedRunStillFinishes) {
  RecordEvents();
  for (bool byManager : {true, false}) {
    const auto item = MakeManualItem(byManager ? "Stopped" : "Vanishing");
    Tutorials().PlayTutorialItemId(item->ItemId);
    Step();
    // The list still holds the previous round, whose last entry is "finish". Finding "start" at
    // the end proves that this round began before it is interrupted.
    EXPECT_EQ(events.back(), "start");
    byManager ? Tutorials().StopCurrentTutorials() : item->Object().DestroyNow();
    Step();
    EXPECT_EQ(events.back(), "finish");
  }
}

// Only the parent is passed in, so the child can change its layer only through the recursion. The
// child stores a number, which is translated back to a name for the comparison.
TEST_F(FirstStepsTest, ChangesLayersRecursively) {
  SceneObject& parent = world.NewObject("Parent");
  const SceneObject& child = world.NewObject("Child", &parent);
  TutorialsUtils::ChangeLayersRecursively(parent, "Tutorials");
  EXPECT_EQ(LayerNames::Render().Name(child.layer), "Tutorials");
}

TEST_F(FirstStepsTest, TutorialIsCreatedOnceFromItsOwnFolder) {
  // The same name is listed twice, but only one item may be created.
  Generator().LoadTutorialItems("Drennos", {"Stars", "Stars"});
  EXPECT_EQ(world.FindAll<SequentialTutorialItem>().size(), 1u);
  EXPECT_TRUE(Generator().ThereIsAnyTutorialItemInScene());
  Card().tutorials.SetExecutedTutorialItem("FirstDiscs");
  // Neither name adds an item: the first tutorial is already executed, and the second path leads
  // out of the chapter's folder and is refused with an error. The count therefore stays at one.
  Generator().LoadTutorialItems("Drennos", {"FirstDiscs", "../workshop/Windows"});
  EXPECT_EQ(world.FindAll<SequentialTutorialItem>().size(), 1u);
  ExpectError("Invalid name of a tutorial");
}

// Runs a sequence of window items to its end and compares the windows in the order they were
// shown. The subscription and the gem count come before the tutorial is created, so that nothing
// it does early is missed.
TEST_F(FirstStepsTest, WindowItemsReleaseTheMap) {
  EnterMap();
  std::vector<WindowId> shown;
  Manager().OnWindowShown.Subscribe(&listener, [&](Window& window) { shown.push_back(window.Id()); });
  const int gems = Gems();
  CreateTutorial("workshop/Windows");
  AwaitEnd();
  using enum WindowId;
  EXPECT_THAT(shown, ElementsAre(OptionsPopup, MoreLivesPopup, LevelInfoPopup_simple, LevelInfoPopup,
                                 M7VZTutorialPopup, M7VZTutorialPopup));
  EXPECT_EQ(Gems(), gems + 50);
  EXPECT_TRUE(Sees("Album"));
  ExpectFreeMap();
}

TEST_F(FirstStepsTest, BoosterCanBeGrantedOnTheMap) {
  EnterMap();
  // Stock carries over between the rounds: adding 2 gives 2, adding 2 again gives 4, and the last
  // round, which is not incremental, sets the stock back to 2. Only the first entry names
  // std::pair, which lets the others be plain braces.
  for (const auto& [isAdded, stock] : {std::pair(true, 2), {true, 4}, {false, 2}}) {
    Make<SetPowerUpAmountTutorialItem>("Gift", [&](auto& item) {
      item.powerUpName = "Saw";
      item.amount = 2;
      item.incremental = isAdded;
      item.isTesting = true;
    });
    Tutorials().PlayTutorialItemId("Gift");
    AwaitEnd();
    Do(Format("owns {} Saw", stock));
  }
  ExpectFreeMap();
}

// The reward sits between two lines of dialogue. Gems stay unchanged while the first line is open,
// rise by 5 once it is closed, and the second Escape ends the tutorial.
TEST_F(FirstStepsTest, CharacterSpeaksLineByLine) {
  EnterMap();
  const int gems = Gems();
  CreateTutorial("workshop/Dialogue");
  AwaitPopup(WindowId::CharacterTutorialPopup);
  EXPECT_TRUE(Sees("CharacterTutorialPopup/Ysmerai"));
  EXPECT_EQ(Gems(), gems);
  PressEscape();
  Step(4);
  EXPECT_EQ(Gems(), gems + 5);
  PressEscape();
  AwaitEnd();
  ExpectFreeMap();
}

TEST_F(FirstStepsTest, GuestCharacterCanSpeakInTutorial) {
  EnterMap();
  // Both puppets must be found under the same name in the popup, so the lookup below does not
  // depend on which one was requested.
  for (const char* puppet : {"Ysmerai", "Ysmerai-Guest"}) {
    Make<UICharacterTutorialItem>(puppet, [puppet](UICharacterTutorialItem& tutorial) {
      tutorial.characterBundle = "characters/drennos";
      tutorial.characterTemplateName = puppet;
      tutorial.characterDialog = {"guide_ysmerai_1"};
    });
    Tutorials().PlayTutorialItemId(puppet);
    AwaitPopup(WindowId::CharacterTutorialPopup);
    const auto speakers = FindByNameOrText(world, "CharacterTutorialPopup/Ysmerai");
    // Exactly one speaker also rules out a puppet left over from the previous round. Being present
    // is not enough either, so the next check makes sure that its sprite is drawn.
    ASSERT_EQ(speakers.size(), 1);
    EXPECT_TRUE(speakers[0]->FindInTree<SpriteRenderer>()->IsEnabled());
    PressEscape();
    AwaitEnd();
  }
}

// The tutorial highlights the album button, stays active while the album is open and ends when it
// closes. The last check presses for the button under its usual parent, where it has to be
// reachable again.
TEST_F(FirstStepsTest, AlbumButtonReturnsToItsPlace) {
  EnterMap();
  CreateTutorial("drennos/Album");
  Tutorials().PlayTutorialItemId("Album");
  AwaitPopup(WindowId::BoxMiddleTutorialPopup);
  EXPECT_TRUE(Sees("BoxMiddleTutorialPopup/Speech"));
  Tap(*TutorialButton::Find("Album")->Object().Find<Button>());
  // Checked right after the tap, with no step in between, because the gap before the album opens
  // is the moment in question.
  EXPECT_TRUE(Sees("BoxMiddleTutorialPopup/Shade"))
      << "without the overlay, the map would be visible for a moment";
  AwaitPopup(WindowId::AlbumPopup);
  // Two idle seconds show that the tutorial waits for the player to close the album and does not
  // end by itself.
  StepSeconds(2);
  EXPECT_TRUE(Tutorials().IsPlayingTutorial());
  PressEscape();
  AwaitEnd();
  ExpectFreeMap();
  EXPECT_TRUE(WhereToPress(world, "BrivoBayMain/Album"));
}

TEST_F(FirstStepsTest, MissionItemsLeadFromButtonToReward) {
  DataConf::active.missionConf = DataConf::LoadBuiltIn()->missionConf;
  Finish("Drennos", 9);
  MissionsManager& missions = *MissionsManager::Current();
  missions.OnMapFlowPreChecks();
  // Cleared after the pre-checks, so that news they may have added cannot open a window ahead of
  // the tutorial.
  missions.news = {};
  EnterMap();
  CreateTutorial("workshop/Missions");
  AwaitPopup(WindowId::CharacterTutorialPopup);
  // The character's popup is on top at this point, yet the missions button below it must still
  // accept a press. The result is asserted before it is dereferenced.
  const auto throughHole = WhereToPress(world, "Over The Map/Missions");
  ASSERT_TRUE(throughHole);
  throughHole->button->Click();
  // The three windows have to come to the top in this order. The tutorial is still running when
  // the last one is reached.
  for (WindowId next : {WindowId::MissionsPopup, WindowId::AlbumPopup, WindowId::CharacterProgressPopup})
    ASSERT_TRUE(StepUntil([next] { return Top() == next; })) << NameOf(next);
  EXPECT_TRUE(Tutorials().IsPlayingTutorial());
}

TEST_F(FirstStepsTest, FirstMissionTutorialSurvivesRepeatedEscape) {
  EnableTutorials();
  Win("Drennos", 8);
  LoadHub();
  int listsOpened = 0;
  HubMissions::OnOpenMissionsPanel.Subscribe(&listener, [&] { ++listsOpened; });
  // Escape is pressed until the pointing popup appears, at most 600 times, which also closes the
  // dialogue and the missions list on the way. The 20 further presses must then leave that popup
  // open.
  for (int frame = 0; frame < 600 && !Sees("BoxUpTutorialPopup"); ++frame) PressEscape();
  for (int more = 0; more < 20; ++more) PressEscape();
  ASSERT_EQ(Top(), WindowId::BoxUpTutorialPopup);
  EXPECT_EQ(listsOpened, 2) << "the missions popup must reopen after the player has closed it";
  Do("follow\ngone any tutorial");
  // The tutorial must not leave this hold behind, whichever way the player got through it.
  EXPECT_FALSE(BrivoBayWindowLogic::leavingMap.IsHeld());
}

TEST_F(FirstStepsTest, FirstMissionTutorialEndsWithMissionList) {
  EnableTutorials();
  Win("Drennos", 8);
  LoadHub();
  Do("press CharacterDialoguePopup/Continue\npress CharacterDialoguePopup/Continue");
  Do("await BoxUpTutorialPopup");
  // Raises the event for the start of a camera move by hand, in place of a real drag. The missions
  // list has to close in response, and the tutorial with it.
  MovePathCameraBehaviour::OnMovingStarting();
  Do("gone MissionsPopup\ngone any tutorial");
  ExpectFreeMap();
}

TEST_F(FirstStepsTest, FirstMissionTutorialIsSkippedIfListCloses) {
  EnableTutorials();
  Win("Drennos", 8);
  LoadHub();
  Do("press CharacterDialoguePopup/Continue\npress CharacterDialoguePopup/Continue");
  // The camera moves as soon as the list opens, before the tutorial can point at it. The tutorial
  // must then be marked as executed and end without waiting for a list that is gone.
  MissionsPopupWindowLogic::OnOpenMissionsPanel.Subscribe(
      &listener, [] { MovePathCameraBehaviour::OnMovingStarting(); });
  ASSERT_TRUE(StepUntil([&] { return Tutorials().HasBeenExecutedTutorialItem("FirstMission"); }));
  Do("gone any tutorial\ngone MissionsPopup");
  ExpectFreeMap();
}

// Covers both ends of the range. With a mission already present, the list opens without the
// dialogue being pressed; with no missions configured, the tutorial is marked as executed and the
// map flow goes on.
TEST_F(FirstStepsTest, FirstMissionTutorialOpensListIfMissionExists) {
  EnableTutorials();
  Win("Drennos", 8);
  MissionsManager::Current()->OnMapFlowPreChecks();
  LoadHub();
  Do("await BoxUpTutorialPopup\nawait MissionsPopup\nfollow\ngone any tutorial");

  // Forgets the first half of the test, as the final check would otherwise pass on the old entry.
  Card().tutorials.RemoveExecutedTutorialItem("FirstMission");
  DataConf::active.missionConf = {};
  // The manager is initialised again so that it works with the emptied configuration and not with
  // the missions from before.
  MissionsManager::Current()->InitComponent();
  Win("Drennos", 8);
  LoadHub();
  AwaitFlow();
  EXPECT_TRUE(Tutorials().HasBeenExecutedTutorialItem("FirstMission"));
  ExpectFreeMap();
}

TEST_F(FirstStepsTest, BackClosesMissionListBeforeWaitingTutorial) {
  EnableTutorials();
  Finish("Drennos", 9);
  MissionsManager::Current()->OnMapFlowPreChecks();
  EnterMap();
  Do("press Over The Map/Missions\nawait MissionsPopup\nwait 1");
  // Requested while the missions list is open, so the tutorial has to wait. Pressing Back must
  // close only the list, which leaves the player on the map and lets the waiting popup appear.
  Tutorials().PlayTutorialItemId("Stars");
  StepSeconds(1);
  EXPECT_EQ(Top(), WindowId::MissionsPopup);
  Do("press BrivoBayMain/Back\nawait BoxUpTutorialPopup\nfollow");
  EXPECT_TRUE(Hub().IsFsmInPlanetState());
  ExpectFreeMap();
}

TEST_F(FirstStepsTest, AlbumTutorialClosesMissionsAndKeepsReward) {
  EnableTutorials();
  Finish("Drennos", 9);
  MissionsManager& missions = *MissionsManager::Current();
  missions.OnMapFlowPreChecks();
  missions.news = {};
  // With the first mission stored as collected, the next one, ysmerai_2, is the mission that level
  // 10 advances.
  missions.Data().SaveCollectedMissionId("ysmerai_1");
  const CollectMissionRecord search = missions.BeginLevel("Drennos", 10);
  // The tile type is taken from the record that the mission manager returned for this level, so
  // the test does not depend on a fixed type. Five tiles are enough to complete the mission.
  missions.CollectTiles({{search->tileTypesToCollect.front().tileType, 5}});
  Win("Drennos", 10);
  LoadHub();
  Do("await MissionsPopup\ngone MissionsPopup");
  EXPECT_EQ(missions.Data().GetMissionData("ysmerai_2")->percentagePrevious, 1)
      << "the mission's button must have shown the full progress";
  Do("await BoxMiddleTutorialPopup\nfollow 1\npress AlbumPopup/Close\ngone any tutorial");
  // The finished mission still offers its Collect button, so the tutorial has neither taken nor
  // lost the reward.
  Do("press LevelInfoPopup/Close\nawait free map\npress Over The Map/Missions\nawait ysmerai_2/Collect");
}

TEST_F(FirstStepsTest, MissedWinTutorialPlaysOnNextVisit) {
  EnableTutorials();
  // Each round saves progress without winning in this session, so the hub opens at the table and
  // the tutorial must start after Go is pressed.
  for (const auto& [won, tutorial] : {std::pair{1, "FirstDiscs"}, {3, "GateAhead"}}) {
    SCOPED_TRACE(tutorial);
    Finish("Drennos", won);
    LoadHub();
    AwaitTable();
    Press("Go");
    Do("follow\ngone any tutorial");
    EXPECT_TRUE(Tutorials().HasBeenExecutedTutorialItem(tutorial));
  }
}

// The 10 gems are already in the balance when the popup opens. Entering the map once more must not
// add them a second time.
TEST_F(FirstStepsTest, FirstGemsAreGrantedBeforeTheirTutorial) {
  EnableTutorials();
  Finish("Drennos", 1);
  const int gems = Card().currency.GetHardCoins();
  LoadHub();
  AwaitTable();
  Press("Go");
  AwaitPopup(WindowId::M7VZTutorialPopup);
  EXPECT_EQ(Card().currency.GetHardCoins(), gems + 10);
  EnterMap();
  EXPECT_EQ(Card().currency.GetHardCoins(), gems + 10);
}

TEST_F(FirstStepsTest, LauncherDoesNotLoopOnItsOwnStep) {
  // The launcher is created before the map and kept across the scene change, so that it is there
  // when the map flow starts.
  world.KeepAcrossScenes(Make<OnStartMapTutorialLauncher>("Launcher", [](auto& launcher) {
                           launcher.itemId = "Nothing";
                           // The launcher would continue with the very step that it starts from.
                           // The map becomes free only if this does not turn into a loop.
                           launcher.endFlowAction = launcher.initFlowAction;
                         })->Object());
  EnterMap();
  ExpectFreeMap();
}

TEST_F(FirstStepsTest, TextWithoutTargetIsShownOnlyIfClosable) {
  EnterMap();
  for (const bool canBeClosed : {true, false})
    Make<UINodeTutorialItem>(canBeClosed ? "Words" : "Trap", [&](auto& item) {
      // No node with this number exists, so both items have nothing to point at. The closable one
      // is shown as plain text, while the other would lock the player in and is skipped with an
      // error.
      item.nodeNum = 99;
      item.text = "guide_tap_node";
      item.allowUserToClose = canBeClosed;
    });
  Make<UITutorialButtonTutorialItem>("Button", [](auto& item) { item.tutorialButtonId = "Nowhere"; });
  // The three items are requested together and handled one after another. A single Escape is
  // enough, since only "Words" opens a popup, and AwaitEnd() also covers the time until the search
  // for the button is given up.
  for (const char* name : {"Words", "Trap", "Button"}) Tutorials().PlayTutorialItemId(name);
  AwaitPopup(WindowId::M7VZTutorialPopup);
  const auto* view = world.Find<UITutorialViewConfigurator>();
  EXPECT_EQ(view->handPlaceholder->Rect()->AnchorMin(), vec2(0));
  PressEscape();
  AwaitEnd();
  ExpectError("nothing to point at");
  ExpectError("timed out waiting for the button");
  ExpectFreeMap();
}

TEST_F(FirstStepsTest, FlowContinuesIfLauncherHasNothingToPlay) {
  world.KeepAcrossScenes(Make<OnStartMapTutorialLauncher>("Launcher", [](auto& launcher) {
                           launcher.itemId = "Nothing";
                         })->Object());
  EnterMap();
  // The launcher adds one step to the map flow even though its item does not exist. That step has
  // to complete by itself, or the map would stay blocked.
  EXPECT_EQ(Map().flowManager->Object().FindAllInTree<ShowTutorial>().size(), 1u);
  ExpectFreeMap();
}

TEST_F(FirstStepsTest, LeavingSceneCancelsLevelStartOfTutorial) {
  LoadHub();
  CreateTutorial("2_brivobay_ftue/BrivoBay_0_Tutorial_1_Welcome");
  for (int line = 0; line < 2; ++line) {
    AwaitPopup(WindowId::BoxUptwoLevel0TutorialPopup);
    PressEscape();
    StepSeconds(1);
  }
  // Makes sure that the item which starts the level is really under way. Otherwise the checks
  // after leaving the scene would pass without testing anything.
  ASSERT_TRUE(world.Find<UITutorialLevel>()->IsPlayingTutorial());
  LoadHub();
  StepSeconds(1);
  EXPECT_EQ(BlackBoard::Instance()->chapterName, "");
  EXPECT_FALSE(LoadingScreen::isInstanced());
}

TEST_F(FirstStepsTest, GuideSuggestsReplayUntilGateIsAffordable) {
  Generator().Activate();
  for (const char* had : {"FirstMap", "FirstGate", "FirstDiscs"})
    Card().tutorials.SetExecutedTutorialItem(had);
  // Each entry holds a planet, the level behind the gate, the gate's price and the level that the
  // guide should name. For the last one this is the first level after the end of Drennos, as
  // numbering continues across planets.
  for (const auto& [planet, gate, price, level] : {std::tuple("Drennos", 12, 450, 1),
                                                   {"Drennos", 24, 650, 1},
                                                   {"Vellumor", 21, 1400, LastLevel() + 1}}) {
    SCOPED_TRACE(Format("{} {}", planet, gate));
    const auto comeToGate = [&](int discs, bool hasReplayed) {
      QVManager::Instance()->currencyController->SetSoftCoins(discs);
      Win(planet, gate - 1, false);
      BlackBoard& board = *BlackBoard::Instance();
      board.difficulty = hasReplayed ? BlackBoard::Expert : BlackBoard::Normal;
      // Set after Win(), so that the hub takes level 1 for the level last played and not the one
      // in front of the gate.
      if (hasReplayed) board.levelNumber = 1, board.isFarthestLevel = false;
      LoadHub();
      AwaitFlow();
      StepSeconds(1);
    };
    // The messages are remembered in the preferences, so they are reset for each gate. Otherwise
    // only the first gate could show them.
    for (const char* message : {"ReplayForKeyTutorial", "HeroicUnlockedTutorial"})
      Preferences::All().SetInt(message, 0);
    // Four visits per gate. For a price of 450 they are 450 discs without a replay (silent), 449
    // after an expert replay (silent), 450 after one (the expert message) and 449 without one (the
    // advice to replay level 1).
    comeToGate(price, false);
    EXPECT_FALSE(Sees("MapTutorialPopup"));

    comeToGate(price - 1, true);
    EXPECT_FALSE(Sees("MapTutorialPopup")) << "one memory disc is missing";
    comeToGate(price, true);
    Do("follow");
    EXPECT_EQ(Preferences::All().GetInt("HeroicUnlockedTutorial"), 1);

    comeToGate(price - 1, false);
    Do(Format("follow 1\nawait Replay Level {} to earn more memory discs.\nfollow", level));
    EXPECT_EQ(Preferences::All().GetInt("ReplayForKeyTutorial"), 1);
  }
}

// After the first win, the player has played the level again at expert difficulty, directly from the win
// popup.
TEST_F(FirstStepsTest, ExpertPlayersGetTheSameGateMessages) {
  Generator().Activate();
  for (const char* had : {"FirstMap", "FirstGate", "FirstDiscs"})
    Card().tutorials.SetExecutedTutorialItem(had);
  for (const bool isShort : {false, true}) {
    // The gate at level 12 costs 450 discs, so 449 is the largest amount that is still too small.
    QVManager::Instance()->currencyController->SetSoftCoins(isShort ? 449 : 450);
    Win("Drennos", 11, false);
    // Only the difficulty changes here. Level number and farthest-level flag keep the values from
    // the win, unlike in the replay case of the previous test.
    BlackBoard::Instance()->difficulty = BlackBoard::Expert;
    LoadHub();
    AwaitFlow();
    StepSeconds(1);
    EXPECT_EQ(Sees("MapTutorialPopup"), isShort);
  }
}

TEST_F(FirstStepsTest, MapShowsWelcomeAndFirstDiscTextsOnce) {
  Generator().Activate();
  for (const char* had : {"FirstMap", "FirstDiscs"}) Card().tutorials.SetExecutedTutorialItem(had);
  const auto opensPopup = [&](bool afterWin) {
    if (afterWin) Win("Drennos", 1);
    LoadHub();
    if (!afterWin) AwaitTable(), Press("Go");
    // The texts are assigned as soon as the map's manager exists and before the flow is awaited,
    // because the flow is what shows them.
    StepUntil([&] { return world.Find<TutorialMapsManager>() != nullptr; });
    world.Find<TutorialMapsManager>()->welcomeText = "guide_map_welcome";
    world.Find<TutorialMapsManager>()->firstKeyText = "guide_map_first_key";
    AwaitFlow();
    StepSeconds(2);
    return Sees("MapTutorialPopup");
  };
  for (bool afterWin : {false, true}) {
    EXPECT_TRUE(opensPopup(afterWin));
    Preferences::All().Reload();  // as if the game had been killed
    // The second visit sees only what was written to storage, so it stays silent only if the first
    // visit saved that its text was shown.
    EXPECT_FALSE(opensPopup(afterWin));
  }
}

TEST_F(FirstStepsTest, MapCanBeDraggedAfterNodeTutorial) {
  EnterMap();
  Make<UINodeTutorialItem>("Node", [](auto& item) {
    item.nodeNum = 1;
    item.tutorialPopUpId = WindowId::BoxUpTutorialPopup;
  });
  Tutorials().PlayTutorialItemId("Node");
  AwaitPopup(WindowId::BoxUpTutorialPopup);
  EXPECT_FALSE(Map().moveCameraBehaviour->isEnable);
  // The item is stopped from outside and not completed by the player. The camera must become
  // movable on this path as well.
  Tutorials().StopTutorialItem("Node");
  AwaitEnd();
  EXPECT_TRUE(Map().moveCameraBehaviour->isEnable);
}

TEST_F(FirstStepsTest, TutorialDiscWaitsForGuideAndReleasesMap) {
  Finish("Drennos", 5);
  EnterMap();
  TutorialMemoryShardReward::OnAddedMemoryShard.Subscribe(&listener, [&] { events.push_back("sets out"); });
  TutorialMemoryShardReward::OnMemoryShardRewardReached.Subscribe(&listener,
                                                                  [&] { events.push_back("back"); });
  // Occupies the tutorial manager, so the disc's animation has to wait until this item finishes.
  const auto guide = MakeManualItem("Guide");
  Tutorials().PlayTutorialItemId("Guide");
  const int discs = Card().currency.GetSoftCoins();
  QVManager::Instance()->rewardController->SendRewardToInbox({"TutorialDisc", 20, "Currency"}, "Drennos");
  QVManager::Instance()->rewardController->CheckRewards("Drennos");
  StepSeconds(2);
  // The 20 discs are credited at once. Only the flight, with its two events, is held back.
  EXPECT_EQ(Card().currency.GetSoftCoins(), discs + 20);
  EXPECT_THAT(events, testing::IsEmpty());

  guide->Finish();
  StepSeconds(1);
  // One second after the guide ends the disc is on its way and taps are refused. Four seconds
  // later both events have come in order and the camera is released.
  EXPECT_FALSE(Map().TakesTaps());
  StepSeconds(4);
  EXPECT_THAT(events, ElementsAre("sets out", "back"));
  EXPECT_FALSE(Map().cameraTour.IsHeld());
  ExpectFreeMap();
}

TEST_F(FirstStepsTest, NextLevelIsOfferedAfterGateTour) {
  Generator().Activate();
  Win("Vellumor", 5);
  TutorialMemoryShardReward::OnMemoryShardRewardReached.Subscribe(&listener,
                                                                  [&] { events.push_back("back"); });
  LoadHub();
  Do("follow\nawait LevelInfoPopup");
  // By the time the next level is offered, the disc must already have returned, which proves that
  // the popup waited for the tour.
  EXPECT_THAT(events, ElementsAre("back"));
  Do("press LevelInfoPopup/Close\ngone LevelInfoPopup");
  ExpectFreeMap();
}

// The parameter is text because it is pasted into the script as the length of a wait.
class GateTourTest : public FirstStepsTest, public testing::WithParamInterface<const char*> {};

// Seconds until the player leaves the map: while the disc is flying, and while the camera returns.
INSTANTIATE_TEST_SUITE_P(After, GateTourTest, testing::Values("0.8", "3.1"));

TEST_P(GateTourTest, EndsWhenMapIsLeft) {
  Generator().Activate();
  Win("Vellumor", 5);
  LoadHub();
  Do(Format("follow\nawait disc(Clone)\nwait {}\npress BrivoBayMain/Back", GetParam()));
  AwaitTable();
  // Gives anything that outlived the map time to show up before the search for a leftover disc.
  StepSeconds(4);
  EXPECT_TRUE(FindByNameOrText(world, "TutorialDisc_Reward(Clone)").empty());
}

TEST_F(FirstStepsTest, ItemCanSuppressRewardAnimations) {
  Finish("Drennos", 2);
  EnterMap();
  SoftCoinsReward::OnAddedMemoryShard.Subscribe(&listener, [&] { events.push_back("flown"); });
  const int discs = Card().currency.GetSoftCoins();
  // This tutorial comes in a bundle, so mark the bundle as downloaded.
  Preferences::All().SetInt("tutorials/workshop", 1);
  Generator().LoadTutorialItems("Workshop", {"QuietRewards"});
  // The reward is sent only while the item is playing, since that is when it suppresses
  // animations. The discs must still be added to the balance.
  ASSERT_TRUE(StepUntil([] { return Tutorials().IsPlayingTutorial(); }));
  Step();
  QVManager::Instance()->rewardController->SendRewardToInbox({"MemoryDiscs", 20, "Currency"}, "Drennos");
  QVManager::Instance()->rewardController->CheckRewards("Drennos");
  AwaitEnd();
  EXPECT_EQ(Card().currency.GetSoftCoins(), discs + 20);
  EXPECT_THAT(events, testing::IsEmpty());
}

TEST_F(FirstStepsTest, NewBoosterPopupLeadsToNextLevel) {
  Generator().Activate();
  Card().tutorials.SetExecutedTutorialItem("FirstMap");
  // The booster of level 22 has already been tried there, so its popup only shows what was earned.
  for (auto [won, button] : {std::pair(13, "PowerUpUnlockedPopup/Try"),
                             {22, "PowerUpAchievePopup/Button"},
                             {27, "PowerUpUnlockedPopup/Try"}}) {
    // The popup has to lead to the level after the one just won, so winning 13 must offer level
    // 14.
    Win("Drennos", won);
    LoadHub();
    Do(Format("press {}\nawait LevelInfoPopup/Level {}", button, won + 1));
  }

  // The popup can also start that level directly.
  Win("Vellumor", 1);
  LoadHub();
  Do("await PowerUpUnlockedPopup\nwait 1");
  world.Find<PowerUpUnlockedWindowLogic>()->PlayLevel();
  Do("await 3_Game\nawait something to follow");
  EXPECT_EQ(BlackBoard::Instance()->levelNumber, 2);
}

TEST_F(FirstStepsTest, TweaksDependOnSavedProgress) {
  FTUEController& ftue = *QVManager::Instance()->FTUEController;
  ftue.InitComponent();
  Finish("Drennos", 4);
  // Judged against a player who has finished level 4 of Drennos. With the same flags level 4 is
  // accepted and level 5 refused, while setting the fourth value as well lets level 5 pass. In the
  // seventh and eighth entries only the last number differs, and 4 passes where 5 does not.
  const std::pair<ValidationData, bool> cases[] = {
      {{"Drennos"}, true},
      {{"Drennos", 4, true}, true},
      {{"Drennos", 5, true}, false},
      {{"Drennos", 5, true, true}, true},
      {{"Drennos", 3, false, true}, false},
      {{"Vellumor", 0, false, true}, true},
      {{"Drennos", 6, false, false, true, 4}, true},
      {{"Drennos", 6, false, false, true, 5}, false},
      {{.chapterName = "Drennos", .onlyAfterLastLevel = true}, false}};
  // A failure prints the index of the case, found by subtracting addresses. The loop variable must
  // therefore stay a reference, as a copy would lie outside the array.
  for (const auto& each : cases)
    EXPECT_EQ(ftue.progressionFTUE->CheckTweak(each.first), each.second) << &each - cases;

  // Winning the last level satisfies one of the two flags but not the other, so they are separate
  // conditions and cannot be swapped.
  Win("Drennos", LastLevel());
  EXPECT_TRUE(ftue.progressionFTUE->CheckTweak({.chapterName = "Drennos", .onlyAfterWinLastLevel = true}));
  EXPECT_FALSE(ftue.progressionFTUE->CheckTweak({.chapterName = "Drennos", .onlyAfterLastLevel = true}));
}

TEST_F(FirstStepsTest, AbandonedOpeningLevelCountsAsPassed) {
  QVManager::Instance()->FTUEController->InitComponent();
  // Pretends that the player left during the opening level. Loading the hub in this state must
  // store the level as passed, and the reload shows that the value reached storage.
  BlackBoard::Instance()->chapterName = ProgressionFTUE::LEVEL_0_CHAPTER;
  LoadHub();
  Preferences::All().Reload();
  EXPECT_EQ(Preferences::All().GetInt(ProgressionFTUE::LEVEL_0_PASSED), 1);
}

TEST_F(FirstStepsTest, InvalidTweakIsIgnoredAndTipsAreRestored) {
  using enum TipsController::TipsEnum;
  auto& tweaks = DataConf::active.ftue.ftueProgressionTweaks;
  tweaks.clear();
  // Locks tips 0 to 3 of six. The entry "many" is not a number, so it is reported and skipped
  // without affecting the entries after it.
  for (const char* tip : {"many", "0", "1", "2", "3"})
    tweaks.push_back({FTUEProgressionCondition::LockTips, {tip}, {"Drennos"}});
  QVManager::Instance()->FTUEController->InitComponent();
  ExpectError("expected a number");

  TipsController& tips = *QVManager::Instance()->tipsController;
  std::map<const SceneObject*, int> drawn;
  int repeats = 0;
  const auto draw = [&] {
    drawn.clear(), repeats = 0;
    const SceneObject* before = nullptr;
    for (int time = 0; time < 600; ++time) {
      const SceneObject* tip = tips.GetValidTip();
      ++drawn[tip];
      // std::exchange returns the previous tip and stores the current one, so repeats counts how
      // often the same tip came twice in a row.
      repeats += tip == std::exchange(before, tip);
    }
  };
  draw();
  EXPECT_EQ(drawn.size(), 2u);
  // Two tips share 600 draws, about 300 each. With all six back, the share is about 100, and the
  // wide tolerances keep chance from failing the test.
  for (auto left : {MatchSquare, MatchT}) EXPECT_NEAR(drawn[tips.GetTip(left)], 300, 75);

  tweaks.clear();
  // Loading the hub without the tweaks is what brings the locked tips back.
  LoadHub();
  draw();
  EXPECT_EQ(drawn.size(), 6u);
  for (const auto& [tip, times] : drawn) EXPECT_NEAR(times, 100, 50);
  EXPECT_GT(repeats, 0);

  for (int tip = 0; tip < 6; ++tip) tips.DisableTip(static_cast<TipsController::TipsEnum>(tip));
  // With every tip disabled the result is null, so callers need to handle having no tip at all.
  EXPECT_EQ(tips.GetValidTip(), nullptr);
}

}  // namespace

}  // namespace qv
