#include "app/updates/LevelPacks.h"

#include <nlohmann/json.hpp>

#include "app/updates/ContentUpdater.h"
#include "app/updates/ExternalDataController.h"
#include "app/updates/WholeContent.h"
#include "core/GameNames.h"
#include "core/files/DataStore.h"
#include "core/log/Debug.h"
#include "data/config/DataConf.h"
#include "data/levels/GameLevels.h"
#include "platform/content/ContentFolder.h"
#include "platform/describe/Describe.h"
#include "platform/describe/ParseJson.h"
#include "platform/services/Connection.h"
#include "platform/storage/Codes.h"
#include "platform/storage/Preferences.h"
#include "platform/storage/Zip.h"

namespace qv {

namespace {

struct BuiltInPack {
  const char* chapter;
  const char* file;
};
constexpr BuiltInPack BUILT_IN_PACKS[] = {{GameNames::DRENNOS_MAP, "levels/drennosLevels.zip"},
                                          {GameNames::DRENNOSLEVEL0_MAP, "levels/drennosLevel0Levels.zip"}};

constexpr std::size_t MOST_LEVELS = 2000;
constexpr std::uint64_t LARGEST_PACK = 64 << 20;

std::string VersionKey(const std::string& chapter) { return chapter + GameNames::LEVELS_POSTFIX; }
std::string FolderOfLevels(const std::string& chapter) {
  return GameNames::LEVELS_PERSISTENT_FULL_PATH + chapter;
}

// The server's name for a chapter.
std::string WithoutBlanks(std::string chapter) {
  std::erase_if(chapter, [](unsigned char c) { return std::isspace(c); });
  return chapter;
}

// ---- From the archive into play ----

const std::string NOTES = GameNames::TEMP_PERSISTENT_FULL_PATH + std::string("notes/");

// Each version has its own folder, so that no note speaks of the boards of another.
std::string StagedFolderOf(const std::string& chapter, int version) {
  return GameNames::TEMP_PERSISTENT_FULL_PATH + Format("levels/{}/{}", version, chapter);
}

// Written once all boards of a downloaded pack are staged. From then on they get into play, even if the game
// is killed meanwhile.
struct PackNote {
  static void Describe(ClassDescription& is) {
    is.Field("chapter", &PackNote::chapter);
    is.Field("version", &PackNote::version);
    is.Field("records", &PackNote::records);
  }
  std::string chapter;
  int version = 0;
  Json records;  // those that belong to the boards; null if they are in play already
};

// Leaves the layouts in the folder; false unless all are there and whole.
bool Stage(std::string bytes, const std::string& chapter, int version) {
  const std::string folder = StagedFolderOf(chapter, version);
  std::optional<Zip> pack = Zip::Open(std::move(bytes), chapter + GameNames::ZIP_EXTENSION);
  if (!pack) return false;
  pack->limits.totalBytes = LARGEST_PACK;
  const std::vector<std::string> names = pack->Entries();
  const auto isWhole = [&](const std::string& name) {
    return !ParseJsonOrNull(Files::Data().Read(folder + "/" + name).value_or("")).is_null();
  };
  if (!names.empty() && names.size() <= MOST_LEVELS && std::ranges::all_of(names, IsPlainName) &&
      pack->ExtractTo(Files::Data(), folder) && std::ranges::all_of(names, isWhole))
    return true;
  LogError("The pack of \"{}\" holds something else than layouts", chapter);
  Files::Data().Remove(folder);
  return false;
}

bool MoveIn(const std::string& staged, const std::string& folder) {
  const Files& data = Files::Data();
  if (!data.FolderExists(folder)) return data.Move(staged, folder);
  return std::ranges::all_of(data.List(staged), [&](const std::string& file) {
    return data.Move(file, folder + file.substr(staged.size()));
  });
}

// The records of the levels change with their boards.
bool PutInPlay(const std::string& chapter, int version, const std::function<bool()>& keepRecords) {
  Preferences& preferences = Preferences::All();
  const std::string staged = StagedFolderOf(chapter, version);
  if (!MoveIn(staged, FolderOfLevels(chapter))) {
    preferences.Delete(VersionKey(chapter));  // so that it is fetched again
    return false;
  }
  const bool isKept = keepRecords();
  preferences.SetInt(VersionKey(chapter), version);
  if (preferences.Save() && isKept) Files::Data().Remove(NOTES + chapter);
  Files::Data().Remove(staged);
  return true;
}

bool IsChapterName(const std::string& chapter) {
  if (IsPlainName(chapter) && IsPlainName(WithoutBlanks(chapter))) return true;
  LogError("A chapter cannot be called \"{}\"", chapter);
  return false;
}

}  // namespace

bool LevelPacks::FinishUpdates() {
  for (const std::string& file : Files::Data().List(NOTES)) {
    const std::optional<PackNote> note = DataStore::Load<PackNote>(file);
    if (note && IsChapterName(note->chapter))
      PutInPlay(note->chapter, note->version, [&] {
        return note->records.is_null() || ContentUpdater::KeepRecords(note->chapter, note->records);
      });
    else
      Files::Data().Remove(file);
  }
  return Files::Data().List(NOTES).empty();
}

void LevelPacks::UnpackBuiltInPacks() {
  for (const auto& [name, file] : BUILT_IN_PACKS) {
    const std::string chapter = name;
    if (!HasNoBoards(chapter) && Preferences::All().Exists(VersionKey(chapter))) continue;
    // If the game is killed meanwhile, the chapter counts as never unpacked, and is unpacked again.
    Preferences::All().Delete(VersionKey(chapter));
    if (Preferences::All().Save() && Stage(ReadContent(file).value_or(""), chapter, 1))
      PutInPlay(chapter, 1, [&] { return !GameLevels::TakeBack(chapter) || ContentUpdater::KeepIndex(); });
  }
}

void LevelPacks::ForgetPacks(const std::vector<std::string>& chapters) {
  for (const BuiltInPack& pack : BUILT_IN_PACKS) Files::Data().Remove(FolderOfLevels(pack.chapter));
  for (const std::string& chapter : chapters) {
    if (!Preferences::All().Exists(VersionKey(chapter))) continue;
    Debug::Log("[New Installation] Set to 0 the playerPrefs chapter: " + VersionKey(chapter));
    Preferences::All().SetInt(VersionKey(chapter), 0);
  }
}

void LevelPacks::DiscardLevels(const std::string& chapter) {
  LogWarning("The levels of \"{}\" are damaged, and are thrown away", chapter);
  Preferences::All().Delete(VersionKey(chapter));
  Preferences::All().Save();
  Files::Data().Remove(FolderOfLevels(chapter));
  UnpackBuiltInPacks();
}

bool LevelPacks::HasNoBoards(const std::string& chapter) {
  return !Files::Data().FolderExists(FolderOfLevels(chapter));
}

Routine LevelPacks::DownloadLevels() {
  std::vector<std::string> chapters;
  for (const ChapterSettings& chapter : DataConf::inPlay.progression.chapterSettings)
    if (!chapter.isComingSoon) chapters.push_back(chapter.name);
  for (const std::string& chapter : GameLevels::Waiting())
    if (!std::ranges::count(chapters, chapter)) chapters.push_back(chapter);
  for (const std::string& chapter : chapters)
    if (IsChapterName(chapter)) co_await UpdateChapter(chapter);
}

Routine LevelPacks::UpdateChapter(std::string chapter) {
  std::optional<std::string> text;
  co_await ExternalDataController::DownloadFile(FolderOnServer(chapter) + "Version.txt", &text);
  if (!text) {
    Debug::Log("Not Level Version filename for " + WithoutBlanks(chapter));
    co_return;
  }
  const int stored = Preferences::All().GetInt(VersionKey(chapter));
  const int online = ReadVersion(*text).value_or(1);
  if (stored >= online) {
    if (GameLevels::TakeChapter(chapter)) ContentUpdater::KeepIndex();
    co_return;
  }
  Debug::Log(Format("{0} Levels should be updated, local {1} online {2}", chapter, stored, online));
  bool isStored = false;
  co_await FetchPack(chapter, online, &isStored);
}

void LevelPacks::AreLevelsDownloaded(Ref<Component> asker, const std::string& chapter, Answer callback) {
  if (Preferences::All().Exists(VersionKey(chapter))) return callback(true);
  const bool isOnline = host.GetWorld().Get<Connection>().CanReach(url);
  Debug::Log("HAS INTERNET: " + ToText(isOnline));
  if (!isOnline) return callback(false);
  const auto tell = [asker, callback](bool areThere) {
    if (asker) callback(areThere);
  };
  host.Start(DownloadLevel(chapter, tell));
}

Routine LevelPacks::DownloadLevel(std::string chapter, Answer callback) {
  bool isStored = false;
  if (IsChapterName(chapter)) co_await FetchPack(chapter, 1, &isStored);
  callback(isStored);
}

Routine LevelPacks::FetchPack(std::string chapter, int version, bool* isStored) {
  const std::string pack =
      FolderOnServer(chapter) + ToAddressText(WithoutBlanks(chapter)) + GameNames::ZIP_EXTENSION;
  std::optional<std::string> bytes;
  co_await ExternalDataController::DownloadFile(pack, &bytes);
  // Other goals and boards may have been published since the index was read.
  const int knownIndex = GameLevels::NewestVersion();
  ContentUpdater updater(url);
  if (bytes) co_await updater.CheckLevels();
  if (GameLevels::NewestVersion() != knownIndex) co_await ExternalDataController::DownloadFile(pack, &bytes);
  *isStored = bytes && Stage(std::move(*bytes), chapter, version) &&
              DataStore::Save(PackNote{chapter, version, GameLevels::Awaited(chapter)}, NOTES + chapter) &&
              PutInPlay(chapter, version,
                        [&] { return !GameLevels::TakeChapter(chapter) || ContentUpdater::KeepIndex(); });
  if (!*isStored) Debug::Log(" Cannot Download the levels in chapter: " + chapter);
}

std::string LevelPacks::FolderOnServer(const std::string& chapter) const {
  return url + GameNames::LEVELS_FOLDER_ONLINE + ToAddressText(WithoutBlanks(chapter)) + "/";
}

}  // namespace qv
