/*
 * Runs the whole game against a simulated games service that keeps its state in ordinary files, so
 * tests can prepare and check the cloud by reading and writing those files. A typical test boots
 * the game, saves a gem count as a marker, waits for the upload to finish and reads the count back
 * from the cloud file. Setting the service's conduct makes later requests fail or stay unanswered,
 * and restarting the game shows what it makes of the local and cloud saves it finds. Achievements
 * and reminders are checked in the same way, across restarts.
 */
#include <nlohmann/json.hpp>

#include "analytics/funnel/FTUEAnalyticsController.h"
#include "analytics/hub/AnalyticsWrapperController.h"
#include "app/PlayerSave.h"
#include "app/cloud/AchievementController.h"
#include "app/cloud/CloudAndroidFileDownloader.h"
#include "app/cloud/CloudManager.h"
#include "app/cloud/GPGSScreenshotsUtil.h"
#include "app/cloud/QVGPGS.h"
#include "app/device/AndroidPermissions.h"
#include "core/log/Debug.h"
#include "core/log/Debugger.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "economy/belongings/HealthController.h"
#include "map/gates/GatesController.h"
#include "missions/MissionsManager.h"
#include "platform/draw/Picture.h"
#include "platform/services/Connection.h"
#include "platform/services/Notifications.h"
#include "startup/RegisterGame.h"
#include "support/TestWorld.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// The fixture of tests for cloud saves: the whole game, with a player who has signed in before.
class CloudTest : public TestWorld {
 protected:
  using Transfer = CloudAndroidFileDownloader;

  // The preference has to be set before the first launch, because it is what makes the game sign
  // in by itself at the start.
  CloudTest() {
    RegisterGame();
    Debugger::MinimumLevel = LogLevel::Error;
    frameTime = 0.1f;
    Preferences::All().SetInt(QVGPGS::AUTO_LOGIN_KEY, 1);
  }

  // Returns as soon as the manager exists, without waiting for it. Tests use this gap to delete
  // the local save, cut the connection or change the service's conduct before the start has run
  // its course. The configuration is emptied first, so values from the previous run cannot be
  // mistaken for loaded ones.
  void Launch() {
    Restart();
    DataConf::active = {};
    QVManager::Instance();
  }
  void AwaitReady() { StepUntil(QVManager::IsReady, 80); }
  void Boot() {
    Launch();
    AwaitReady();
    Settle();
  }
  // Only waits until no upload is running. It doesn't tell whether the upload succeeded, so tests
  // check the cloud file or the callback afterwards.
  void Settle() {
    StepUntil([] { return !QVManager::Instance()->cloudManager->IsUploading(); }, 130);
  }
  // Starts the save but doesn't wait for the upload. Call Settle before reading the cloud.
  void SaveGems(int gems) {
    PlayerSave::Card().currency.SetHardCoins(gems);
    PlayerSave::Save();
  }
  // Checks Current first, because there may be no window manager yet while the game is starting.
  void AwaitPopup() {
    StepUntil([] {
      return WindowManager::Current() && WindowManager::Current()->IsOpen(WindowId::DataConflictPopup);
    });
  }

  GamesService& Service() { return world.Get<GamesService>(); }
  static int Gems() { return PlayerSave::Card().currency.GetHardCoins(); }
  // A missing file gives the same empty text as an empty one. Use Exists where the difference
  // matters.
  static std::string CloudBytes() { return Files::Data().Read(CLOUD_FILE).value_or(""); }
  // Parsing throws if the cloud holds no readable save, so call this only after a finished upload
  // or PutInCloud.
  static Json CloudSave() { return Json::parse(Transfer::GetString(CloudBytes())); }
  static int CloudGems() { return CloudSave()["currencies"]["hardCoins"]; }
  // The file maps an achievement's id to its progress, and only 100 counts as unlocked. A missing
  // file or id counts as 0, but damaged text makes the parser throw.
  static bool IsUnlocked(const std::string& id) {
    return Json::parse(Files::Data().Read(ACHIEVEMENTS_FILE).value_or("{}")).value(id, 0) == 100;
  }
  // Writes past the service, in the encoding that the downloader reads, so the game learns of the
  // change only when it next reads the cloud.
  static void PutInCloud(const Json& save) {
    Files::Data().Write(CLOUD_FILE, Transfer::GetBytes(save.dump()));
  }
  // Builds on the save already in the cloud, so one must have been uploaded before. The foreign
  // deviceId is enough to make the solver see a conflict.
  static void AnotherDeviceSaves(int gems) {
    Json save = CloudSave();
    save["deviceId"] = "another";
    save["currencies"]["hardCoins"] = gems;
    PutInCloud(save);
  }

