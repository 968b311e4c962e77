#pragma once

#include <string>

#include "platform/system/Calendar.h"

namespace qv {

// Texts for remaining times and durations.

// Formats the time until a life or gate becomes available, such as "01:05:30". From one day on, returns only
// the number of days.
std::string GetStringFromSeconds(int seconds);
// Formats the remaining time of an offer. From one day on, returns the number of days followed by the hours,
// minutes and seconds.
std::string GetPromotionStringFromSeconds(int seconds);
// Formats a period of unlimited lives in days, hours and minutes. Parts that are zero are left out, except
// for zero hours before minutes.
std::string GetPeriodStringFromMinutes(int minutes);

// Returns the rounded number of seconds from now until this time. The current time comes from Calendar, which
// ignores changes to the device's clock during play. Returns 0 if the time has passed, and 1800 if the result
// does not fit into an int.
int GetSeconds(UtcTime time);
inline std::string GetStringFromTime(UtcTime time) { return GetStringFromSeconds(GetSeconds(time)); }
inline std::string GetPromotionStringFromTime(UtcTime time) {
  return GetPromotionStringFromSeconds(GetSeconds(time));
}

}  // namespace qv
