#include "app/updates/LevelPacks.h"

#include <nlohmann/json.hpp>

#include "app/updates/ContentUpdater.h"
#include "app/updates/ExternalDataController.h"
#include "app/updates/WholeContent.h"
#include "core/GameNames.h"
#include "core/log/Debug.h"
#include "data/config/DataConf.h"
#include "data/levels/GameLevels.h"
#include "platform/content/ContentFolder.h"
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

// Leaves the layouts in the folder; false unless all are there and whole.
bool Stage(std::string bytes, const std::string& chapter, const std::string& folder) {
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
bool Unpack(std::string bytes, const std::string& chapter, int version,
            bool (*areRecordsChanged)(const std::string& chapter)) {
  const std::string staged = GameNames::TEMP_PERSISTENT_FULL_PATH + WithoutBlanks(chapter);
  bool isStored = Stage(std::move(bytes), chapter, staged);
  if (isStored) {
    // If the game is killed meanwhile, the chapter counts as never unpacked, and is unpacked or fetched
    // again.
    Preferences::All().Delete(VersionKey(chapter));
    isStored = Preferences::All().Save() && MoveIn(staged, FolderOfLevels(chapter));
  }
  Files::Data().Remove(staged);
  if (!isStored) return false;
  if (areRecordsChanged(chapter)) ContentUpdater::KeepIndex();
  Preferences::All().SetInt(VersionKey(chapter), version);
  Preferences::All().Save();
  return true;
}

bool IsChapterName(const std::string& chapter) {
  if (IsPlainName(chapter) && IsPlainName(WithoutBlanks(chapter))) return true;
  LogError("A chapter cannot be called \"{}\"", chapter);
  return false;
}

}  // namespace

void LevelPacks::UnpackBuiltInPacks() {
  for (const auto& [chapter, file] : BUILT_IN_PACKS)
    if (!Files::Data().FolderExists(FolderOfLevels(chapter)) ||
        !Preferences::All().Exists(VersionKey(chapter)))
      Unpack(ReadContent(file).value_or(""), chapter, 1, GameLevels::TakeBack);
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
  Files::Data().Remove(FolderOfLevels(chapter));
  Preferences::All().Delete(VersionKey(chapter));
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
  *isStored = bytes && Unpack(std::move(*bytes), chapter, version, GameLevels::TakeChapter);
  if (!*isStored) Debug::Log(" Cannot Download the levels in chapter: " + chapter);
}

std::string LevelPacks::FolderOnServer(const std::string& chapter) const {
  return url + GameNames::LEVELS_FOLDER_ONLINE + ToAddressText(WithoutBlanks(chapter)) + "/";
}

}  // namespace qv