  static constexpr const char* CLOUD_FILE = "GamesService/SavedGames/SaveGame.dat";
  static constexpr const char* ACHIEVEMENTS_FILE = "GamesService/achievements.json";
};

TEST_F(CloudTest, StoresTextAsUtf16) {
  // Two bytes per unit, low byte first: ñ is 00F1 and gives F1 00, 記 is 8A18 and gives 18 8A, and
  // the emoji is the surrogate pair D83D DE00, which gives 3D D8 00 DE. With the two bytes of "a"
  // this makes 10. The length is passed because the literal contains zero bytes, which would
  // otherwise end it.
  EXPECT_EQ(Transfer::GetBytes("añ記😀"), std::string("a\0\xF1\0\x18\x8A\x3D\xD8\0\xDE", 10));
  EXPECT_EQ(Transfer::GetString(Transfer::GetBytes("記憶😀記憶")), "記憶😀記憶");
  // Three bytes cannot be a whole number of two-byte units, so the result is empty text.
  EXPECT_EQ(Transfer::GetString("odd"), "");
}

TEST_F(CloudTest, UploadsNewestSaveAndAddsUpPlayedTime) {
  Boot();
  StepSeconds(50);
  // With slow answers, the saves that follow every 0.3 seconds arrive while an earlier upload may
  // still be running. The last of them, 5, must still be the one that ends up in the cloud.
  Service().delay = 1;
  for (int gems = 1; gems <= 5; ++gems) {
    SaveGems(gems);
    StepSeconds(0.3f);
  }
  Settle();
  EXPECT_EQ(CloudGems(), 5);

  Boot();
  EXPECT_FALSE(QVCloudConflictSolver::conflictFound);
  // The 50 seconds were played before the restart, so a count of the new session alone would fall
  // short.
  EXPECT_GT(Json::parse(*Files::Data().Read(CLOUD_FILE + std::string(".json")))["playedTime"].get<int>(), 50);
}

TEST_F(CloudTest, NewInstallationKeepsUnreadableCloudSave) {
  Boot();
  SaveGems(900);
  Settle();
  const std::string before = CloudBytes();
  for (const auto conduct :
       {SimulatedService::FAILS, SimulatedService::LOSES_REPLY, SimulatedService::NEVER_ANSWERS}) {
    Launch();
    // Without a local save, this start looks like a new installation, while the cloud still holds
    // the 900 gems.
    PlayerSave::Card().DeleteSave();
    Owner player;
    // Signs in before the conduct changes, so that signing in succeeds and only the requests after
    // it go wrong. The assertion below confirms this.
    Service().Authenticate(&player, [](bool) {});
    Service().conduct = conduct;
    AwaitReady();
    ASSERT_TRUE(QVGPGS::IsAuthenticated());
    // Even a request that is never answered must have been given up by the time the game is ready.
    EXPECT_FALSE(QVManager::Instance()->cloudManager->IsDownloaderWorking());
    // The service works again, but the game never got to see the cloud save, so its own save with
    // 1 gem must not replace it.
    Service().conduct = SimulatedService::ANSWERS;
    SaveGems(1);
    Settle();
    EXPECT_EQ(CloudBytes(), before) << conduct;
  }
}

