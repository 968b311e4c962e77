#pragma once

#include <vector>

#include "data/config/DataConf.h"
#include "platform/services/Billing.h"

namespace qv {

class Reading;
struct LevelsJson;

// Looks at the content as a whole before any player does: publishing asks it, and so do the tests. The game
// itself passes over what it does not understand, and its player misses a product or finds a planet closed.
// Each fault is an error in the log, with its file and place.
class ContentCheck {
 public:
  // Reads every file as the game does: its own with no bundle open, and those of a bundle with only what that
  // needs. Gives their number.
  int LoadEverything() const;

  // Follow the names of products, bundles, rewards, chapters, levels, lessons and templates to what they
  // mean. No price may be below 0.
  void Follow(const DataConf& configuration, Reading& reading) const;
  void Follow(const LevelsJson& levels, const DataConf& configuration, Reading& reading) const;
  void Follow(const PelmarPromotion& sale, const DataConf& configuration, Reading& reading) const;

 private:
  // Also what a device or a sale offers. What it leaves out is sold as everywhere.
  void FollowOffers(const StoreDeviceConfig& device, const Store& store, Reading& reading) const;

  std::vector<Billing::Product> soldForMoney = Billing::ProductsInContent();
};

}  // namespace qv
