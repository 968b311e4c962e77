/*
 * Checks how scenes replace each other: through the loading screen, through splashes and directly.
 * Tests write events into one shared text as they happen and compare it at the end, which verifies
 * their order as well as their number. The remaining tests cover the title screen's links and the
 * gem counters.
 */
#include "app/PlayerSave.h"
#include "app/scenes/LoadingScreen.h"
#include "app/scenes/SceneManager.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "economy/belongings/CurrencyController.h"
#include "platform/animate/Animator.h"
#include "platform/content/Template.h"
#include "platform/draw/Sprite.h"
#include "platform/interface/Image.h"
#include "platform/services/Permissions.h"
#include "platform/services/ServiceSettings.h"
#include "screens/home/SmallControls.h"
#include "startup/ShortCut.h"
#include "startup/scenes/LaunchSplash.h"
#include "startup/scenes/SplashesLauncher.h"
#include "support/WindowTest.h"

namespace qv {

namespace {

// The fixture of tests for scene changes. The game has started and shows its title.
class ScenesTest : public WindowTest {
 protected:
  ScenesTest() {
    ShortCut::ToScene(GameNames::MAIN_SCENE);
    StepUntil(WindowManager::Current);
    Settle();
  }
  // The configuration is static, so it would otherwise carry over into the next test.
  ~ScenesTest() override { DataConf::active = {}; }

  void AwaitLoadingScreenEnd() {
    StepUntil([] { return !LoadingScreen::isInstanced(); });
  }
  // Appends the word and a space whenever the event is raised. Only the pointer is kept, so pass a
  // literal.
  void Note(Event<>& event, const char* what) {
    event.Subscribe(&listener, [=, this] { story += Format("{} ", what); });
  }

