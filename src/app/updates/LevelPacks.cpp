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
  Json records;  // those that belong to the boards; earlier games left out what was in play already
};

// Nothing if it is damaged; an error if the disk does not hand it out at this moment.
std::optional<PackNote> ReadNote(const std::string& file, std::error_code& error) {
  const std::optional<std::string> text = Files::Data().Read(file, error);
  if (error) LogError("The update \"{}\" cannot be read, and waits: {}", file, error.message());
  Reading reading(file, Strictness::LENIENT);
  Json json;
  PackNote note;
  if (!text || !ParseJson(*text, json, reading)) return std::nullopt;
  ReadRecord(json, note, reading);
  return reading.IsRefused() ? std::nullopt : std::optional(std::move(note));
}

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

// Moving and removing files wait for the disk, which may take longer than a frame: this comes first.
Routine UntilWritten() {
  if (!World::Current().clock.followsWall) Files::WaitUntilWritten();
  while (!Files::IsWritten()) co_await NextFrame();
}

// Boards take the places of those of the same names.
bool MoveIn(const std::string& chapter, int version) {
  const Files& data = Files::Data();
  const std::string staged = StagedFolderOf(chapter, version), folder = FolderOfLevels(chapter);
  const auto move = [&](const std::string& file) {
    return data.Move(file, folder + file.substr(staged.size()));
  };
  const bool areIn =
      data.FolderExists(folder) ? std::ranges::all_of(data.List(staged), move) : data.Move(staged, folder);
  data.FlushAll();  // before the goals follow

  if (!areIn) Preferences::All().Delete(VersionKey(chapter));  // so that they are fetched again
  return areIn;
}

// The records of the levels change with their boards.
bool TakeRecords(const std::string& chapter, const Json& index) {
  return !GameLevels::TakeChapter(chapter, index) || ContentUpdater::KeepIndex();
}

bool KeepVersion(const std::string& chapter, int version) {
  Preferences::All().SetInt(VersionKey(chapter), version);
  return Preferences::All().Save();
}

bool Finish(const PackNote& note) {
  return MoveIn(note.chapter, note.version) &&
         (note.records.is_null() || ContentUpdater::KeepRecords(note.chapter, note.records)) &&
         KeepVersion(note.chapter, note.version);
}

int NewestIndex() { return LevelDataController::Version(GameLevels::Newest()); }

// Goals and boards are published together, but for a while a proxy may hand out some of the files of before.
bool AreOfOnePublication(const Json& index, const std::string& pack, const std::string& chapter) {
  const std::string expected = LevelDataController::PackOf(index, chapter);
  if (expected.empty() || expected == ToHex(HashOf(Hash::SHA256, pack))) return true;
  LogWarning("The server's goals and boards of \"{}\" do not belong together: they wait", chapter);
  return false;
}

// What is known of a chapter, as an index of its own. Nothing if the server's version is newer, or its pack
// another.
std::optional<Json> KnownIndexOf(const std::string& chapter, int version, const std::string& pack) {
  const Json& newest = GameLevels::Newest();
  if (NewestIndex() < version ||
      LevelDataController::PackOf(newest, chapter) != ToHex(HashOf(Hash::SHA256, pack)))
    return std::nullopt;
  return Json{{"version", NewestIndex()},
              {"chapter", {{chapter, *LevelDataController::ChapterOf(newest, chapter)}}}};
}

// Whoever has newer goals on their boards keeps them. They may have come with the game: as long as a chapter
// waits, the index in play says less.
bool IsWanted(const Json& index, const std::string& chapter) {
  // Read once: that takes long where there are many levels.
  static const int own = LevelDataController::Version(LevelDataController::GetChaptersObject());
  return LevelDataController::Version(index) >= std::max(own, NewestIndex()) ||
         LevelPacks::HasNoBoards(chapter);
}

bool IsChapterName(const std::string& chapter) {
  if (IsPlainName(chapter) && IsPlainName(WithoutBlanks(chapter))) return true;
  LogError("A chapter cannot be called \"{}\"", chapter);
  return false;
}

}  // namespace

bool LevelPacks::FinishUpdates() {
  for (const std::string& file : Files::Data().List(NOTES)) {
    std::error_code error;
    const std::optional<PackNote> note = ReadNote(file, error);
    const bool isDamaged = !error && (!note || !IsChapterName(note->chapter));
    if (isDamaged || (note && Finish(*note))) Files::Data().Remove(file);
  }
  return Files::Data().List(NOTES).empty();
}

void LevelPacks::UnpackBuiltInPacks() {
  for (const auto& [name, file] : BUILT_IN_PACKS) {
    const std::string chapter = name;
    if (!HasNoBoards(chapter) && Preferences::All().Exists(VersionKey(chapter))) continue;
    // If the game is killed meanwhile, the chapter counts as never unpacked, and is unpacked again.
    Preferences::All().Delete(VersionKey(chapter));
    const std::optional<Zip> pack = Zip::Open(ReadContent(file).value_or(""), file);
    if (!Preferences::All().Save() || !pack || !pack->ExtractTo(Files::Data(), FolderOfLevels(chapter)))
      continue;
    Files::Data().Remove(NOTES + chapter);
    TakeRecords(chapter, LevelDataController::GetChaptersObject());
    KeepVersion(chapter, 1);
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
  const std::string newest = LevelDataController::PackOf(GameLevels::Newest(), chapter);
  const bool hasItsBoards =
      newest.empty() || newest == LevelDataController::PackOf(GameLevels::InPlay(), chapter);
  if (stored >= online && hasItsBoards) {
    TakeRecords(chapter, GameLevels::Newest());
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
  const std::string address =
      FolderOnServer(chapter) + ToAddressText(WithoutBlanks(chapter)) + GameNames::ZIP_EXTENSION;
  std::optional<std::string> pack;
  co_await ExternalDataController::DownloadFile(address, &pack);
  // Other goals and boards may have been published since the index was read. It speaks of all planets, so it
  // is asked for again only then.
  const int knownIndex = NewestIndex();
  std::optional<Json> index = pack ? KnownIndexOf(chapter, version, *pack) : std::nullopt;
  ContentUpdater updater(url);
  if (pack && !index) co_await updater.CheckLevels(&index);
  if (NewestIndex() != knownIndex) co_await ExternalDataController::DownloadFile(address, &pack);
  const Json* records = index ? LevelDataController::ChapterOf(*index, chapter) : nullptr;
  if (!pack || !records || !IsWanted(*index, chapter) || !AreOfOnePublication(*index, *pack, chapter) ||
      !Stage(std::move(*pack), chapter, version) ||
      !DataStore::Save(PackNote{chapter, version, *records}, NOTES + chapter))
    co_return Debug::Log(" Cannot Download the levels in chapter: " + chapter);
  co_await UntilWritten();
  *isStored = MoveIn(chapter, version);
  if (!*isStored) co_return;
  const bool areGoalsKept = TakeRecords(chapter, *index);
  const bool isVersionKept = KeepVersion(chapter, version);
  co_await UntilWritten();
  if (areGoalsKept && isVersionKept) Files::Data().Remove(NOTES + chapter);
}

std::string LevelPacks::FolderOnServer(const std::string& chapter) const {
  return url + GameNames::LEVELS_FOLDER_ONLINE + ToAddressText(WithoutBlanks(chapter)) + "/";
}

}  // namespace qv
