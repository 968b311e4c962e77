/*
 * Checks how downloaded configuration, level index, texts, level packs and bundles replace the
 * shipped content, and what the game keeps when the server, a file or the process fails. Most
 * tests publish a numbered version, restart the game and read the number back from the content in
 * use. Faults and old files must be set before the restart that should meet them. Renames and
 * removals pass through a hook, with which one test copies the game's folder before each change.
 * The last two fixtures cover the order of the bundle queue and the remote configuration.
 */
#include <fcntl.h>
#include <signal.h>
#include <sys/syscall.h>
#include <sys/wait.h>

#include <mutex>
#include <regex>

#include "app/ContentDownloadTest.h"
#include "board/goals/AbstractLoseCondition.h"
#include "core/bundles/BundleAssets.h"
#include "core/texts/Localization.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "levelflow/loading/PlayLevel.h"
#include "platform/storage/Zip.h"
#include "support/Damager.h"

namespace {

// Called before each file is renamed or removed.
std::function<void()> beforeChange;
std::mutex changing;  // files are moved into place on another thread

// The lock covers both the hook and the system call, so no other change can slip in between a copy
// made by the hook and the change that follows. A hook must not rename or remove files itself,
// since it would lock the same mutex again. Like the C functions, syscall returns -1 on failure
// and sets errno.
int Change(long number, auto... values) {
  const std::lock_guard lock(changing);
  if (beforeChange) beforeChange();
  return static_cast<int>(syscall(number, values...));
}

}  // namespace

// These functions replace those of the C library in the whole program.
extern "C" int rename(const char* from, const char* to) noexcept {
  // With AT_FDCWD, relative paths start at the current folder, just as they do for rename. Some
  // processors, such as 64-bit ARM, have no system call for plain rename.
  return Change(SYS_renameat, AT_FDCWD, from, AT_FDCWD, to);
}
// This also covers the removal of folders, for which flags contains AT_REMOVEDIR.
extern "C" int unlinkat(int folder, const char* name, int flags) noexcept {
  return Change(SYS_unlinkat, folder, name, flags);
}

namespace qv {
namespace {

std::string ZipOf(const std::vector<std::pair<std::string, std::string>>& files) {
  // Names are handed on unchecked, so tests can also build archives with names such as
  // "../settings.json".
  ZipWriter zip;
  for (const auto& [name, content] : files) zip.Add(name, content);
  return zip.Finish().value();
}

class UpdatesTest : public ContentDownloadTest {
 protected:
  // The space must be escaped in a URL, so the tests with this bundle cover that as well.
  static constexpr const char* BUNDLE = "maps/ice world";
  static constexpr const char* PACK = "Levels/Drennos/Drennos.zip";
  static constexpr const char* TEXTS = "Translation/translations.csv";

  // Publishes a version of everything that the game can download. Each file contains the version number.
  void Publish(int version) {
    const std::string number = ToText(version);
    // MaxLives repeats the version because it can be read back from the active settings.
    Edit("Json/Configuration.json", [&](Json& json) {
      json["version"] = version;
      json["settings"]["MaxLives"] = version;
    });
    Edit("Json/Levels.json", [&](Json& json) { json["version"] = version; });
    server.Write("Translation/TranslationVersion.txt", number + "\n");
    // The built-in table is complete, so no text is missing. The shipped table has no edition row:
    // Get("edition") returns the key itself while shipped texts are in use, and for example "102"
    // after an update.
    server.Write(TEXTS, Localization::BuiltInText() + "edition,x," + number + "\n" + "translation_version,," +
                            number + "\n");
    server.Write("Levels/Drennos/Version.txt", number);
    PublishPack("Drennos", {{"a.json", number}, {"z.json", number}});
    bundles.Write("maps/ice world/bundle.json", "{}");
    bundles.Write("maps/ice world/templates/ice/Tree.json", R"({"tag": ")" + number + "\"}");
    // The bundles are published last, when their files have been written.
    PublishBundles();
  }

  // Publishes a level pack. The index contains the pack's hash, so that goals and boards stay together.
  void PublishPack(const std::string& chapter,
                   const std::vector<std::pair<std::string, std::string>>& files) {
    // The hash is taken from the very bytes that the server receives. The version number of the
    // index stays as it is, so a caller that needs a higher one must set it.
    const std::string pack = ZipOf(files);
    server.Write(Format("Levels/{0}/{0}.zip", chapter), pack);
    Edit("Json/Levels.json",
         [&](Json& index) { index["chapter"][chapter]["pack"] = ToHex(HashOf(Hash::SHA256, pack)); });
  }

  // Serves old versions of these files until the next call of SetServerFault, like a caching proxy.
  void ServeOldFiles(std::map<std::string, std::string> files) {
    // The handler outlives this call and therefore owns the map. Files that are not in the map are
    // answered with their current content.
    SetServerFault([files = std::move(files)](auto& file, Reply& reply) {
      if (const auto old = files.find(file); old != files.end()) reply.content = old->second;
    });
  }

  // Returns after the background downloads have ended and BUNDLE has been loaded or has failed, so
  // that the caller can compare versions at once.
  void RestartAndUpdate() {
    secondsToStart = Boot();
    // With a fast clock the run ends after the start, and secondsToStart is already set.
    if (isClockFast) return;
    bool isOver = false;
    // The handlers below refer to isOver. The owner is declared after it and is therefore
    // destroyed before it.
    Owner listener;
    BundleQueue::OnAssetBundleDownloaded.Subscribe(&listener, [&](auto&) { isOver = true; });
    BundleQueue::OnAssetBundleFailed.Subscribe(&listener, [&](auto&) { isOver = true; });
    // Of these errors, the one named "Manifest" ends the wait. The "isOver ||" keeps a later,
    // unrelated error from clearing the flag.
    AssetBundleDownloadManager::OnAssetBundleError.Subscribe(
        &listener, [&](auto& name, auto&) { isOver = isOver || name == "Manifest"; });
    AwaitBackground();
    // Background downloads may have set the flag already, so it is cleared before the bundle is
    // requested.
    isOver = false;
    updates->LoadSingleBundle(BUNDLE);
    Await([&] { return isOver; });
  }