TEST_F(CloudTest, SaveStartedOfflineConflictsWithCloud) {
  Boot();
  SaveGems(900);
  Settle();
  Launch();
  PlayerSave::Card().DeleteSave();
  // The game starts with neither a local save nor a connection, so the progress made here knows
  // nothing of the 900 gems in the cloud.
  world.Get<Connection>().simulatedReach = Reach::NONE;
  AwaitReady();
  ASSERT_FALSE(QVGPGS::IsAuthenticated());
  StepSeconds(5);
  SaveGems(1);

  Launch();
  world.Get<Connection>().simulatedReach.reset();
  AwaitPopup();
  // While the popup is open, the cloud save must stay as it was.
  EXPECT_EQ(CloudGems(), 900);
}

TEST_F(CloudTest, ConvertsCloudSaveInOlderFormat) {
  // This save has no version, deviceId or hardCoins, and some of its lists are null. The game must
  // accept all of this and turn the 120 softCoins into gems.
  PutInCloud(Json::parse(R"({
    "user": {"age": 31, "isAdult": true}, "health": {"lives": 2, "timeToRefill": "2024-03-01T20:00:00Z"},
    "currencies": {"softCoins": 120},
    "analytics": {"lastLevelPlaying": 2, "maxLevelPlaying": 2, "overallTierTally": 0, "consecutiveFailCount": 0,
      "levelPlayingTierSlots": null, "levelWinTierSlots": [], "levelsStepTiming": [], "ftueFinished": true,
      "ftueLevelButtonsTimes": [], "ftuePlayButtonsTimes": [], "ftueNextStep": 8},
    "inbox": [], "items": null, "tutorials": null,
    "progression": {"Drennos": [{"name": "coreMemories", "isLocked": false,
                                 "levels": [{"stars": 3, "score": 900}, {"stars": 2, "score": 800}]}]}})"));
  Boot();
  EXPECT_EQ(Gems(), 120);
  // The cloud file is read again here, so this also shows that the converted save was uploaded
  // during the start.
  EXPECT_TRUE(CloudSave().contains("version"));
  EXPECT_EQ(CloudSave()["progression"]["Drennos"][0]["levels"].size(), 2u);
}

TEST_F(CloudTest, NextSaveRecreatesDeletedCloudSave) {
  Boot();
  CloudManager& cloud = *QVManager::Instance()->cloudManager;
  cloud.DeleteSaveGame();
  // Deleting runs in the background: the downloader is busy at once, and the file is gone only
  // after some steps.
  EXPECT_TRUE(cloud.IsDownloaderWorking());
  StepSeconds(1);
  EXPECT_FALSE(Files::Data().Exists(CLOUD_FILE));
  EXPECT_FALSE(cloud.IsDownloaderWorking());
  SaveGems(7);
  Settle();
  EXPECT_EQ(CloudGems(), 7);

  // The developers' downloader returns the local save unchanged, and never counts as synchronised.
  cloud.GenerateCloudDownloaderGlentEditor();
  // Stays without a value if the callback never runs, so the comparison below fails in that case
  // too.
  std::optional<std::string> chosen;
  cloud.LoadSaveGameOnDemand([&](auto text) { chosen = text; });
  StepSeconds(1);
  EXPECT_EQ(chosen, PlayerSave::Card().GetLocalFileContent());
  EXPECT_FALSE(CloudManager::synchronized);
}

TEST_F(CloudTest, FunnelContinuesFromChosenSave) {
  Boot();
  const AnalyticsWrapperController& analytics = *AnalyticsWrapperController::Current();
  // Changes one analytics value in the cloud as if another device had done it, signs in again and
  // settles the resulting conflict in favour of the cloud. The two seconds give the game time to
  // find the conflict before the answer comes, and sign-in reports success only after that.
  const auto take = [&](const char* key, const Json& value) {
    Json save = CloudSave();
    save["deviceId"] = "another";
    save["analytics"][key] = value;
    PutInCloud(save);
    bool isSignedIn = false;
    QVGPGS::LoginAndLoadSavedGameAndAchievements([&](bool success) { isSignedIn = success; });
    StepSeconds(2);
    DataConflict::OnSelectedData(SelectConflictType::CLOUD);
    StepUntil([&] { return isSignedIn; });
  };
  // Continues at the last step but one, so the object for an early step must be missing and the
  // one for a late step must be there.
  take("ftueNextStep", DataConf::active.analytics.ftueConfig.ftueSteps.size() - 2);
  ASSERT_TRUE(analytics.ftueController);
  EXPECT_FALSE(analytics.ftueController->Object().Child("LEVEL_1_START"));
  EXPECT_TRUE(analytics.ftueController->Object().Child("MISSION_1_COMPLETE"));
  take("ftueFinished", true);
  EXPECT_FALSE(analytics.ftueController);
}