  Owner listener;
  std::string story;
};

TEST_F(ScenesTest, SceneChangeClosesPopupsAndRespectsMinimumTime) {
  Press("Options");
  Press("About");
  Manager().OnWindowPreHide.Subscribe(&listener,
                                      [&](Window& window, auto...) { story += window.Name() + " "; });
  world.onSceneLoaded.Subscribe(&listener, [&](Scene& scene, LoadMode) { story += scene.name + " "; });
  Note(LoadingScreen::OnStart, "start");
  Note(LoadingScreen::OnStartVanishing, "vanishing");
  Note(LoadingScreen::OnEndedLoadingScreen, "end");
  // With the game clock stopped, the change can only go on if the loading screen counts real time.
  // At the end the scale must be back at 1.
  world.clock.timeScale = 0;

  LoadingScreen& screen = *LoadingScreen::Instance();
  screen.minLoadingTime = 2;
  EXPECT_TRUE(screen.LoadScene("cast"));
  StepUntil([&] { return world.FindScene(GameNames::GAME_EMPTY); });
  const double emptied = world.clock.realTime;
  Step();
  // A change is already running, so this request must be refused and "cast" remains the target.
  EXPECT_FALSE(screen.LoadScene("pieces"));
  StepUntil([&] { return world.FindScene("cast"); });
  // The empty scene stays for the minimum loading time of 2 seconds, although the target is ready
  // sooner.
  EXPECT_NEAR(world.clock.realTime - emptied, 2, 0.1);
  AwaitLoadingScreenEnd();
  // The popups close from the top down, then the home window, and only then is the empty scene
  // loaded.
  EXPECT_EQ(story, "start AboutPopup OptionsPopup HomeMain 9_Empty cast vanishing end ");
  EXPECT_EQ(world.clock.timeScale, 1);
}

TEST_F(ScenesTest, LoadingScreenBlocksKeysAndTouches) {
  LoadingScreen::Instance()->LoadScene(GameNames::MAIN_SCENE);
  LoadingScreen::Instance()->postLoadDelay = 3;
  Note(LoadingScreen::OnStartVanishing, "there");
  // From here on the home window is back on top, so only the loading screen can keep the key and
  // the button from working.
  StepUntil([&] { return !story.empty(); });
  Settle();
  PressEscape();
  Press("Options");
  EXPECT_EQ(Top(), WindowId::HomeMain);
  AwaitLoadingScreenEnd();
  PressEscape();
  EXPECT_EQ(Top(), WindowId::DialogPopup);
}

TEST_F(ScenesTest, MissingSceneLeadsHomeAndAllowsNextChange) {
  ExpectError("nowhere");
  LoadingScreen::Instance()->LoadScene("nowhere");
  Subscription once = LoadingScreen::OnEndedLoadingScreen.Subscribe(&listener, [&] {
    // Ends the subscription first, since the second change raises the same event and would
    // otherwise start yet another one.
    once.End();
    EXPECT_EQ(world.ActiveScene().name, GameNames::MAIN_SCENE);
    // Must succeed from inside the event, so the loading screen has to be free for a new change
    // before it announces the end.
    EXPECT_TRUE(LoadingScreen::Instance()->LoadScene("cast"));
  });
  AwaitLoadingScreenEnd();
  EXPECT_EQ(world.ActiveScene().name, "cast");
}

TEST_F(ScenesTest, RevealsLevelOnceReadyAndTracksScenes) {
  const SceneManager& tracker = *QVManager::Instance()->sceneManager;
  EXPECT_EQ(tracker.ActiveScene(), SceneEnum::Main);
  Note(LoadingScreen::OnLevelRequested, "sounds");
  BlackBoard& board = *BlackBoard::Instance();
  board.chapterName = "Drennos";
  board.levelNumber = 2;
  for (const bool isRestart : {false, true}) {
    board.isRestart = isRestart;
    LoadingScreen::Instance()->LoadScene(GameNames::GAME_SCENE);
    AwaitLoadingScreenEnd();
    EXPECT_TRUE(world.Find<IUnfinishedScene>()->CanBeShown());
    EXPECT_TRUE(tracker.IsGameLoaded());
    EXPECT_EQ(tracker.SecondScene(), SceneEnum::GameUi);
  }
  // The level was loaded twice, but a restart doesn't raise OnLevelRequested, so the word appears
  // once.
  EXPECT_EQ(story, "sounds ");
  world.LoadScene("cast", LoadMode::ADDITIVE);
  Step(2);
  EXPECT_TRUE(tracker.IsMapLoaded() && tracker.IsGameLoaded());
  world.UnloadScene("cast");
  // The tracker doesn't go back to GameUi when the scene added last is unloaded.
  EXPECT_EQ(tracker.SecondScene(), SceneEnum::None);
}

TEST_F(ScenesTest, AnimationWaitsForLoadingScreenOrOneSecond) {
  for (const bool isCovered : {false, true}) {
    if (isCovered) LoadingScreen::Instance()->LoadScene("cast");
    SceneObject& robot = world.Instantiate(*FindTemplate("templates/puppets/KR6"));
    // The change to "cast" would otherwise destroy the robot before its animation starts.
    world.KeepAcrossScenes(robot);
    robot.Add<TriggerOnLoadedScreen>().trigger = "Doze";
    const double start = world.clock.gameTime;
    StepUntil([&] { return robot.Find<Animator>()->IsIn("Doze"); });
    EXPECT_FALSE(LoadingScreen::isInstanced());
    if (!isCovered) EXPECT_NEAR(world.clock.gameTime - start, 1, 0.1);
  }
}

TEST_F(ScenesTest, SplashesUseConfiguredTimesUnlessSkipped) {
  struct Case {
    bool isCustom, maySkip;
    float seconds;
  };
  // The times are for two splashes. With their own transition times they take 4 seconds longer in
  // all, 10.1 instead of 6.1. The same touch is sent in each case, but it may only shorten the
  // last one.
  for (const Case each : {Case{false, false, 6.1f}, {true, false, 10.1f}, {false, true, 0.1f}}) {
    auto& launcher = world.NewObject("Splashes").Add<SplashesLauncher>();
    launcher.splashes.assign(2, {.customAlphaTransitionTime = 2});
    launcher.isCustomForEachSplash = each.isCustom;
    launcher.isPossibleToSkipSplashes = each.maySkip;
    launcher.nextLevelName = GameNames::GAME_EMPTY;
    // Becomes empty when the launcher is destroyed, which is how the test recognises the end.
    const Ref<Component> running = launcher;
    const double start = world.clock.gameTime;
    Step();
    world.Get<Touch>().Feed(Touch::Action::DOWN, {270, 900});
    world.Get<Touch>().Feed(Touch::Action::UP, {270, 900});
    StepUntil([&] { return !running; });
    EXPECT_NEAR(world.clock.gameTime - start, each.seconds, 0.2);
  }
}

TEST_F(ScenesTest, AnimatedSplashLoadsNextSceneAfterLastPicture) {
  SceneObject& object = world.NewObject("Splash");
  const Ref<LaunchSplash> splash = object.Add<LaunchSplash>();
  splash->myAnimator = object.Add<Animator>();
  splash->splashImage = object.Add<Image>();
  splash->textures = {Resources::All().Find<Sprite>("splash/studio"),
                      Resources::All().Find<Sprite>("home/logo")};
  splash->nextSceneName = "cast";
  // Loops over a copy, because the splash and its own list may be gone once the last picture has
  // ended.
  for (const Sprite* picture : std::vector(splash->textures)) {
    Step();
    EXPECT_EQ(splash->splashImage->sprite, picture);
    EXPECT_EQ(world.ActiveScene().name, GameNames::MAIN_SCENE);
    // The test itself makes the calls that mark the end of the fade in and fade out, so no real
    // animation is needed.
    splash->AnimationInEnded();
    StepSeconds(1.1f);
    splash->AnimationOutEnded();
  }
  Step();
  EXPECT_EQ(world.ActiveScene().name, "cast");
  EXPECT_FALSE(splash);
}

TEST_F(ScenesTest, OpensLinksAfterConfirmationUnlessPlayerIsRestricted) {
  int notices = 0;
  // Counts the requests and grants each one, as the count is above 0 by then.
  world.Get<Permissions>().simulatedPlayer = [&](auto&) { return ++notices > 0; };
  Press("Options");
  Press("About");
  EXPECT_TRUE(Shows("Version " + QVManager::Version()));
  Press("Privacy");
  Press("Yes");
  EXPECT_EQ(openedAddresses, std::vector{Localization::Get("halvix_privacy_policy")});
  world.Get<ServiceSettings>().Set("restrictedProfile", "yes");
  Press("Privacy");
  EXPECT_EQ(Top(), WindowId::AboutPopup);
  // The count hasn't risen, so the restricted player was turned away before any request was made.
  EXPECT_EQ(notices, 1);
}

TEST_F(ScenesTest, CountersFollowTheGems) {
  CurrencyController& purse = *QVManager::Instance()->currencyController;
  purse.SetHardCoins(120);
  Label& plain = world.NewObject("Plain").Add<Label>();
  Label& grouped = world.NewObject("Grouped").Add<Label>();
  plain.Object().Add<ItemQuantityText>();
  grouped.Object().Add<CoinsCounterController>();
  Step();
  EXPECT_EQ(plain.text + " " + grouped.text, "120 120");
  purse.SetHardCoins(12000);
  // Read without another step, so both labels must change as soon as the amount does. Only the
  // second one groups the thousands.
  EXPECT_EQ(plain.text + " " + grouped.text, "12000 12,000");
}

}  // namespace

}  // namespace qv
