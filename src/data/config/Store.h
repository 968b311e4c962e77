#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/describe/ClassInfo.h"

namespace qv {

class EnumNames;

// All items that the player can buy or receive.
enum class VirtualItemIds {
  SOFT_COIN,
  PU_BLASTER,
  PU_MOTIVATOR,
  PU_SAW,
  PU_RAY,
  PU_KR6POWERUP,
  PU_J6W3,
  LIFES,
  INFINITE_LIFES,
  MOVES,
  KEYS,
  HARD_COIN,
  GATE
};
const EnumNames& NamesOf(VirtualItemIds);

// A quantity of one item. Purchases consist of one or more of these.
struct VirtualPaymentItemConfig {
  static void Describe(ClassDescription& is);
  VirtualItemIds virtualItemId = VirtualItemIds::SOFT_COIN;
  std::string imageAtlasKey;
  int amount = 0;

  bool operator==(const VirtualPaymentItemConfig&) const = default;
};

struct SceneAndLevelConfig {
  static void Describe(ClassDescription& is);
  std::string chapterName;
  int level = -1;
};

// A product that is sold for real money. In this file, descriptions and offer texts are localisation keys.
// The getters return the localised texts, or an empty string if there is no key.
struct AppStorePaymentConfig {
  static void Describe(ClassDescription& is);
  std::string appStorePaymentId;
  std::vector<VirtualPaymentItemConfig> virtualPayments;
  std::string imageAtlasKey;
  std::string description;
  bool bestOffer = false;
  bool mostPopular = false;
  bool promotionOffer = false;
  std::string promotionOfferText;
  std::string promotionOfferSubText;
  std::string offerText;
  bool isFree = false;
  SceneAndLevelConfig minSceneAndLevel;  // the product is offered from this level on

  std::string GetDescription() const;
  std::string GetOfferText() const;
};

enum class VirtualPaymentCurrencyType { HARD_CURRENCY, SOFT_CURRENCY };
const EnumNames& NamesOf(VirtualPaymentCurrencyType);

// How the price of a purchase is calculated. PACKAGE is a fixed price. The other types add up the prices of
// the items. The "LEFT" types only charge what the player still lacks, such as the missing lives.
enum class VirtualPaymentCostType {
  PACKAGE,
  SUM_ALL_UNITARY_COSTS,
  SUM_LEFT_UNITARY_COSTS,
  SUM_LEFT_VARIABLE_UNITARY_COST
};
const EnumNames& NamesOf(VirtualPaymentCostType);

// A product that is sold for the game's own currencies.
struct VirtualPaymentConfig {
  static void Describe(ClassDescription& is);
  std::string virtualPaymentId;
  std::string category;
  std::string itemName;
  std::vector<VirtualPaymentItemConfig> virtualPayments;
  std::string description;
  std::vector<std::string> extraText;
  VirtualPaymentCurrencyType currencyType = VirtualPaymentCurrencyType::HARD_CURRENCY;
  VirtualPaymentCostType packageCostType = VirtualPaymentCostType::PACKAGE;
  int packageCost = 0;
  bool bestOffer = false;
  bool mostPopular = false;
  std::string offerText;

  std::string GetDescription() const;
  std::vector<std::string> GetExtraText() const;
  std::string GetOfferText() const;
};

struct VirtualItemUnitaryCost {
  static void Describe(ClassDescription& is);
  VirtualItemIds virtualItemId = VirtualItemIds::SOFT_COIN;
  int unitaryCost = 0;
};

// A popup of the store, with its products in display order.
struct PaymentPopUpConfig {
  static void Describe(ClassDescription& is);
  std::string popUpId;
  std::vector<std::string> paymentIds;
  std::string title;
  std::string description;
  std::string imageAtlasName;

  std::string GetTitle() const;
  std::string GetDescription() const;
};

// The products that the store offers on one type of device.
struct StoreDeviceConfig {
  static void Describe(ClassDescription& is);
  std::string deviceId;
  std::vector<AppStorePaymentConfig> appStorePaymentsConfig;
  float softToHardCurrencyConversionFactor = -1;  // below 0 if not set
  std::vector<VirtualPaymentConfig> virtualPaymentsConfig;
  std::vector<VirtualItemUnitaryCost> virtualItemUnitaryCostConfig;
  std::vector<PaymentPopUpConfig> appStorePopUpsConfig;
  std::vector<PaymentPopUpConfig> virtualPopUpsConfig;

  // These functions return the first entry with this name, or null.
  const AppStorePaymentConfig* GetPaymentConfig(const std::string& paymentId) const;
  const VirtualPaymentConfig* GetVirtualPaymentConfig(const std::string& virtualPaymentId) const;
  const PaymentPopUpConfig* GetPaymentPopUpConfig(const std::string& popupId) const;
  const PaymentPopUpConfig* GetVirtualPaymentPopUpConfig(const std::string& popupId) const;

  std::vector<std::string> GetAllAppStorePaymentIds() const;
  // Whether the player gets this product for free.
  bool IsFree(const std::string& appStorePaymentId) const;
  std::vector<VirtualPaymentItemConfig> GetVirtualPaymentItemsFromStorePayment(
      const std::string& paymentId) const;

  // Return the products in a popup, except for products that are not sold on this device.
  std::vector<const AppStorePaymentConfig*> GetAppPaymentsConfigFromPopUp(const std::string& popupId) const;
  std::vector<const VirtualPaymentConfig*> GetVirtualPaymentsConfigFromPopUp(
      const std::string& popupId) const;
  // Returns the ids of all popups for virtual purchases that start with this prefix.
  std::vector<std::string> GetVirtualPopUpIdsWithRoot(const std::string& root) const;

  // Returns the price of one unit of this item, or -1 if there is none.
  int GetUnitaryCost(VirtualItemIds virtualItemId) const;

 private:
  // Removes products that contain less than one unit of an item, since the player would pay for nothing.
  void RemoveEmptyProducts(Reading& reading);
};

// The store: common settings for all devices, and overrides for each type of device.
class Store {
 public:
  static void Describe(ClassDescription& is);
  static constexpr const char* DEVICE = "Android";  // the type of device whose settings this program uses

  std::string headerStore;  // localisation keys
  std::string bundleHeaderStore;
  std::optional<StoreDeviceConfig> commonConfig;
  std::vector<StoreDeviceConfig> devicesConfig;

  // Returns the settings for this device, completed with the common settings. Use these for everything that
  // is sold.
  const StoreDeviceConfig& DeviceConfig() const { return appliedDeviceConfig; }

  // Returns the overrides for a type of device, without the common settings. Returns null if there are none.
  // If the name is empty, returns the common settings.
  const StoreDeviceConfig* GetDeviceConfig(std::string deviceId) const;
  // Return the overrides for a type of device, completed with the common settings.
  StoreDeviceConfig GenerateDeviceConfig(const std::string& deviceId) const;
  StoreDeviceConfig ApplyConfig(const StoreDeviceConfig& deviceConfig) const;

  // Changes the product ids to those that the payment service uses in its test environment.
  void GenerateSandboxPaymentsConfig();

 private:
  void Apply(Reading&) { appliedDeviceConfig = GenerateDeviceConfig(DEVICE); }

  StoreDeviceConfig appliedDeviceConfig;
};

}  // namespace qv