TEST_F(CloudTest, SetsAsideDamagedSavesAndKeepsUnknownFormats) {
  ExpectError("SaveGame.dat\" is damaged, renaming it");
  Boot();
  int gems = 7;
  SaveGems(gems);
  Settle();
  std::string aside = CLOUD_FILE + std::string(".damaged");
  // The three kinds of damage are an empty file, an odd number of bytes and a save cut off after
  // 200 bytes. The list is built before the first round, so the last entry is cut from the intact
  // save.
  for (const std::string& damaged : {std::string(), std::string("odd"), CloudBytes().substr(0, 200)}) {
    Files::Data().Write(CLOUD_FILE, damaged);
    Boot();
    // The local save is whole, so the player loses nothing when the cloud copy is set aside.
    EXPECT_EQ(Gems(), gems);
    SaveGems(++gems);
    Settle();
    EXPECT_EQ(CloudGems(), gems);
    EXPECT_EQ(Files::Data().Read(aside), damaged);
    // Earlier damaged files are kept and later ones get a number. After the first round gems is 8,
    // so the next name ends in "-2", and after the second it is 9, which gives "-3".
    aside = CLOUD_FILE + Format(".damaged-{}", gems - 6);
  }

  // An unknown format may be the save of a later version, so it must not be replaced.
  const std::string foreign = Transfer::GetBytes("[1]");
  Files::Data().Write(CLOUD_FILE, foreign);
  Boot();
  EXPECT_EQ(Gems(), gems);
  SaveGems(1);
  Settle();
  EXPECT_EQ(CloudBytes(), foreign);
}

TEST_F(CloudTest, KeepsSaveRepairedByAnotherDevice) {
  Boot();
  SaveGems(7);
  Settle();
  const std::string whole = CloudBytes();
  std::optional<bool> isQuarantined;
  Owner caller;
  // The request names the revision of an empty file, but the cloud holds a whole save. The service
  // must therefore refuse, as it would if another device had replaced the damaged file in the
  // meantime.
  Service().Quarantine(&caller, {"SaveGame.dat", GamesService::RevisionOf("")},
                       [&](bool it) { isQuarantined = it; });
  Step();
  EXPECT_EQ(isQuarantined, false);
  EXPECT_EQ(CloudBytes(), whole);
}

TEST_F(CloudTest, ConflictWithAnotherDeviceWaitsForPlayersChoice) {
  Boot();
  AnotherDeviceSaves(900);
  // The upload finds a save from another device and must leave it alone, so the cloud keeps 900
  // and not 7.
  SaveGems(7);
  Settle();
  EXPECT_EQ(CloudGems(), 900);

  // The player is asked again if the game is closed before they have answered, or if the scene changes.
  Launch();
  AwaitPopup();
  Launch();
  AwaitPopup();
  world.LoadScene(GameNames::GAME_EMPTY);
  StepSeconds(70);
  AwaitPopup();
  DataConflict::OnSelectedData(SelectConflictType::CLOUD);
  AwaitReady();
  Settle();
  EXPECT_EQ(Gems(), 900);
  // The chosen save has been uploaded again under this device's own id, so it won't conflict at
  // the next start.
  EXPECT_NE(CloudSave()["deviceId"], "another");
}

