#include "core/files/TryGetValue.h"

#include <cstring>
#include <ctime>
#include <nlohmann/json.hpp>

namespace qv {

const Json* detail::FindEntry(const Json& object, const std::string& key) {
  auto entry = object.find(key);
  return entry == object.end() ? nullptr : &*entry;
}

void detail::LogInvalidEntry(const std::string& key, const std::string& defaultValue,
                             const Reading& reading) {
  LogError("Error Loading " + key + " from Levels, returning default value: " + defaultValue + "\n" +
           (reading.Problems().empty() ? "" : reading.Problems().front()));
}

UtcTime TryGetValue(const Json& object, const std::string& key, UtcTime defaultValue) {
  const Json* entry = detail::FindEntry(object, key);
  if (!entry) return defaultValue;
  std::optional<UtcTime> moment = entry->is_string() ? ParseTime(entry->get<std::string>()) : std::nullopt;
  if (!moment) detail::LogInvalidEntry(key, "", Reading(key));
  return moment.value_or(defaultValue);
}

namespace {

// Parses a UTC offset written as "Z", "+02", "+0200" or "-03:30".
std::optional<std::chrono::minutes> ReadZone(std::string zone) {
  if (zone == "Z") return std::chrono::minutes(0);
  std::erase(zone, ':');
  if (zone.size() == 3) zone += "00";
  if (zone.size() != 5 || (zone[0] != '+' && zone[0] != '-') ||
      zone.find_first_not_of("0123456789", 1) != zone.npos)
    return std::nullopt;
  const int number = std::stoi(zone);
  return std::chrono::minutes(number / 100 * 60 + number % 100);
}

}  // namespace

std::optional<UtcTime> ParseTime(const std::string& text) {
  for (const char* pattern :
       {"%Y-%m-%dT%H:%M:%S", "%Y-%m-%d %H:%M:%S", "%m/%d/%Y %H:%M:%S", "%Y-%m-%d", "%m/%d/%Y"}) {
    std::tm parts{};
    const char* end = strptime(text.c_str(), pattern, &parts);
    if (!end) continue;
    // Clamp the year to 1970-2199, since system_clock overflows some decades later.
    parts.tm_year = std::clamp(parts.tm_year, 70, 299);
    if (*end == '.') end += 1 + std::strspn(end + 1, "0123456789");
    const std::string zone(Trimmed(end));
    parts.tm_isdst = -1;
    if (zone.empty()) return std::chrono::system_clock::from_time_t(mktime(&parts));
    if (const auto ahead = ReadZone(zone))
      return std::chrono::system_clock::from_time_t(timegm(&parts)) - *ahead;
  }
  return std::nullopt;
}

}  // namespace qv
