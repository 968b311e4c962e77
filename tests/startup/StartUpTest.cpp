/*
 * Runs the game's start from the permissions scene to the first window, under conditions such as
 * no connection, a silent server, a full disk or unreadable files. A test sets isOffline,
 * freeSpace, address or a server fault first, because StartGame copies these settings into the
 * restarted world. AwaitWindow then steps until the manager is ready and the window is open. Saved
 * files outlive StartGame, so several tests call it again to see what the next start makes of
 * them.
 */
#include "app/ContentDownloadTest.h"
#include "app/PlayerSave.h"
#include "app/device/AndroidPermissions.h"
#include "app/device/DiskSpacePlugin.h"
#include "app/scenes/LoadingScreen.h"
#include "core/texts/Localization.h"
#include "data/config/DataConf.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/interface/Image.h"
#include "platform/program/Sight.h"
#include "platform/screen/FramePace.h"
#include "platform/services/Permissions.h"
#include "startup/StartUp.h"
#include "startup/scenes/MenuScenes.h"
#include "support/WindowTest.h"

namespace qv {

namespace {

// The fixture of tests that run the whole start-up from the first scene on, with a real web server.
class StartUpTest : public ContentDownloadTest {
 protected:
  StartUpTest() { Debugger::MinimumLevel = LogLevel::Error; }
  // The flag is static, so without this reset the tutorial test would change the start of the
  // tests after it.
  ~StartUpTest() override { StartUp::teachesNewPlayers = false; }

  // Restarts first and loads the scene last, so that the start finds the simulated services
  // already set. Resources and DataConf::active are global and would otherwise carry content from
  // the previous start into this one.
  void StartGame() {
    Restart();
    Resources::All().Clear();
    DataConf::active = {};
    world.Get<Network>().SimulateReach(Reach::LOCAL);
    if (isOffline) world.Get<Connection>().simulatedReach = Reach::NONE;
    world.Get<ServiceSettings>().Set("contentServer", address);
    world.Get<Device>().simulatedFreeSpace = freeSpace;
    // Counts each question and always answers yes, since the count is above zero once it has been
    // raised.
    world.Get<Permissions>().simulatedPlayer = [this](auto&) { return ++questions > 0; };
    world.LoadScene(GameNames::PERMISSIONS_SCENE);
  }

  void AwaitWindow(WindowId window = WindowId::HomeMain) {
    Await(QVManager::IsReady);
    StepUntil([&] { return IsOpen(window); }, 5);
  }
  // A missing WindowManager counts as a closed window, so this can be polled while no scene has
  // one yet.
  static bool IsOpen(WindowId window) {
    return WindowManager::Current() && WindowManager::Current()->IsOpen(window);
  }