  // Returns the current versions of the configuration, the index, the texts, the pack's first and last file,
  // and the bundle.
  static std::string CurrentVersions() {
    // Boards are read from the data folder, not from the shipped content, so "-" shows that none
    // was downloaded. After a complete update to 102 the result equals All(102), and any other
    // number shows which part differs.
    const auto layout = [](const char* name) {
      return Files::Data().Read(Format("Levels/Drennos/{}.json", name));
    };
    return Format("{} {} {} {} {} {}", DataConf::active.settings.maxLives,
                  LevelDataController::Version(QVManager::GameLevels()), Localization::Get("edition"),
                  layout("a").value_or("-"), layout("z").value_or("-"), TagOfTree());
  }
  static std::string TagOfTree() {
    const Template* tree = BundleAssets::GetAssetFromBundleSync<Template>(BUNDLE, "Tree");
    return tree ? tree->Root().tag : "-";
  }
  static std::string All(int version) { return Format("{0} {0} {0} {0} {0} {0}", version); }

  static bool HasEveryLevel(const std::string& chapter) {
    const auto names = LevelDataController::GetCoreNamesFromChapter(QVManager::GameLevels(), chapter);
    // An unknown chapter has no names, and all_of would be true for an empty list. A missing board
    // is read as an empty text, which is not valid JSON and so counts as absent.
    return !names.empty() && std::ranges::all_of(names, [&](const std::string& name) {
      return Json::accept(Files::Data().Read("Levels/" + chapter + "/" + name + ".json").value_or(""));
    });
  }

  std::optional<bool> AskForLevels(const std::string& chapter) {
    // The answer may arrive during the call or after a download, and Await covers both.
    std::optional<bool> answer;
    updates->AreLevelsDownloaded(root, chapter, [&](bool areThere) { answer = areThere; });
    Await([&] { return answer.has_value(); });
    return answer;
  }

