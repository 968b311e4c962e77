#pragma once

#include <functional>
#include <vector>

#include "core/texts/TranslationTable.h"
#include "data/config/DataConf.h"
#include "platform/content/BundleManifest.h"
#include "platform/services/Billing.h"

namespace qv {

class Bundle;
class CustomAtlasShopLoader;
class Reading;
struct LevelsJson;

// Looks at the content as a whole before any player does: publishing asks it, and so do the tests. The game
// itself passes over what it does not understand, and its player misses a product or finds a planet closed.
// Each fault is an error in the log, with its file and place.
class ContentCheck {
 public:
  ContentCheck();

  // Reads every file as the game does: its own with no bundle open, and those of a bundle with only what that
  // needs. Gives their number. The sentences of lessons have to be there, too.
  int LoadEverything() const;

  // Follow the names of products and rewards, their pictures and texts, the pictures of goals, bundles,
  // chapters, levels, lessons and templates to what they mean. No price may be below 0.
  void Follow(const DataConf& configuration, Reading& reading) const;
  void Follow(const LevelsJson& levels, const DataConf& configuration, Reading& reading) const;
  void Follow(const PelmarPromotion& sale, const DataConf& configuration, Reading& reading) const;

 private:
  // Looks around with only this bundle open, and what it needs.
  void Visit(const std::string& bundle, const std::function<void(const Bundle&)>& look) const;

  // Also what a device or a sale offers. What it leaves out is sold as everywhere. A sale may have brought
  // pictures of its own.
  void FollowOffers(const StoreDeviceConfig& device, const Store& store, const CustomAtlasShopLoader* brought,
                    Reading& reading) const;
  // The same for the pictures and texts by which the shop shows them.
  void FollowLooks(const StoreDeviceConfig& device, const CustomAtlasShopLoader* brought,
                   Reading& reading) const;

  BundleManifest bundles;
  TranslationTable texts;  // empty if one of their files is damaged, which is told elsewhere
  std::vector<Billing::Product> soldForMoney = Billing::ProductsInContent();
};

}  // namespace qv
