/*
 * Checks that saves are written in a fixed format, read back without loss and survive damage,
 * failing writes and a killed process. The tests change the card, save it and load it again with
 * InitComponent(), often after editing the file in between. Each save keeps the one before it as
 * the previous file, to which loading falls back, and a damaged file is set aside under a numbered
 * name. ResetComponent() replaces the data in memory with a text and returns false if it refuses
 * it. The last tests load a save in the older format, which is converted on loading.
 */
#include <signal.h>
#include <sys/resource.h>
#include <sys/wait.h>

#include <thread>

#include "save/SaveTest.h"
#include "support/Damager.h"

namespace qv {
namespace {

using MemoryCardTest = SaveTest;

TEST_F(MemoryCardTest, FirstSaveWritesExpectedFormat) {
  EXPECT_TRUE(card.IsFirst());
  // Nothing is written before the first save, even though the card is already usable.
  EXPECT_FALSE(card.GetLocalFileContent());
  card.applicationVersion = "2.5";
  card.progression.AddOrUpdateProgression("Drennos", MAIN_TRACK, 0, 2, 900);
  card.progression.AddOrUpdateProgression("Drennos", MAIN_TRACK, 1, 1, 70);
  card.items.AddKey("Drennos", 1);
  // A chapter with zero keys is written too, so an entry with 0 differs from no entry.
  card.items.AddKey("Vellumor", 0);
  ASSERT_TRUE(card.SaveGame());

  const std::string id = world.Get<Device>().Id();
  EXPECT_EQ(
      card.GetSerializedString(),
      R"({"version":"2.5","deviceId":")" + id +
          R"(","saveGameCloudId":null,"date":"03/01/2024 12:00:00",)"
          R"("user":{"age":0,"currentMap":null,"isAdult":false,"timesBoot":0,"totalWins":0},)"
          R"("health":{"lives":0,"timeToRefill":"2024-02-29T12:00:00Z",)"
          R"("timeToEndOfInfiniteLives":"2024-02-29T12:00:00Z"},"currencies":{"softCoins":0,"hardCoins":0},)"
          R"("progression":{"Drennos":[{"name":"coreMemories","isLocked":false,"levels":[{"stars":2,"score":900},)"
          R"({"stars":1,"score":70}],"gatesWithSkip":[]}]},"purchases":[],)"
          R"("items":{"powerUps":[],"consumibles":[],"keys":{"Drennos":1,"Vellumor":0}},"inbox":[],)"
          R"("analytics":{"lastLevelPlaying":0,"maxLevelPlaying":0,"overallTierTally":0,"consecutiveFailCount":0,)"
          R"("levelPlayingTierSlots":[],"levelWinTierSlots":[],"levelsStepTiming":[],"ftueFinished":false,)"
          R"("ftueLevelButtonsTimes":[],"ftuePlayButtonsTimes":[],"ftueNextStep":0},)"
          R"("tutorials":{"executedTutorialItems":[],"executedTutorialGroups":[]},)"
          R"("store":{"productIdsActives":[],"bundlesProductIdsPurchased":[],"showedPromotionsInfo":[],)"
          R"("grantedOrderIds":[]},)"
          R"("missions":{"charactersMissions":[],"processedActiveMissionIds":[],"processedCompletedMissionIds":[],)"
          R"("collectedMissionIds":[],"characterMissionsAnimationProgress":[],"missionsTilesCollected":[]}})");
  // The file starts with the UTF-8 byte order mark and is indented with tabs, while the text in
  // memory is compact.
  EXPECT_THAT(FileText(), testing::StartsWith("\xEF\xBB\xBF{\n\t\"version\":\"2.5\",\n\t\n\t\"deviceId\":"));
  EXPECT_THAT(FileText(), testing::HasSubstr("\t\t\t\t\t\t\"score\":900\n\t\t\t\t\t},\n\t\t\t\t\t{\n"));
  EXPECT_THAT(FileText(),
              testing::HasSubstr("\"keys\":{\n\t\t\t\"Drennos\":1,\n\t\t\t\"Vellumor\":0\n\t\t}\n\t},"));
}

