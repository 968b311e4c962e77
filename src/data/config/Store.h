#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/describe/ClassInfo.h"

namespace qv {

class EnumNames;

// Everything that can be bought or given.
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

// So many of an item, as a part of what is bought.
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

// Something sold for real money. Descriptions and offers are keys of the texts, here and below; their getters
// are empty where the key is.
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
  SceneAndLevelConfig minSceneAndLevel;  // from where on it is offered

  std::string GetDescription() const;
  std::string GetOfferText() const;
};

enum class VirtualPaymentCurrencyType { HARD_CURRENCY, SOFT_CURRENCY };
const EnumNames& NamesOf(VirtualPaymentCurrencyType);

// Whether a purchase has a price of its own, or that of its parts.
enum class VirtualPaymentCostType {
  PACKAGE,
  SUM_ALL_UNITARY_COSTS,
  SUM_LEFT_UNITARY_COSTS,
  SUM_LEFT_VARIABLE_UNITARY_COST
};
const EnumNames& NamesOf(VirtualPaymentCostType);

// Something sold for the game's own currencies.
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

// A popup of the store and what it shows, in order.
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

// What the store sells on one kind of device.
struct StoreDeviceConfig {
  static void Describe(ClassDescription& is);
  std::string deviceId;
  std::vector<AppStorePaymentConfig> appStorePaymentsConfig;
  float softToHardCurrencyConversionFactor = -1;  // below 0 if it is not set
  std::vector<VirtualPaymentConfig> virtualPaymentsConfig;
  std::vector<VirtualItemUnitaryCost> virtualItemUnitaryCostConfig;
  std::vector<PaymentPopUpConfig> appStorePopUpsConfig;
  std::vector<PaymentPopUpConfig> virtualPopUpsConfig;

  // The first of each name, or null.
  const AppStorePaymentConfig* GetPaymentConfig(const std::string& paymentId) const;
  const VirtualPaymentConfig* GetVirtualPaymentConfig(const std::string& virtualPaymentId) const;
  const PaymentPopUpConfig* GetPaymentPopUpConfig(const std::string& popupId) const;
  const PaymentPopUpConfig* GetVirtualPaymentPopUpConfig(const std::string& popupId) const;

  std::vector<std::string> GetAllAppStorePaymentIds() const;
  // It is given away without a payment.
  bool IsFree(const std::string& appStorePaymentId) const;
  std::vector<VirtualPaymentItemConfig> GetVirtualPaymentItemsFromStorePayment(
      const std::string& paymentId) const;

  // What a popup shows, without what is not sold.
  std::vector<const AppStorePaymentConfig*> GetAppPaymentsConfigFromPopUp(const std::string& popupId) const;
  std::vector<const VirtualPaymentConfig*> GetVirtualPaymentsConfigFromPopUp(
      const std::string& popupId) const;
  // The popups of virtual purchases whose names begin like this.
  std::vector<std::string> GetVirtualPopUpIdsWithRoot(const std::string& root) const;

  // The price of one unit of an item, or -1.
  int GetUnitaryCost(VirtualItemIds virtualItemId) const;

 private:
  // They would be paid for and bring nothing.
  void RefuseEmptyProducts(Reading& reading);
};

// The store: what it sells everywhere, and what a kind of device changes about that.
class Store {
 public:
  static void Describe(ClassDescription& is);
  static constexpr const char* DEVICE = "Android";  // the kind that this program counts as

  std::string headerStore;  // keys of the texts
  std::string bundleHeaderStore;
  std::optional<StoreDeviceConfig> commonConfig;
  std::vector<StoreDeviceConfig> devicesConfig;

  // What holds for this device. Ask it for everything that is sold.
  const StoreDeviceConfig& DeviceConfig() const { return appliedDeviceConfig; }

  // What a kind of device says of itself; null if it says nothing. Without a name, what holds everywhere.
  const StoreDeviceConfig* GetDeviceConfig(std::string deviceId) const;
  // The same with everything that it leaves out taken from what holds everywhere.
  StoreDeviceConfig GenerateDeviceConfig(const std::string& deviceId) const;
  StoreDeviceConfig ApplyConfig(const StoreDeviceConfig& deviceConfig) const;

  // Makes the store name its products as a test environment does.
  void GenerateSandboxPaymentsConfig();

 private:
  void Apply(Reading&) { appliedDeviceConfig = GenerateDeviceConfig(DEVICE); }

  StoreDeviceConfig appliedDeviceConfig;
};

}  // namespace qv
