#pragma once

#include <optional>
#include <ranges>
#include <string>

#include "platform/describe/Value.h"
#include "platform/system/Calendar.h"

namespace qv {

namespace detail {
// Returns the entry with this key, or null.
const Json* FindEntry(const Json& object, const std::string& key);
void LogInvalidEntry(const std::string& key, const std::string& defaultValue, const Reading& reading);
}  // namespace detail

// Returns a value of a JSON object, or the default if the key is missing. If the value has the wrong type,
// logs an error and returns the default. Numbers may be written as strings, and null is read as an empty
// string or list.
template <class T>
T TryGetValue(const Json& object, const std::string& key, T defaultValue) {
  const Json* entry = detail::FindEntry(object, key);
  if (!entry) return defaultValue;
  if constexpr (std::ranges::range<T>)
    if (detail::IsNull(*entry)) return T();
  Reading reading(key, std::is_floating_point_v<T> ? Strictness::LENIENT : Strictness::STRICT);
  reading.isSilent = true;
  T value = defaultValue;
  if (ReadValue(*entry, value, reading)) return value;
  if constexpr (requires { ToText(defaultValue); })
    detail::LogInvalidEntry(key, ToText(defaultValue), reading);
  else
    detail::LogInvalidEntry(key, "", reading);
  return defaultValue;
}

// Returns a date and time such as "2024-03-01T12:00:00Z" or "03/01/2024 12:00:00", with the month first. It
// may end with "Z" or with a UTC offset such as "+02:00". If it does not, it is in local time. A date without
// a time means midnight.
UtcTime TryGetValue(const Json& object, const std::string& key, UtcTime defaultValue);

// Parses a date and time in the formats described above. Returns nothing if the text is invalid.
std::optional<UtcTime> ParseTime(const std::string& text);

}  // namespace qv
