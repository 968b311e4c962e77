#pragma once

#include <optional>
#include <string>

#include "platform/describe/Value.h"
#include "platform/system/Calendar.h"

namespace qv {

namespace detail {
// The entry of this key, or null.
const Json* FindEntry(const Json& object, const std::string& key);
void ComplainOfEntry(const std::string& key, const std::string& defaultValue, const Reading& reading);
}  // namespace detail

// Reads one value of a parsed object, or the default if it is missing. One of another kind gives the default
// too, and a line in the log; but a number may be written as a text.
template <class T>
T TryGetValue(const Json& object, const std::string& key, T defaultValue) {
  const Json* entry = detail::FindEntry(object, key);
  if (!entry) return defaultValue;
  Reading reading(key, std::is_floating_point_v<T> ? Strictness::LENIENT : Strictness::STRICT);
  reading.isSilent = true;
  T value = defaultValue;
  if (ReadValue(*entry, value, reading)) return value;
  if constexpr (requires { ToText(defaultValue); })
    detail::ComplainOfEntry(key, ToText(defaultValue), reading);
  else
    detail::ComplainOfEntry(key, "", reading);
  return defaultValue;
}

// The same for a moment, written as "2024-03-01T12:00:00Z"; without the "Z" it is local time.
UtcTime TryGetValue(const Json& object, const std::string& key, UtcTime defaultValue);

// The moment that a text names, or nothing.
std::optional<UtcTime> ReadMoment(const std::string& text);

}  // namespace qv
