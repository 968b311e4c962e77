/*
 * Declares the data fields of the store, looks up products and popups by id, and combines a
 * device's configuration with the common one. After a StoreDeviceConfig has been read, products
 * with invalid amounts are removed from it. GenerateDeviceConfig finds the entry of a device and
 * passes it to ApplyConfig, which fills empty parts from commonConfig. The product lookups work on
 * a single StoreDeviceConfig and know nothing of the common one. GenerateSandboxPaymentsConfig
 * changes appliedDeviceConfig in place, so that has to be set up first.
 */
#include "data/config/Store.h"

#include <algorithm>

#include "core/collections/ListExtensions.h"
#include "core/log/Debug.h"
#include "core/texts/Localization.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"

namespace qv {

void VirtualPaymentItemConfig::Describe(ClassDescription& is) {
  is.Field("virtualItemId", &VirtualPaymentItemConfig::virtualItemId);
  is.Field("imageAtlasKey", &VirtualPaymentItemConfig::imageAtlasKey);
  is.Field("amount", &VirtualPaymentItemConfig::amount);
}

void SceneAndLevelConfig::Describe(ClassDescription& is) {
  is.Field("chapterName", &SceneAndLevelConfig::chapterName);
  is.Field("level", &SceneAndLevelConfig::level);
}

void AppStorePaymentConfig::Describe(ClassDescription& is) {
  is.Field("appStorePaymentId", &AppStorePaymentConfig::appStorePaymentId);
  is.Field("virtualPayments", &AppStorePaymentConfig::virtualPayments);
  is.Field("imageAtlasKey", &AppStorePaymentConfig::imageAtlasKey);
  is.Field("description", &AppStorePaymentConfig::description);
  is.Field("bestOffer", &AppStorePaymentConfig::bestOffer);
  is.Field("mostPopular", &AppStorePaymentConfig::mostPopular);
  is.Field("promotionOffer", &AppStorePaymentConfig::promotionOffer);
  is.Field("promotionOfferText", &AppStorePaymentConfig::promotionOfferText);
  is.Field("promotionOfferSubText", &AppStorePaymentConfig::promotionOfferSubText);
  is.Field("offerText", &AppStorePaymentConfig::offerText);
  is.Field("isFree", &AppStorePaymentConfig::isFree);
  is.Field("minSceneAndLevel", &AppStorePaymentConfig::minSceneAndLevel);
}

void VirtualPaymentConfig::Describe(ClassDescription& is) {
  is.Field("virtualPaymentId", &VirtualPaymentConfig::virtualPaymentId);
  is.Field("category", &VirtualPaymentConfig::category);
  is.Field("itemName", &VirtualPaymentConfig::itemName);
  is.Field("virtualPayments", &VirtualPaymentConfig::virtualPayments);
  is.Field("description", &VirtualPaymentConfig::description);
  is.Field("extraText", &VirtualPaymentConfig::extraText);
  is.Field("currencyType", &VirtualPaymentConfig::currencyType);
  is.Field("packageCostType", &VirtualPaymentConfig::packageCostType);
  is.Field("packageCost", &VirtualPaymentConfig::packageCost);
  is.Field("bestOffer", &VirtualPaymentConfig::bestOffer);
  is.Field("mostPopular", &VirtualPaymentConfig::mostPopular);
  is.Field("offerText", &VirtualPaymentConfig::offerText);
}

void VirtualItemUnitaryCost::Describe(ClassDescription& is) {
  is.Field("virtualItemId", &VirtualItemUnitaryCost::virtualItemId);
  is.Field("unitaryCost", &VirtualItemUnitaryCost::unitaryCost);
}

void PaymentPopUpConfig::Describe(ClassDescription& is) {
  is.Field("popUpId", &PaymentPopUpConfig::popUpId);
  is.Field("paymentIds", &PaymentPopUpConfig::paymentIds);
  is.Field("title", &PaymentPopUpConfig::title);
  is.Field("description", &PaymentPopUpConfig::description);
  is.Field("imageAtlasName", &PaymentPopUpConfig::imageAtlasName);
}

void StoreDeviceConfig::Describe(ClassDescription& is) {
  is.Field("deviceId", &StoreDeviceConfig::deviceId);
  is.Field("appStorePaymentsConfig", &StoreDeviceConfig::appStorePaymentsConfig);
  is.Field("softToHardCurrencyConversionFactor", &StoreDeviceConfig::softToHardCurrencyConversionFactor);
  is.Field("virtualPaymentsConfig", &StoreDeviceConfig::virtualPaymentsConfig);
  is.Field("virtualItemUnitaryCostConfig", &StoreDeviceConfig::virtualItemUnitaryCostConfig);
  is.Field("appStorePopUpsConfig", &StoreDeviceConfig::appStorePopUpsConfig);
  is.Field("virtualPopUpsConfig", &StoreDeviceConfig::virtualPopUpsConfig);
  is.AfterReading(&StoreDeviceConfig::RemoveEmptyProducts);
}

// Removes a product if at least one of its items has an amount below 1, even if the others are
// valid: amounts of 5 and 0 remove it. A product without any items is kept. Popups keep the ids of
// removed products, which the popup lookups then skip.
void StoreDeviceConfig::RemoveEmptyProducts(Reading& reading) {
  const auto isEmpty = [&](const std::string& name, const std::vector<VirtualPaymentItemConfig>& goods) {
    const auto isNothing = [](const VirtualPaymentItemConfig& item) { return item.amount < 1; };
    // Stops at the first invalid item, so a product is reported once however many of its items are
    // invalid.
    const auto item = std::ranges::find_if(goods, isNothing);
    if (item == goods.end()) return false;
    reading.ReportProblem("skipping product \"{}\": invalid amount {}", name, item->amount);
    return true;
  };
  // If this leaves the list empty, ApplyConfig treats it as not set and uses the common products.
  std::erase_if(appStorePaymentsConfig, [&](const AppStorePaymentConfig& product) {
    return isEmpty(product.appStorePaymentId, product.virtualPayments);
  });
  std::erase_if(virtualPaymentsConfig, [&](const VirtualPaymentConfig& product) {
    return isEmpty(product.virtualPaymentId, product.virtualPayments);
  });
}

// appliedDeviceConfig is not declared here, so its contents are not a field of the data.
// commonConfig may be absent, which has to be checked before using it.
void Store::Describe(ClassDescription& is) {
  is.Field("headerStore", &Store::headerStore);
  is.Field("bundleHeaderStore", &Store::bundleHeaderStore);
  is.Field("commonConfig", &Store::commonConfig);
  is.Field("devicesConfig", &Store::devicesConfig);
  is.AfterReading(&Store::Apply);
}

const EnumNames& NamesOf(VirtualItemIds) {
  static const EnumNames names{"SOFT_COIN",     "PU_BLASTER", "PU_MOTIVATOR", "PU_SAW",         "PU_RAY",
                               "PU_KR6POWERUP", "PU_J6W3",    "LIFES",        "INFINITE_LIFES", "MOVES",
                               "KEYS",          "HARD_COIN",  "GATE"};
  return names;
}

const EnumNames& NamesOf(VirtualPaymentCurrencyType) {
  static const EnumNames names{"HARD_CURRENCY", "SOFT_CURRENCY"};
  return names;
}

// The names are linked to the enumerators by position alone, so both lists have to be changed
// together.
const EnumNames& NamesOf(VirtualPaymentCostType) {
  static const EnumNames names{"PACKAGE", "SUM_ALL_UNITARY_COSTS", "SUM_LEFT_UNITARY_COSTS",
                               "SUM_LEFT_VARIABLE_UNITARY_COST"};
  return names;
}

namespace {

// Returns the first entry with this name, or null. An empty name never matches.
template <class Entry>
const Entry* Named(const std::vector<Entry>& entries, std::string Entry::*member, const std::string& name) {
  // Entries may lack an id, and an empty search would otherwise find the first of them.
  return name.empty() ? nullptr : FirstWith(entries, member, name);
}

}  // namespace

// The text fields of products and popups hold localisation keys, which are looked up on each call
// and not when the configuration is read.
std::string AppStorePaymentConfig::GetDescription() const { return Localization::GetOptional(description); }
std::string AppStorePaymentConfig::GetOfferText() const { return Localization::GetOptional(offerText); }
std::string VirtualPaymentConfig::GetDescription() const { return Localization::GetOptional(description); }
std::string VirtualPaymentConfig::GetOfferText() const { return Localization::GetOptional(offerText); }
std::string PaymentPopUpConfig::GetTitle() const { return Localization::GetOptional(title); }
std::string PaymentPopUpConfig::GetDescription() const { return Localization::GetOptional(description); }

// Returns one text per key, so positions in the result match those in extraText.
std::vector<std::string> VirtualPaymentConfig::GetExtraText() const {
  std::vector<std::string> texts;
  for (const std::string& key : extraText) texts.push_back(Localization::GetOptional(key));
  return texts;
}

// ---- Products ----

const AppStorePaymentConfig* StoreDeviceConfig::GetPaymentConfig(const std::string& paymentId) const {
  return Named(appStorePaymentsConfig, &AppStorePaymentConfig::appStorePaymentId, paymentId);
}

const VirtualPaymentConfig* StoreDeviceConfig::GetVirtualPaymentConfig(
    const std::string& virtualPaymentId) const {
  return Named(virtualPaymentsConfig, &VirtualPaymentConfig::virtualPaymentId, virtualPaymentId);
}

const PaymentPopUpConfig* StoreDeviceConfig::GetPaymentPopUpConfig(const std::string& popupId) const {
  return Named(appStorePopUpsConfig, &PaymentPopUpConfig::popUpId, popupId);
}

const PaymentPopUpConfig* StoreDeviceConfig::GetVirtualPaymentPopUpConfig(const std::string& popupId) const {
  return Named(virtualPopUpsConfig, &PaymentPopUpConfig::popUpId, popupId);
}

// Leaves out products without an id, but does not remove duplicates.
std::vector<std::string> StoreDeviceConfig::GetAllAppStorePaymentIds() const {
  std::vector<std::string> ids;
  for (const AppStorePaymentConfig& payment : appStorePaymentsConfig)
    if (!payment.appStorePaymentId.empty()) ids.push_back(payment.appStorePaymentId);
  return ids;
}

bool StoreDeviceConfig::IsFree(const std::string& appStorePaymentId) const {
  const AppStorePaymentConfig* payment = GetPaymentConfig(appStorePaymentId);
  return payment && payment->isFree;
}

std::vector<VirtualPaymentItemConfig> StoreDeviceConfig::GetVirtualPaymentItemsFromStorePayment(
    const std::string& paymentId) const {
  const AppStorePaymentConfig* payment = GetPaymentConfig(paymentId);
  // An unknown id gives the same result as a product without items: an empty list.
  return payment ? payment->virtualPayments : std::vector<VirtualPaymentItemConfig>();
}

// Returns the products in the order of the popup's ids, not in that of the store. Ids without a
// product are skipped, so the result can be shorter than paymentIds. The pointers refer to entries
// of appStorePaymentsConfig and become invalid if that list changes or the configuration is
// destroyed.
std::vector<const AppStorePaymentConfig*> StoreDeviceConfig::GetAppPaymentsConfigFromPopUp(
    const std::string& popupId) const {
  std::vector<const AppStorePaymentConfig*> payments;
  if (const PaymentPopUpConfig* popup = GetPaymentPopUpConfig(popupId))
    for (const std::string& id : popup->paymentIds)
      if (const AppStorePaymentConfig* payment = GetPaymentConfig(id)) payments.push_back(payment);
  return payments;
}

// Follows the same rules as GetAppPaymentsConfigFromPopUp, but uses the separate lists of virtual
// popups and products.
std::vector<const VirtualPaymentConfig*> StoreDeviceConfig::GetVirtualPaymentsConfigFromPopUp(
    const std::string& popupId) const {
  std::vector<const VirtualPaymentConfig*> payments;
  if (const PaymentPopUpConfig* popup = GetVirtualPaymentPopUpConfig(popupId))
    for (const std::string& id : popup->paymentIds)
      if (const VirtualPaymentConfig* payment = GetVirtualPaymentConfig(id)) payments.push_back(payment);
  return payments;
}

std::vector<std::string> StoreDeviceConfig::GetVirtualPopUpIdsWithRoot(const std::string& root) const {
  std::vector<std::string> ids;
  // Every string starts with an empty one, so without the check an empty root would match all
  // popups. The root "lives" finds "lives" and "lives2", but not "Lives".
  for (const PaymentPopUpConfig& popup : virtualPopUpsConfig)
    if (!root.empty() && popup.popUpId.starts_with(root)) ids.push_back(popup.popUpId);
  return ids;
}

// Returns -1 for an item without an entry, to distinguish it from a cost of 0. Callers have to
// check for this before adding up costs.
int StoreDeviceConfig::GetUnitaryCost(VirtualItemIds virtualItemId) const {
  auto entry =
      std::ranges::find(virtualItemUnitaryCostConfig, virtualItemId, &VirtualItemUnitaryCost::virtualItemId);
  return entry == virtualItemUnitaryCostConfig.end() ? -1 : entry->unitaryCost;
}

// ---- Devices ----

const StoreDeviceConfig* Store::GetDeviceConfig(std::string deviceId) const {
  // An empty id asks for the common configuration. Because of this early return, an entry of
  // devicesConfig without an id is never found.
  if (deviceId.empty()) return commonConfig ? &*commonConfig : nullptr;
  // Both sides are compared in lower case, so "Tablet" finds "tablet". The parameter is a copy,
  // which leaves the caller's string unchanged.
  deviceId = ToLower(deviceId);
  auto device = std::ranges::find_if(
      devicesConfig, [&](const StoreDeviceConfig& each) { return ToLower(each.deviceId) == deviceId; });
  return device == devicesConfig.end() ? nullptr : &*device;
}

// An unknown device starts with a default configuration, whose empty parts ApplyConfig takes from
// commonConfig. If that is absent too, the default is returned as it is, and the warning is the
// only sign of the problem.
StoreDeviceConfig Store::GenerateDeviceConfig(const std::string& deviceId) const {
  const StoreDeviceConfig* device = GetDeviceConfig(deviceId);
  if (!commonConfig)
    Debug::LogWarning(device ? "[Store] Empty common config, apply device config."
                             : "[Store] Wrong configuration. Empty device config.");
  return ApplyConfig(device ? *device : StoreDeviceConfig());
}

// Works on a copy, so neither source is changed. Lists are replaced as a whole, not merged: a
// device with 2 products and no popups, combined with 10 common products and 3 popups, gets its
// own 2 products and the 3 common popups. These popups may name products that the device does not
// have, which the lookups skip.
StoreDeviceConfig Store::ApplyConfig(const StoreDeviceConfig& deviceConfig) const {
  StoreDeviceConfig applied = deviceConfig;
  // Has to come before the calls of complete, which dereference commonConfig.
  if (!commonConfig) return applied;
  // Works for strings and lists alike, since both have empty(). The unary * binds more tightly
  // than .*, so the right side is the member of the common configuration.
  auto complete = [&](auto StoreDeviceConfig::*member) {
    if ((applied.*member).empty()) applied.*member = *commonConfig.*member;
  };
  // For an unknown device, the result therefore carries the common id and not the requested one.
  complete(&StoreDeviceConfig::deviceId);
  complete(&StoreDeviceConfig::appStorePaymentsConfig);
  complete(&StoreDeviceConfig::virtualPaymentsConfig);
  complete(&StoreDeviceConfig::virtualItemUnitaryCostConfig);
  complete(&StoreDeviceConfig::appStorePopUpsConfig);
  complete(&StoreDeviceConfig::virtualPopUpsConfig);
  // A number has no empty state, so a negative factor means that none is set. A factor of 0 is
  // kept.
  if (applied.softToHardCurrencyConversionFactor < 0)
    applied.softToHardCurrencyConversionFactor = commonConfig->softToHardCurrencyConversionFactor;
  return applied;
}

// Puts "test." before the ids of app store products: "coins1" becomes "test.coins1". Call it only
// once per applied configuration, because a second call would give "test.test.coins1". Virtual
// products keep their ids.
void Store::GenerateSandboxPaymentsConfig() {
  auto rename = [](std::string& id) {
    // Empty ids stay empty, so that the lookups continue to ignore them.
    if (!id.empty()) id = "test." + id;
  };
  for (AppStorePaymentConfig& payment : appliedDeviceConfig.appStorePaymentsConfig)
    rename(payment.appStorePaymentId);
  // Popups refer to products by id. Without the same prefix here, GetAppPaymentsConfigFromPopUp
  // would no longer find the renamed products.
  for (PaymentPopUpConfig& popup : appliedDeviceConfig.appStorePopUpsConfig)
    for (std::string& id : popup.paymentIds) rename(id);
}

}  // namespace qv