TEST_F(MemoryCardTest, LoadingAndSavingAgainChangesOnlyDate) {
  PlayEverything(card);
  card.SaveGame("cloud");
  // The checksum changes along with the date, so only the text before it can be compared.
  const auto withoutChecksum = [this] { return FileText().substr(0, FileText().find("checksum")); };
  std::string before = withoutChecksum();
  EXPECT_THAT(before, testing::HasSubstr("\"actualPercentageProgress\":0.1,"));
  Pass(61s);
  card.InitComponent();
  EXPECT_FALSE(card.IsFirst());
  // Loading drops the date from memory; the next save fills it in again.
  EXPECT_TRUE(InMemory()["date"].is_null());
  card.SaveGame("cloud");
  // The clock has moved by 61 seconds, and the new date is as long as the old one, 19 characters.
  EXPECT_EQ(withoutChecksum(), before.replace(before.find("03/01/2024 12:00:00"), 19, "03/01/2024 12:01:01"));
}

TEST_F(MemoryCardTest, KeepsFieldsOfNewerVersions) {
  PlayEverything(card);
  Json later = InMemory();
  // Covers a whole unknown area with a list and a null, and then a single unknown field within a
  // known area.
  later["garden"] = {{"seeds", 7}, {"plants", {"fern", "moss"}}, {"gardener", nullptr}};
  later["currencies"]["sparks"] = 40;
  ASSERT_TRUE(card.ResetComponent(later.dump()));
  card.currency.SetSoftCoins(1);
  ASSERT_TRUE(card.SaveGame());
  // Goes through the file, so the fields must have been written and not merely kept in memory.
  card.InitComponent();
  Json kept = InMemory();
  EXPECT_EQ(kept["garden"], later["garden"]);
  EXPECT_EQ(kept["currencies"],
            Json({{"softCoins", 1}, {"hardCoins", later["currencies"]["hardCoins"]}, {"sparks", 40}}));
  // The checksum belongs to the file alone and must not be mistaken for an unknown field to be
  // kept.
  EXPECT_FALSE(kept.contains("checksum"));
}