  // The result of the latest Boot in RestartAndUpdate, for tests that limit how long a start may
  // take.
  double secondsToStart = 0;
};

TEST_F(UpdatesTest, LoadsEveryChapterFromLocalFolderByDefault) {
  address.clear();
  Launch();
  // With no connection at all, everything below must come from the local folder.
  world.Get<Network>().SimulateReach(Reach::NONE);
  StepUntil([] { return QVManager::IsReady(); }, 0.5f);
  for (const BundlesPerPlanet& planet : DataConf::active.assetBundles.bundlesPerPlanets)
    updates->LoadBundles(planet.bundlesNeeded);
  StepUntil([&] { return Preferences::All().Exists("Vellumor_levelsJson") && updates->IsQueueEmpty(); });
  for (const char* chapter : {"Drennos Level 0", "Drennos", "Vellumor"}) EXPECT_TRUE(HasEveryLevel(chapter));
  AssetsBundles& known = DataConf::active.assetBundles;
  for (const BundlesPerPlanet& planet : known.bundlesPerPlanets)
    EXPECT_FALSE(known.NeedDownloadPlanetAssets(planet.name, planet.bundlesNeeded)) << planet.name;
}

TEST_F(UpdatesTest, FirstPlanetWorksOfflineAndSecondIsDownloaded) {
  isOffline = true;
  // An offline start must not wait for any request to time out.
  EXPECT_LT(Boot(), 0.01);
  EXPECT_TRUE(HasEveryLevel("Drennos") && HasEveryLevel("Drennos Level 0"));
  EXPECT_EQ(AskForLevels("Vellumor"), false);
  // Resetting the simulated state restores the connection. The same question as before now starts
  // the download and is answered when the boards are there.
  world.Get<Connection>().simulatedReach.reset();
  EXPECT_EQ(AskForLevels("Vellumor"), true);
  EXPECT_TRUE(HasEveryLevel("Vellumor"));
}

TEST_F(UpdatesTest, DownloadsUpdatesOnceAndKeepsThemOffline) {
  Publish(102);
  RestartAndUpdate();
  EXPECT_EQ(CurrentVersions(), All(102));
  EXPECT_EQ(TimesAsked("Json/Levels.json"), 1)
      << "the level index must be downloaded only once for all packs";
  const int packs = TimesAsked(PACK);
  RestartAndUpdate();
  EXPECT_EQ(TimesAsked(PACK), packs);
  // One request for the bundle and one for the texts, added up over both runs, mean that the
  // second run asked for neither.
  EXPECT_EQ(TimesAsked("Bundles/maps/ice world") + TimesAsked(TEXTS), 2);
  isOffline = true;
  RestartAndUpdate();
  EXPECT_EQ(CurrentVersions(), All(102));
}

TEST_F(UpdatesTest, PlaysNewLevelFromServer) {
  std::string layout;
  Edit("Json/Levels.json", [&](Json& index) {
    Json& level = index["chapter"]["Drennos"]["coreMemories"][0];
    // The board must be read here, before the level gets its new name and before PublishPack
    // replaces the archive that contains it.
    layout = Zip::OpenFile(server, PACK)->Read(level["description"].get<std::string>() + ".json").value();
    index["version"] = 102;
    // The level is recognised by its 77 moves, and the zero offset keeps that number unchanged.
    level.update({{"description", "Fresh"}, {"movesToComplete", 77}, {"movesOffsetEasy", 0}});
  });
  PublishPack("Drennos", {{"Fresh.json", layout}});
  server.Write("Levels/Drennos/Version.txt", "102");
  Boot();
  AwaitBackground();
  PlayLevel("Drennos", 1);
  StepUntil(
      [&] {
        const auto* moves = world.Find<AbstractLoseCondition>();
        return moves && moves->RemainingMoves() == 77;
      },
      5);
  EXPECT_NE(world.FindNamed("Fresh"), nullptr);
}

TEST_F(UpdatesTest, IgnoresOlderVersions) {
  Publish(103);
  RestartAndUpdate();
  Publish(102);
  RestartAndUpdate();
  EXPECT_EQ(CurrentVersions(), "103 103 103 103 103 102")
      << "bundles always follow the manifest, even to an older version";
}

TEST_F(UpdatesTest, NewGameVersionStartsFromShippedContent) {
  Publish(102);
  RestartAndUpdate();
  // A stored version other than that of the running game makes the next start drop the downloads.
  // The game is offline, so it cannot fetch them again and must show what was shipped.
  Preferences::All().SetText(QVManager::APP_VERSION_KEY, "0.9");
  isOffline = true;
  Boot();
  EXPECT_EQ(DataConf::active.version, DataConf::LoadBuiltIn()->version);
  EXPECT_EQ(Localization::Get("edition"), "edition");
  EXPECT_FALSE(Files::Data().Exists("Levels/Drennos/a.json"));
  // The value is 1 for the chapter whose boards are shipped and 0 for the one that must be
  // downloaded. The default of -1 tells a stored 0 from a missing entry.
  EXPECT_EQ(Preferences::All().GetInt("Drennos_levelsJson"), 1);
  EXPECT_EQ(Preferences::All().GetInt("Vellumor_levelsJson", -1), 0);
}

TEST_F(UpdatesTest, DamagedFilesNeverPreventStart) {
  Publish(102);
  RestartAndUpdate();
  const auto damage = [](std::initializer_list<const char*> files) {
    for (const char* file : files) Files::Data().Write(file, DEEPLY_NESTED);
  };
  ExpectError("");
  isOffline = true;
  damage({"Json/Configuration.json", "Json/Levels.json"});
  RestartAndUpdate();
  EXPECT_EQ(CurrentVersions(), All(102)) << "damaged files must be replaced by their spare copies";

  // The spare copies are damaged too this time, so the shipped content is all that is left
  // offline.
  damage({"Json/Configuration.json", "Json/Configuration.json.spare", "Json/Levels.json",
          "Json/Levels.json.spare", TEXTS, "assetBundleManifest_Linux", "preferences.json"});
  // The preferences were damaged on disk, while their values are still in memory. Reloading makes
  // the game meet the damaged file.
  Preferences::All().Reload();
  RestartAndUpdate();
  EXPECT_TRUE(HasEveryLevel("Drennos") && DataConf::active.version == DataConf::LoadBuiltIn()->version);
  isOffline = false;
  RestartAndUpdate();
  EXPECT_EQ(CurrentVersions(), All(102));
}

TEST_F(UpdatesTest, DamagedBoardReloadsItsChapter) {
  const std::pair<std::string, const char*> damages[] = {{DEEPLY_NESTED, "nested too deeply"},
                                                         {"", "parse error"}};
  for (const auto& [text, fault] : damages) {
    Boot();
    AwaitBackground();
    const std::string name =
        LevelDataController::GetCoreNamesFromChapter(GameLevels::Active(), "Drennos").front();
    // The damage is done after the start, so that it is PlayLevel that comes across it.
    Files::Data().Write("Levels/Drennos/" + name + ".json", text);
    ExpectError(fault);
    PlayLevel("Drennos", 1);
    // The lose condition appears when the level is open, which requires a readable board.
    StepUntil([&] { return world.Find<AbstractLoseCondition>(); }, 5);
    EXPECT_TRUE(HasEveryLevel("Drennos"));
  }
}

// On boards of another version, goals could be met at once or never.
TEST_F(UpdatesTest, NewGoalsWaitForTheirBoards) {
  const auto firstMoves = [] {
    return LevelDataController::GetCoreMemory(GameLevels::Active(), "Drennos", 0)->movesToComplete;
  };
  Publish(102);
  RestartAndUpdate();
  const int moves = firstMoves();
  Publish(103);
  // Goals of 77 moves now belong to boards of version 103, whose pack breaks off below. The old
  // goals must therefore stay with the old boards.
  Edit("Json/Levels.json",
       [](Json& index) { index["chapter"]["Drennos"]["coreMemories"][0]["movesToComplete"] = 77; });
  SetServerFault([](auto& file, Reply& reply) {
    if (file == PACK) reply.manner = Reply::BREAKS_OFF;
  });
  // The offline start shows that the held-back index is not picked up from disk, and the last
  // start that a second failed attempt changes nothing either.
  for (const bool offline : {false, true, false}) {
    isOffline = offline;
    RestartAndUpdate();
    EXPECT_EQ(firstMoves(), moves);
    EXPECT_EQ(Files::Data().Read("Levels/Drennos/a.json"), "102");
  }
  SetServerFault({});
  // The first run downloads goals and boards, and the offline run proves that both were saved.
  for (const bool offline : {false, true}) {
    isOffline = offline;
    RestartAndUpdate();
    EXPECT_EQ(firstMoves(), 77);
    EXPECT_EQ(CurrentVersions(), All(103));
  }
}

TEST_F(UpdatesTest, GoalsMatchBoardsIfPublishedBetweenRequests) {
  // The first level's moves equal the version, so goals and boards can be compared by number.
  const auto publish = [this](int version) {
    Publish(version);
    Edit("Json/Levels.json",
         [&](Json& index) { index["chapter"]["Drennos"]["coreMemories"][0]["movesToComplete"] = version; });
  };
  int version = 102;
  // Each round publishes one version before the start and the next while the game is downloading:
  // 103 then 104 at the request for the version file, 105 then 106 at the request for the pack.
  // Goals and boards must both end at the later number.
  for (const std::string moment : {"Levels/Drennos/Version.txt", PACK}) {
    publish(++version);
    SetServerFault([&, isPublished = false](auto& file, Reply&) mutable {
      // std::exchange returns the old flag, so a repeated request for the file does not publish
      // yet another version.
      if (file == moment && !std::exchange(isPublished, true)) publish(++version);
    });
    RestartAndUpdate();
    EXPECT_EQ(LevelDataController::GetCoreMemory(GameLevels::Active(), "Drennos", 0)->movesToComplete,
              version);
    EXPECT_EQ(Files::Data().Read("Levels/Drennos/a.json"), ToText(version));
  }

  // If the boards stay the same, only the version number shows that there are new goals.
  SetServerFault([&, isPublished = false](auto& file, Reply&) mutable {
    // The flag is touched for the index alone, so requests for other files do not use up the
    // single change.
    if (file != "Json/Levels.json" || std::exchange(isPublished, true)) return;
    Edit(file, [](Json& index) {
      index["version"] = 999;
      index["chapter"]["Drennos"]["coreMemories"][0]["movesToComplete"] = 77;
    });
    server.Write("Levels/Drennos/Version.txt", "999");
  });
  RestartAndUpdate();
  EXPECT_EQ(LevelDataController::GetCoreMemory(GameLevels::Active(), "Drennos", 0)->movesToComplete, 77);
}

TEST_F(UpdatesTest, IncompleteTableUsesShippedTextsAndIsReloaded) {
  Publish(102);
  const std::string whole = server.Read(TEXTS).value();
  // The table is cut off between two lines, which the game cannot detect.
  server.Write(TEXTS, "KEY,Source,English\nhalvix_website,x,x\nedition,x,half\n");
  RestartAndUpdate();
  EXPECT_EQ(Localization::Get("edition"), "half");
  // The cut table has no row for this key, so the shipped text must fill the gap.
  EXPECT_EQ(Localization::Get("level"), "Level {0}");
  server.Write(TEXTS, whole);
  RestartAndUpdate();
  EXPECT_EQ(Localization::Get("edition"), "102");
  RestartAndUpdate();
  // The half table and the whole one make two requests, so the third run found its texts up to
  // date.
  EXPECT_EQ(TimesAsked(TEXTS), 2);

  // The next table lacks a text that is no longer used.
  Publish(103);
  const std::string next = server.Read(TEXTS).value();
  // The line break before the key avoids a match inside a longer key, and + 1 skips it. In
  // "a\nlevel,x\nb", line is 2, and the joined parts are "a\n" and "b".
  const std::size_t line = next.find("\nlevel,") + 1;
  server.Write(TEXTS, next.substr(0, line) + next.substr(next.find('\n', line) + 1));
  RestartAndUpdate();
  RestartAndUpdate();
  EXPECT_EQ(Localization::Get("edition"), "103");
  // Two runs add a single request, so this table counts as complete despite the missing text. It
  // still has its translation_version row, which the cut table lacked.
  EXPECT_EQ(TimesAsked(TEXTS), 3);
}

TEST_F(UpdatesTest, ReloadsTableIfServerSentOldOne) {
  Publish(102);
  RestartAndUpdate();
  // The old table is read before Publish overwrites it. The version file then promises 103 while
  // the table still has 102.
  ServeOldFiles({{TEXTS, server.Read(TEXTS).value()}});
  Publish(103);
  RestartAndUpdate();
  EXPECT_EQ(Localization::Get("edition"), "102");
  // If the old table had been recorded as version 103, this start would see no reason to ask
  // again.
  SetServerFault({});
  RestartAndUpdate();
  EXPECT_EQ(Localization::Get("edition"), "103");
}

TEST_F(UpdatesTest, KeepsTemporarilyUnreadableFiles) {
  Publish(102);
  RestartAndUpdate();
  isOffline = true;
  // A symbolic link to itself exists, but cannot be read.
  const auto bootWithout = [this](const std::vector<std::string>& files) {
    for (const std::string& file : files) {
      const std::filesystem::path path = Files::Data().PathOf(file).value();
      // The real file is moved away first, because the link takes its place under the same name.
      Files::Data().Move(file, "kept/" + file);
      std::filesystem::create_symlink(path, path);
    }
    Launch();
    // A refused start does not become ready, so either outcome must end the wait.
    StepUntil([this] { return QVManager::IsReady() || startUp->isRefused; });
    for (const std::string& file : files) {
      const std::filesystem::path path = Files::Data().PathOf(file).value();
      // The game must not replace or delete a file merely because it could not read it. The link
      // is removed before the real file returns.
      EXPECT_TRUE(std::filesystem::is_symlink(path)) << file;
      std::filesystem::remove(path);
      Files::Data().Move("kept/" + file, file);
    }
    return !startUp->isRefused;
  };
  // This part of the word fits both "Cannot" and "cannot".
  ExpectError("annot");
  // The start is refused if neither the file nor its spare can be read. One readable copy is
  // enough, and the texts can be missing altogether.
  EXPECT_FALSE(bootWithout({"Json/Levels.json", "Json/Levels.json.spare"}));
  EXPECT_FALSE(bootWithout({"Json/Configuration.json", "Json/Configuration.json.spare"}));
  EXPECT_TRUE(bootWithout({"Json/Levels.json"}));
  EXPECT_TRUE(bootWithout({TEXTS}));
  RestartAndUpdate();
  EXPECT_EQ(CurrentVersions(), All(102));
}

TEST_F(UpdatesTest, DevelopmentModeUsesAnotherFolder) {
  // The setting decides the folder at launch, so it must be stored before.
  Preferences::All().SetInt(QVManager::FORCE_DEV_ENVIRONMENT, 1);
  Launch();
  EXPECT_EQ(root->externalDataController->url, address + "/" + GameVersion() + "/Linux/Development/");
}

// ---- A server that misbehaves ----

struct ServerFault {
  // Becomes part of the test's name, so it must be unique and consist of ASCII letters, digits or
  // underscores.
  const char* name;
  // Empty for a server that cannot be reached, in which case the test changes the address instead.
  std::function<void(const std::string& file, LoopbackServer::Reply& reply)> fault;
  bool isLoggedAsError = false;
};

// Returns a fault that leaves the version files and the manifest intact, so that the game goes on to request
// the other files.
ServerFault ContentFault(const char* name, std::function<void(LoopbackServer::Reply&)> spoil, bool isError) {
  // The handler copies spoil because it is kept in SERVER_FAULTS long after this function has
  // returned.
  const auto fault = [spoil](const std::string& file, LoopbackServer::Reply& reply) {
    if (!file.ends_with(".txt") && file != "Bundles/Linux") spoil(reply);
  };
  return {name, fault, isError};
}

// Each entry is one run of BadServerTest. The byte FF in the garbage cannot occur in UTF-8. Huge
// pads the reply with spaces to 17 << 20 bytes, which is 17 MB: JSON stays valid with trailing
// spaces, so its size is the sole reason to reject it.
const ServerFault SERVER_FAULTS[] = {
    {"Unreachable"},
    {"NotFound", [](auto&, auto& reply) { reply.status = 404; }},
    {"Silent", [](auto&, auto& reply) { reply.manner = reply.SILENT; }},
    {"AllGarbage", [](auto&, auto& reply) { reply.content = "<html>\xff Pay for this network"; }, true},
    {"HighestVersion",
     [](auto& file, auto& reply) {
       // Bundles follow the manifest whatever their version, so they are refused here and stay at
       // 102.
       if (file.starts_with("Bundles/")) reply.status = 404;
       // This is the highest 32-bit signed number. If the game stored it, the real version 103
       // would look older and be ignored at the next start.
       reply.content = std::regex_replace(reply.content, std::regex("103"), "2147483647");
     },
     true},
    ContentFault(
        "Fails", [](auto& reply) { reply.status = 500; }, false),
    ContentFault(
        "BreaksOff", [](auto& reply) { reply.manner = reply.BREAKS_OFF; }, false),
    ContentFault(
        "HangsUp", [](auto& reply) { reply.manner = reply.HANGS_UP; }, false),
    ContentFault(
        "SendsHalf", [](auto& reply) { reply.content.resize(reply.content.size() / 2); }, true),
    ContentFault(
        "OnlyVersion", [](auto& reply) { reply.content = R"({"version": 999})"; }, true),
    ContentFault(
        "DeeplyNested", [](auto& reply) { reply.content = DEEPLY_NESTED; }, true),
    ContentFault(
        "Huge", [](auto& reply) { reply.content.resize(17 << 20, ' '); }, false),
};

// The parameter is an index into SERVER_FAULTS.
class BadServerTest : public UpdatesTest, public ::testing::WithParamInterface<int> {};

TEST_P(BadServerTest, StartsWithExistingContentAndUpdatesNextTime) {
  const ServerFault& bad = SERVER_FAULTS[GetParam()];
  // Version 102 arrives intact, so that the faulty server meets a game that has content to fall
  // back on.
  Publish(102);
  RestartAndUpdate();
  Publish(103);
  if (bad.isLoggedAsError) ExpectError("");
  const std::string good = address;
  if (!bad.fault) address = "http://127.0.0.1:1/qvpb/";
  SetServerFault(bad.fault);
  skipsWaitForResources = true;
  RestartAndUpdate();
  EXPECT_LT(secondsToStart, 13);
  EXPECT_EQ(CurrentVersions(), All(102));
  // An aborted download must not leave parts behind.
  EXPECT_TRUE(Files::Data().List(QVManager::TEMP_PERSISTENT_FULL_PATH).empty());

  SetServerFault({});
  address = good;
  // RestartAndUpdate would return right after the start if the clock were still fast.
  isClockFast = skipsWaitForResources = false;
  RestartAndUpdate();
  EXPECT_EQ(CurrentVersions(), All(103));
}

INSTANTIATE_TEST_SUITE_P(Updates, BadServerTest,
                         ::testing::Range(0, static_cast<int>(std::size(SERVER_FAULTS))),
                         [](const auto& each) { return SERVER_FAULTS[each.param].name; });

TEST_F(UpdatesTest, KeepsDownloadsFromBeforeServerTimeout) {
  Publish(102);
  SetServerFault([](auto& file, Reply& reply) {
    if (file != "Json/Configuration.json") reply.manner = Reply::SILENT;
  });
  // The silent requests hold up the start until it stops waiting. The configuration came before
  // that and must be used although the other files are missing.
  EXPECT_NEAR(Boot(), 12.5, 0.3);
  EXPECT_EQ(DataConf::active.version, 102);
}

TEST_F(UpdatesTest, RejectsMaliciousArchives) {
  isOffline = true;
  Boot();
  // The start was offline, so the file list below is taken before anything has been downloaded.
  world.Get<Connection>().simulatedReach.reset();
  ExpectError("");
  const std::vector<std::string> before = Files::Data().List();
  // A path that climbs out of the folder, an absolute path, 8 MB of spaces that compress to very
  // little, and a text that is not JSON.
  const std::pair<std::string, std::string> evils[] = {{"../../preferences.json", "{}"},
                                                       {(outside / "escaped.json").string(), "{}"},
                                                       {"bomb.json", std::string(8 << 20, ' ') + "{}"},
                                                       {"text.json", "no layout"}};
  for (const auto& evil : evils) {
    // The first file is valid, yet it must not be kept either: a pack is taken as a whole or not
    // at all.
    PublishPack("Vellumor", {{"fine.json", "{}"}, evil});
    EXPECT_EQ(AskForLevels("Vellumor"), false) << evil.first;
    EXPECT_EQ(Files::Data().List(), before) << evil.first;
  }
  // The chapter is part of a path as well, so its name must be checked like those in the archive.
  EXPECT_EQ(AskForLevels("../Json"), false);
  EXPECT_FALSE(std::filesystem::exists(outside / "escaped.json"));
}

TEST_F(UpdatesTest, RecoversFromBeingKilledAtAnyTime) {
  Publish(102);
  const auto begin = std::chrono::steady_clock::now();
  RestartAndUpdate();
  // The duration of a complete update is the scale for the moments at which the game is killed.
  const auto wholeRun = std::chrono::steady_clock::now() - begin;
  const int kills = std::getenv("QUORVANE_LONG") ? 60 : 3;
  for (int round = 1; round <= kills; ++round) {
    Publish(102 + round);
    // Odd rounds also make the game drop its downloads at the start, so the kill can interrupt
    // that work too.
    if (round % 2) Preferences::All().SetText(QVManager::APP_VERSION_KEY, "0.9");
    Restart();
    // The child plays the game and the parent remains the test. The child leaves through _exit, so
    // that destructors and exit handlers inherited from the parent do not run in it.
    const pid_t game = fork();
    // fork() does not copy the thread that writes the main thread's files. Other threads write their own
    // files, so run the update on a new thread.
    if (game == 0) std::thread([this] { RestartAndUpdate(); }).join(), _exit(0);
    // The kills are spread evenly: with three rounds they come after 1/4, 2/4 and 3/4 of a whole
    // run.
    std::this_thread::sleep_for(wholeRun * round / (kills + 1));
    // SIGKILL cannot be caught, so the game gets no chance to tidy up. A child that has already
    // ended keeps its process number until waitpid, so no other process is hit.
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);

    // The child changed the preferences on disk, which the parent's memory does not reflect.
    Preferences::All().Reload();
    // Being offline, the game must get by with whatever the killed one left on disk.
    isOffline = true;
    Boot();
    EXPECT_TRUE(HasEveryLevel("Drennos")) << round;
    isOffline = false;
    RestartAndUpdate();
    EXPECT_EQ(CurrentVersions(), All(102 + round));
  }
}

