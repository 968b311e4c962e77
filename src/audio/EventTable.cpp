/*
 * Merges the JSON event tables of a content folder into one map, reading each table through the
 * Describe methods and filling in missing groups before its events are added.
 */
#include "audio/EventTable.h"

#include <nlohmann/json.hpp>

#include "platform/content/ContentFolder.h"
#include "platform/describe/Describe.h"
#include "platform/describe/ParseJson.h"

namespace qv {

namespace {

struct EventTable {
  static void Describe(ClassDescription& is) {
    is.Field("group", &EventTable::group);
    is.Field("events", &EventTable::events);
  }

  std::string group = "SFX";  // for events without a group
  EventSounds events;
};

}  // namespace

void EventSound::Describe(ClassDescription& is) {
  is.Field("clip", &EventSound::clip);
  is.Field("group", &EventSound::group);
  is.Field("volume", &EventSound::volume);
  is.Field("pitch", &EventSound::pitch);
  is.Field("variety", &EventSound::variety);
  is.Field("melody", &EventSound::melody);
  is.Field("gap", &EventSound::gap);
  is.Field("loop", &EventSound::loop);
  is.Field("yields", &EventSound::yields);
}

EventSounds ReadEventTables(const std::string& folder) {
  EventSounds all;
  for (const std::string& file : ListContent(folder)) {
    if (!file.ends_with(".json")) continue;
    Reading reading(file);
    Json json;
    // A new table for each file keeps one file's default group from carrying over to the next.
    EventTable table;
    if (!ParseJson(ReadContent(file).value_or(""), json, reading)) continue;
    ReadRecord(json, table, reading);
    for (auto& [name, sound] : table.events) {
      if (sound.group.empty()) sound.group = table.group;
      // emplace does not overwrite, so the first definition wins and a later duplicate is only
      // logged. The group is set beforehand because the map receives a copy.
      if (!all.emplace(name, sound).second)
        LogError("{}: event \"{}\" is already defined in another table", file, name);
    }
  }
  return all;
}

}  // namespace qv