TEST_F(MemoryCardTest, HandlesMissingAndInvalidFields) {
  PlayEverything(card);
  card.SaveGame();
  const Json whole = InMemory();
  constexpr const char* GONE = nullptr;
  constexpr const char* REFUSED = nullptr;
  // Place is a JSON pointer and value the JSON to put there, or GONE to remove the field. Reads is
  // what memory must hold at that place afterwards, or REFUSED if the whole text has to be
  // rejected. Missing and null are separate cases, because for the same field one can be accepted
  // and the other refused: a null list of power-ups reads as empty, a missing one is refused.
  const struct {
    const char *place, *value, *reads;
  } CASES[] = {{"/items", GONE, R"({"powerUps":[],"consumibles":[],"keys":{}})"},
               {"/items/powerUps", "null", "[]"},
               {"/items/powerUps", GONE, REFUSED},
               {"/items/consumibles", "null", REFUSED},
               {"/items/keys/Drennos", "1.5", REFUSED},
               {"/store/productIdsActives", "[1]", "[]"},
               {"/user/age", GONE, "1"},
               {"/user/currentMap", "null", "null"},
               {"/user", GONE, REFUSED},
               {"/health/lives", "\"5\"", REFUSED},
               {"/health/timeToRefill", "\"2024-03-01T14:00:00Z\"", "\"2024-03-01T13:00:00Z\""},
               {"/health/timeToRefill", "\"9999-12-31T23:59:59Z\"", "\"2024-03-01T13:00:00Z\""},
               {"/progression/Drennos", R"([{"name": ""}])", "[]"},
               {"/progression/Drennos", "[]", "[]"},
               {"/progression/Drennos/0/isLocked", GONE, "true"},
               {"/progression/Drennos/0/levels", "null", REFUSED},
               {"/progression/Drennos/0/gatesWithSkip/0/time", GONE, "\"2024-03-01T12:00:00Z\""},
               {"/inbox", "7", "[]"},
               {"/inbox", "null", REFUSED},
               {"/inbox/1/rewards/0", "{}",
                R"({"name":"MemoryDiscs","quantity":0,"family":"Currency","chapterName":"Drennos"})"},
               {"/purchases", R"([{"name": "x"}])", "[]"},
               {"/analytics/levelsStepTiming", "null", "[]"},
               {"/analytics/ftueNextStep", GONE, REFUSED},
               {"/missions/charactersMissions", "null", "[]"},
               {"/missions/collectedMissionIds", "3", REFUSED},
               {"/version", "null", "null"},
               {"/version", GONE, REFUSED}};
  for (const auto& [place, value, reads] : CASES) {
    SCOPED_TRACE(place);
    const Json::json_pointer pointer(place);
    // Each case starts from the complete save, so that just one field differs.
    Json changed = whole;
    // A field is removed by its key, which works on objects only, so a GONE case must not name an
    // element of a list.
    if (value)
      changed[pointer] = Json::parse(value);
    else
      changed[pointer.parent_pointer()].erase(pointer.back());
    // Compares pointers and not texts: REFUSED is null, and any expected text is not.
    ASSERT_EQ(card.ResetComponent(changed.dump()), reads != REFUSED);
    if (reads) {
      EXPECT_EQ(InMemory()[pointer].dump(), reads);
    }
  }

  Json odd = whole;
  // An area of the wrong type is accepted, whereas a missing one is refused above. The age then
  // reads 1, as it does when only the age is missing.
  odd["user"] = 4;
  ExpectError("from Levels, returning default value");
  ASSERT_TRUE(card.ResetComponent(odd.dump()));
  EXPECT_EQ(card.user.GetAge(), 1);
}

TEST_F(MemoryCardTest, CloudCopyReplacesSaveOnlyIfReadable) {
  std::vector<bool> grants;
  card.OnInitialDataWanted.Subscribe(&card, [&](bool isFirstRun) { grants.push_back(isFirstRun); });
  card.LoadInitialData();
  card.currency.SetHardCoins(7);
  card.SaveGame("cloud");
  // Taken while there are 7 hard coins; the local save then moves on to 9, so the number tells
  // which copy was loaded.
  const std::string cloud = card.GetSerializedString();
  card.currency.SetHardCoins(9);
  card.SaveGame();

  const auto summary = card.GetDeserializedSlotFromFileContent(cloud);
  EXPECT_EQ(summary->currencies.hardCoins, 7);
  EXPECT_EQ(summary->saveGameCloudId, "cloud");
  EXPECT_EQ(summary->Date(), SaveGame::Now());
  // No application version was set in this test, so the field is empty.
  EXPECT_FALSE(summary->version);
  EXPECT_FALSE(card.GetDeserializedSlotFromFileContent("{"));

  // Neither the refused text nor the cut one may replace the local save, which is loaded instead.
  EXPECT_FALSE(card.ResetComponent("null"));
  card.InitComponent(cloud.substr(0, 100));
  card.LoadInitialData();
  EXPECT_EQ(card.currency.GetHardCoins(), 9);
  card.InitComponent(cloud);
  EXPECT_EQ(card.currency.GetHardCoins(), 7);
  EXPECT_TRUE(card.ResetComponent(cloud));
  // The event comes once for each call of LoadInitialData(): first for a new save, then for one
  // that exists. Replacing the data does not raise it.
  EXPECT_EQ(grants, (std::vector{true, false}));

  EXPECT_TRUE(card.DeleteSave());
  // After deletion no data is loaded, so access throws until InitComponent() starts a new save.
  EXPECT_THROW(card.currency.GetHardCoins(), std::logic_error);
  card.InitComponent();
  EXPECT_TRUE(card.IsFirst());
}