TEST_F(CloudTest, OnlyEarlierCopiesCauseNoConflict) {
  Boot();
  const Json save = CloudSave();
  // Compares the save with a copy that differs in a single key, so each result can be put down to
  // that key.
  const auto conflicts = [&](const char* key, const Json& value) {
    Json other = save;
    other[key] = value;
    return QVCloudConflictSolver().HasConflict(save.dump(), other.dump());
  };
  EXPECT_FALSE(conflicts("date", save["date"]));
  EXPECT_FALSE(conflicts("date", "01/01/2020 12:00:00"));
  EXPECT_TRUE(conflicts("date", "01/01/2030 12:00:00"));
  EXPECT_TRUE(conflicts("deviceId", "another"));
  EXPECT_TRUE(conflicts("saveGameCloudId", "another"));

  Json older = save;
  // Without these stamps, nothing shows that the copy is an earlier one from this device, so it
  // has to count as a conflict.
  for (const char* stamp : {"version", "deviceId", "saveGameCloudId", "date"}) older.erase(stamp);
  older["currencies"].erase("hardCoins");
  EXPECT_TRUE(QVCloudConflictSolver().HasConflict(save.dump(), older.dump()));
}

TEST_F(CloudTest, FailedUploadDoesNotBlockNextOne) {
  Boot();
  int gems = 0;
  for (const auto conduct :
       {SimulatedService::FAILS, SimulatedService::LOSES_REPLY, SimulatedService::NEVER_ANSWERS}) {
    std::optional<bool> isStored;
    PlayerSave::Card().currency.SetHardCoins(++gems);
    // Saves through the manager instead of SaveGems, because the test needs the callback with the
    // result.
    QVManager::Instance()->SaveGame(true, [&](bool success) { isStored = success; });
    // Wait until the file is being opened, so that only the writing fails.
    StepUntil([] { return QVManager::Instance()->cloudManager->IsDownloaderWorking(); });
    Service().conduct = conduct;
    // Signing out during the upload must not leave the callback waiting: it has to report false,
    // even if the service never answers.
    QVGPGS::SignOut();
    Settle();
    EXPECT_EQ(isStored, false);
    Service().conduct = SimulatedService::ANSWERS;
    // The test doesn't sign in again, so this save must reach the cloud in spite of the sign-out.
    // Gems rise by two per round: 1 fails and 2 arrives, then 3 and 4, then 5 and 6.
    SaveGems(++gems);
    Settle();
    EXPECT_EQ(CloudGems(), gems) << conduct;
  }
}

TEST_F(CloudTest, SignInAlwaysEndsAndReportsPendingAchievements) {
  Boot();
  const std::string id = AchievementController::IdOf(AchievementController::HennorakBastrel_Old_LevelMax);
  // Set before the achievement is earned, so that its report gets no answer and it stays pending.
  Service().conduct = SimulatedService::NEVER_ANSWERS;
  QVManager::Instance()->achievementController->LaunchNewAchievement("HennorakBastrel_Old",
                                                                     AchievementController::LevelMax);
  QVGPGS::SignOut();
  for (const auto conduct :
       {SimulatedService::NEVER_ANSWERS, SimulatedService::FAILS, SimulatedService::ANSWERS}) {
    EXPECT_EQ(Preferences::All().GetInt(id), AchievementController::PENDING);
    Service().conduct = conduct;
    // Collects every answer, so the comparison fails both if the callback never runs and if it
    // runs twice.
    std::vector<bool> answers;
    QVGPGS::LoginAndLoadSavedGameAndAchievements([&](bool isSignedIn) { answers.push_back(isSignedIn); });
    StepSeconds(25);
    EXPECT_EQ(answers, std::vector{conduct == SimulatedService::ANSWERS});
  }
  // Only the last round signs in, and that alone must report the achievement left over from the
  // start of the test.
  EXPECT_EQ(Preferences::All().GetInt(id), AchievementController::REPORTED);
  EXPECT_TRUE(IsUnlocked(id));
}