class PlanetUpdateTest : public UpdatesTest {
 protected:
  // Publishes boards and a goal that contain their version number.
  void PublishPlanet(int version) {
    Edit("Json/Levels.json", [&](Json& index) {
      index["version"] = version;
      index["chapter"]["Vellumor"]["coreMemories"][0]["movesToComplete"] = version;
    });
    std::vector<std::pair<std::string, std::string>> boards;
    for (const char* board : BOARDS) boards.emplace_back(board + std::string(".json"), ToText(version));
    // The pack's hash goes into the index that was edited above, so goals and boards belong
    // together.
    PublishPack("Vellumor", boards);
    server.Write("Levels/Vellumor/Version.txt", ToText(version));
  }

  // Returns the version of the planet, which must be playable, with goals and boards of the same version.
  int PlayableVersion() {
    EXPECT_EQ(AskForLevels("Vellumor"), true);
    const int version =
        LevelDataController::GetCoreMemory(GameLevels::Active(), "Vellumor", 0)->movesToComplete;
    // Each board is compared with the goal, so a single board of another version is noticed.
    for (const char* board : BOARDS)
      EXPECT_EQ(Files::Data().Read(Format("Levels/Vellumor/{}.json", board)), ToText(version));
    return version;
  }

 private:
  static constexpr const char* BOARDS[] = {"a", "b", "c"};
};

