#include "core/files/TryGetValue.h"

#include <iomanip>
#include <nlohmann/json.hpp>
#include <sstream>

#include "core/log/Debug.h"

namespace qv {

const Json* detail::FindEntry(const Json& object, const std::string& key) {
  auto entry = object.find(key);
  return entry == object.end() ? nullptr : &*entry;
}

void detail::ComplainOfEntry(const std::string& key, const std::string& defaultValue,
                             const Reading& reading) {
  Debug::LogError("Error Loading " + key + " from Levels, returning default value: " + defaultValue + "\n" +
                  (reading.Problems().empty() ? "" : reading.Problems().front()));
}

UtcTime TryGetValue(const Json& object, const std::string& key, UtcTime defaultValue) {
  const Json* entry = detail::FindEntry(object, key);
  if (!entry) return defaultValue;
  std::optional<UtcTime> moment = entry->is_string() ? ReadMoment(entry->get<std::string>()) : std::nullopt;
  if (!moment) detail::ComplainOfEntry(key, "", Reading(key));
  return moment.value_or(defaultValue);
}

std::optional<UtcTime> ReadMoment(const std::string& text) {
  for (const char* pattern : {"%Y-%m-%dT%H:%M:%S", "%Y-%m-%d %H:%M:%S", "%m/%d/%Y %H:%M:%S"}) {
    std::tm parts{};
    std::istringstream stream(text);
    stream >> std::get_time(&parts, pattern);
    if (stream.fail()) continue;
    parts.tm_isdst = -1;
    parts.tm_year =
        std::clamp(parts.tm_year, 70, 299);  // 1970 to 2199: the clock's numbers reach little further
    return std::chrono::system_clock::from_time_t(text.ends_with('Z') ? timegm(&parts) : mktime(&parts));
  }
  return std::nullopt;
}

}  // namespace qv