TEST_F(MemoryCardTest, DamagedFileFallsBackToPreviousSave) {
  int number = 0;
  for (const std::string damaged :
       {"", " ", "null", "[]", "{\"version\": \"1\"}", "{\"version\": \"1\", \"us"}) {
    card.currency.SetSoftCoins(++number);
    card.SaveGame();
    // The second save moves the first one to the previous file. Without it, that file would hold
    // the number of the round before.
    card.SaveGame();
    Files::Data().Write(FILE_NAME, damaged);
    // Loads twice, as the first load must leave the files in a state from which the next start can
    // recover too.
    for (int start = 0; start < 2; ++start) {
      card.InitComponent();
      EXPECT_EQ(card.currency.GetSoftCoins(), number);
    }
    card.SaveGame();
    // The damaged text is set aside unchanged. One file per round also shows that the second load
    // did not set aside another one.
    EXPECT_EQ(Files::Data().Read(Format("Json/SaveGame.damaged-{}.json", number)), damaged);
  }
}

TEST_F(MemoryCardTest, KeepsTemporarilyUnreadableFiles) {
  // Two saves, so that both the newest and the previous file exist.
  for (const int coins : {1, 2}) {
    card.currency.SetSoftCoins(coins);
    card.SaveGame();
  }
  // A symbolic link to itself exists, but cannot be read.
  const auto loadWithout = [this](const std::string& file) {
    const std::filesystem::path path = Files::Data().PathOf(file).value();
    // The real file is moved aside and put back later; the link takes its place only while the
    // card loads.
    Files::Data().Move(file, "whole");
    std::filesystem::create_symlink(path, path);
    CatchAndLog("the test", [this] { card.InitComponent(); });
    std::filesystem::remove(path);
    Files::Data().Move("whole", file);
  };
  ExpectError("Cannot read \"Json/SaveGame.json\"");
  loadWithout(FILE_NAME);
  // The file exists but cannot be read at the moment, so the card must neither load an older state
  // nor begin a new game, which could later overwrite the save.
  EXPECT_FALSE(card.IsLoaded() || card.IsFirst());
  loadWithout("Json/SaveGame.previous.json");
  EXPECT_EQ(card.currency.GetSoftCoins(), 2)
      << "an unreadable previous save must not prevent loading the newest one";
  card.InitComponent();
  EXPECT_EQ(card.currency.GetSoftCoins(), 2);
  // Being unreadable is not damage, so no file may have been set aside.
  EXPECT_FALSE(Files::Data().Exists("Json/SaveGame.damaged-1.json"));
}

TEST_F(MemoryCardTest, RecoversFromFlippedBits) {
  PlayEverything(card);
  card.SaveGame();
  card.SaveGame();
  card.InitComponent();
  // Taken after loading, because loading changes memory, for instance by dropping the date.
  const Json before = InMemory();
  const std::string whole = FileText();
  const std::string previous = "Json/SaveGame.previous.json";
  const auto flipped = [&](std::size_t place, int bit) {
    std::string text = whole;
    text[place] = static_cast<char>(text[place] ^ (1 << bit));
    return text;
  };
  Random random(SEED);
  for (int round = 0; round < 100; ++round) {
    Files::Data().Write(FILE_NAME,
                        flipped(random.Range(0, static_cast<int>(whole.size())), random.Range(0, 8)));
    // Written again in each round, since loading a damaged file may have changed what is stored
    // there.
    Files::Data().Write(previous, whole);
    card.InitComponent();
    // A flipped bit can leave valid JSON with another value, which the checksum has to reveal. The
    // previous save has the same content, so the result must be equal in every round.
    ASSERT_EQ(InMemory(), before) << round;
  }

  // Without a previous save, the damaged one is used as far as it can be read.
  Files::Data().Remove(previous);
  // The name with its quotes and colon has 12 characters, so this is the first digit of the value.
  // Flipping bit 1 turns a 1 into a 3, for example, which still parses but no longer fits the
  // checksum.
  Files::Data().Write(FILE_NAME, flipped(whole.find("\"softCoins\":") + 12, 1));
  card.InitComponent();
  EXPECT_FALSE(card.IsFirst());
  EXPECT_EQ(InMemory()["progression"], before["progression"]);
}

