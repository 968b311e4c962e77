/*
 * Converts the save's date between a point in time and its month-first text.
 */
#include "save/QVSlot.h"

#include "core/files/TryGetValue.h"
#include "save/file/RecordWriter.h"

namespace qv {

UtcTime SaveGame::Yesterday() { return World::Current().Get<Calendar>().DeviceNow() - std::chrono::days(1); }

void QVSlot::SetDate(UtcTime moment) { date = SaveGame::FormatTime(moment, "%m/%d/%Y %H:%M:%S"); }

UtcTime QVSlot::Date() const {
  const std::string text = date.value_or("");
  // The literal's size includes the terminating null, so the minimum is 13 characters, which
  // reaches past the start of the time at position 11.
  if (text.size() < std::size("MM/dd/yyyy H")) return {};
  // "03/01/2024 12:00:00" becomes "2024-03-01T12:00:00Z".
  return ParseTime(
             Format("{}-{}-{}T{}Z", text.substr(6, 4), text.substr(0, 2), text.substr(3, 2), text.substr(11)))
      .value_or(UtcTime());
}

}  // namespace qv
