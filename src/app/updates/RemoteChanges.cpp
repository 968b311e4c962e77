#include "app/updates/RemoteChanges.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "app/updates/ExternalDataController.h"
#include "app/updates/WholeContent.h"
#include "core/log/Debug.h"
#include "data/levels/GameLevels.h"
#include "platform/base/SmallLetters.h"
#include "platform/describe/Describe.h"
#include "platform/describe/ParseJson.h"

namespace qv {

namespace {

using UserResource = RemoteResources::UserResource;

constexpr std::string_view DESCRIBING[] = {"uid",        "name",        "description",
                                           "item_class", "thumbnail",   "minVersion",
                                           "maxVersion", "version.txt", "group"};

// Two to four numbers, which compare as lists do: 1.4 is lower than 1.4.0.
std::optional<std::vector<int>> ReadVersion(std::string_view text) {
  std::vector<int> parts;
  for (std::size_t begin = 0, end; begin <= text.size(); begin = end + 1) {
    end = std::min(text.find('.', begin), text.size());
    const std::optional<int> part = ReadWholeNumber(text.substr(begin, end - begin));
    if (!part || *part < 0) return std::nullopt;
    parts.push_back(*part);
  }
  if (parts.size() < 2 || parts.size() > 4) return std::nullopt;
  return parts;
}

bool IsMeantFor(const UserResource& resource, const std::string& gameVersion) {
  const std::string* from = resource.Find("minVersion");
  const std::string* to = resource.Find("maxVersion");
  if (!from) return false;
  const auto game = ReadVersion(gameVersion), lowest = ReadVersion(*from),
             highest = to ? ReadVersion(*to) : game;
  if (lowest && highest) return lowest <= game && game <= highest;
  LogError("The remote resource \"{}\" has a version that is none", resource.name);
  return false;
}

// Resources with one uid are one.
RemoteChanges::Attributes& AttributesOf(std::vector<UserResource>& kind, const std::string& uid) {
  const auto known = std::ranges::find(kind, uid, &UserResource::name);
  return known != kind.end() ? known->attributes : kind.emplace_back(UserResource{uid}).attributes;
}

// Where the attributes of a resource belong; null if nowhere.
RemoteChanges::Attributes* PlaceOf(RemoteChanges& changes, const std::string& kind, const std::string& uid) {
  if (kind == "value") return &changes.values;
  std::vector<UserResource>* list = kind == "json"        ? &changes.json
                                    : kind == "ftue"      ? &changes.ftue
                                    : kind == "promotion" ? &changes.promotions
                                                          : nullptr;
  if (!list) return nullptr;
  if (IsPlainName(uid)) return &AttributesOf(*list, uid);
  LogError("A remote resource cannot be called \"{}\"", uid);
  return nullptr;
}

template <auto SECTION>
void ReplaceSection(const std::string& text, const std::string& source) {
  Reading reading(source, Strictness::LENIENT);
  Json json;
  if (!ParseJson(text, json, reading)) return;
  if (!json.is_object() || json.empty()) return reading.Refuse("expected a section of the configuration");
  std::remove_reference_t<decltype(DataConf::inPlay.*SECTION)> section;
  ReadRecord(json, section, reading);
  if (!reading.IsRefused()) DataConf::inPlay.*SECTION = std::move(section);
}

void ReplaceIndex(const std::string& text, const std::string& source) {
  if (std::optional<Json> index = ReadWholeIndex(text, source)) GameLevels::Replace(std::move(*index));
}

void ReplaceMaps(const std::string& text, const std::string&) {
  DataConf::inPlay.progression.mapNodesSettings = Progression::DeserializeNodesFromJson(text);
}

void ReplaceGatePrices(const std::string& text, const std::string& source) {
  std::vector<TimeCostGateJson> prices = Settings::DeserializeCostHardCoinsPerTime(text);
  if (prices.empty()) return LogError("{}: there are no prices in it", source);
  DataConf::inPlay.settings.costHardCoinsPerTime = std::move(prices);
}

struct Replaceable {
  std::string_view name;
  void (*replace)(const std::string& text, const std::string& source);
};
constexpr Replaceable REPLACEABLE[] = {
    {"settings", ReplaceSection<&DataConf::settings>},
    {"initialdata", ReplaceSection<&DataConf::initial>},
    {"itemsdata", ReplaceSection<&DataConf::items>},
    {"storedata", ReplaceSection<&DataConf::store>},
    {"analyticsdata", ReplaceSection<&DataConf::analytics>},
    {"ftuedata", ReplaceSection<&DataConf::ftue>},
    {"tutorialsdata", ReplaceSection<&DataConf::tutorials>},
    {"characterdata", ReplaceSection<&DataConf::characters>},
    {"missionsdata", ReplaceSection<&DataConf::missionConf>},
    {"levels", ReplaceIndex},
    {"mapnodessettings", ReplaceMaps},
    {"costhardcoinspertime", ReplaceGatePrices},
};

}  // namespace

RemoteChanges RemoteChanges::Collect(const std::vector<UserResource>& resources,
                                     const std::string& gameVersion) {
  RemoteChanges changes;
  for (const UserResource& resource : resources) {
    const std::string* kind = resource.Find("item_class");
    const std::string uid = resource.TextOf("uid");
    Attributes* place = kind && IsMeantFor(resource, gameVersion) ? PlaceOf(changes, *kind, uid) : nullptr;
    if (!place) continue;
    for (const auto& [key, value] : resource.attributes) {
      if (std::ranges::count(DESCRIBING, key) > 0) continue;
      place->emplace_back(key, value);
      Debug::Log(
          Format("\tUpdated from Pelmar (UID: {} , {}), Attribute: {}   Value: {}", uid, *kind, key, value));
    }
  }
  return changes;
}

void UpdateData(const std::string& text, const std::string& name) {
  const auto* section = std::ranges::find(REPLACEABLE, SmallLetters(name), &Replaceable::name);
  if (section == std::end(REPLACEABLE)) return;
  const std::string source = "the remote " + name;
  Contain(source.c_str(), [&] { section->replace(text, source); });
}

}  // namespace qv
