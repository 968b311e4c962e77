#pragma once

#include <optional>
#include <ranges>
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
// too, and a line in the log; but a number may be written as a text, and null is an empty text or list.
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
    detail::ComplainOfEntry(key, ToText(defaultValue), reading);
  else
    detail::ComplainOfEntry(key, "", reading);
  return defaultValue;
}

// The same for a moment, written as "2024-03-01T12:00:00Z", or with a zone such as "+02:00". Without either
// it is local time, and a date alone is its midnight.
UtcTime TryGetValue(const Json& object, const std::string& key, UtcTime defaultValue);

// The moment that a text names, or nothing.
std::optional<UtcTime> ReadMoment(const std::string& text);

}  // namespace qv
