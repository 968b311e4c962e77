/*
 * Loads the whole configuration from JSON, writes it back and applies single values sent by a
 * server. LoadBuiltIn and Read produce a new object, UpdateValues changes an existing one, and
 * UpdateConfiguration then assigns it to active. The names given in Describe serve all of these
 * steps, since remote paths are resolved against the written form of the object.
 */
#include "data/config/DataConf.h"

#include <nlohmann/json.hpp>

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

std::optional<DataConf> DataConf::LoadBuiltIn() {
  constexpr const char* FILE = "Json/Configuration.json";
  // If the file can't be read, empty text is passed on, so Read handles this case along with
  // malformed text.
  return Read(ReadContent(FILE).value_or(""), FILE);
}

std::optional<DataConf> DataConf::Read(const std::string& text, const std::string& source) {
  Reading reading(source, Strictness::LENIENT);
  Json json;
  if (!ParseJson(text, json, reading)) return std::nullopt;
  DataConf configuration;
  ReadRecord(json, configuration, reading);
  // The flag is set only after the text was parsed, so a default DataConf can be told from one
  // that was read.
  configuration.isLoaded = true;
  return configuration;
}

std::string DataConf::Write() const { return WriteRecord(*this).dump(); }

namespace {

// Returns the full path of the value that a server refers to, or an empty string if there is none. Unknown
// sections in a path are ignored, so "settings.lives.MaxLives" also finds "settings.MaxLives".
std::string FindValue(const Json& configuration, std::string_view path) {
  const Json* reached = &configuration;
  std::string way;
  // For "settings.lives.MaxLives", the first pass enters settings. If it has no lives, the loop
  // ends with way as "settings." and the last name, MaxLives, is looked up there.
  while (path.find('.') != path.npos) {
    const std::string name(path.substr(0, path.find('.')));
    const auto next = reached->find(name);
    if (next == reached->end() || next->is_null()) break;
    // A plain value can't contain further names, so the path is rejected instead of being
    // shortened.
    if (!next->is_object()) return "";
    reached = &*next;
    way += name + ".";
    path.remove_prefix(name.size() + 1);
  }
  // Without a dot, rfind returns npos, and adding 1 wraps to 0, so the whole path is taken as the
  // name.
  const std::string last(path.substr(path.rfind('.') + 1));
  return reached->contains(last) ? way + last : "";
}

}  // namespace

bool DataConf::UpdateValues(const std::vector<std::pair<std::string, std::string>>& attributes) {
  const Json names = WriteRecord(*this);
  // All changes go to a copy, so a value that can't be set leaves this object as it was, including
  // the attributes handled before it.
  DataConf changed = *this;
  bool areAllKnown = true;
  for (const auto& [path, value] : attributes) {
    const std::string found = FindValue(names, path);
    if (found.empty()) {
      LogWarning("a remote value: unknown field \"{}\"", path);
      // An unknown field doesn't stop the update. The other values are still applied, so a result
      // of false doesn't mean that nothing changed.
      areAllKnown = false;
    } else if (!SetByPath(changed, found, value, "a remote value")) {
      return false;
    }
  }
  // The highest int is refused as a version, and all other changes of the same update are dropped
  // with it.
  if (changed.version == std::numeric_limits<int>::max()) {
    LogWarning("a remote value: version {} is out of range", changed.version);
    return false;
  }
  *this = std::move(changed);
  return areAllKnown;
}

void DataConf::UpdateConfiguration() const { active = *this; }

}  // namespace qv