TEST_F(CloudTest, ReportsLostAchievementsAgain) {
  using enum AchievementController::AchievementsEnum;
  const auto earn = [](const char* map) {
    QVManager::Instance()->achievementController->LaunchNewAchievement(map, AchievementController::Map);
  };
  const std::string first = AchievementController::IdOf(Drennos_MapComplete);
  const std::string second = AchievementController::IdOf(Vellumor_MapComplete);
  ExpectError("achievements.json\" is damaged");
  ExpectError("achievements.json\", so it will not be overwritten");
  Boot();
  earn("Drennos");
  StepSeconds(1);
  EXPECT_EQ(Preferences::All().GetInt(first), AchievementController::REPORTED);
  // An empty file, text that breaks off, and a valid file that lacks the achievement. In each case
  // the preference already says REPORTED, so the game must compare it with the service's list to
  // notice the loss.
  for (const char* damaged : {"", "{\"quor", "{}"}) {
    Files::Data().Write(ACHIEVEMENTS_FILE, damaged);
    Boot();
    StepSeconds(1);
    EXPECT_TRUE(IsUnlocked(first)) << damaged;
  }

  // If the file cannot be read for the moment, it is not replaced, and the achievement stays pending.
  Files::Data().Move(ACHIEVEMENTS_FILE, "elsewhere");
  // A folder under the file's name makes reading fail although the name exists, which differs from
  // a missing file.
  Files::Data().MakeFolder(ACHIEVEMENTS_FILE);
  earn("Vellumor");
  StepSeconds(1);
  EXPECT_EQ(Preferences::All().GetInt(second), AchievementController::PENDING);
  EXPECT_TRUE(Files::Data().FolderExists(ACHIEVEMENTS_FILE));
  Files::Data().Remove(ACHIEVEMENTS_FILE);
  Files::Data().Move("elsewhere", ACHIEVEMENTS_FILE);
  Boot();
  StepSeconds(1);
  // The first achievement comes back with the restored file, and the second is reported by this
  // start because it was still pending.
  EXPECT_TRUE(IsUnlocked(first) && IsUnlocked(second));
}

TEST_F(CloudTest, GrantsMissedPlanetAchievementAtNextStart) {
  const std::string id = AchievementController::IdOf(AchievementController::Drennos_MapComplete);
  for (const int missing : {1, 0}) {
    Boot();
    // The node count can only be read after Boot, because Launch empties the configuration. The
    // first round leaves one level unwon and must not unlock anything; the second wins them all.
    const int won = DataConf::active.progression.GetNodeCount("Drennos") - missing;
    for (int level = 0; level < won; ++level)
      PlayerSave::Card().progression.AddOrUpdateProgression("Drennos", SaveGame::MAIN_TRACK, level, 1, 10);
    // The levels were written straight into the progression, so it falls to the next start to
    // notice that the planet is complete.
    PlayerSave::Save();
    Boot();
    StepSeconds(1);
    EXPECT_EQ(IsUnlocked(id), missing == 0);
  }
}

TEST_F(CloudTest, EachFriendsLastMissionUnlocksAchievement) {
  using enum AchievementController::AchievementsEnum;
  Boot();
  MissionsManager& keeper = *MissionsManager::Current();
  MissionsDataController& rules = keeper.Data();
  for (const auto& [character, achievement] : {std::pair{"Ysmerai", Ysmerai_LevelMax},
                                               {"Brozzel", Brozzel_LevelMax},
                                               {"HennorakBastrel", HennorakBastrel_Old_LevelMax},
                                               {"TibbelTelvessa", TibbelTelvessa_LevelMax}}) {
    const std::string id = AchievementController::IdOf(achievement);
    for (const std::string& chapter : rules.GetAllChapterNames()) {
      rules.ActivateCharacterMissions(character, chapter);
      // Takes the next uncollected mission until there is none left in the chapter. The
      // achievement must still be locked before each one, so it can only come with the very last
      // mission of the last chapter.
      while (const auto next = rules.GetCollectedMissionInfoForMissionId(
                 rules.GetFirstNotCollectedMissionIdForCharacterInChapter(character, chapter))) {
        ASSERT_FALSE(IsUnlocked(id)) << next->missionId;
        keeper.SaveCollectedMissionId(*next);
        // Gives the report time to reach the achievements file.
        Step(2);
      }
    }
    EXPECT_TRUE(IsUnlocked(id)) << character;
  }
}

