#pragma once

#include <string>

#include "platform/base/Event.h"

namespace qv {

// Asks the player to rate the game from time to time, until they have done so. To ask all players again,
// increase "minVersion" in the configuration.
class AppRater {
 public:
  static bool IsTimeToShowRate();

  // Opens the rating popup and restarts the waiting period for the next one.
  static void ShowRate();
  inline static Event<> OnRateShowed;

  // Opens the game's page in the store.
  static void OpenRateUrl();
  inline static Event<> OnRateClicked;

  static std::string GetRateUrl(const std::string& appId);
};

}  // namespace qv
