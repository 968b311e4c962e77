/*
 * Keeps the scheduled notifications in a JSON file, with no copy in memory. Send and Cancel each
 * read the whole schedule, change it and write it back, so they work on what was stored last. Two
 * functions convert between entries and records, and must agree on the key names. If the schedule
 * can't be read, neither method writes anything.
 */
#include "platform/services/Notifications.h"

#include <nlohmann/json.hpp>

#include "platform/storage/Files.h"
#include "platform/storage/KeptRecord.h"

namespace qv {

namespace {

constexpr const char* SCHEDULE_FILE = "notifications.json";

Json RecordOfEntry(const Notifications::Entry& entry) {
  const Notifications::Notification& it = entry.notification;
  return {{"id", it.id},           {"due", std::chrono::system_clock::to_time_t(entry.due)},
          {"title", it.title},     {"message", it.message},
          {"color", it.color},     {"sound", it.sound},
          {"vibrate", it.vibrate}, {"lights", it.lights},
          {"bigIcon", it.bigIcon}, {"isExact", it.isExact}};
}

// A missing key or a value of the wrong type throws a Json::exception here. ReadSchedule relies on
// this to notice a damaged record.
Notifications::Entry EntryOfRecord(const Json& it) {
  return {{it.at("id"), it.at("title"), it.at("message"), it.at("color"), it.at("sound"), it.at("vibrate"),
           it.at("lights"), it.at("bigIcon"), it.at("isExact")},
          std::chrono::system_clock::from_time_t(it.at("due").get<std::uint32_t>())};
}

// Returns nothing if the file exists but can't be read at the moment. In that case, it must not be replaced.
std::optional<std::vector<Notifications::Entry>> ReadSchedule() {
  const std::optional<Json> records = ReadKeptRecord(Files::Data(), SCHEDULE_FILE, Json::array());
  if (!records) return std::nullopt;
  std::vector<Notifications::Entry> entries;
  try {
    for (const Json& record : *records) entries.push_back(EntryOfRecord(record));
  } catch (const Json::exception&) {
    // The entries before the damaged record are already in the list and are still returned. If the
    // file can't be quarantined, the result is nothing, so that the callers don't overwrite it.
    if (!Files::Data().Quarantine(SCHEDULE_FILE)) return std::nullopt;
  }
  return entries;
}

bool WriteSchedule(const std::vector<Notifications::Entry>& entries) {
  Json records = Json::array();
  for (const auto& entry : entries) records.push_back(RecordOfEntry(entry));
  // By default, dump throws if a string isn't valid UTF-8. With this handler, it writes a
  // replacement character instead.
  return Files::Data().Write(SCHEDULE_FILE, records.dump(2, ' ', false, Json::error_handler_t::replace));
}

}  // namespace

bool Notifications::Send(const Notification& notification, std::chrono::seconds delay) {
  auto entries = ReadSchedule();
  if (!entries) return false;
  std::erase_if(*entries, [&](const Entry& entry) { return entry.notification.id == notification.id; });
  entries->push_back({notification, world.Get<Calendar>().DeviceNow() + delay});
  std::ranges::sort(*entries, {}, [](const Entry& entry) { return entry.notification.id; });
  return WriteSchedule(*entries);
}

void Notifications::Cancel(int id) {
  auto entries = ReadSchedule();
  // The file is written only if an entry was really removed.
  if (entries && std::erase_if(*entries, [id](const Entry& entry) { return entry.notification.id == id; }))
    WriteSchedule(*entries);
}

std::vector<Notifications::Entry> Notifications::Scheduled() const {
  return ReadSchedule().value_or(std::vector<Entry>());
}

}  // namespace qv
