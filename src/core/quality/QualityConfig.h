#pragma once

#include "platform/storage/Preferences.h"

namespace qv {

class EnumNames;

// How much the player's device is asked to draw, as chosen among the options. What depends on it looks when
// it is made, so a change shows from the next scene on.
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