TEST_F(MemoryCardTest, WritesGroupedChangesOnce) {
  int writes = 0;
  card.OnSaved.Subscribe(&card, [&] { ++writes; });
  // While this is held, SaveGame() only notes that a save is wanted. The file is written on
  // release.
  Hold transaction(card.writing, &card);
  card.SaveGame();
  // Changed after the request, yet part of the file, because the content is taken when writing.
  card.currency.SetSoftCoins(5);
  EXPECT_EQ(FileText(), "");
  transaction.Release();
  // No save was requested during this second hold, so releasing it writes nothing and the count
  // stays at 1.
  Hold(card.writing, &card).Release();
  EXPECT_EQ(writes, 1);
  EXPECT_THAT(FileText(), testing::HasSubstr("\"softCoins\":5"));
}

TEST_F(MemoryCardTest, FailedWriteIsReportedAndLosesNothing) {
  PlayEverything(card);
  card.SaveGame();
  const std::string saved = FileText();
  card.currency.SetSoftCoins(1);
  ExpectError("Cannot write");

  rlimit room;
  getrlimit(RLIMIT_FSIZE, &room);
  // Files may grow to 1000 bytes only, which is too little for this save, so writing breaks off in
  // the middle.
  const rlimit littleRoom{1000, room.rlim_max};
  // Exceeding the limit raises this signal, which ends the process by default. When it is ignored,
  // the write call fails with an error instead.
  const auto handler = signal(SIGXFSZ, SIG_IGN);
  setrlimit(RLIMIT_FSIZE, &littleRoom);
  const bool isSaved = card.SaveGame();
  // The limit holds for the whole process, so it is lifted before anything else gets written, such
  // as a test report.
  setrlimit(RLIMIT_FSIZE, &room);
  signal(SIGXFSZ, handler);
  EXPECT_FALSE(isSaved);

  // A folder under the name of the temporary file makes the next save fail before any content is
  // written.
  Files::Data().MakeFolder("Json/SaveGame.json.unfinished");
  EXPECT_FALSE(card.SaveGame());
  EXPECT_EQ(FileText(), saved);

  Files::Data().Remove("Json/SaveGame.json.unfinished");
  // With the obstacle gone, the change that could not be saved is still in memory and reaches the
  // file.
  EXPECT_TRUE(card.SaveGame());
  card.InitComponent();
  EXPECT_EQ(card.currency.GetSoftCoins(), 1);
}