TEST_F(CloudTest, UploadsCentreOfScreenAsCoverOnce) {
  Picture screen(1280, 720, WHITE);
  // A full-height part with the cover's proportions is 720 * 540 / 960 = 405 pixels wide and spans
  // about 437 to 842. The red column at 400 lies just outside, so a correctly cut cover is
  // entirely white.
  for (int y = 0; y < 720; ++y) screen.Set(400, y, {1, 0, 0, 1});
  const auto cover = std::make_shared<Picture>(GPGSScreenshotsUtil::CoverOf(screen));
  EXPECT_EQ(cover->bytes, Picture(540, 960, WHITE).bytes);
  Boot();
  GPGSScreenshotsUtil::screenShot = cover;
  SaveGems(1);
  Settle();
  const std::string file = CLOUD_FILE + std::string(".png");
  EXPECT_EQ(Picture::SizeOf(*Files::Data().PathOf(file)), ivec2(540, 960));

  // The cover is only uploaded once, not with every save.
  Files::Data().Remove(file);
  SaveGems(2);
  Settle();
  EXPECT_EQ(CloudGems(), 2);
  EXPECT_FALSE(Files::Data().Exists(file));
}

TEST_F(CloudTest, QuittingSchedulesRemindersAndStartingCancelsThem) {
  using namespace std::chrono;
  Boot();
  world.Pause(true);
  // Nothing is scheduled yet, because the notification preference has not been set.
  EXPECT_TRUE(world.Get<Notifications>().Scheduled().empty());
  world.Pause(false);

  Preferences::All().SetInt(AndroidPermissions::NOTIFICATIONS_KEY, 1);
  const UtcTime now = world.Get<Calendar>().Now();
  QVManager& root = *QVManager::Instance();
  root.healthController->ConsumeLife();
  root.gatesController->AddNewGateExpired("Drennos", {9, now + 3h});
  BlackBoard::Instance()->brivoSelectedName = "J6W3";
  // Ending the game schedules the reminders, and they outlive it, so they can be read before the
  // next start.
  Restart();
  const auto scheduled = world.Get<Notifications>().Scheduled();
  // Compared by index, so the entries must be in the order in which the reminders are scheduled.
  const std::pair<seconds, std::string> expected[] = {
      {seconds(DataConf::active.settings.regenerationTimeInSeconds), "All lives"},
      {3h, "The gate on Drennos"},
      {days(2), "J6-W3 has"},
      {days(7), "Drennos is"}};
  ASSERT_EQ(scheduled.size(), std::size(expected));
  for (std::size_t i = 0; i < scheduled.size(); ++i) {
    EXPECT_LE(abs(scheduled[i].due - now - expected[i].first), 1s) << i;
    EXPECT_TRUE(scheduled[i].notification.message.starts_with(expected[i].second)) << i;
  }
  Boot();
  EXPECT_TRUE(world.Get<Notifications>().Scheduled().empty());
}

TEST_F(CloudTest, RemindsOfGatesWithoutVisitingMap) {
  Preferences::All().SetInt(AndroidPermissions::NOTIFICATIONS_KEY, 1);
  for (const std::string planet : {"Drennos", "Vellumor"}) {
    Boot();
    PlayerSave::Card().progression.LockProgression(planet, SaveGame::MAIN_TRACK, false);
    PlayerSave::Card().progression.StartTimeForAGate(planet, SaveGame::MAIN_TRACK, 20);
    // Makes a different planet the current one, so reminders about this planet can't depend on the
    // player being there.
    PlayerSave::Card().user.SetCurrentMap(planet == "Drennos" ? "VaskoriumI" : "Drennos");
    PlayerSave::Save();
    Boot();
    // The second start knows the gate only from the save, and ending it at once leaves no chance
    // to open the map.
    Restart();
    std::vector<std::string> messages;
    for (const auto& due : world.Get<Notifications>().Scheduled())
      messages.push_back(due.notification.message);
    const std::string gate = "The gate on " + planet + " is open.", journey = planet + " is waiting for you.";
    // Other reminders may be scheduled as well, so only these two are required.
    EXPECT_THAT(messages, testing::IsSupersetOf({gate, journey}));
  }
}

}  // namespace

}  // namespace qv