  int questions = 0;
};

TEST_F(StartUpTest, EveryStartLeadsHomeAndAsksOnce) {
  int starts = 0;
  for (const bool offline : {true, true, false, false}) {
    isOffline = offline;
    StartGame();
    AwaitWindow();
    // Boot times run from 1 to 4 over the loop, while the coins stay at 50; a second grant would
    // make them 100.
    EXPECT_EQ(PlayerSave::Card().user.GetBootTimes(), ++starts);
    EXPECT_EQ(PlayerSave::Card().IsFirst(), starts == 1);
    EXPECT_EQ(PlayerSave::Card().currency.GetSoftCoins(), 50)
        << "the initial coins must be granted only once";
  }
  // StartGame doesn't reset the counter, so this covers all four starts.
  EXPECT_EQ(questions, 1);
  EXPECT_TRUE(AndroidPermissions::NotificationsGranted());

  StepSeconds(2);
  EXPECT_TRUE(world.Get<FramePace>().calm.IsHeld()) << "the frame rate must drop on an idle title screen";
}

TEST_F(StartUpTest, ShowsPublishedContentEvenAfterOfflineRestart) {
  Edit("Json/Configuration.json", [](Json& json) {
    json["version"] = 100;
    json["settings"]["MaxLives"] = 6;
  });
  // MaxLives is 7 here but 6 in the configuration above, so the lives checked below show which of
  // the two wins.
  server.Write(
      "Pelmar/Resources.json",
      R"({"more": {"uid": "more", "item_class": "value", "minVersion": "1.0", "settings.MaxLives": "7"}})");
  server.Write("Translation/TranslationVersion.txt", "100");
  server.Write("Translation/translations.csv", "KEY,Source,English\nhalvix_website,x,x\nplay,x,Onward\n");
  // The second start has no connection, so the text and the lives must come from what the first
  // one stored.
  for (const bool offline : {false, true}) {
    isOffline = offline;
    StartGame();
    AwaitWindow();
    Step();
    EXPECT_FALSE(FindByNameOrText(world, "Onward").empty());
    EXPECT_EQ(PlayerSave::Card().health.Lives(), 7)
        << "new players must get the number of lives from the server";
  }
}

TEST_F(StartUpTest, StartUnlocksPlanetIfPreviousIsFinished) {
  isOffline = true;
  // Returns whether Vellumor was open right after the start, before it adds any wins. Each result
  // therefore shows the effect of the save made by the call before it.
  const auto isOpenWithLeft = [this](int levelsToWin) {
    StartGame();
    AwaitWindow();
    auto& progress = PlayerSave::Card().progression;
    const bool isOpen = !progress.IsLockedProgression("Vellumor", SaveGame::MAIN_TRACK);
    const int levelsWon = DataConf::active.progression.GetNodeCount("Drennos") - levelsToWin;
    for (int level = 0; level < levelsWon; ++level)
      progress.AddOrUpdateProgression("Drennos", SaveGame::MAIN_TRACK, level, 1, 10);
    QVManager::Instance()->SaveGame(true);
    return isOpen;
  };
  // The first call sees a new player and saves all levels but one. The second still finds that one
  // missing, then wins everything. Only the third starts with Drennos finished.
  EXPECT_FALSE(isOpenWithLeft(1));
  EXPECT_FALSE(isOpenWithLeft(0));
  EXPECT_TRUE(isOpenWithLeft(0));
}

TEST_F(StartUpTest, SilentServerKeepsSplashForTenSeconds) {
  SetServerFault([](auto&, Reply& reply) { reply.manner = Reply::SILENT; });
  StartGame();
  // Two limits enclose the wait: the splash scene must still be there after 9 seconds of real
  // time, and home must be reached before 22.
  Await([&] { return world.clock.realTime > 9; });
  EXPECT_EQ(world.ActiveScene().name, GameNames::SPLASH_SCENE);
  EXPECT_NE(world.FindNamed("Studio"), nullptr);
  AwaitWindow();
  EXPECT_LT(world.clock.realTime, 22);
}

TEST_F(StartUpTest, FullDiskShowsMessageUntilThereIsSpace) {
  freeSpace = 1000;
  StartGame();
  for (int reading = 0; reading < 3; ++reading) {
    StepSeconds(5);
    EXPECT_EQ(world.ActiveScene().name, GameNames::SPLASH_SCENE);
    EXPECT_TRUE(IsOpen(WindowId::DialogOkPopup));
    EXPECT_FALSE(QVManager::IsReady());
    // Space is raised before the third message is closed, so that the check that follows finds
    // enough. After the first two closings the message must come back within 5 seconds.
    if (reading == 2) world.Get<Device>().simulatedFreeSpace = 3 << 20;
    WindowManager::Current()->ClosePopup(WindowId::DialogOkPopup);
  }
  AwaitWindow();
}

TEST_F(StartUpTest, ReportsFailedSavesAndRetriesThem) {
  const std::string saved = "Json/SaveGame.json", inTheWay = saved + ".unfinished";
  isOffline = true;
  StartGame();
  AwaitWindow();
  // Waits for a message with this text, closes it and makes sure that no other one follows within
  // 2 seconds.
  const auto read = [&](const char* title) {
    StepUntil([&] { return IsOpen(WindowId::DialogOkPopup) && WindowManager::Current()->IsReady(); }, 10);
    EXPECT_FALSE(FindByNameOrText(world, title).empty()) << title;
    WindowManager::Current()->ClosePopup(WindowId::DialogOkPopup);
    StepSeconds(2);
    EXPECT_FALSE(IsOpen(WindowId::DialogOkPopup));
  };
  ExpectError("Cannot write \"Json/SaveGame.json\"");
  // A folder with the name of the unfinished file makes the write fail, while the finished save
  // keeps its own name.
  Files::Data().MakeFolder(inTheWay);
  PlayerSave::Card().currency.AddSoftCoins(50);
  QVManager::Instance()->SaveGame(true);
  EXPECT_FALSE(PlayerSave::Card().IsSaved());
  read("Not saved yet");
  PlayerSave::Card().currency.AddSoftCoins(50);
  QVManager::Instance()->SaveGame(true);
  // The second save fails as well, but the player has already been told.
  StepSeconds(20);
  EXPECT_FALSE(IsOpen(WindowId::DialogOkPopup)) << "the message must not be repeated";
  WindowManager::Current()->NavigateTo(WindowId::DialogPopup,
                                       WindowViewConfiguration::In(WindowContext::Dialog_QuitApp));
  StepSeconds(2);
  EXPECT_FALSE(FindByNameOrText(world, "Your latest progress is not saved yet. It would be lost.").empty());
  WindowManager::Current()->ClosePopup(WindowId::DialogPopup);
  // No further SaveGame call follows, so the message and the saved state must come from a retry.
  Files::Data().Remove(inTheWay);
  read("All saved");
  EXPECT_TRUE(PlayerSave::Card().IsSaved());
  // The 50 initial coins and two additions of 50 make 150, so the file holds the latest state and
  // not that of the first failed save.
  EXPECT_NE(Files::Data().Read(saved).value_or("").find("\"softCoins\":150"), std::string::npos);
  StepSeconds(20);
  EXPECT_FALSE(IsOpen(WindowId::DialogOkPopup));

  // The next write goes to a device that is always full.
  std::filesystem::create_symlink("/dev/full", Files::Data().Folder() / inTheWay);
  // The link opens, but each write to it fails for lack of space. Nothing here removes it, so the
  // second message shows that the retry gets past it unaided.
  QVManager::Instance()->SaveGame(true);
  read("No room left");
  read("All saved");
}

TEST_F(StartUpTest, UnreadableSaveOrIndexEndsStart) {
  isOffline = true;
  for (const std::string name : {"Levels", "SaveGame"}) {
    const std::filesystem::path file = Files::Data().Folder() / "Json" / (name + ".json");
    std::filesystem::create_directories(file.parent_path());
    // A link to itself exists but can't be opened, which makes the file unreadable rather than
    // missing. A missing file would just look like a new player's.
    std::filesystem::create_symlink(file, file);
    ExpectError("Cannot read \"Json/" + name + ".json\"");
    StartGame();
    StepUntil([&] { return world.IsQuitRequested(); }, 5);
    EXPECT_FALSE(QVManager::IsReady());
    Restart();
    // The link must still be there after the quit: a start that can't read a file must not replace
    // it.
    EXPECT_TRUE(std::filesystem::is_symlink(file));
    std::filesystem::remove(file);
  }
  EXPECT_EQ(questions, 3) << "expected one question about notifications and one message per unreadable file";
}

TEST_F(StartUpTest, ReportsMissingSpaceForSecondPlanet) {
  address = "../server/qvpb/";
  freeSpace = 3 << 20;
  StartGame();
  AwaitWindow();
  PlayerSave::Card().user.SetCurrentMap("Vellumor");
  // The sizes add up to 3 + 40 = 43, the number in the expected message, while the disk has room
  // for only 3 MB.
  DataConf::active.assetBundles.bundlesToDownload = {{"maps/vellumor", 3}, {"sounds/vellumor", 40}};
  BundlesController::Current()->AutoLoadBundles();
  AwaitWindow(WindowId::DialogOkPopup);
  StepSeconds(1);
  EXPECT_FALSE(
      FindByNameOrText(world, "The next planet needs 43 MB on the disk. Free some space and try again.")
          .empty());
  // Changing the scene takes the message away. It must then return, because the bundles are still
  // queued.
  world.LoadScene(GameNames::MAIN_SCENE);
  Step();
  EXPECT_FALSE(IsOpen(WindowId::DialogOkPopup));
  AwaitWindow(WindowId::DialogOkPopup);
  EXPECT_FALSE(BundlesController::Current()->IsQueueEmpty());
}

TEST_F(StartUpTest, UnansweredPermissionDialogDoesNotBlockStart) {
  isOffline = true;
  StartGame();
  world.Get<Permissions>().conduct = SimulatedService::NEVER_ANSWERS;
  // The limit covers the whole start, since this doesn't wait for the manager to be ready first,
  // as AwaitWindow does.
  StepUntil([] { return IsOpen(WindowId::HomeMain); }, 6);
  EXPECT_FALSE(Preferences::All().Exists(AndroidPermissions::NOTIFICATIONS_KEY))
      << "an unanswered question must be asked again at the next start";
}

TEST_F(StartUpTest, NewPlayerGetsTutorialIfReadyBeforeSplash) {
  isOffline = true;
  StartUp::teachesNewPlayers = true;
  StartGame();
  world.Get<Permissions>().conduct = SimulatedService::NEVER_ANSWERS;
  StepUntil(QVManager::IsReady, 2);
  // The unanswered question holds the game in the permissions scene while loading finishes. If
  // another scene were active here, the rest would test a different order of events, so the test
  // stops.
  ASSERT_EQ(world.ActiveScene().name, GameNames::PERMISSIONS_SCENE);
  StepUntil([&] { return world.ActiveScene().name == GameNames::BRIVOBAY_SCENE_FTUE; }, 8);
}

TEST_F(StartUpTest, HomeEntersMenuStateOnlyOnRequest) {
  isOffline = true;
  StartGame();
  AwaitWindow();
  const FSM& machine = *MainFSM::Instance()->Object().Find<FSM>();
  EXPECT_FALSE(machine.HasState());
  MainFSM::Instance()->ChangeStateToMenu();
  EXPECT_TRUE(machine.HasState());
}

TEST_F(StartUpTest, FolderSizeIncludesOnlyItsSubfolders) {
  Files::Data().Write("Cache/a", "123");
  Files::Data().Write("Cache/deep/b", "45");
  Files::Data().Write("Cache2/c", "6");
  // 3 bytes in the folder and 2 in its subfolder make 5. Cache2 only shares the first letters of
  // the name and must not count.
  EXPECT_EQ(DiskSpacePlugin::FolderSize("Cache"), 5u);
  EXPECT_EQ(DiskSpacePlugin::FolderSize("Missing"), 0u);
}

TEST_F(StartUpTest, QuitsWithMessageIfSaveFolderIsUnavailable) {
  StartGame();
  const std::filesystem::path usual = Files::Data().Folder();
  // /dev/null is not a folder, so nothing can be created below it. The usual folder is set again
  // before the test ends.
  Files::Data().SetFolder("/dev/null/quorvane");
  StepUntil([&] { return world.IsQuitRequested(); }, 1);
  Files::Data().SetFolder(usual);
  EXPECT_EQ(questions, 1);
}

TEST_F(StartUpTest, SaveWithoutAgeOpensAgeGate) {
  isOffline = true;
  StartGame();
  AwaitWindow();
  PlayerSave::Card().user.SetAge(0);
  Preferences::All().SetInt("AcceptedTerms", 1);
  StartGame();
  AwaitWindow(WindowId::AgeConfirmMain);
  StepSeconds(0.5f);
  const auto type = [&](std::string_view keys) {
    for (const char key : keys) {
      world.Get<Touch>().FeedKey(key);
      Step();
    }
  };
  // Enter does nothing in the empty field, the fourth digit is dropped, and 123 is refused as an
  // age. One backspace then leaves 12, which is accepted.
  type("\r1234\r");
  EXPECT_FALSE(FindByNameOrText(world, "123").empty());
  EXPECT_FALSE(LoadingScreen::isInstanced());
  type("\b\r");
  AwaitWindow();
  EXPECT_EQ(PlayerSave::Card().user.GetAge(), 12);
}

TEST_F(StartUpTest, LoadingScreenUsesBundleOfSecondPlanet) {
  address = "../server/qvpb/";
  StartGame();
  AwaitWindow();
  PlayerSave::Card().user.SetCurrentMap("Vellumor");
  BundlesController::Current()->AutoLoadBundles();
  // The queue must be empty before the loading image is updated, since the sprites checked below
  // belong to the second planet.
  StepUntil([] { return BundlesController::Current()->IsQueueEmpty(); });
  QVManager::Instance()->UpdateLoadingImageBackgroud(false);
  const LoadingScreen& screen = *LoadingScreen::Instance();
  EXPECT_TRUE(screen.LoadingImage->sprite->path.ends_with("Vellumor_Loading"));
  EXPECT_NE(screen.KR6Transform->FindInTree<SpriteRenderer>(Search::ALL)->sprite->path.find("J6W3"),
            std::string::npos);
}

}  // namespace

}  // namespace qv
