#pragma once

#include <memory>

#include "data/config/Store.h"
#include "economy/store/StorePopUps.h"

// What is on sale, at which price, and how it is shown.

namespace qv {

class ShopAtlasLoader;
struct ProductInfo;
struct VirtualItemConfig;

// Those of the sale that runs, or the usual ones. Good until it is asked again.
const StoreDeviceConfig& OffersInForce();

// ---- For money ----

struct AppStorePopUpItemInfo {
  virtual ~AppStorePopUpItemInfo() = default;

  std::string paymentId;
  std::vector<VirtualPaymentItemConfig> goods;  // what a payment brings
  std::string descrition;
  const Sprite* image = nullptr;
  std::string formatedPrice;
  bool bestOffer = false;
  bool mostPopular = false;
  std::string offerText;
  bool isFree = false;
  bool promotionOffer = false;
  std::string promotionOfferText;  // these two are keys
  std::string promotionOfferSubText;
};

// So many of one thing.
struct SingleAppStorePopUpItemInfo : AppStorePopUpItemInfo {
  int amount = 0;
};

struct BundlePopUpSubItemInfo {
  const Sprite* image = nullptr;
  int amount = 0;
  std::string formattedAmount;  // empty if it is shown as a number
};

// Several things, sold once.
struct BundleAppStorePopUpItemInfo : AppStorePopUpItemInfo {
  std::vector<BundlePopUpSubItemInfo> subItems;
};

using AppStoreOffer = std::shared_ptr<const AppStorePopUpItemInfo>;
using AppStoreOffers = std::vector<AppStoreOffer>;

// The player has come as far as the product asks. From then on it stays so, which is saved.
bool IsPaymentActive(const AppStorePaymentConfig& config);
// Null for a product that holds nothing, and for a bundle that was bought.
AppStoreOffer MakeAppStoreOffer(const AppStorePaymentConfig& config, const ProductInfo& product,
                                const ShopAtlasLoader& pictures);

// ---- For gems and memory discs ----

int GetVirtualPaymentPackageCost(const VirtualPaymentConfig& config);
// How many of an item count towards that price.
int GetVirtualItemAmount(const VirtualPaymentConfig& config, const VirtualPaymentItemConfig& item);
VirtualStorePopUpItemInfo MakeVirtualOffer(const VirtualPaymentConfig& config);

// Null where there is none. A name is that of a sprite, or what an item calls its picture.
const Sprite* GetItemPicture(const VirtualItemConfig* item);
const Sprite* GetItemPicture(const std::string& name);
// The same, but the shop's own pictures come first.
const Sprite* GetShopPicture(const ShopAtlasLoader& pictures, const std::string& name);

}  // namespace qv
