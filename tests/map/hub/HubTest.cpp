/*
 * Plays through the hub from the table to the maps and back, using the real screens. Most tests
 * first prepare the saved progress, then load the hub and step frames until the table or the map's
 * flow has settled, and finally look at what is visible or where the camera stands. Progress has
 * to be in place before loading, since the hub chooses its planet and the flow from it. Later
 * tests disturb the flow with random input, restarts, other popups and steps that finish at once.
 */
#include "support/HubTest.h"

#include "audio/MasterSoundManager.h"
#include "core/bundles/AssetBundleDownloadManager.h"
#include "core/quality/QualityConfig.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "map/camera/MovePathCameraBehaviour.h"
#include "map/flow/NewsSteps.h"
#include "map/hub/TableHologram.h"
#include "map/planet/CustomActionEnterMapListener.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/screen/FramePace.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/hub/window/Motivator.h"

namespace qv {

namespace {

// ---- At the table ----

TEST_F(HubTest, PagesThroughPlanetsAndOnlyOpensUnlockedOnes) {
  LoadHub();
  AwaitTable();
  EXPECT_TRUE(Shows("DRENNOS") && Shows("0% remembered") && Sees("Go"));
  SavePictures("Hub-Drennos");

  Press("Next");
  AwaitTable();
  EXPECT_TRUE(Shows("Finish Drennos to remember this world.") && !Sees("Go"));
  // Looking at a locked planet already stores it as the current map, which is how the hub can
  // reopen on it later.
  EXPECT_EQ(Card().user.GetCurrentMap(), "Vellumor");
  SavePictures("Hub-Vellumor");

  Press("Next");
  AwaitTable();
  EXPECT_TRUE(Shows("Coming soon") && !Sees("Go"));
  SavePictures("Hub-Vaskorium");

  // The three planets form a ring. From Vaskorium, these presses lead to Drennos, Vaskorium,
  // Vellumor, Vaskorium and Drennos again, without waiting for the table in between.
  for (const char* arrow : {"Next", "Previous", "Previous", "Next", "Next"}) Press(arrow);
  AwaitTable();
  EXPECT_TRUE(Shows("DRENNOS") && Sees("Go")) << "fast paging must end on the right planet";

  Press("Previous");
  AwaitTable();
  LoadHub();
  AwaitTable();
  EXPECT_TRUE(Shows("Coming soon") && !Sees("Go")) << "the hub must reopen on the planet shown last";
}

TEST_F(HubTest, PlanetAppearsDuringFastPaging) {
  LoadHub();
  AwaitTable();
  for (const bool rises : {true, false})
    for (int frames = 1; frames < 12; ++frames) {
      if (rises) {
        Hub().hologram->HideHologram();
        StepSeconds(2);
        Hub().hologram->AppearHologram();
      } else {
        ButtonCalled("Next").Click();
      }
      Step(frames);
      ButtonCalled("Next").Click();
      StepSeconds(0.7f);
      EXPECT_TRUE(Hub().CurrentMemoryData().memoryPlanet->IsActive())
          << (rises ? "rising for " : "springing up for ") << frames;
    }
}

TEST_F(HubTest, SaveBeyondLastLevelOpensNearestOne) {
  // The save claims four more wins than there are levels, so the camera must be limited to the
  // last node. Nodes count from 0, which makes it LastLevel() - 1.
  Win("Drennos", LastLevel() + 4);
  Card().user.SetCurrentMap("Drennos Level 0");
  LoadHub();
  AwaitFlow();
  EXPECT_EQ(Map().Chapter(), "Drennos");
  EXPECT_FLOAT_EQ(Map().moveCameraBehaviour->T_CurrentDistance,
                  DataConf::active.progression.GetNodeDistance("Drennos", LastLevel() - 1));
}

TEST_F(HubTest, MotivatorsAreShownOneAtATime) {
  LoadHub();
  Motivator& motivator = *BrivoBayWindow::Current()->motivator;
  EXPECT_TRUE(motivator.ShowMotivator("Onward", WindowMotivatorsEnum::LeftToRight, "first"));
  // A message is refused while another is still showing, and the caller learns this from the
  // result.
  EXPECT_FALSE(motivator.ShowMotivator("Again", WindowMotivatorsEnum::RightToLeft, "second"));
  StepSeconds(2);
  EXPECT_TRUE(motivator.ShowMotivator("Again", WindowMotivatorsEnum::RightToLeft, "second"));
}

TEST_F(HubTest, MinimalistWindowStaysMinimalist) {
  LoadHub();
  BrivoBayWindow::Current()->Minimalist();
  // Level 3 has node index 2, which is the distance expected below.
  Hub().LockEndNodePosition("Drennos", 3);
  Hub().StartLoadingPlanet("Drennos", true, true);
  AwaitFlow();
  EXPECT_FLOAT_EQ(Map().moveCameraBehaviour->T_CurrentDistance,
                  DataConf::active.progression.GetNodeDistance("Drennos", 2));
  Hub().UnloadCurrentPlanet();
  AwaitTable();
  // Loading and leaving a planet would normally bring these controls back, so they are checked
  // after the whole round trip.
  for (const char* hidden : {"Go", "Back", "Options", "Next", "Counters"})
    EXPECT_FALSE(Sees(hidden)) << hidden;
}

TEST_F(HubTest, KeepsFullFrameRateAtHighestQuality) {
  for (const auto graphics : {QualityConfig::High, QualityConfig::Medium}) {
    // After three seconds without input, the frame rate may drop at medium quality but not at high
    // quality.
    QualityConfig::SetCustomDeviceLevel(graphics);
    LoadHub();
    AwaitTable();
    StepSeconds(3);
    EXPECT_EQ(world.Get<FramePace>().IsIdling(), graphics == QualityConfig::Medium);
  }
}

TEST_F(HubTest, SavesPowerWhileNothingMoves) {
  // Reads whether power saving is currently allowed; the steps below switch it on and off by
  // starting and ending movement.
  const auto isCalm = [this] { return world.Get<FramePace>().calm.IsHeld(); };
  LoadHub();
  AwaitTable();
  StepSeconds(1);
  EXPECT_TRUE(isCalm());

  Manager().NavigateTo(WindowId::MessagesPopup);
  Step(3);
  EXPECT_FALSE(isCalm()) << "an opening popup must prevent power saving";
  Settle();
  StepSeconds(1);
  EXPECT_TRUE(isCalm());

  SceneObject& star = world.NewObject("Star");
  // This animation keeps running until the end of the test, so the later calm checks also cover
  // it.
  ScaleTo(star, 2, 0.5f).PingPong();
  Step();
  EXPECT_TRUE(isCalm()) << "an endless animation must not prevent power saving";
  MoveTo(star, {1, 0, 0}, 0.5f);
  Step();
  EXPECT_FALSE(isCalm()) << "a moving object must prevent power saving";
  // The half-second move has ended by now, which leaves just the endless animation.
  StepSeconds(1);
  EXPECT_TRUE(isCalm());

  PressEscape();
  Settle();
  Press("Go");
  AwaitFlow();
  OpenLevel(1);
  StepSeconds(1);
  EXPECT_TRUE(isCalm()) << "an open popup must not prevent power saving";
}

// ---- Entering and leaving maps ----

class HubWithoutServerTest : public HubTest {
 protected:
  // Switches between the working download URL and a folder below it that does not exist. The
  // working URL is remembered at the first call, before it is changed, so repeated calls do not
  // append "gone/" twice.
  void SetServerReachable(bool isReachable) {
    auto& bundles = AssetBundleDownloadManager::Current();
    if (address.empty()) address = bundles.BaseDownloadingURL();
    bundles.SetSourceAssetBundleURL(isReachable ? address : address + "gone/");
  }
  std::string address;
};

TEST_F(HubWithoutServerTest, FailedMapDownloadCanBeRetried) {
  StepSeconds(1);
  SetServerReachable(false);
  // A win on Vellumor makes the hub open there, and that planet has to be downloaded.
  Win("Vellumor", 1);
  LoadHub();
  StepUntil([] { return Top() == WindowId::DialogOkPopup; });
  Settle();
  EXPECT_TRUE(Shows("No signal"));
  Press("OK");
  AwaitTable();
  // After a failure the table offers Retry in place of Go, and Go returns once the download has
  // succeeded.
  EXPECT_TRUE(Sees("Retry") && !Sees("Go"));
  SavePictures("Hub-Failed");

  SetServerReachable(true);
  Press("Retry");
  AwaitTable();
  Press("Go");
  AwaitFlow();
  EXPECT_EQ(Map().Chapter(), "Vellumor");
  ExpectFreeMap();
}

TEST_F(HubTest, ReenteringMapsLeavesNoObjectsBehind) {
  Finish("Vellumor", 2);
  LoadHub();
  AwaitTable();
  std::string first;
  for (int round = 0; round < 3; ++round) {
    Press("Go");
    AwaitFlow();
    Press("Back");
    AwaitTable();
    // The baseline is taken after the first round, so that objects which the first visit creates
    // for good do not count. The two further rounds must add nothing.
    if (round == 0) first = world.Describe();
  }
  EXPECT_EQ(world.Describe(), first);
}

TEST_F(HubTest, TransitionToNextPlanetShowsItsGlobe) {
  Finish("Vellumor", 0);
  LoadHub();
  AwaitTable();  // waits until Vellumor has been downloaded
  Press("Previous");
  AwaitTable();
  Press("Go");
  AwaitFlow();
  // The jump starts from Drennos with Vellumor already downloaded, so its globe can be there in
  // the very next frame.
  Hub().LoadNextChapter("Vellumor");
  Step();
  Camera& camera = *Hub().mainCamera;
  const SceneObject& globe = *Hub().CurrentMemoryData().memoryPlanet;
  EXPECT_TRUE(globe.IsActive());
  EXPECT_GT(globe.Place().Scale().x, 1);
  const vec3 seen = camera.WorldToScreen(globe.Place().Position());
  EXPECT_GT(seen.z, 0);
  // 270 is the middle of the 540 pixel wide screen.
  EXPECT_NEAR(seen.x, 270, 50);

  const SceneObject& room = *Hub().room;
  StepSeconds(1.1f);
  EXPECT_TRUE(room.IsActive());
  // The room is still visible after 1.1 seconds and must be gone after about 1.3.
  world.Step(0.2f);
  Step();
  EXPECT_FALSE(room.IsActive()) << "the room must be hidden, as only stars are visible behind the globe";
  EXPECT_GT(camera.WorldToScreen(globe.Place().Position()).z, camera.nearest)
      << "the globe must stay in front of the near plane";

  AwaitFlow();
  EXPECT_EQ(Map().Chapter(), "Vellumor");
  Hub().UnloadCurrentPlanet();
  AwaitTable();
  EXPECT_TRUE(room.IsActive());
}

TEST_F(HubTest, LevelSoundsLoadRightAfterMapSounds) {
  Finish("Vellumor", 1);
  EnterMap();
  MasterSoundManager& sounds = *MasterSoundManager::Instance();
  EXPECT_TRUE(sounds.IsAssetLoaded("VellumorMap"));
  // Both requests come without a frame between them. The later one must win: the board's sounds
  // are loaded and the map's are released, instead of the map's arriving last.
  Hub().PlayPlanetMusic();
  Hub().ForceReloadSoundAssets(SoundLocationType::GAME);
  Step(5);
  EXPECT_TRUE(sounds.IsAssetLoaded("VellumorBoard"));
  EXPECT_FALSE(sounds.IsAssetLoaded("VellumorMap"));
}

// ---- The map's flow ----

class KeyReporter : public Component {
 public:
  // The method is registered by name because the custom action below refers to it by the text
  // "Report".
  static void Describe(ClassDescription& is) { is.Method("Report", &KeyReporter::Report); }
  // Reports the key as completed while the event that called it is still being raised.
  void Report(const std::string& key) { CustomActionEnterMapListener::CallOnActionCompleted(key); }
};

// One case of a return from a won level: where it was won and which popup should be on top once
// the flow has ended.
struct MapReturn {
  const char* chapter;
  int wonLevel;                     // 0 for the last level
  WindowId popup = WindowId::None;  // None for the popup of the next level, or of the gate before it

