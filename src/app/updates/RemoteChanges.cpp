/*
 * Decides which remote resources apply to this game and how a downloaded text changes the
 * configuration. Collect filters the resources by purpose and game version and sorts their
 * attributes by item_class into single values and three lists of resources. Once the files have
 * been downloaded, UpdateData looks up the section's name in REPLACEABLE and calls the matching
 * function, which changes DataConf::active or the level index. RemoteSale::Read checks the
 * attributes of a promotion before its file is requested.
 */
#include "app/updates/RemoteChanges.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "app/updates/ExternalDataController.h"
#include "app/updates/WholeContent.h"
#include "core/files/TryGetValue.h"
#include "core/log/Debug.h"
#include "data/levels/GameLevels.h"
#include "platform/base/ParseNumber.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"
#include "platform/describe/ParseJson.h"

namespace qv {

namespace {

using UserResource = RemoteResources::UserResource;

// Collect leaves out these attributes. Any other key counts as a change, so a new describing
// attribute must be added here, or a "json" resource would treat it as a section to download.
// "version", "from" and "to" must stay out of the list, because RemoteSale::Read needs them.
constexpr std::string_view DESCRIBING[] = {"uid",        "name",        "description",
                                           "item_class", "thumbnail",   "minVersion",
                                           "maxVersion", "version.txt", "group"};

bool IsDescribing(const std::string& key) { return std::ranges::count(DESCRIBING, key) > 0; }

// Whether a resource changes nothing and only exists for reports, such as the control group of an A/B test.
bool IsOnlyTrial(const UserResource& resource) {
  // A resource with only "uid" and "group" is a mere trial. With an additional "settings"
  // attribute it is not, and neither is a resource without a group.
  return !resource.TextOf("group").empty() &&
         std::ranges::all_of(resource.attributes, IsDescribing, &std::pair<std::string, std::string>::first);
}

// Parses a version that consists of two to four numbers. Versions are compared as lists, so 1.4 is lower than
// 1.4.0.
std::optional<std::vector<int>> ReadGameVersion(std::string_view text) {
  std::vector<int> parts;
  // For "1.20", the first part ends at 1 and gives 1. The second begins at 2, finds no dot, ends
  // at 4 and gives 20. Then begin is 5, above the size of 4, and the loop stops. Since begin may
  // equal the size, the empty part after a trailing dot is examined too.
  for (std::size_t begin = 0, end; begin <= text.size(); begin = end + 1) {
    // find returns npos if there is no further dot, which min turns into the end of the text.
    end = std::min(text.find('.', begin), text.size());
    const std::optional<int> part = ParseNumber<int>(text.substr(begin, end - begin));
    if (!part || *part < 0) return std::nullopt;
    parts.push_back(*part);
  }
  if (parts.size() < 2 || parts.size() > 4) return std::nullopt;
  return parts;
}

bool IsTargetedAt(const UserResource& resource, const std::string& gameVersion, Reading& reading) {
  const std::string from = resource.TextOf("minVersion"), to = resource.TextOf("maxVersion");
  const bool hasEnd = resource.Find("maxVersion");
  const auto game = ReadGameVersion(gameVersion), lowest = ReadGameVersion(from),
             highest = ReadGameVersion(to);
  if (!lowest)
    reading.ReportProblem("invalid minVersion: expected a version such as \"1.0\", got \"{}\"", from);
  // An empty optional is lower than any version, so an invalid minVersion is not reported a second
  // time here.
  if (hasEnd && (!highest || highest < lowest))
    reading.ReportProblem(
        "invalid maxVersion: expected a version such as \"1.0\", not below minVersion, got \"{}\"", to);
  // If the game's own version is unreadable, game is empty and thus below lowest, so nothing is
  // targeted. An invalid maxVersion excludes the resource in the same way. As versions are
  // compared as lists, a maxVersion of "1.4" does not include game 1.4.0.
  return lowest && lowest <= game && (!hasEnd || game <= highest);
}

// Returns the attributes of the resource with this uid. Resources with the same uid are merged.
RemoteChanges::Attributes& AttributesOf(std::vector<UserResource>& kind, const std::string& uid) {
  const auto known = std::ranges::find(kind, uid, &UserResource::name);
  return known != kind.end() ? known->attributes : kind.emplace_back(UserResource{uid}).attributes;
}

// Returns the list to which the resource's attributes have to be added, or null if the resource is invalid.
RemoteChanges::Attributes* PlaceOf(RemoteChanges& changes, const std::string& kind, const std::string& uid,
                                   Reading& reading) {
  // Values need no folder on the server, so their uid is not checked and all of them share one
  // list.
  if (kind == "value") return &changes.values;
  std::vector<UserResource>* list = kind == "json"        ? &changes.json
                                    : kind == "ftue"      ? &changes.ftue
                                    : kind == "promotion" ? &changes.promotions
                                                          : nullptr;
  // The uid becomes a folder in the download address, hence the check.
  if (list && IsPlainName(uid)) return &AttributesOf(*list, uid);
  if (list)
    reading.ReportProblem("invalid uid: expected a folder name, got \"{}\"", uid);
  else
    reading.ReportProblem("unknown item_class \"{}\"", kind);
  return nullptr;
}

// Replaces a section as a whole. The text is read into a new object first, so the active section
// stays unchanged if the text is refused.
template <auto SECTION>
void ReplaceSection(const std::string& text, const std::string& source) {
  Reading reading(source, Strictness::LENIENT);
  Json json;
  if (!ParseJson(text, json, reading)) return;
  // An empty object would otherwise replace the section with one in which nothing has been set.
  if (!json.is_object() || json.empty()) return reading.Refuse("expected a section of the configuration");
  // decltype of this member access is a reference, which has to be removed to declare a separate
  // object.
  std::remove_reference_t<decltype(DataConf::active.*SECTION)> section;
  ReadRecord(json, section, reading);
  if (!reading.IsRefused()) DataConf::active.*SECTION = std::move(section);
}

void ReplaceIndex(const std::string& text, const std::string& source) {
  // Without a whole index, the current one is kept.
  if (std::optional<Json> index = ReadWholeIndex(text, source)) GameLevels::Replace(std::move(*index));
}

// The unnamed parameter is needed to match the function type in Replaceable.
void ReplaceMaps(const std::string& text, const std::string&) {
  DataConf::active.progression.mapNodesSettings = Progression::DeserializeNodesFromJson(text);
}

void ReplaceGatePrices(const std::string& text, const std::string& source) {
  std::vector<TimeCostGateJson> prices = Settings::DeserializeCostHardCoinsPerTime(text);
  // An empty list never replaces the current prices.
  if (prices.empty()) return LogError("{}: missing prices", source);
  DataConf::active.settings.costHardCoinsPerTime = std::move(prices);
}

struct Replaceable {
  std::string_view name;
  void (*replace)(const std::string& text, const std::string& source);
};
// The names must be in lower case, because UpdateData converts the name it looks for.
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

bool RemoteChanges::CanTarget(const std::string& gameVersion) {
  // If this is false for the game's version, IsTargetedAt rejects every resource.
  return ReadGameVersion(gameVersion).has_value();
}

RemoteChanges RemoteChanges::Collect(const std::vector<UserResource>& resources,
                                     const std::string& gameVersion, Reading& reading) {
  RemoteChanges changes;
  for (const UserResource& resource : resources) {
    const Reading::Step step(reading, resource.name);
    // Comes before the version check, so that a control group without a valid minVersion is not
    // reported as a problem.
    if (IsOnlyTrial(resource)) continue;
    const std::string kind = resource.TextOf("item_class"), uid = resource.TextOf("uid");
    // Must precede PlaceOf, which may add an entry to a list. Resources for other versions would
    // otherwise leave empty entries behind.
    if (!IsTargetedAt(resource, gameVersion, reading)) continue;
    Attributes* place = PlaceOf(changes, kind, uid, reading);
    if (!place) continue;
    // Sections may be spread over several resources with one uid, but a sale is described by a
    // single set of attributes.
    if (kind == "promotion" && !place->empty())
      reading.ReportProblem("another sale has the same uid \"{}\"", uid);
    for (const auto& [key, value] : resource.attributes) {
      if (IsDescribing(key)) continue;
      place->emplace_back(key, value);
      Debug::Log(
          Format("\tUpdated from Pelmar (UID: {} , {}), Attribute: {}   Value: {}", uid, kind, key, value));
    }
  }
  return changes;
}

std::optional<RemoteSale> RemoteSale::Read(const UserResource& resource, Reading& reading) {
  const std::string from = resource.TextOf("from"), to = resource.TextOf("to"),
                    version = resource.TextOf("version"), file = resource.TextOf("promotion");
  const std::optional<UtcTime> begin = ParseTime(from), end = ParseTime(to);
  // The version is only checked, not returned. Text that is not a number counts as 0 and fails.
  const bool hasVersion = ParseNumber<int>(version).value_or(0) >= 1;
  if (!begin)
    reading.ReportProblem("invalid \"from\": expected a time such as \"2027-03-20T00:00:00Z\", got \"{}\"",
                          from);
  if (!end)
    reading.ReportProblem("invalid \"to\": expected a time such as \"2027-03-20T00:00:00Z\", got \"{}\"", to);
  if (!hasVersion) reading.ReportProblem("invalid version: expected a positive integer, got \"{}\"", version);
  if (!IsPlainName(file)) reading.ReportProblem("invalid promotion: expected a file name, got \"{}\"", file);
  // All problems have been reported by now, not just the first. An invalid start is tolerated,
  // unlike an invalid end.
  if (!end || !hasVersion || !IsPlainName(file)) return std::nullopt;
  // With an invalid start, the sale counts as having already begun.
  return RemoteSale{begin.value_or(UtcTime::min()), *end, file};
}

void UpdateData(const std::string& text, const std::string& name) {
  // The search ignores case, so "StoreData" finds "storedata". Unknown names are skipped without a
  // message.
  const auto* section = std::ranges::find(REPLACEABLE, ToLower(name), &Replaceable::name);
  if (section == std::end(REPLACEABLE)) return;
  const std::string source = "the remote " + name;
  CatchAndLog(source.c_str(), [&] { section->replace(text, source); });
}

}  // namespace qv
