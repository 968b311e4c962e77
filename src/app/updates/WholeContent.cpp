#include "app/updates/WholeContent.h"

#include <limits>
#include <nlohmann/json.hpp>

#include "core/GameNames.h"
#include "core/texts/Localization.h"
#include "data/levels/LevelDataController.h"
#include "platform/base/ParseNumber.h"
#include "platform/describe/ParseJson.h"
#include "platform/describe/Reading.h"

namespace qv {

namespace {

// Content can only be replaced by content with a higher version. If it had the highest possible version, it
// could never be replaced.
bool CanBeFollowed(int version, std::string_view source) {
  if (version < std::numeric_limits<int>::max()) return true;
  LogError("{}: version {} is out of range", source, version);
  return false;
}

}  // namespace

std::optional<DataConf> ReadWholeConfiguration(const std::string& text, const std::string& source) {
  std::optional<DataConf> configuration = DataConf::Read(text, source);
  if (!configuration || !CanBeFollowed(configuration->version, source)) return std::nullopt;
  if (configuration->settings.maxLives > 0 && !configuration->progression.chapterSettings.empty())
    return configuration;
  LogError("{}: missing lives or chapters", source);
  return std::nullopt;
}

std::optional<Json> ReadWholeIndex(const std::string& text, const std::string& source) {
  Reading reading(source, Strictness::LENIENT);
  Json index;
  if (!ParseJson(text, index, reading)) return std::nullopt;
  if (!CanBeFollowed(LevelDataController::Version(index), source)) return std::nullopt;
  if (LevelDataController::GetCoreLevelsCount(index, GameNames::DRENNOS_MAP) > 0) return index;
  LogError("{}: the first planet has no levels", source);
  return std::nullopt;
}

std::optional<std::size_t> CountMissingTexts(const std::string& text) {
  TranslationTable table, own;
  // Every line ends with a line break. If the last one does not, the table has been truncated.
  const bool isWhole = table.Read(text) && table.Contains(GameNames::HALVIX_WEBSITE) && text.ends_with('\n');
  // A published table ends with its version. If that is present, missing texts were removed on purpose.
  if (isWhole && table.Contains(GameNames::TRANSLATION_VERSION_KEY)) return 0;
  if (isWhole && own.Read(Localization::BuiltInText())) return table.AddMissing(own);
  LogError("translations.csv: incomplete or invalid table");
  return std::nullopt;
}

std::string VersionOfTexts(const std::string& text) {
  TranslationTable table;
  if (!table.Read(text) || table.Languages().empty()) return "";
  const std::string* version = table.Find(GameNames::TRANSLATION_VERSION_KEY, 0);
  return version ? *version : "";
}

std::optional<int> ReadVersion(std::string_view text) {
  const std::optional<int> version = ParseNumber<int>(text);
  return version && CanBeFollowed(*version, "version file") ? version : std::nullopt;
}

}  // namespace qv