TEST_F(MemoryCardTest, SaveSurvivesKilledProcess) {
  card.SaveGame();
  Random random(SEED);
  // The environment can set the number of rounds, for instance for a longer run.
  const char* wish = std::getenv("QUORVANE_KILLS");
  for (int kills = wish ? std::atoi(wish) : 36; kills > 0; --kills) {
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    const pid_t saver = fork();
    ASSERT_GE(saver, 0);
    if (saver == 0) {
      // The child raises both currencies together and reports each finished save with one sign
      // through the pipe.
      do {
        card.currency.AddSoftCoins(1);
        card.currency.AddHardCoins(1);
      } while (card.SaveGame() && write(ends[1], "+", 1) == 1);
      // Leaves without running destructors or the rest of the tests in the child.
      _exit(1);
    }
    // The parent has to close its writing end, or the reading loop below would wait forever after
    // the child is gone.
    close(ends[1]);
    int reported = card.currency.GetSoftCoins();
    char sign;
    // Waits for the first finished save, so that the kill hits a child that is busy saving. The
    // random pause then varies the moment.
    ASSERT_EQ(read(ends[0], &sign, 1), 1);
    std::this_thread::sleep_for(std::chrono::microseconds(random.Range(0, 8000)));
    kill(saver, SIGKILL);
    waitpid(saver, nullptr, 0);
    // The first increment counts the sign already read. The signs left in the pipe can still be
    // read after the kill, and the loop stops when it is empty.
    for (++reported; read(ends[0], &sign, 1) == 1;) ++reported;
    close(ends[0]);

    card.InitComponent();
    // The kill may come after a save but before its sign. Starting from 10 coins with three signs
    // read, the file holds 13 or 14.
    ASSERT_THAT(card.currency.GetSoftCoins(), testing::AnyOf(reported, reported + 1));
    // Different numbers would mean that the file mixes two saves.
    ASSERT_EQ(card.currency.GetHardCoins(), card.currency.GetSoftCoins());
  }
  // A kill may lose the last save, but must not leave a half-written file in place of the real
  // one.
  EXPECT_FALSE(Files::Data().Exists("Json/SaveGame.damaged-1.json"));
}

// ---- Saves in the older format ----

class OlderSaveTest : public SaveTest {
 protected:
  void SetStars(const std::vector<int>& stars) {
    // The assignment returns the list inside the document, so the results are added to the older
    // save itself.
    Json& results = older["progression"]["Drennos"][0]["levels"] = Json::array();
    for (int each : stars) results.push_back({{"stars", each}, {"score", 1000}});
  }
  // Writes the older format as it is, without a checksum, and loads it. Change the document before
  // calling this.
  void Load() {
    Files::Data().Write(FILE_NAME, older.dump());
    card.InitComponent();
    ASSERT_FALSE(card.IsFirst());
  }

  // Some fields are missing, null or of an unexpected type, such as the number for purchases, and
  // the conversion has to cope with them.
  Json older = Json::parse(R"({
    "user": {"age": 31, "isAdult": true},
    "health": {"lives": 2, "timeToRefill": "2024-03-01T20:00:00Z"},
    "currencies": {"softCoins": 120},
    "progression": {"Drennos": [{"name": "coreMemories", "isLocked": false, "levels": [
      {"stars": 3, "score": 900}, {"stars": 2, "score": 800}, {"stars": 0, "score": 700}]}]},
    "purchases": 4, "characterSlot": "anything",
    "items": {"powerUps": [{"name": "Blaster", "quantity": 1}], "heroicMemoryKeys": [{"name": "Drennos", "total": 9}],
              "heroicMemoryKeysPurchases": [{"name": "Drennos", "purchases": {"4": [true, false], "5": null}}]},
    "inbox": [{"location": "Drennos", "rewards": [
      {"name": "Gems", "quantity": 50, "chapterName": null}, {"name": "Blaster", "quantity": 2, "chapterName": ""},
      {"name": "Saw", "quantity": 1, "chapterName": ""}]}],
    "analytics": {"lastLevelPlaying": 3, "maxLevelPlaying": 3, "overallTierTally": 0, "consecutiveFailCount": 0,
      "levelPlayingTierSlots": null, "levelWinTierSlots": [], "levelsStepTiming": [], "ftueFinished": true,
      "ftueLevelButtonsTimes": [], "ftuePlayButtonsTimes": [], "ftueNextStep": 8},
    "tutorials": {"executedTutorialItems": ["swap"], "executedTutorialGroups": null},
    "store": {"bundlesProductIdsPurchased": ["starter"]}})");
};

