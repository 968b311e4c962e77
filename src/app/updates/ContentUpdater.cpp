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

// Changes with whatever is copied into the player's folder, so that a designer's change shows at the next
// start although the game's version is the same.
std::string StampOfBuiltInContent() {
  std::string all = BuiltInJson(CONFIGURATION) + BuiltInJson(INDEX);
  for (const std::string& pack : ListContent("levels")) all += ReadContent(pack).value_or("");
  return ToHex(HashOf(Hash::SHA256, all));
}

void ClearLevels(const DataConf& builtIn) {
  Debug::Log("[New Installation] Update from local the configuration and levels");
  for (const char* name : {INDEX, CONFIGURATION})
    ExternalDataController::SaveDataInPath(JSON_FOLDER, name, BuiltInJson(name));
  LevelPacks::ForgetPacks(builtIn.progression.GetChapters());
}

void ClearTranslations() { Files::Data().Remove(TRANSLATION_FOLDER); }

void ClearBundles(const DataConf& builtIn) {
  for (const BundlesPerPlanet& planet : builtIn.assetBundles.bundlesPerPlanets)
    for (const std::string& bundle : planet.bundlesNeeded) Preferences::All().SetInt(bundle, 0);
}

// A copy that can't be read is mended, and the server's is taken again.
template <class Reader>
auto ReadCopy(const char* name, Reader read) {
  if (auto copy = read(ExternalDataController::LoadDataInPath(JSON_FOLDER, name), JSON_FOLDER + name))
    return std::move(*copy);
  const std::string builtIn = BuiltInJson(name);
  ExternalDataController::SaveDataInPath(JSON_FOLDER, name, builtIn);
  return read(builtIn, name).value();
}

int LocalTranslationVersion() {
  std::optional<std::string> text = Files::Data().Read(TRANSLATION_FOLDER + TRANSLATION_VERSION);
  if (!text) text = ReadContent(std::string(GameNames::LOCALIZATION_PATH) + TRANSLATION_VERSION);
  return ReadWholeNumber(text.value_or("")).value_or(1);
}

void UseTranslations(std::string text) {
  Localization::Current().SetLoadedText(std::move(text));
  Localization::Current().Reset();
}

}  // namespace

// ---- What the game has ----

void ContentUpdater::CheckLocalFiles() {
  Files::Data().Remove(GameNames::TEMP_PERSISTENT_FULL_PATH);
  Preferences& preferences = Preferences::All();
  const std::string stamp = StampOfBuiltInContent();
  if (preferences.GetText(GameNames::APP_VERSION_KEY) != QVManager::Version() ||
      preferences.GetText(STAMP_KEY) != stamp)
    ClearPreviousData();
  LevelPacks::UnpackBuiltInPacks();
  preferences.SetText(STAMP_KEY, stamp);
  preferences.Save();
}

void ContentUpdater::ClearPreviousData() {
  const DataConf builtIn = DataConf::LoadOwn().value();
  ClearLevels(builtIn);
  ClearTranslations();
  ClearBundles(builtIn);
  Preferences::All().Save();
}

void ContentUpdater::LoadLocalData() {
  DataConf::inPlay = ReadCopy(CONFIGURATION, ReadWholeConfiguration);
  GameLevels::Replace(ReadCopy(INDEX, ReadWholeIndex));
  if (!Files::Data().Exists(TRANSLATION_FOLDER + TRANSLATION_VERSION)) return;
  std::string texts = ExternalDataController::LoadDataInPath(TRANSLATION_FOLDER, TRANSLATIONS);
  if (IsWholeTranslation(texts))
    UseTranslations(std::move(texts));
  else
    ClearTranslations();
}

// ---- What the server has ----

Routine ContentUpdater::AskServer() {
  co_await CheckOnlineFiles();
  co_await CheckTranslations();
}

Routine ContentUpdater::CheckOnlineFiles() {
  const std::string folder = url + GameNames::JSON_FOLDER_ONLINE;
  std::optional<std::string> text;
  co_await ExternalDataController::DownloadFile(folder + CONFIGURATION, &text);
  if (text) TakeConfiguration(*text);
  co_await ExternalDataController::DownloadFile(folder + INDEX, &text);
  if (text) TakeLevels(*text);
}

void ContentUpdater::TakeConfiguration(const std::string& text) {
  std::optional<DataConf> online = ReadWholeConfiguration(text, Format("the server's {}", CONFIGURATION));
  if (!online || online->version <= DataConf::inPlay.version)
    return Debug::Log("Keep Configuration in version: " + ToText(DataConf::inPlay.version));
  Debug::Log("Updated Configuration to version: " + ToText(online->version));
  ExternalDataController::SaveDataInPath(JSON_FOLDER, CONFIGURATION, text);
  DataConf::inPlay = std::move(*online);
}

void ContentUpdater::TakeLevels(const std::string& text) {
  std::optional<Json> online = ReadWholeIndex(text, Format("the server's {}", INDEX));
  const int localVersion = LevelDataController::Version(GameLevels::InPlay());
  if (!online || LevelDataController::Version(*online) <= localVersion)
    return Debug::Log("Keep Game Levels in version: " + ToText(localVersion));
  Debug::Log("Updated Game Levels to version: " + ToText(LevelDataController::Version(*online)));
  ExternalDataController::SaveDataInPath(JSON_FOLDER, INDEX, text);
  GameLevels::Replace(std::move(*online));
}

Routine ContentUpdater::CheckTranslations() {
  const std::string folder = url + GameNames::TRANSLATION_FOLDER_ONLINE;
  std::optional<std::string> text;
  co_await ExternalDataController::DownloadFile(folder + TRANSLATION_VERSION, &text);
  const std::optional<int> online = ReadWholeNumber(text.value_or(""));
  if (!online) co_return;
  const int local = LocalTranslationVersion();
  Debug::Log(Format("Need Download Translation: {} Current Version: {} External Version: {}", local < *online,
                    local, *online));
  if (local >= *online) co_return;

  co_await ExternalDataController::DownloadFile(folder + TRANSLATIONS, &text);
  if (!text || !IsWholeTranslation(*text)) co_return;
  // The version comes last: without it the table is fetched again.
  if (ExternalDataController::SaveDataInPath(TRANSLATION_FOLDER, TRANSLATIONS, *text))
    ExternalDataController::SaveDataInPath(TRANSLATION_FOLDER, TRANSLATION_VERSION, ToText(*online));
  UseTranslations(std::move(*text));
}

}  // namespace qv
