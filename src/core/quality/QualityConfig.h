#pragma once

#include "platform/storage/Preferences.h"

namespace qv {

class EnumNames;

// The graphics quality that the player has selected in the options. Components read it when they are created,
// so a change takes effect from the next scene on.
struct QualityConfig {
  enum DeviceLevel { NotSet = 5, VeryLow = 10, Low = 20, Medium = 30, High = 40, VeryHigh = 50 };

  static DeviceLevel GetDeviceLevel() {
    return static_cast<DeviceLevel>(Preferences::All().GetInt("CustomDeviceLevel", Low));
  }
  static void SetCustomDeviceLevel(DeviceLevel level) {
    Preferences::All().SetInt("CustomDeviceLevel", level);
    Preferences::All().Save();
  }
};
const EnumNames& NamesOf(QualityConfig::DeviceLevel);

}  // namespace qv
