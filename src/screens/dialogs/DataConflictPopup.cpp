/*
 * Shows the local and the cloud save side by side and passes on which one the player picks. The
 * configurator fills in coins, level and date for each save from a single parameter, with ShowDate
 * adapting the dates to the device's clock. Both buttons of the window logic end in Select.
 */
#include "screens/dialogs/DataConflictPopup.h"

#include <ctime>

#include "platform/describe/Describe.h"
#include "platform/interface/Label.h"
#include "ui/localisation/Localize.h"

namespace qv {

void DataConflictPopupConfigurator::Describe(ClassDescription& is) {
  using Self = DataConflictPopupConfigurator;
  is.Named("DataConflictPopupConfigurator");
  is.Field("hardCoinLocalText", &Self::hardCoinLocalText);
  is.Field("levelLocalText", &Self::levelLocalText);
  is.Field("dateLocalText", &Self::dateLocalText);
  is.Field("hardCoinCloudText", &Self::hardCoinCloudText);
  is.Field("levelCloudText", &Self::levelCloudText);
  is.Field("dateCloudText", &Self::dateCloudText);
}

void DataConflictPopupConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const auto* saves = configuration.Get<DataConflictPopupInfo>(0);
  if (!saves) return;
  // The coin labels are optional and are checked here. The other labels are handed to
  // Localize::Show unchecked.
  if (hardCoinLocalText) hardCoinLocalText->text = ToText(saves->localHardCoins);
  if (hardCoinCloudText) hardCoinCloudText->text = ToText(saves->cloudHardCoins);
  Localize::Show(levelLocalText, "level", saves->localLastLevel);
  Localize::Show(levelCloudText, "level", saves->cloudLastLevel);
  ShowDate(dateLocalText, saves->localDate);
  ShowDate(dateCloudText, saves->cloudDate);
}

// Shows the date as the device's clock would, unless that clock is more than a day off.
void DataConflictPopupConfigurator::ShowDate(const Ref<Label>& label, UtcTime date) const {
  using namespace std::chrono;
  const Calendar& calendar = GetWorld().Get<Calendar>();
  // How far the device's clock is ahead of the calendar, in whole seconds, and negative if it is
  // behind.
  const seconds offset = round<seconds>(calendar.DeviceNow() - calendar.Now());
  // With a device clock 90 seconds ahead, a save from 12:00:00 is shown as 12:01. An offset of
  // exactly 24 hours is still applied, and anything beyond that counts as zero.
  const std::time_t moment = system_clock::to_time_t(date) + (abs(offset) > 24h ? 0 : offset.count());
  std::tm local{};
  // Converts to the device's time zone, so the offset above must not include it. The result goes
  // into a local struct instead of the shared buffer that localtime uses.
  localtime_r(&moment, &local);
  // Pads only the minutes, so five past nine becomes "9:05".
  const std::string time = Format(local.tm_min < 10 ? "{}:0{}" : "{}:{}", local.tm_hour, local.tm_min);
  // tm_year counts from 1900 and tm_mon from 0, so March 2024 is stored as 124 and 2.
  Localize::Show(label, "date_and_time", 1900 + local.tm_year, 1 + local.tm_mon, local.tm_mday, time);
}

void DataConflictPopupWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("DataConflictPopupWindowLogic");
  is.Method("SelectLocal", &DataConflictPopupWindowLogic::SelectLocal);
  is.Method("SelectCloud", &DataConflictPopupWindowLogic::SelectCloud);
}

// The choice is reported before the window is told to close, so subscribers are called first.
void DataConflictPopupWindowLogic::Select(SelectConflictType choice) {
  DataConflict::OnSelectedData(choice);
  ExitButton();
}

}  // namespace qv
