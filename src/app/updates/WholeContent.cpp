#include "app/updates/WholeContent.h"

#include <nlohmann/json.hpp>

#include "core/GameNames.h"
#include "core/texts/TranslationTable.h"
#include "data/levels/LevelDataController.h"
#include "platform/describe/ParseJson.h"
#include "platform/describe/Reading.h"

namespace qv {

std::optional<DataConf> ReadWholeConfiguration(const std::string& text, const std::string& source) {
  std::optional<DataConf> configuration = DataConf::Read(text, source);
  if (!configuration) return std::nullopt;
  if (configuration->settings.maxLives > 0 && !configuration->progression.chapterSettings.empty())
    return configuration;
  LogError("{}: a configuration needs lives and chapters", source);
  return std::nullopt;
}

std::optional<Json> ReadWholeIndex(const std::string& text, const std::string& source) {
  Reading reading(source, Strictness::LENIENT);
  Json index;
  if (!ParseJson(text, index, reading)) return std::nullopt;
  if (LevelDataController::GetCoreLevelsCount(index, GameNames::DRENNOS_MAP) > 0) return index;
  LogError("{}: the first planet has no levels", source);
  return std::nullopt;
}

bool IsWholeTranslation(const std::string& text) {
  TranslationTable table;
  if (table.Read(text) && table.Contains(GameNames::HALVIX_WEBSITE)) return true;
  LogError("translations.csv: this is no table of the game's texts");
  return false;
}

}  // namespace qv
