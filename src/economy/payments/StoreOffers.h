#pragma once

#include <memory>

#include "data/config/Store.h"
#include "economy/store/StorePopUps.h"

// The current offers with their prices, and the data needed to display them.

namespace qv {

class ShopAtlasLoader;
struct ProductInfo;
struct VirtualItemConfig;

// Returns the offers of the active sale, or the regular ones. The reference is valid until the next call.
const StoreDeviceConfig& CurrentOffers();

// ---- Offers for real money ----

struct AppStorePopUpItemInfo {
  virtual ~AppStorePopUpItemInfo() = default;

  std::string paymentId;
  std::vector<VirtualPaymentItemConfig> goods;  // items that the player receives
  std::string descrition;
  const Sprite* image = nullptr;
  std::string formatedPrice;
  bool bestOffer = false;
  bool mostPopular = false;
  std::string offerText;
  bool isFree = false;
  bool promotionOffer = false;
  std::string promotionOfferText;  // this and the next field are localisation keys
  std::string promotionOfferSubText;
};

// An offer for a quantity of a single item.
struct SingleAppStorePopUpItemInfo : AppStorePopUpItemInfo {
  int amount = 0;
};

struct BundlePopUpSubItemInfo {
  const Sprite* image = nullptr;
  int amount = 0;
  std::string formattedAmount;  // displayed instead of amount, unless empty
};

// An offer for several items, which can be bought only once.
struct BundleAppStorePopUpItemInfo : AppStorePopUpItemInfo {
  std::vector<BundlePopUpSubItemInfo> subItems;
};

using AppStoreOffer = std::shared_ptr<const AppStorePopUpItemInfo>;
using AppStoreOffers = std::vector<AppStoreOffer>;

// Returns whether the player has reached the level that unlocks the product. Unlocking is permanent and is
// saved.
bool IsPaymentActive(const AppStorePaymentConfig& config);
// Creates the offer to display. Returns null if the product contains nothing, or if it is a bundle that has
// already been bought.
AppStoreOffer MakeAppStoreOffer(const AppStorePaymentConfig& config, const ProductInfo& product,
                                const ShopAtlasLoader& pictures);

// ---- Offers for gems and discs ----

int GetVirtualPaymentPackageCost(const VirtualPaymentConfig& config);
// Returns the number of units that GetVirtualPaymentPackageCost charges for.
int GetVirtualItemAmount(const VirtualPaymentConfig& config, const VirtualPaymentItemConfig& item);
VirtualStorePopUpItemInfo MakeVirtualOffer(const VirtualPaymentConfig& config);

// Both functions return null if there is no picture. `name` is the name of a sprite or the uiSpriteName of an
// item.
const Sprite* GetItemPicture(const VirtualItemConfig* item);
const Sprite* GetItemPicture(const std::string& name);
// Like GetItemPicture, but searches the shop's own pictures first.
const Sprite* GetShopPicture(const ShopAtlasLoader& pictures, const std::string& name);

}  // namespace qv