// A killed game leaves nothing but its folder, so the test copies the folder before every change.
TEST_F(PlanetUpdateTest, InterruptionAtAnyStepLeavesPlayablePlanet) {
  PublishPlanet(102);
  Boot();
  AwaitBackground();

  PublishPlanet(103);
  const std::filesystem::path home = Files::Data().Folder(), remains = outside / "remains";
  std::filesystem::create_directories(remains);
  const auto copy = [](const auto& from, const auto& to) {
    std::filesystem::copy(from, to, std::filesystem::copy_options::recursive);
  };
  int copies = 0;
  // Pending writes of version 102 would otherwise run into the hook and add copies that do not
  // belong to the update.
  Files::WaitUntilWritten();
  // The copies are numbered from 0 in the order of the changes. The lock in Change also protects
  // the counter.
  beforeChange = [&] { copy(home, remains / ToText(copies++)); };
  Boot();
  AwaitBackground();
  // Files are moved on another thread, so the hook stays in place until the last of them is
  // written.
  Files::WaitUntilWritten();
  beforeChange = nullptr;
  // Without this check the test would pass if the hook were not called at all.
  EXPECT_GT(copies, 10);

  // A download could repair a broken folder and hide the damage, so the copies are tried offline.
  isOffline = true;
  std::set<int> versions;
  for (int number = 0; number < copies; ++number) {
    SCOPED_TRACE(number);
    Restart();
    std::filesystem::remove_all(home);
    copy(remains / ToText(number), home);
    Preferences::All().Reload();
    Boot();
    versions.insert(PlayableVersion());
  }
  // Seeing both versions proves that the copies cover the time before and after the switch.
  EXPECT_EQ(versions, (std::set{102, 103}));
}

