/*
 * Splits seconds or minutes into days and smaller units by integer division and joins the parts
 * into text, with the wording for days taken from Localization. A UtcTime first passes through
 * GetSeconds, whose result is never negative. The promotion text extends the plain one with the
 * clock part that it drops from one day on.
 */
#include "core/texts/TimeTexts.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "core/texts/Localization.h"

namespace qv {

namespace {

constexpr int DAY = 24 * 60 * 60;

std::string TwoDigits(int number) { return (number < 10 ? "0" : "") + std::to_string(number); }

std::string ClockText(int seconds) {
  return TwoDigits(seconds / 3600) + ":" + TwoDigits(seconds / 60 % 60) + ":" + TwoDigits(seconds % 60);
}

std::string DaysText(int days, const std::string& number) {
  return Localization::GetFormatted(days == 1 ? "remaining_day" : "remaining_days", number);
}

}  // namespace

std::string GetStringFromSeconds(int seconds) {
  int days = seconds / DAY;
  return days > 0 ? DaysText(days, TwoDigits(days)) : ClockText(std::max(seconds, 0));
}

std::string GetPromotionStringFromSeconds(int seconds) {
  std::string text = GetStringFromSeconds(seconds);
  // 93784 seconds give the text for "01" day, then 93784 % DAY = 7384 as "02:03:04".
  return seconds < DAY ? text : text + " " + ClockText(seconds % DAY);
}

std::string GetPeriodStringFromMinutes(int minutes) {
  if (minutes <= 0) return "";
  int days = minutes / (24 * 60);
  int hours = minutes / 60 % 24;
  minutes %= 60;
  std::string text;
  auto append = [&](const std::string& part) { text += (text.empty() ? "" : " ") + part; };
  if (days > 0) append(DaysText(days, std::to_string(days)));
  // 1445 minutes are 1 day, 0 hours and 5 minutes, so the hours are written as 0 before the bare
  // 5.
  if (hours > 0 || minutes > 0) append(Localization::GetFormatted("unlimited_lives_period", hours));
  if (minutes > 0) append(std::to_string(minutes));
  return text;
}

int GetSeconds(UtcTime time) {
  std::chrono::duration<double> left = time - World::Current().Get<Calendar>().Now();
  // Must come before the cast, since converting a double outside the range of int is undefined.
  if (left.count() > std::numeric_limits<int>::max()) return 1800;
  return left.count() <= 0 ? 0 : static_cast<int>(std::nearbyint(left.count()));
}

}  // namespace qv
