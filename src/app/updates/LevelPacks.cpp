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
#include "data/levels/LevelDataController.h"
#include "platform/content/ContentFolder.h"
#include "platform/describe/Describe.h"
#include "platform/describe/ParseJson.h"
#include "platform/describe/Reading.h"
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

constexpr std::size_t MAX_LEVELS = 2000;
constexpr std::uint64_t MAX_PACK_BYTES = 64 << 20;

std::string VersionKey(const std::string& chapter) { return chapter + GameNames::LEVELS_POSTFIX; }
std::string FolderOfLevels(const std::string& chapter) {
  return GameNames::LEVELS_PERSISTENT_FULL_PATH + chapter;
}

// Returns the name that the server uses for a chapter, which contains no spaces.
std::string WithoutBlanks(std::string chapter) {
  std::erase_if(chapter, [](unsigned char c) { return std::isspace(c); });
  return chapter;
}

// ---- Installation ----

const std::string PENDING_INSTALLS = GameNames::TEMP_PERSISTENT_FULL_PATH + std::string("notes/");

// Returns the staging folder, where a chapter's new boards are unpacked first. Each version has its own, so
// that a PendingInstall cannot refer to the boards of another version.
std::string StagedFolderOf(const std::string& chapter, int version) {
  return GameNames::TEMP_PERSISTENT_FULL_PATH + Format("levels/{}/{}", version, chapter);
}

// Written to disk once all boards of a downloaded level pack are in the staging folder. From then on, they
// will be installed even if the game is killed.
struct PendingInstall {
  static void Describe(ClassDescription& is) {
    is.Field("chapter", &PendingInstall::chapter);
    is.Field("version", &PendingInstall::version);
    is.Field("records", &PendingInstall::records);
  }
  std::string chapter;
  int version = 0;
  // The chapter's records that match the boards. Null in files written by earlier versions of the game, if
  // the records were already active.
  Json records;
};

// Returns nothing if the file is damaged. Sets error if it exists but cannot be read.
std::optional<PendingInstall> ReadPendingInstall(const std::string& file, std::error_code& error) {
  const std::optional<std::string> text = Files::Data().Read(file, error);
  if (error) LogError("Cannot read the update \"{}\", postponing it: {}", file, error.message());
  Reading reading(file, Strictness::LENIENT);
  Json json;
  PendingInstall install;
  if (!text || !ParseJson(*text, json, reading)) return std::nullopt;
  ReadRecord(json, install, reading);
  return reading.IsRefused() ? std::nullopt : std::optional(std::move(install));
}

// Unpacks the boards into the staging folder. Returns false if any file is invalid.
bool Stage(std::string bytes, const std::string& chapter, int version) {
  const std::string folder = StagedFolderOf(chapter, version);
  std::optional<Zip> pack = Zip::Open(std::move(bytes), chapter + GameNames::ZIP_EXTENSION);
  if (!pack) return false;
  pack->limits.totalBytes = MAX_PACK_BYTES;
  const std::vector<std::string> names = pack->Entries();
  const auto isWhole = [&](const std::string& name) {
    return !ParseJsonOrNull(Files::Data().Read(folder + "/" + name).value_or("")).is_null();
  };
  if (!names.empty() && names.size() <= MAX_LEVELS && std::ranges::all_of(names, IsPlainName) &&
      pack->ExtractTo(Files::Data(), folder) && std::ranges::all_of(names, isWhole))
    return true;
  LogError("The level pack of \"{}\" is invalid: expected only layouts", chapter);
  Files::Data().Remove(folder);
  return false;
}

// Waits until all pending writes have finished. Otherwise, moving or removing a file would block the game
// until then, which may take longer than a frame.
Routine UntilWritten() {
  if (!World::Current().clock.followsWallClock) Files::WaitUntilWritten();
  while (!Files::IsWritten()) co_await NextFrame();
}

