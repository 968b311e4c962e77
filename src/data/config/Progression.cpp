/*
 * Declares the data fields of planets and maps, and answers questions about the planet sequence
 * and its levels. Planets and maps are separate lists joined by the planet's name, so a planet may
 * have no map. The sequence comes from the links between planets, not from the order of the list:
 * previousChapterCompleted leads backwards, nextChapter forwards. Maps can also be parsed from a
 * server's text, where missing values are rejected.
 */
#include "data/config/Progression.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "core/collections/ListExtensions.h"
#include "platform/describe/Describe.h"
#include "platform/describe/ParseJson.h"

namespace qv {

void BackgroundColors::Describe(ClassDescription& is) {
  is.Field("name", &BackgroundColors::name);
  is.Field("r", &BackgroundColors::r);
  is.Field("g", &BackgroundColors::g);
  is.Field("b", &BackgroundColors::b);
  is.Field("a", &BackgroundColors::a);
}

void ChapterSettings::Describe(ClassDescription& is) {
  is.Field("name", &ChapterSettings::name);
  is.Field("brivo", &ChapterSettings::brivo);
  is.Field("previousChapterCompleted", &ChapterSettings::previousChapterCompleted);
  is.Field("nextChapter", &ChapterSettings::nextChapter);
  is.Field("isComingSoon", &ChapterSettings::isComingSoon);
}

void MapNodePosition::Describe(ClassDescription& is) {
  is.Field("distance", &MapNodePosition::distance);
  is.Field("xPos", &MapNodePosition::xPos);
  is.Field("yPos", &MapNodePosition::yPos);
  is.Field("zPos", &MapNodePosition::zPos);
  is.Field("xRot", &MapNodePosition::xRot);
  is.Field("yRot", &MapNodePosition::yRot);
  is.Field("zRot", &MapNodePosition::zRot);
  is.Field("xNodePos", &MapNodePosition::xNodePos);
  is.Field("yNodePos", &MapNodePosition::yNodePos);
  is.Field("zNodePos", &MapNodePosition::zNodePos);
}

void MapNodesSetting::Describe(ClassDescription& is) {
  is.Field("name", &MapNodesSetting::name);
  is.Field("baseDistance", &MapNodesSetting::baseDistance);
  is.Field("cameraStart", &MapNodesSetting::cameraStart);
  is.Field("cameraEnd", &MapNodesSetting::cameraEnd);
  is.Field("maxPathLength", &MapNodesSetting::maxPathLength);
  is.Field("nodesPosition", &MapNodesSetting::nodesPosition);
}

void Progression::Describe(ClassDescription& is) {
  is.Field("normalSoftCoinsRewards", &Progression::normalSoftCoinsRewards);
  is.Field("expertSoftCoinsRewards", &Progression::expertSoftCoinsRewards);
  is.Field("normalHardCoinsRewards", &Progression::normalHardCoinsRewards);
  is.Field("expertHardCoinsRewards", &Progression::expertHardCoinsRewards);
  is.Field("normalMovesOffset", &Progression::normalMovesOffset);
  is.Field("expertTierMovesOffset", &Progression::expertTierMovesOffset);
  is.Field("expertTierCharactersOffset", &Progression::expertTierCharactersOffset);
  is.Field("backgroundColors", &Progression::backgroundColors);
  is.Field("chapterSettings", &Progression::chapterSettings);
  is.Field("mapNodesSettings", &Progression::mapNodesSettings);
}

// The argument only selects the overload. The names have to be in the order of the enumerators,
// since nothing else links the two.
const EnumNames& NamesOf(BrivoEnum) {
  static const EnumNames names{"KR6", "J6W3"};
  return names;
}

std::vector<std::string> Progression::GetChapters() const {
  std::vector<std::string> names;
  for (const ChapterSettings& chapter : chapterSettings) names.push_back(chapter.name);
  return names;
}

std::vector<std::string> Progression::GetFirstChapter() const {
  std::vector<std::string> names;
  // An optional without a value is not equal to "", so planets that completing another one does
  // not unlock are left out.
  for (const ChapterSettings& chapter : chapterSettings)
    if (chapter.previousChapterCompleted == "") names.push_back(chapter.name);
  return names;
}

const ChapterSettings* Progression::GetChapterInfo(const std::string& chapter) const {
  return FirstWith(chapterSettings, &ChapterSettings::name, chapter);
}

// An unknown planet, one that is open from the start and one without a value all give an empty
// string, which ends the loop in GetNodeNumberToStart.
std::string Progression::GetPreviousChapter(const std::string& chapter) const {
  const ChapterSettings* info = GetChapterInfo(chapter);
  return info ? info->previousChapterCompleted.value_or("") : "";
}

const MapNodesSetting* Progression::FindMap(const std::string& chapter) const {
  return FirstWith(mapNodesSettings, &MapNodesSetting::name, chapter);
}

int Progression::GetNodeCount(const std::string& chapter) const {
  const MapNodesSetting* map = FindMap(chapter);
  return map ? static_cast<int>(map->nodesPosition.size()) : 0;
}

// Follows the links back to the start and adds up the level counts. If C follows B with 15 levels
// and B follows A with 10, C gives 15 + 10 = 25 and A gives 0.
int Progression::GetNodeNumberToStart(const std::string& chapter) const {
  constexpr int MAX_CHAPTERS = 50;  // prevents an endless loop if the planets form a cycle
  int total = 0;
  std::string before = GetPreviousChapter(chapter);
  for (int i = 0; i < MAX_CHAPTERS && !before.empty(); ++i, before = GetPreviousChapter(before))
    total += GetNodeCount(before);
  return total;
}

std::string Progression::GetChapterOpenedBy(const std::string& chapter, int levelsWon) const {
  const ChapterSettings* info = GetChapterInfo(chapter);
  // levelsWon > 0 matters for planets without a map: their level count is 0, so 0 won levels would
  // already open the next planet. With 20 levels, 19 wins return an empty string and 20 return
  // nextChapter.
  return info && levelsWon > 0 && levelsWon >= GetNodeCount(chapter) ? info->nextChapter : "";
}

Progression::Node Progression::GetNodePosition(const std::string& chapter, int index) const {
  const MapNodesSetting* map = FindMap(chapter);
  // An unknown planet gives a default Node, so GetNodeDistance returns 0 for it.
  if (!map) return {};
  int last = static_cast<int>(map->nodesPosition.size()) - 1;
  // With 20 levels, an index of 25 becomes 19. The index must not be negative and the map needs at
  // least one level, otherwise the cast gives a huge number and at() throws.
  const MapNodePosition& node = map->nodesPosition.at(static_cast<std::size_t>(std::min(index, last)));
  return {{node.xPos, node.yPos, node.zPos}, FromEuler({node.xRot, node.yRot, node.zRot}), node.distance};
}

Color Progression::GetColorBackground(const std::string& name) const {
  const BackgroundColors* color = FirstWith(backgroundColors, &BackgroundColors::name, name);
  return color ? Color(color->r, color->g, color->b, color->a) : WHITE;
}

namespace {

// Checks that maps from a server contain all values. Only the built-in configuration may omit values of 0.
bool AreWhole(const Json& maps, Reading& reading) {
  // value() throws if the record is not an object, so that is checked first. A key that is present
  // but null counts as missing too.
  auto demand = [&](const Json& record, std::initializer_list<const char*> keys) {
    for (const char* key : keys)
      if (!record.is_object() || record.value(key, Json()).is_null())
        reading.ReportProblem("missing field \"{}\"", key);
  };
  if (!maps.is_array()) reading.ReportProblem("expected an array");
  for (const Json& map : maps) {
    // maxPathLength is not demanded, because the caller overwrites it with 0.
    demand(map, {"name", "baseDistance", "cameraStart", "cameraEnd", "nodesPosition"});
    // Stops before the next line, since operator[] on a const Json requires that the key exists.
    if (!reading.Succeeded()) break;
    for (const Json& node : map["nodesPosition"])
      demand(node, {"distance", "xPos", "yPos", "zPos", "xRot", "yRot", "zRot", "xNodePos", "yNodePos",
                    "zNodePos"});
  }
  return reading.Succeeded();
}

}  // namespace

std::vector<MapNodesSetting> Progression::DeserializeNodesFromJson(const std::string& text) {
  Reading reading("mapNodesSettings", Strictness::LENIENT);
  Json json;
  std::vector<MapNodesSetting> maps;
  // Each step needs the one before it. AreWhole looks at the JSON instead of the parsed maps,
  // where a missing number can't be told from a real 0.
  if (!ParseJson(text, json, reading) || !ReadValue(json, maps, reading) || !AreWhole(json, reading))
    throw std::invalid_argument("Invalid maps: " + reading.Problems().front());
  for (MapNodesSetting& map : maps) map.maxPathLength = 0;  // ignore this value in maps from a server
  return maps;
}

}  // namespace qv
