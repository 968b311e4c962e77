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

// Validates the content as a whole before it reaches any player. Used for publishing and by the tests. The
// game itself skips whatever it does not understand, so a player might miss a product or find a planet
// locked. Every problem is logged as an error, with its file and position.
class ContentCheck {
 public:
  ContentCheck();

  // Reads every file in the same way as the game: its own files with no bundle open, and those of a bundle
  // with only the bundles that it needs. Also checks that the texts of the tutorials exist. Returns the
  // number of files.
  int LoadEverything() const;

  // Check that all names refer to something that exists: products and rewards, their pictures and texts, the
  // pictures of goals, bundles, planets, levels, tutorials and templates. Also check that no price is
  // negative.
  void CheckReferences(const DataConf& configuration, Reading& reading) const;
  void CheckReferences(const LevelsJson& levels, const DataConf& configuration, Reading& reading) const;
  void CheckReferences(const PelmarPromotion& sale, const DataConf& configuration, Reading& reading) const;

 private:
  // Calls the function while only this bundle and the bundles that it needs are open.
  void Visit(const std::string& bundle, const std::function<void(const Bundle&)>& look) const;

  // Checks the offers of a device or a sale, including those that it inherits from the store. `brought`
  // contains the additional pictures of a sale, or is null.
  void CheckOffers(const StoreDeviceConfig& device, const Store& store, const CustomAtlasShopLoader* brought,
                   Reading& reading) const;
  // Checks the pictures and texts that the shop shows for these offers.
  void CheckOfferPictures(const StoreDeviceConfig& device, const CustomAtlasShopLoader* brought,
                          Reading& reading) const;

  BundleManifest bundles;
  TranslationTable texts;  // empty if a text file is damaged, which is reported elsewhere
  std::vector<Billing::Product> soldForMoney = Billing::ProductsInContent();
};

}  // namespace qv
