/*
 * Checks how missions appear on screen: the tile counter in a level, the button and list on the
 * map, the windows that follow a win, and the album. Most tests open the map after a given number
 * of levels, start a mission process or tap an entry, and then step frames until the expected
 * window or state is reached. Several look at each frame on the way, because a wrong state that
 * lasts a single frame would be missed by a check at the end. Changes to the missions
 * configuration have to be made before the map is opened.
 */
#include "levelflow/missions/MissionTileIndicator.h"
#include "map/nodes/AbstractLevelButton.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "missions/ShippedMissionsTest.h"
#include "platform/animate/Animator.h"
#include "platform/content/Template.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Sprite.h"
#include "platform/interface/Bar.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/CanvasGroup.h"
#include "platform/interface/Image.h"
#include "platform/interface/InterfaceRect.h"
#include "screens/album/AlbumPictures.h"
#include "screens/album/AlbumPopup.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/hub/window/HubMissions.h"
#include "screens/missions/CharacterProgressPopup.h"
#include "screens/missions/CollectTilesReward.h"
#include "screens/missions/MissionButtonController.h"
#include "screens/missions/MissionsPopup.h"
#include "screens/missions/MissionsViewController.h"

namespace qv {

namespace {

using MissionScreensTest = ShippedMissionsTest;

// Tiles that arrive in quick succession must be shown as one change, not as a series of them.
TEST_F(MissionScreensTest, CounterAppearsOnceForBurstOfTiles) {
  auto& counter =
      world.Instantiate(*FindTemplate<MissionTileIndicator>("templates/counters/MissionTileIndicatorVersus"));
  const CanvasGroup& whole = *counter.Object().Find<CanvasGroup>();
  // The counter stays visible for these 2 seconds, so it is still there after 1.5 and gone after
  // 2.5.
  counter.Object().Find<MissionTileIndicatorAnimator>()->waitTime = 2;
  counter.Init(nullptr, 4, 10);
  StepSeconds(1);
  EXPECT_FLOAT_EQ(counter.barProgress->value, 0.4f);
  EXPECT_EQ(whole.alpha, 0);

  // The counts are totals for the level, so the label ends at +3 and not at +6. The label is still
  // at +0 because no frame has run yet.
  for (int count : {1, 2, 3}) counter.SetCount(count);
  EXPECT_EQ(counter.label->text, "+0");
  StepSeconds(1.5f);
  EXPECT_EQ(counter.label->text, "+3");
  // 4 tiles from before and 3 new ones, out of 10.
  EXPECT_FLOAT_EQ(counter.barProgress->value, 0.7f);
  EXPECT_EQ(whole.alpha, 1);
  StepSeconds(1);
  EXPECT_EQ(whole.alpha, 0);
}

// A flight moves its particles to the missions button, reports its end, and then removes itself.
TEST_F(MissionScreensTest, ParticlesFlyToMissionsButton) {
  OpenMapAfter("Drennos", 9);
  const auto makeFlight = [this]() -> CollectTilesReward& {
    auto& flight = world.NewObject("Flight").Add<CollectTilesReward>();
    flight.objectType = CollectTilesReward::ObjectType::PARTICLE;
    flight.movementMode = CollectTilesReward::MovementMode::GO_TO_MISSIONS_BUTTON;
    flight.particlePrefab = FindTemplate("templates/screens/missions/flying_tile")->Child("Tail");
    flight.pathType = PathKind::STRAIGHT;
    return flight;
  };
  int ended = 0;
  Owner listening;
  CollectTilesReward::OnFinishedMovement.Subscribe(&listening, [&] { ++ended; });
  // No picture has this name, so there is nothing to fly. The end must still be reported at once,
  // or whoever waits for it would be stuck.
  makeFlight().Execute("no_such_tile", "", 9);
  EXPECT_EQ(ended, 1);

  // Held by a Ref, which becomes empty when the flight is destroyed. The last check relies on
  // this.
  const Ref<CollectTilesReward> flight = makeFlight();
  flight->Execute("map_scrap", "", 9);
  const Transform& sparks = (*flight->Object().Children().begin())->Place();
  const vec2 button(BrivoBayWindow::Current()->missions->missionsButton->Place().Position());
  // The particles must start away from the button, or arriving there would prove nothing.
  EXPECT_GT(glm::distance(vec2(sparks.Position()), button), 1);
  ASSERT_TRUE(StepUntil([&] { return ended == 2; }));
  EXPECT_LT(glm::distance(vec2(sparks.Position()), button), 0.01f);
  EXPECT_TRUE(StepUntil([&] { return !flight; }));
}

// The button is first seen on a planet with missions, so that its absence after the change of
// chapter is known to come from the new planet.
TEST_F(MissionScreensTest, HidesButtonOnPlanetWithoutMissions) {
  OpenMapAfter("Vellumor", 0);  // so that the planet is downloaded
  OpenMapAfter("Drennos", 9);
  const HubMissions& missions = *BrivoBayWindow::Current()->missions;
  Manager().ClosePopup(WindowId::MissionsPopup);
  Settle();
  EXPECT_TRUE(missions.ShowingMissionButton());
  Hub().LoadNextChapter("Vellumor");
  AwaitFlow();
  EXPECT_FALSE(missions.ShowingMissionButton());
}

// The crew icons must not be removed and rebuilt when a window opens in front of them.
TEST_F(MissionScreensTest, CrewStaysVisibleWhilePopupOpensAndCloses) {
  Finish("Drennos", 9);
  MissionManager().OnMapFlowPreChecks();
  LoadHub();
  AwaitTable();
  const SceneObject& crew = *BrivoBayWindow::Current()->missions->characterIconInfoContent;
  ASSERT_TRUE(StepUntil([&] { return crew.ChildCount() == 2; }));
  int framesWithout = 0;
  const auto watch = [&](WindowId top) {
    // The condition runs for each frame, so it also serves to count the frames in which an icon is
    // missing, even if just for one.
    return StepUntil([&] {
      framesWithout += !crew.IsActive() || crew.ChildCount() != 2;
      return Top() == top && Manager().IsReady();
    });
  };
  TapOn("Options");
  ASSERT_TRUE(watch(WindowId::OptionsPopup));
  // The key is fed directly and a single frame is run, so that the closing of the popup is watched
  // almost from its start.
  world.Get<Touch>().FeedKey(Touch::ESCAPE);
  Step();
  ASSERT_TRUE(watch(WindowId::BrivoBayMain));
  EXPECT_EQ(framesWithout, 0);
}

// The highlighted entry has to start its Available animation soon after the process ends, and the
// news must then be used up.
TEST_F(MissionScreensTest, HighlightedMissionPulsesInList) {
  OpenMapAfter("Drennos", 9);
  MissionManager().news.newPulsatingMissionId = "ysmerai_2";
  MissionManager().ExecuteMapMissionsProcess(false);
  ASSERT_TRUE(StepUntil([] { return !MissionManager().IsRunningMissionProcess(); }));
  const Animator& entry = *MissionsPopupWindowLogic::Current()->view->FindButton("ysmerai_2")->myAnimator;
  EXPECT_TRUE(StepUntil([&] { return entry.State() == "Available"; }, 1));
  EXPECT_FALSE(MissionManager().HasMapMissionsToShow());
}

// The listener notes the state of the animation at the moment of saving. A check after the event
// would come too late to tell the order.
TEST_F(MissionScreensTest, SavesCompletedMissionAfterItsAnimation) {
  OpenMapAfter("Drennos", 9);
  std::string whenSaved;
  Owner listening;
  MissionButtonController::OnMissionButtonNeedsAnimationProgressSave.Subscribe(
      &listening, [&](const std::string& id) {
        if (id == "ysmerai_1")
          whenSaved = MissionsPopupWindowLogic::Current()->view->FindButton(id)->myAnimator->State();
      });
  BrivoBayWindow::Current()->missions->ShowMissionsPopup(false);
  ASSERT_TRUE(StepUntil([&] { return !whenSaved.empty(); }));
  EXPECT_EQ(whenSaved, "Complete") << "must be saved at the end of the completion animation";
}

// Two pieces of news follow each other. The list opened for the tiles of the first must already
// show the mission that is announced next, since it stays open behind the dialogue.
TEST_F(MissionScreensTest, TileListShowsMissionThatIsAnnouncedNext) {
  OpenMapAfter("Drennos", 9);
  MissionManager().news.newCollectTileMissionId = "ysmerai_1";
  MissionManager().news.newCollectTileSpriteName = "map_scrap";
  MissionManager().news.newActiveMissionId = "ysmerai_2";
  MissionManager().ExecuteMapMissionsProcess(false);
  Await(WindowId::CharacterDialoguePopup);
  ASSERT_TRUE(Manager().IsOpen(WindowId::MissionsPopup));
  const SceneObject& row = *MissionsPopupWindowLogic::Current()->GetMissionButtonGameObject("ysmerai_2");
  EXPECT_EQ(row.Find<CanvasGroup>()->alpha, 1);
}

class MissionListAfterWinTest : public MissionScreensTest {
 protected:
  // A win leads through one or more dialogues to the list. Each dialogue is given a second before
  // and after it is dismissed, and the loop ends when none follows.
  void OpenList() {
    Win("Drennos", 8);
    LoadHub();
    Await(WindowId::CharacterDialoguePopup);
    while (Top() == WindowId::CharacterDialoguePopup) StepSeconds(1), PressEscape(), StepSeconds(1);
    Await(WindowId::MissionsPopup);
  }
};

// The list stays open until the player closes it, even for 10 seconds, and the next level is
// offered only after that.
TEST_F(MissionListAfterWinTest, ClosesBeforeNextLevelIsOffered) {
  OpenList();
  StepSeconds(10);
  EXPECT_EQ(Top(), WindowId::MissionsPopup);
  PressEscape();
  EXPECT_TRUE(StepUntil([] { return Top() == WindowId::LevelInfoPopup; }, 3));
}

// Needs an open screen, because only then does the map stay loaded until its last frame has been captured.
TEST_F(MissionListAfterWinTest, OffersNoLevelIfPlayerGoesBack) {
  OpenScreen();
  OpenList();
  // The button does not react while a window is still opening, so an earlier tap would be lost.
  StepUntil([] { return BrivoBayWindow::Current()->backButton->IsInteractable(); });
  Tap(*BrivoBayWindow::Current()->backButton);
  AwaitTable();
  EXPECT_EQ(Top(), WindowId::BrivoBayMain);
}

// If the reopened list counted as closed while the previous one closes, the next level would be offered
// behind it.
TEST_F(MissionScreensTest, ReopenedListCountsAsShownWhilePreviousCloses) {
  OpenMapAfter("Drennos", 9);
  HubMissions& missions = *BrivoBayWindow::Current()->missions;
  missions.ShowMissionsPopup(false);
  Await(WindowId::MissionsPopup);
  // No frame runs between closing and showing, so the old list is still on its way out when the
  // new one is requested.
  missions.CloseMissionsPopup(false);
  missions.ShowMissionsPopup(true);
  int framesWithout = 0;
  ASSERT_TRUE(StepUntil([&] {
    framesWithout += !missions.ShowingMissionsPopup();
    return missions.ShowingMissionsPopup() && Top() == WindowId::MissionsPopup && Manager().IsReady();
  }));
  EXPECT_EQ(framesWithout, 0);
}

// If input weren't locked after the tap, another window could open in front of the rewards, or behind the
// list that follows them.
TEST_F(MissionScreensTest, NoOtherWindowOpensBeforeRewards) {
  // Collecting a mission leads from the list through the flying rewards to the progress popup.
  OpenMapAfter("Drennos", 9);
  BrivoBayWindow::Current()->missions->ShowMissionsPopup(false);
  Await(WindowId::MissionsPopup);
  ASSERT_TRUE(StepUntil([] { return Shows("Collect"); }));
  StepSeconds(2);
  TapOn("ysmerai_1");
  bool hasOpened = false, isMapFree = false;
  ASSERT_TRUE(StepUntil([&] {
    // Tries to open the locked memory window in each frame in which its button can be pressed.
    if (const auto discs = WhereToPress(world, "Counters/Discs")) Tap(*discs->button);
    hasOpened |= Manager().IsOpen(WindowId::MemoryLockedPopup);
    // The background is open while the rewards are shown, and the map must be locked for all of
    // that time.
    isMapFree |= Manager().IsOpen(WindowId::BackgroundPopup) && !MapController::Current()->IsInputLock();
    return Top() == WindowId::CharacterProgressPopup;
  }));
  EXPECT_FALSE(hasOpened);
  EXPECT_FALSE(isMapFree);
}

// The list covers the lower part of the screen, so the map is raised until the next pin is above
// it. Index 9 is the pin of level 10.
TEST_F(MissionScreensTest, MapMovesUpToKeepNextPinVisible) {
  OpenMapAfter("Drennos", 9);
  const MapController& map = *MapController::Current();
  const Transform& pin = map.pathDrawer->GetBaseFromLevelIndex(9)->Place();
  HubMissions& missions = *BrivoBayWindow::Current()->missions;
  missions.ShowMissionsPopup(false);
  Await(WindowId::MissionsPopup);

  const SceneObject& list = *MissionsPopupWindowLogic::Current()->view->expandableBackground;
  list.Rect()->SetSizeDelta({520, 456});  // as high as with many missions
  StepSeconds(1);
  vec3 corners[4];
  list.Rect()->WorldCorners(corners);
  // The list and the map are seen by different cameras. Viewport coordinates make the two heights
  // comparable.
  const float edge = list.FindInParents<Canvas>()->ViewedBy().WorldToViewport(corners[1]).y;
  // Makes sure that the list is high enough for the next check to mean something.
  EXPECT_GT(edge, 0.4f);
  EXPECT_GT(map.cameraMap->WorldToViewport(pin.Position()).y, edge);

  missions.CloseMissionsPopup(false);
  // Closing the list must return the map to its normal height.
  EXPECT_TRUE(StepUntil([&] { return map.cameraMap->rise == 0; }));
}

// The rules never offer expert missions, but the list can show them.
TEST_F(MissionScreensTest, ExpertMissionOpensLevelsWithMissingStars) {
  ExpertMission shine;
  shine.id = "shine";
  shine.targetLevelNumbers = {2, 4, 7, 8};
  DataConf::active.missionConf.poolCharacterMission[0].chapters[0].levelMissions[0].expertMissions.push_back(
      shine);
  OpenMapAfter("Drennos", 8);
  // Index 1 is level 2, so one of the four target levels is done, which gives the 25% expected
  // below.
  Card().progression.AddOrUpdateProgression("Drennos", TRACK, 1, 2, 100);
  EXPECT_THAT(Rules().GetActiveMissionsIdForChapterName("Drennos"), testing::ElementsAre("ysmerai_1"));

  // Each tap offers the next target level that still lacks its star, and after level 8 it starts
  // again at level 4. Level 2 is skipped.
  for (const char* level : {"Level 4", "Level 7", "Level 8", "Level 4"}) {
    TapOn("Missions");
    Await(WindowId::MissionsPopup);
    // Puts the expert mission into the open list by hand, since it is not among the active ones.
    MissionsPopupWindowLogic::Current()->view->ConfigurePopUpInfo({Rules().GetMissionData("shine")});
    ASSERT_TRUE(StepUntil([] { return Shows("25%"); }));
    TapOn("shine");
    Await(WindowId::LevelInfoPopup);
    EXPECT_TRUE(Shows(level)) << level;
    PressEscape();
  }
}

// The popup is opened once without parameters and once with a mission that does not exist. It must
// close itself and report this once, so that a flow waiting for it can continue.
TEST_F(MissionScreensTest, ProgressPopupClosesWithoutValidParameters) {
  ExpectError("collectInfo null");
  for (const auto& parameters :
       {std::optional<WindowViewConfiguration>(), {WindowViewConfiguration::With("nobody")}}) {
    int closings = 0;
    // Created anew for each case, so that a case counts its own closings.
    Owner listening;
    CharacterProgressPopupWindowLogic::OnClose.Subscribe(&listening, [&](bool) { ++closings; });
    Open(WindowId::CharacterProgressPopup, parameters);
    EXPECT_EQ(Top(), WindowId::Empty);
    EXPECT_EQ(closings, 1);
  }
}

// The view must be found through its base class, as sections look for the window they belong to.
TEST_F(MissionScreensTest, AlbumSectionContainsCardsOfItsPlanet) {
  SceneObject& page = world.NewObject("Section");
  EXPECT_EQ(page.Find<PopupWindowView>(), nullptr);
  EXPECT_EQ(&page.Add<AlbumPopupWindowView>(), page.Find<PopupWindowView>());
  auto& section = page.Add<AlbumChapterItem>();
  section.chapterText = world.Instantiate(*FindTemplate<Label>("templates/interface/label_title"), &page);
  section.chapterItems =
      world.Instantiate(*FindTemplate("templates/screens/album/AlbumCharacterItemLayoutPlaceholder"), &page);
  // Entry 1 is the second planet of the album, with two cards.
  section.InitComponent(AlbumPopupWindowLogic::LoadData().at(1),
                        *FindTemplate<AlbumCharacterItem>("templates/screens/album/card"));
  EXPECT_EQ(section.chapterText->text, "Vellumor");
  EXPECT_EQ(section.chapterItems->FindAllInTree<AlbumCharacterItem>().size(), 2u);
}

// Pictures become available when their bundle has been downloaded, which here happens because the
// save has reached Vellumor.
TEST_F(MissionScreensTest, LoadsPicturesFromDownloadedBundle) {
  AlbumPictures pictures("Vaskorium");
  EXPECT_FALSE(pictures.IsAvailable());
  pictures.bundle = "loadingscreen/vellumor";
  Finish("Vellumor", 1);
  LoadHub();
  AwaitTable();
  ASSERT_TRUE(StepUntil([&] { return pictures.IsAvailable(); }));

  int taken = 0;
  ExpectError("No se ha podido cargar el portrait de QV_Album_Character_Nobody");
  pictures.Load(MissionManager(), "Vellumor_Loading", [&](const Sprite&) { ++taken; });
  pictures.LoadCharacter(MissionManager(), "Nobody", [&](const Sprite&) { ++taken; });
  ASSERT_TRUE(StepUntil([&] { return taken > 0; }));
  // Gives the missing picture a few more frames. Its callback must not be called at all, so the
  // count stays at 1.
  Step(5);
  EXPECT_EQ(taken, 1);
}

// A missing texture gives an empty result, which the caller can test.
TEST_F(MissionScreensTest, FindsShippedTextures) {
  EXPECT_TRUE(MissionsViewController::GetTextureFromResources("portraits/Ysmerai"));
  EXPECT_FALSE(MissionsViewController::GetTextureFromResources("portraits/Nobody"));
}

}  // namespace

}  // namespace qv