// Moves the boards from the staging folder to their final folder. Existing boards with the same names are
// replaced.
bool MoveIn(const std::string& chapter, int version) {
  const Files& data = Files::Data();
  const std::string staged = StagedFolderOf(chapter, version), folder = FolderOfLevels(chapter);
  const auto move = [&](const std::string& file) {
    return data.Move(file, folder + file.substr(staged.size()));
  };
  const bool areIn =
      data.FolderExists(folder) ? std::ranges::all_of(data.List(staged), move) : data.Move(staged, folder);
  data.FlushAll();  // the boards must be on disk before the records change

  if (!areIn) Preferences::All().Delete(VersionKey(chapter));  // so that the boards are downloaded again
  return areIn;
}

// Activates the records that match the new boards.
bool TakeRecords(const std::string& chapter, const Json& index) {
  return !GameLevels::ActivateChapter(chapter, index) || ContentUpdater::SaveIndex();
}

bool SaveVersion(const std::string& chapter, int version) {
  Preferences::All().SetInt(VersionKey(chapter), version);
  return Preferences::All().Save();
}

bool Finish(const PendingInstall& install) {
  return MoveIn(install.chapter, install.version) &&
         (install.records.is_null() || ContentUpdater::SaveRecords(install.chapter, install.records)) &&
         SaveVersion(install.chapter, install.version);
}

int NewestIndex() { return LevelDataController::Version(GameLevels::Newest()); }

// Whether the level pack belongs to these records. They are published together, but a proxy may still return
// some of the old files.
bool MatchesPack(const Json& index, const std::string& pack, const std::string& chapter) {
  const std::string expected = LevelDataController::PackOf(index, chapter);
  if (expected.empty() || expected == ToHex(HashOf(Hash::SHA256, pack))) return true;
  LogWarning("The server's goals and boards of \"{}\" have different versions, postponing the update",
             chapter);
  return false;
}

// Returns an index that only contains the known records of this chapter. Returns nothing if they don't match
// the downloaded level pack, or if the server has a newer version.
std::optional<Json> KnownIndexOf(const std::string& chapter, int version, const std::string& pack) {
  const Json& newest = GameLevels::Newest();
  if (NewestIndex() < version ||
      LevelDataController::PackOf(newest, chapter) != ToHex(HashOf(Hash::SHA256, pack)))
    return std::nullopt;
  return Json{{"version", NewestIndex()},
              {"chapter", {{chapter, *LevelDataController::ChapterOf(newest, chapter)}}}};
}

// Whether these levels should be installed. They must not be older than the known ones, unless the chapter
// has no boards yet. The built-in index is checked as well, because the active index has a lower version
// while a chapter is waiting for its boards.
bool IsWanted(const Json& index, const std::string& chapter) {
  // Read this only once, since parsing the index takes long if there are many levels.
  static const int own = LevelDataController::Version(LevelDataController::GetChaptersObject());
  return LevelDataController::Version(index) >= std::max(own, NewestIndex()) ||
         LevelPacks::HasNoBoards(chapter);
}

bool IsChapterName(const std::string& chapter) {
  if (IsPlainName(chapter) && IsPlainName(WithoutBlanks(chapter))) return true;
  LogError("Invalid chapter name \"{}\"", chapter);
  return false;
}

}  // namespace

bool LevelPacks::FinishUpdates() {
  for (const std::string& file : Files::Data().List(PENDING_INSTALLS)) {
    std::error_code error;
    const std::optional<PendingInstall> install = ReadPendingInstall(file, error);
    const bool isDamaged = !error && (!install || !IsChapterName(install->chapter));
    if (isDamaged || (install && Finish(*install))) Files::Data().Remove(file);
  }
  return Files::Data().List(PENDING_INSTALLS).empty();
}

void LevelPacks::UnpackBuiltInPacks() {
  for (const auto& [name, file] : BUILT_IN_PACKS) {
    const std::string chapter = name;
    if (!HasNoBoards(chapter) && Preferences::All().Exists(VersionKey(chapter))) continue;
    // Delete the version first. If the game is killed while unpacking, the levels are then unpacked again at
    // the next start.
    Preferences::All().Delete(VersionKey(chapter));
    const std::optional<Zip> pack = Zip::Open(ReadContent(file).value_or(""), file);
    if (!Preferences::All().Save() || !pack || !pack->ExtractTo(Files::Data(), FolderOfLevels(chapter)))
      continue;
    Files::Data().Remove(PENDING_INSTALLS + chapter);
    TakeRecords(chapter, LevelDataController::GetChaptersObject());
    SaveVersion(chapter, 1);
  }
}