// A proxy may keep serving some of the older files for a while.
TEST_F(PlanetUpdateTest, NeverMixesGoalsAndBoardsOfDifferentVersions) {
  const std::string index = "Json/Levels.json", versionFile = "Levels/Vellumor/Version.txt",
                    pack = "Levels/Vellumor/Vellumor.zip";
  // These are all the ways to keep one or two of the three files old. Keeping all three would
  // simply be the older version.
  const std::set<std::string> mixtures[] = {
      {pack}, {index}, {versionFile}, {index, pack}, {index, versionFile}, {versionFile, pack}};
  int version = 102;
  PublishPlanet(version);
  Boot();
  AwaitBackground();
  for (const std::set<std::string>& kept : mixtures) {
    SCOPED_TRACE(*kept.begin() + " " + *kept.rbegin());
    std::map<std::string, std::string> old;
    // The old files are read before PublishPlanet overwrites them.
    for (const std::string& file : kept) old[file] = server.Read(file).value();
    ServeOldFiles(old);
    PublishPlanet(version + 1);
    // The second start shows that a refused mixture was not recorded as a finished update.
    for (int start = 0; start < 2; ++start) {
      Boot();
      AwaitBackground();
      // An old index or pack holds the planet at the old version, since goals and boards must
      // agree. If just the version file is old, index and pack fit together and the new version is
      // used.
      EXPECT_EQ(PlayableVersion(), old.contains(index) || old.contains(pack) ? version : version + 1);
    }
    SetServerFault({});
    Boot();
    AwaitBackground();
    // The number now catches up with what was published and is the starting point for the next
    // mixture. Six rounds lead from 102 to 108.
    EXPECT_EQ(PlayableVersion(), ++version);
  }
}