  // The printed text becomes the name of the test, such as Drennos11, so it has to be unique and
  // free of spaces and punctuation.
  friend void PrintTo(const MapReturn& mapReturn, std::ostream* out) {
    *out << mapReturn.chapter << mapReturn.wonLevel;
  }
};

class MapAfterWinTest : public HubTest, public testing::WithParamInterface<MapReturn> {};

TEST_P(MapAfterWinTest, FlowCompletesDespiteRandomInput) {
  const auto [chapter, number, popup] = GetParam();
  const int wonLevel = number > 0 ? number : LastLevel(chapter);
  const int discs = Card().currency.GetSoftCoins();
  Win(chapter, wonLevel);
  LoadHub();
  StepUntil([] { return Hub().IsFsmInPlanetState(); });

  // The level is the seed, so a failing case receives the same input again when it is repeated.
  Random chance(wonLevel);
  Touch& touch = world.Get<Touch>();
  bool isDown = false;
  vec2 finger(0);
  // Input stops as soon as the flow unlocks the map, or after 1200 frames, so it cannot close the
  // popup that is checked afterwards.
  for (int frame = 0; frame < 1200 && Map().MapFlowInputLock; ++frame, Step()) {
    finger = {chance.Range(0.0f, 540.0f), chance.Range(0.0f, 960.0f)};
    // 0 presses Escape, 1 drags if the finger is down, 6 and above put the finger down or lift it,
    // and the rest leave a frame without input.
    const int action = chance.Range(0, 8);
    if (action == 0) touch.FeedKey(Touch::ESCAPE);
    if (action == 1 && isDown) touch.Feed(Touch::Action::MOVE, finger);
    if (action >= 6) touch.Feed((isDown = !isDown) ? Touch::Action::DOWN : Touch::Action::UP, finger);
  }
  // A finger left down would carry over into the checks that follow.
  if (isDown) touch.Feed(Touch::Action::UP, finger);
  AwaitFlow();

  // Levels are counted from 0 here, so the number of the won level refers to the one after it.
  // After level 11, index 11 is level 12, which has a gate. Behind the last level there is
  // nothing, so those cases name their popup themselves.
  const auto next = LevelDataController::GetCoreMemory(GameLevels::Active(), chapter, wonLevel);
  const WindowId usual = next && next->isBlocked ? WindowId::HeroicMemoryInfoPopup : WindowId::LevelInfoPopup;
  EXPECT_EQ(NameOf(Top()), NameOf(popup == WindowId::None ? usual : popup));
  // The reward of 50 must be granted exactly once, whatever the input interrupted.
  EXPECT_EQ(Card().currency.GetSoftCoins(), discs + 50);
  EXPECT_FALSE(BlackBoard::Instance()->cameFromGame);
  PressEscape();
  ExpectFreeMap();
}

INSTANTIATE_TEST_SUITE_P(Hub, MapAfterWinTest,
                         testing::Values(MapReturn{"Drennos", 1}, MapReturn{"Drennos", 11},
                                         MapReturn{"Drennos", 24}, MapReturn{"Drennos", 29},
                                         MapReturn{"Drennos", 0, WindowId::NextPlanetPopup},
                                         MapReturn{"Vellumor", 0, WindowId::ComingSoonPopup}),
                         testing::PrintToStringParamName());

TEST_F(HubTest, KillDuringFlowGrantsRewardOnce) {
  for (int level = 1; level <= 4; ++level) {
    const int discs = Card().currency.GetSoftCoins();
    Win("Drennos", level);
    LoadHub();
    // The game is stopped 1.1, 2.2, 3.3 and 4.4 seconds after loading, to hit different stages of
    // the flow.
    StepSeconds(level * 1.1f);
    const std::string onDisk = *Files::Data().Read("Json/SaveGame.json");
    Restart();
    // Puts back the file as it was before the restart, so that anything saved during an orderly
    // shutdown is lost, as it would be if the process were killed.
    Files::Data().Write("Json/SaveGame.json", onDisk);
    StartGame();
    LoadHub();
    EXPECT_EQ(Card().currency.GetSoftCoins(), discs + 50) << level;
  }
}

TEST_F(HubTest, InstantEventDoesNotEndWaitForOthers) {
  Win("Drennos", 2);
  LoadHub();
  StepUntil([] { return Hub().IsFsmInPlanetState(); });
  const auto& reporter = world.NewObject("Reporter").Add<KeyReporter>();
  // Quick completes during its own event, whereas Slow has no event and waits for the test. The
  // shared step must not end until both are done.
  Map().AddCustomAction({"Quick", {}, {{reporter.Object(), "Report", 0, "Quick"}}});
  Map().AddCustomAction({"Slow", {}, {}});
  StepSeconds(10);
  EXPECT_EQ(Map().flowManager->WaitingFor(), "MapAnimation");
  CustomActionEnterMapListener::CallOnActionCompleted("Slow");
  AwaitFlow();
}

class EmptyTutorial : public Component, public IMapTutorials {
 public:
  bool HasMapTutorialsToShow() const override { return true; }
  bool IsPlayingTutorial() const override { return false; }
  // Finishes before returning, so the flow hears of the completion while it is still starting the
  // step.
  void ExecuteMapTutorials() override { ++runs, OnFinishRunningTutorials(); }
  int runs = 0;
};

TEST_F(HubTest, SynchronouslyCompletedStepsDoNotStopFlow) {
  // The game's own tutorials have to go first, so that a search for the interface finds the empty
  // one.
  dynamic_cast<Component*>(QVManager::Instance()->Object().Find<IMapTutorials>())->DestroyNow();
  auto& tutorial = QVManager::Instance()->Object().Add<EmptyTutorial>();
  MapController::OnMapFlowPreChecks.Subscribe(&tutorial, [](MapController& map) {
    map.flowManager->InsertAction(*map.tutorialActionPrefab, FlowAction::ClassNamed("MapAnimation"),
                                  FlowActionConfiguration{ClassOf(FlowActionType::SHOW_RATE)}, true, true);
  });
  // The rating popup is rejected, because another popup is still opening when it is requested.
  DataConf::active.settings.rateSettings.minLevel = 1;
  // Opens a popup at the moment the tutorial ends, just before the flow requests the rating popup.
  tutorial.OnFinishRunningTutorials.Subscribe(QVManager::Instance(),
                                              [] { Manager().NavigateTo(WindowId::MessagesPopup); });
  Win("Drennos", 2);
  LoadHub();
  StepUntil([] { return Top() == WindowId::MessagesPopup; });
  StepSeconds(1);
  // Reaching this step shows that the rejected rating popup did not hold up the flow; the next
  // level's popup waits for the messages to close.
  EXPECT_EQ(Map().flowManager->WaitingFor(), "ShowNextLevelInfo");
  PressEscape();
  AwaitFlow();
  EXPECT_EQ(tutorial.runs, 1);
  EXPECT_TRUE(Shows("Level 3"));
}

TEST_F(HubTest, NextLevelIsOfferedAfterLastPopupCloses) {
  Win("Drennos", 2);
  LoadHub();
  Manager().NavigateTo(WindowId::MessagesPopup);
  ASSERT_TRUE(StepUntil([] { return Map().flowManager->WaitingFor() == "ShowNextLevelInfo"; }));
  // Closing a popup that lies above the messages must not trigger the offer, since one popup is
  // still open.
  for (WindowId look : {WindowId::AlbumPopup, WindowId::OptionsPopup}) {
    Open(look);
    PressEscape();
    EXPECT_EQ(Top(), WindowId::MessagesPopup);
  }
  PressEscape();
  AwaitFlow();
  EXPECT_EQ(Top(), WindowId::LevelInfoPopup);
}

}  // namespace

}  // namespace qv
