#include "data/config/DataConf.h"

#include <nlohmann/json.hpp>

#include "data/levels/LevelSettings.h"
#include "platform/content/ContentFolder.h"
#include "platform/describe/Describe.h"
#include "platform/describe/ParseJson.h"

namespace qv {

void DataConf::Describe(ClassDescription& is) {
  is.Field("version", &DataConf::version);
  is.Field("settings", &DataConf::settings);
  is.Field("initialData", &DataConf::initial);
  is.Field("itemsData", &DataConf::items);
  is.Field("storeData", &DataConf::store);
  is.Field("pelmarPromotions", &DataConf::pelmarPromotions);
  is.Field("analyticsData", &DataConf::analytics);
  is.Field("ftueData", &DataConf::ftue);
  is.Field("characters", &DataConf::characters);
  is.Field("tutorialsData", &DataConf::tutorials);
  is.Field("assetBundles", &DataConf::assetBundles);
  is.Field("progression", &DataConf::progression);
  is.Field("missions", &DataConf::missionConf);
}

std::optional<DataConf> DataConf::LoadOwn() {
  constexpr const char* FILE = "Json/Configuration.json";
  return Read(ReadContent(FILE).value_or(""), FILE);
}

std::optional<DataConf> DataConf::Read(const std::string& text, const std::string& source) {
  Reading reading(source, Strictness::LENIENT);
  Json json;
  if (!ParseJson(text, json, reading)) return std::nullopt;
  DataConf configuration;
  ReadRecord(json, configuration, reading);
  return configuration;
}

std::string DataConf::Write() const { return WriteRecord(*this).dump(); }

bool DataConf::UpdateValues(const std::vector<std::pair<std::string, std::string>>& attributes) {
  bool areAllRight = true;
  for (const auto& [path, value] : attributes) areAllRight &= SetByPath(*this, path, value, "a remote value");
  if (this == &inPlay) UpdateConfiguration();
  return areAllRight;
}

void DataConf::UpdateConfiguration() const {
  if (this != &inPlay) inPlay = *this;
  LevelSettings levels;
  levels.normalSoftCoinsRewards = progression.normalSoftCoinsRewards;
  levels.expertSoftCoinsRewards = progression.expertSoftCoinsRewards;
  levels.normalHardCoinsRewards = progression.normalHardCoinsRewards;
  levels.expertHardCoinsRewards = progression.expertHardCoinsRewards;
  levels.normalMovesOffset = progression.normalMovesOffset;
  levels.expertTierMovesOffset = progression.expertTierMovesOffset;
  levels.expertTierCharactersOffset = progression.expertTierCharactersOffset;
  levels.maxMultiplier = settings.match3Settings.maxMultiplier;
  levels.multiplierWait = settings.match3Settings.multiplierWait;
  for (const AtlasTileSettings& tile : settings.atlasTileSettings)
    levels.tilePictures.emplace(tile.tile, tile.spriteName);
  for (const AtlasColorSettings& color : settings.atlasColorSettings)
    levels.colorPictures.emplace(color.color, color.spriteName);
  levels.characters = characters;
  LevelSettings::inPlay = std::move(levels);
}

}  // namespace qv