// The older index has no hashes of the packs, and a lower version than the one that ships with the game.
TEST_F(PlanetUpdateTest, UsesOlderVersionOnlyWithoutBoards) {
  const int older = LevelDataController::Version(LevelDataController::GetChaptersObject()) - 1;
  PublishPlanet(older);
  PublishPack("Drennos", {{"old.json", "{}"}});
  // PublishPack has written hashes into the index, so they can be removed only after both packs
  // are published.
  Edit("Json/Levels.json", [](Json& index) {
    for (Json& chapter : index["chapter"]) chapter.erase("pack");
  });
  for (int start = 0; start < 2; ++start) {
    Boot();
    AwaitBackground();
    // Vellumor has no boards yet, so the older version is better than none. Drennos has its
    // shipped boards and must not exchange them for older ones.
    EXPECT_EQ(PlayableVersion(), older);
    EXPECT_TRUE(HasEveryLevel("Drennos"));
    EXPECT_FALSE(Files::Data().Exists("Levels/Drennos/old.json")) << start;
  }
}

TEST_F(PlanetUpdateTest, SavesGoalsLaterIfWritingFailed) {
  PublishPlanet(102);
  Boot();
  AwaitBackground();

  PublishPlanet(103);
  const std::string obstacle = "Json/Levels.json.unfinished";
  // A folder that is not empty blocks the place needed for writing the index, so saving the goals
  // fails although the download succeeds.
  Files::Data().MakeFolder(obstacle + "/full");
  ExpectError("Cannot write \"Json/Levels.json\"");
  Boot();
  Await([] { return Preferences::All().GetInt("Vellumor_levelsJson") == 103; });
  // From here on the goals of version 103 cannot come from the server. One start still meets the
  // obstacle, and the next can save them.
  isOffline = true;
  Boot();
  Files::Data().Remove(obstacle);
  Boot();
  EXPECT_EQ(PlayableVersion(), 103);
  // When the goals are saved at last, the folder that held them until then must be gone.
  EXPECT_FALSE(Files::Data().FolderExists("TempHalvix"));
}

// ---- The bundle queue ----

class BundleQueueTest : public ContentDownloadTest {
 protected:
  void SetUp() override {
    for (const std::string name : {"a", "b", "c"}) {
      bundles.Write(name + "/bundle.json", "{}");
      bundles.Write(name + "/templates/" + name + ".json", "{}");
    }
    PublishBundles();
    Boot();
    BundleQueue::OnAssetBundleDownloaded.Subscribe(&listener, [this](auto& name) { events += name; });
    BundleQueue::OnAssetBundleFailed.Subscribe(&listener, [this](auto& name) { events += "!" + name; });
  }
  void AwaitQueue() {
    Await([&] { return updates->IsQueueEmpty(); });
  }

  // A loaded bundle adds its name and a failed one adds "!" before it, so "c!ba" means that c was
  // loaded, b failed and a was loaded.
  std::string events;
  Owner listener;
};

TEST_F(BundleQueueTest, LoadsLatestRequestFirstAndRetriesOnlyFailures) {
  // Without its file on the server, b fails while the bundles around it still load.
  server.Move("Bundles/b", "aside");
  updates->LoadBundles({"a", "b", "c"});
  AwaitQueue();
  EXPECT_EQ(events, "c!ba");
  EXPECT_EQ(Preferences::All().GetInt("b"), 0);
  server.Move("aside", "Bundles/b");
  updates->LoadBundles({"a", "b", "c"});
  AwaitQueue();
  // The second request adds b alone, as c and a are not loaded again.
  EXPECT_EQ(events, "c!bab");
  EXPECT_EQ(Preferences::All().GetInt("b"), 1);
}

TEST_F(BundleQueueTest, ResumingDownloadsReachableChapters) {
  // Near and Far differ in their number, 0 and 8. At the start of a game just Near counts as
  // reachable, so b is expected and c is not.
  DataConf::active.assetBundles.bundlesPerPlanets = {{.name = "Drennos", .bundlesNeeded = {"a"}},
                                                     {"Near", "Drennos", 0, {"b"}},
                                                     {"Far", "Drennos", 8, {"c"}}};
  root->memoryCard->user.SetCurrentMap("Drennos");
  // Pausing and continuing is what makes the game look for missing bundles.
  world.Pause(true);
  world.Pause(false);
  AwaitQueue();
  EXPECT_TRUE(events == "ab" || events == "ba") << events;
}

TEST_F(BundleQueueTest, FullDiskPausesQueueUntilNextRequest) {
  // Bundle a needs 5 MB. With 4 << 20 bytes free it must wait, and with exactly 5 << 20 it must
  // load.
  DataConf::active.assetBundles.bundlesToDownload = {{"a", 5}};
  world.Get<Device>().simulatedFreeSpace = 4 << 20;
  AssetBundleDownloadManager::OnAssetBundleError.Subscribe(&listener,
                                                           [&](auto& name, auto&) { events += name; });
  updates->LoadSingleBundle("a");
  Await([&] { return !events.empty(); });
  EXPECT_EQ(events, "Storage");
  world.Get<Device>().simulatedFreeSpace = 5 << 20;
  // No bundle is named here, so a must still be waiting in the queue.
  updates->LoadBundles();
  AwaitQueue();
  // The storage error may be reported more than once before, so just the end is compared.
  EXPECT_TRUE(events.ends_with("Storagea")) << events;
}

TEST_F(BundleQueueTest, BundlesAlreadyOnDiskNeedNoSpace) {
  updates->LoadSingleBundle("a");
  AwaitQueue();
  // The bundle now counts as not loaded, although its data is still on disk.
  Preferences::All().SetInt("a", 0);
  Boot();
  // Set after Boot, which loads the configuration anew. The 4 MB left would be too little for a
  // download of 5 MB.
  DataConf::active.assetBundles.bundlesToDownload = {{"a", 5}};
  world.Get<Device>().simulatedFreeSpace = 4 << 20;
  updates->LoadSingleBundle("a");
  AwaitQueue();
  EXPECT_EQ(Preferences::All().GetInt("a"), 1);
}

// ---- Remote configuration ----

class RemoteConfigurationTest : public ContentDownloadTest {
 protected:
  // Publishes remote resources. By default, each has its key as uid and applies from version 1.0 on.
  void PublishResources(const std::string& text) {
    Json resources = Json::parse(text);
    for (const auto& resource : resources.items()) {
      // emplace leaves an existing key alone, so a test can give its own uid or minVersion.
      resource.value().emplace("uid", resource.key());
      resource.value().emplace("minVersion", "1.0");
    }
    server.Write("Pelmar/Resources.json", resources.dump());
  }
  static const Settings& Active() { return DataConf::active.settings; }
};

