#pragma once

#include <string>

#include "platform/system/Calendar.h"

namespace qv {

// How long something takes or lasts, as the player reads it.

// How long until a life or a gate opens: "01:05:30", or only the days from one day on.
std::string GetStringFromSeconds(int seconds);
// How long an offer still stands: the same with the clock behind the days.
std::string GetPromotionStringFromSeconds(int seconds);
// How long lives are unlimited: days, hours and minutes, without those that are zero.
std::string GetPeriodStringFromMinutes(int minutes);

// The whole seconds from now until a moment, by the guarded clock; 0 if it has passed, and half an hour for
// one that is further away than a number can say.
int GetSeconds(UtcTime time);
inline std::string GetStringFromTime(UtcTime time) { return GetStringFromSeconds(GetSeconds(time)); }
inline std::string GetPromotionStringFromTime(UtcTime time) {
  return GetPromotionStringFromSeconds(GetSeconds(time));
}

}  // namespace qv
