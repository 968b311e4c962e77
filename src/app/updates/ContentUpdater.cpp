#include "app/updates/ContentUpdater.h"

#include <nlohmann/json.hpp>

#include "app/QVManager.h"
#include "app/updates/ExternalDataController.h"
#include "app/updates/LevelPacks.h"
#include "app/updates/WholeContent.h"
#include "core/log/Debug.h"
#include "core/texts/Localization.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "platform/content/ContentFolder.h"
#include "platform/storage/Codes.h"
#include "platform/storage/Preferences.h"

namespace qv {

namespace {

const std::string JSON_FOLDER = GameNames::JSON_PERSISTENT_FULL_PATH;
const std::string TRANSLATION_FOLDER = GameNames::TRANSLATION_PERSISTENT_FULL_PATH;
constexpr const char* CONFIGURATION = GameNames::CONFIGURATION_FILENAME;
constexpr const char* INDEX = GameNames::LEVELS_FILENAME;
constexpr const char* TRANSLATIONS = "translations.csv";
constexpr const char* TRANSLATION_VERSION = "TranslationVersion.txt";
constexpr const char* STAMP_KEY = "CONTENT_STAMP";

std::string BuiltInJson(const char* name) {
  return ReadContent(std::string(GameNames::JSON_PATH) + name).value_or("");
}

// Returns a hash of the built-in content that is copied to the player's data folder. A different hash means
// that designers have changed the content, even if the game's version is still the same.
std::string StampOfBuiltInContent() {
  std::string all = BuiltInJson(CONFIGURATION) + BuiltInJson(INDEX);
  for (const std::string& pack : ListContent("levels")) all += ReadContent(pack).value_or("");
  return ToHex(HashOf(Hash::SHA256, all));
}

std::string TextOf(const Json& index) { return index.dump(1, '\t', false, Json::error_handler_t::replace); }

// Each file is stored twice, so that one copy can still be read if the other is damaged.
std::string SpareOf(const std::string& name) { return name + ".spare"; }

template <class Reader>
auto ReadCopy(const std::string& name, Reader read) {
  const std::string path = JSON_FOLDER + name;
  std::error_code refusal;
  const auto readFile = [&](const std::string& file) {
    std::error_code error;
    const std::optional<std::string> text = Files::Data().Read(file, error);
    if (error) refusal = error;
    return text ? read(*text, file) : std::nullopt;
  };
  if (auto copy = readFile(path)) return copy;
  auto copy = readFile(SpareOf(path));
  if (refusal && !copy) throw std::system_error(refusal, "Cannot read \"" + path + '"');
  if (copy && !refusal) Files::Data().Copy(SpareOf(path), path);
  return copy;
}

DataConf ReadConfiguration() {
  if (auto copy = ReadCopy(CONFIGURATION, ReadWholeConfiguration)) return std::move(*copy);
  ContentUpdater::SaveCopy(CONFIGURATION, BuiltInJson(CONFIGURATION));
  return ReadWholeConfiguration(BuiltInJson(CONFIGURATION), CONFIGURATION).value();
}

Json ReadIndex() {
  if (auto copy = ReadCopy(INDEX, ReadWholeIndex)) return std::move(*copy);
  // If the old index is lost, it is unknown which records belong to the downloaded boards, so mark all level
  // packs as outdated.
  LevelPacks::InvalidatePacks(DataConf::active.progression.GetChapters());
  ContentUpdater::SaveCopy(INDEX, BuiltInJson(INDEX));
  return ReadWholeIndex(BuiltInJson(INDEX), INDEX).value();
}

// Restores the built-in configuration and levels. Downloaded levels of other chapters are kept, together with
// their records.
void ClearLevels(const DataConf& builtIn) {
  Debug::Log("[New Installation] Update from local the configuration and levels");
  ContentUpdater::SaveCopy(CONFIGURATION, BuiltInJson(CONFIGURATION));
  LevelPacks::InvalidatePacks(builtIn.progression.GetChapters());
  if (auto old = ReadCopy(INDEX, ReadWholeIndex)) GameLevels::Replace(std::move(*old));
  GameLevels::UpdateTo(ReadWholeIndex(BuiltInJson(INDEX), INDEX).value(), LevelPacks::HasNoBoards);
  ContentUpdater::SaveIndex();
}

void ClearTranslations() { Files::Data().Remove(TRANSLATION_FOLDER); }

void ClearBundles(const DataConf& builtIn) {
  for (const BundlesPerPlanet& planet : builtIn.assetBundles.bundlesPerPlanets)
    for (const std::string& bundle : planet.bundlesNeeded) Preferences::All().SetInt(bundle, 0);
}

// Returns the version of the stored texts, or of the built-in ones if none are stored. Returns nothing if the
// file exists but cannot be read.
std::optional<int> LocalTranslationVersion() {
  std::error_code error;
  std::string text = ExternalDataController::LoadDataInPath(TRANSLATION_FOLDER, TRANSLATION_VERSION, error);
  if (error) return std::nullopt;
  if (text.empty())
    text = ReadContent(std::string(GameNames::LOCALIZATION_PATH) + TRANSLATION_VERSION).value_or("");
  return ReadVersion(text).value_or(1);
}

// Call this only after the texts have been stored: if the game is killed in between, they are then downloaded
// again. If any built-in texts are missing, stores version 0, which also causes a new download.
void SaveTranslationVersion(int version, std::size_t missing) {
  if (missing > 0)
    LogWarning("translations.csv is missing {} of the game's texts, downloading it again", missing);
  ExternalDataController::SaveDataInPath(TRANSLATION_FOLDER, TRANSLATION_VERSION,
                                         ToText(missing > 0 ? 0 : version));
}

void UseTranslations(std::string text) {
  Localization::Current().SetLoadedText(std::move(text));
  Localization::Current().Reset();
}

}  // namespace

// ---- Local content ----

void ContentUpdater::CheckLocalFiles() {
  if (LevelPacks::FinishUpdates()) Files::Data().Remove(GameNames::TEMP_PERSISTENT_FULL_PATH);
  Preferences& preferences = Preferences::All();
  const std::string stamp = StampOfBuiltInContent();
  if (preferences.GetText(GameNames::APP_VERSION_KEY) != QVManager::Version() ||
      preferences.GetText(STAMP_KEY) != stamp)
    ClearPreviousData();
  preferences.SetText(STAMP_KEY, stamp);
  preferences.Save();
}

void ContentUpdater::ClearPreviousData() {
  const DataConf builtIn = DataConf::LoadBuiltIn().value();
  ClearLevels(builtIn);
  ClearTranslations();
  ClearBundles(builtIn);
  Preferences::All().Save();
}

bool ContentUpdater::SaveCopy(const char* name, const std::string& text) {
  return ExternalDataController::SaveDataInPath(JSON_FOLDER, name, text) &&
         ExternalDataController::SaveDataInPath(JSON_FOLDER, SpareOf(name), text);
}

bool ContentUpdater::SaveIndex() { return SaveCopy(INDEX, TextOf(GameLevels::Active())); }

bool ContentUpdater::SaveRecords(const std::string& chapter, const Json& records) {
  std::optional<Json> index = ReadCopy(INDEX, ReadWholeIndex);
  if (!index) return false;
  (*index)["chapter"][chapter] = records;
  return SaveCopy(INDEX, TextOf(*index));
}

void ContentUpdater::LoadLocalData() {
  DataConf::active = ReadConfiguration();
  GameLevels::Replace(ReadIndex());
  LevelPacks::UnpackBuiltInPacks();
  if (!Files::Data().Exists(TRANSLATION_FOLDER + TRANSLATION_VERSION)) return;
  std::error_code error;
  std::string texts = ExternalDataController::LoadDataInPath(TRANSLATION_FOLDER, TRANSLATIONS, error);
  if (error) return;
  const std::optional<std::size_t> missing = CountMissingTexts(texts);
  if (!missing) return ClearTranslations();
  if (*missing > 0) SaveTranslationVersion(0, *missing);
  UseTranslations(std::move(texts));
}

// ---- Content from the server ----

Routine ContentUpdater::DownloadUpdates() {
  co_await CheckOnlineFiles();
  co_await CheckTranslations();
}

Routine ContentUpdater::CheckOnlineFiles() {
  std::optional<std::string> text;
  co_await ExternalDataController::DownloadFile(url + GameNames::JSON_FOLDER_ONLINE + CONFIGURATION, &text);
  if (text) TakeConfiguration(*text);
  std::optional<Json> levels;
  co_await CheckLevels(&levels);
}

Routine ContentUpdater::CheckLevels(std::optional<Json>* online) {
  std::optional<std::string> text;
  co_await ExternalDataController::DownloadFile(url + GameNames::JSON_FOLDER_ONLINE + INDEX, &text);
  *online = text ? ReadWholeIndex(*text, Format("the server's {}", INDEX)) : std::nullopt;
  if (*online) TakeLevels(**online);
}

void ContentUpdater::TakeConfiguration(const std::string& text) {
  std::optional<DataConf> online = ReadWholeConfiguration(text, Format("the server's {}", CONFIGURATION));
  if (!online || online->version <= DataConf::active.version)
    return Debug::Log("Keep Configuration in version: " + ToText(DataConf::active.version));
  Debug::Log("Updated Configuration to version: " + ToText(online->version));
  SaveCopy(CONFIGURATION, text);
  DataConf::active = std::move(*online);
}

void ContentUpdater::TakeLevels(const Json& online) {
  const int localVersion = LevelDataController::Version(GameLevels::Newest());
  const int onlineVersion = LevelDataController::Version(online);
  if (onlineVersion <= localVersion)
    return Debug::Log("Keep Game Levels in version: " + ToText(localVersion));
  Debug::Log("Updated Game Levels to version: " + ToText(onlineVersion));
  GameLevels::UpdateTo(online, LevelPacks::HasNoBoards);
  SaveIndex();
}

Routine ContentUpdater::CheckTranslations() {
  const std::string folder = url + GameNames::TRANSLATION_FOLDER_ONLINE;
  std::optional<std::string> text;
  co_await ExternalDataController::DownloadFile(folder + TRANSLATION_VERSION, &text);
  const std::optional<int> online = ReadVersion(text.value_or(""));
  if (!online) co_return;
  const std::optional<int> local = LocalTranslationVersion();
  if (!local) co_return;
  Debug::Log(Format("Need Download Translation: {} Current Version: {} External Version: {}",
                    *local < *online, *local, *online));
  if (*local >= *online) co_return;

  co_await ExternalDataController::DownloadFile(folder + TRANSLATIONS, &text);
  const std::optional<std::size_t> missing = text ? CountMissingTexts(*text) : std::nullopt;
  if (!missing) co_return;
  // Proxies may return the new version number together with an old table, so use the version stored in the
  // table.
  const int version = ReadVersion(VersionOfTexts(*text)).value_or(*online);
  if (version <= *local) co_return Debug::Log("Keep Translation in version: " + ToText(*local));
  if (ExternalDataController::SaveDataInPath(TRANSLATION_FOLDER, TRANSLATIONS, *text))
    SaveTranslationVersion(version, *missing);
  UseTranslations(std::move(*text));
}

}  // namespace qv