void LevelPacks::InvalidatePacks(const std::vector<std::string>& chapters) {
  for (const BuiltInPack& pack : BUILT_IN_PACKS) Files::Data().Remove(FolderOfLevels(pack.chapter));
  for (const std::string& chapter : chapters) {
    if (!Preferences::All().Exists(VersionKey(chapter))) continue;
    Debug::Log("[New Installation] Set to 0 the playerPrefs chapter: " + VersionKey(chapter));
    Preferences::All().SetInt(VersionKey(chapter), 0);
  }
}

void LevelPacks::DiscardLevels(const std::string& chapter) {
  LogWarning("The levels of \"{}\" are damaged, deleting them", chapter);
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
  for (const ChapterSettings& chapter : DataConf::active.progression.chapterSettings)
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
  const std::string newest = LevelDataController::PackOf(GameLevels::Newest(), chapter);
  const bool hasItsBoards =
      newest.empty() || newest == LevelDataController::PackOf(GameLevels::Active(), chapter);
  if (stored >= online && hasItsBoards) {
    TakeRecords(chapter, GameLevels::Newest());
    co_return;
  }
  Debug::Log(Format("{0} Levels should be updated, local {1} online {2}", chapter, stored, online));
  bool isStored = false;
  co_await FetchPack(chapter, online, &isStored);
}

void LevelPacks::AreLevelsDownloaded(Ref<Component> caller, const std::string& chapter, Answer callback) {
  if (Preferences::All().Exists(VersionKey(chapter))) return callback(true);
  const bool isOnline = host.GetWorld().Get<Connection>().CanReach(url);
  Debug::Log("HAS INTERNET: " + ToText(isOnline));
  if (!isOnline) return callback(false);
  const auto tell = [caller, callback](bool areThere) {
    if (caller) callback(areThere);
  };
  host.Start(DownloadLevel(chapter, tell));
}

Routine LevelPacks::DownloadLevel(std::string chapter, Answer callback) {
  bool isStored = false;
  if (IsChapterName(chapter)) co_await FetchPack(chapter, 1, &isStored);
  callback(isStored);
}

Routine LevelPacks::FetchPack(std::string chapter, int version, bool* isStored) {
  const std::string address =
      FolderOnServer(chapter) + UrlEncode(WithoutBlanks(chapter)) + GameNames::ZIP_EXTENSION;
  std::optional<std::string> pack;
  co_await ExternalDataController::DownloadFile(address, &pack);
  // New records and boards may have been published since the index was downloaded. Only download the index
  // again in that case, since it covers all planets and is therefore large.
  const int knownIndex = NewestIndex();
  std::optional<Json> index = pack ? KnownIndexOf(chapter, version, *pack) : std::nullopt;
  ContentUpdater updater(url);
  if (pack && !index) co_await updater.CheckLevels(&index);
  if (NewestIndex() != knownIndex) co_await ExternalDataController::DownloadFile(address, &pack);
  const Json* records = index ? LevelDataController::ChapterOf(*index, chapter) : nullptr;
  if (!pack || !records || !IsWanted(*index, chapter) || !MatchesPack(*index, *pack, chapter) ||
      !Stage(std::move(*pack), chapter, version) ||
      !DataStore::Save(PendingInstall{chapter, version, *records}, PENDING_INSTALLS + chapter))
    co_return Debug::Log(" Cannot Download the levels in chapter: " + chapter);
  co_await UntilWritten();
  *isStored = MoveIn(chapter, version);
  if (!*isStored) co_return;
  const bool areGoalsSaved = TakeRecords(chapter, *index);
  const bool isVersionSaved = SaveVersion(chapter, version);
  co_await UntilWritten();
  if (areGoalsSaved && isVersionSaved) Files::Data().Remove(PENDING_INSTALLS + chapter);
}

std::string LevelPacks::FolderOnServer(const std::string& chapter) const {
  return url + GameNames::LEVELS_FOLDER_ONLINE + UrlEncode(WithoutBlanks(chapter)) + "/";
}

}  // namespace qv