TEST_F(RemoteConfigurationTest, ValueOverridesSettingAndIsKeptOffline) {
  // Two entries apply and the later one wins, so MaxLives is 7 and not 6. One entry starts at a
  // future version, one ended before the current version, and the unknown setting has no effect.
  PublishResources(R"({
    "first": {"item_class": "value", "settings.MaxLives": "6", "settings.nothing": "1"},
    "later": {"item_class": "value", "settings.MaxLives": "7", "settings.enableTimeAntiCheating": "false"},
    "future": {"item_class": "value", "minVersion": "999.0", "settings.MaxLives": "8"},
    "past": {"item_class": "value", "minVersion": "0.1", "maxVersion": "0.9.9", "settings.MaxLives": "9"}})");
  Boot();
  EXPECT_FALSE(world.Get<Calendar>().IsGuarded());
  DataConf expected = *DataConf::LoadBuiltIn();
  expected.settings.maxLives = 7;
  expected.settings.enableTimeAntiCheating = false;
  expected.pelmarPromotions.clear();
  // Comparing the whole configuration shows that nothing but the named values has changed.
  EXPECT_TRUE(DataConf::active.Write() == expected.Write());
  isOffline = true;
  Boot();
  EXPECT_TRUE(DataConf::active.Write() == expected.Write());
}

TEST_F(RemoteConfigurationTest, FilesReplaceSectionsAndInvalidOnesAreSkipped) {
  // One faulty file must cost no more than its own section: the entry "tune" has bad and missing
  // files, yet its settings are used.
  PublishResources(R"({
    "tune": {"item_class": "json", "StoreData": "bad.json", "itemsData": "missing.json", "Settings": "s.json",
             "mapNodesSettings": "bad.json", "levels": "s.json"},
    "pack": {"item_class": "ftue", "file": "p.zip"},
    "..": {"item_class": "json", "settings": "s.json"},
    "APP_VERSION": {"item_class": "json", "settings": "../../Json/Levels.json"},
    "odd": {"item_class": "value", "minVersion": "one", "settings.MaxLives": "1"}})");
  server.Write("Pelmar/tune/s.json", R"({"MaxLives": 3})");
  server.Write("Pelmar/tune/bad.json", "[1");
  // The first file in the archive is valid and must be used, even though the second has a name
  // that leads out of the folder.
  server.Write("Pelmar/pack/p.zip",
               ZipOf({{"costHardCoinsPerTime.json", R"({"costHardCoinsPerTime": [{"time": 5, "cost": 77}]})"},
                      {"../settings.json", R"({"MaxLives": 1})"}}));
  for (const char* error : {"the remote StoreData", "mapNodesSettings", "no levels", "missing \"chapter\"",
                            "invalid file name", "invalid uid", "odd: "})
    ExpectError(error);
  Boot();
  // A 1 here would come from the entry "odd" or from the archive's second file, both of which must
  // be skipped.
  EXPECT_EQ(Active().maxLives, 3);
  EXPECT_EQ(Active().costOfLifeRefill, 0) << "the remote file must replace the whole section";
  EXPECT_EQ(Active().GetCostPerMinute(5), 77);
  EXPECT_TRUE(WriteRecord(DataConf::active.store) == WriteRecord(DataConf::LoadBuiltIn()->store));
  EXPECT_GT(LevelDataController::GetCoreLevelsCount(QVManager::GameLevels(), "Drennos"), 0);
}

TEST_F(RemoteConfigurationTest, ListsOnlyCurrentSalesAndRefreshesOnResume) {
  // Spring alone is expected in the list, since winter ends earlier and draft has no version.
  PublishResources(R"({"spring": {"version": "1", "to": "2024-04-01T00:00:00Z", "hoursToNextShow": "6"},
            "winter": {"version": "1", "to": "2024-02-15T00:00:00Z"},
            "draft": {"to": "2024-04-01T00:00:00Z"}})");
  Edit("Pelmar/Resources.json", [](Json& sales) {
    for (Json& sale : sales)
      sale.update({{"item_class", "promotion"}, {"promotion", "p.json"}, {"from", "2024-02-01T00:00:00Z"}});
  });
  for (const std::string uid : {"spring", "winter", "draft"})
    server.Write("Promotion/" + uid + "/p.json", R"({"uid": ")" + uid + "\"}");
  Owner listener;
  std::optional<std::vector<PelmarPromotion>> listed;
  PelmarResourcesController::OnPromotionsLoaded.Subscribe(&listener, [&](auto& sales) { listed = sales; });
  Boot();
  ASSERT_EQ(listed.value().size(), 1u);
  EXPECT_EQ(listed->at(0).uid, "spring");
  EXPECT_EQ(listed->at(0).hoursToNextShow, 6);
  EXPECT_EQ(listed->at(0).time.at(1), "2024-04-01T00:00:00Z");

  const auto resume = [&] {
    // The old list is cleared first, so that Await waits for the one that follows the pause.
    listed.reset();
    world.Pause(true);
    world.Pause(false);
    Await([&] { return listed.has_value(); });
  };
  server.Remove("Promotion/spring/p.json");
  resume();
  EXPECT_EQ(listed->size(), 1u) << "a failed download must not remove the sale";
  // The sale disappears when the server no longer lists it, unlike after the failed download
  // above.
  PublishResources("{}");
  resume();
  EXPECT_TRUE(listed->empty());
  EXPECT_TRUE(DataConf::active.pelmarPromotions.empty());
}

TEST_F(RemoteConfigurationTest, UnansweredFileRequestDoesNotBlockStart) {
  PublishResources(R"({"tune": {"item_class": "json", "settings": "s.json"}})");
  // The list of resources is answered, but the file it names is not, so the start must give up
  // waiting for that file.
  SetServerFault([](auto& file, Reply& reply) {
    if (file.ends_with("/s.json")) reply.manner = Reply::SILENT;
  });
  EXPECT_LT(Boot(), 11);
}

}  // namespace
}  // namespace qv