TEST_F(OlderSaveTest, ConvertsStarsItemsAndCurrencies) {
  Load();
  // Loading converts only the data in memory; the file keeps the older format until the next save.
  EXPECT_EQ(FileText(), older.dump());
  card.SaveGame();
  const Json upgraded = InMemory();
  EXPECT_EQ(upgraded["user"].dump(),
            R"({"age":31,"currentMap":"Drennos","isAdult":true,"timesBoot":0,"totalWins":0})");
  // Each result has one star less than before, and 0 stays 0.
  EXPECT_EQ(upgraded["progression"]["Drennos"][0]["levels"].dump(),
            R"([{"stars":2,"score":900},{"stars":1,"score":800},{"stars":0,"score":700}])");
  EXPECT_EQ(
      upgraded["items"].dump(),
      R"({"powerUps":[{"name":"Blaster","quantity":3},{"name":"Saw","quantity":1}],"consumibles":[],"keys":{"Drennos":1}})");
  EXPECT_EQ(card.health.TimeToRefill(), SaveGame::Now() + 8h);

  // Reads the upgraded file, so the values below must come through unchanged and not be converted
  // a second time.
  card.InitComponent();
  // The soft coins of the older save become hard coins, and the soft coins are worked out anew: 30
  // + 100 - 25 = 105.
  EXPECT_EQ(card.currency.GetHardCoins(), 120);
  EXPECT_EQ(card.currency.GetSoftCoins(), 3 * 10 + 100 - 25);
  EXPECT_EQ(card.health.Lives(), 2);
  EXPECT_TRUE(card.inbox.GetAllLocations().empty());
  EXPECT_TRUE(card.tutorials.IsExecutedTutorialItem("swap"));
  EXPECT_TRUE(card.store.IsBundleIdPurchased("starter"));
  EXPECT_EQ(card.analytics.FtueNextStep(), 8);
}

TEST_F(OlderSaveTest, FinishedLevelsDetermineBalanceAndSecondPlanet) {
  const struct {
    int finished, gateCost, soft, hard;
    bool opensVellumor;
  } CASES[] = {{0, 25, 0, 0, false},
               {3, 30, 0, 120, false},
               {3, 31, 500, 120, false},
               {54, 25, 15, 120, false},
               {55, 25, 15, 120, true}};
  for (const auto& [finished, gateCost, soft, hard, opensVellumor] : CASES) {
    SCOPED_TRACE(finished);
    // The conversion reads the cost from the level data, so it must be set before loading.
    levels["chapter"]["Drennos"]["coreMemories"][2]["quantityKey"] = gateCost;
    SetStars(std::vector<int>(static_cast<std::size_t>(finished), 1));
    Load();
    EXPECT_EQ(card.currency.GetSoftCoins(), soft);
    EXPECT_EQ(card.currency.GetHardCoins(), hard);
    EXPECT_EQ(card.progression.IsLockedProgression("Vellumor", MAIN_TRACK), !opensVellumor);
  }
}

TEST_F(OlderSaveTest, BothFormatsSurviveRandomDamage) {
  PlayEverything(card);
  card.SaveGame();
  const std::string texts[] = {card.GetSerializedString(), older.dump()};
  ExpectError("from Levels, returning default value");
  RepeatWithDamager([&](Damager& damager, std::size_t number) {
    // Even rounds damage the current format, odd ones the older format.
    const std::string damaged = damager.Damage(texts[number % 2]);
    card.GetDeserializedSlotFromFileContent(damaged);
    if (!card.ResetComponent(damaged)) return;
    // The results do not matter here; the calls only have to cope with whatever was accepted.
    card.progression.GetStarsAchievedUntilFarthestLevel("Drennos", MAIN_TRACK);
    card.progression.GetNextLevelFromChapter("Drennos");
    card.progression.PrintTimeSkip("Drennos", MAIN_TRACK, 1);
    // A save that was accepted can always be saved and read again.
    Json saved = InMemory();
    ASSERT_TRUE(card.ResetComponent(saved.dump())) << damaged;
    // Health is left out of the comparison, because reading can adjust its times again.
    saved["health"] = InMemory()["health"];
    ASSERT_EQ(InMemory(), saved) << damaged;
  });
}

}  // namespace
}  // namespace qv
