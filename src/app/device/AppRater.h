#pragma once

#include <string>

#include "platform/base/Event.h"

namespace qv {

// Asks the player now and then to rate the game, until that has been done. Raising "minVersion" in the
// configuration asks those again who already have.
class AppRater {
 public:
  static bool IsTimeToShowRate();

  // Opens the popup, and waits from here for the next time.
  static void ShowRate();
  inline static Event<> OnRateShowed;

  // Takes the player to the game's page in the store.
  static void OpenRateUrl();
  inline static Event<> OnRateClicked;

  static std::string GetRateUrl(const std::string& appId);
};

}  // namespace qv
