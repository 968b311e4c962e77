#pragma once

#include "economy/app_stores/IAppStoreManager.h"

// The three implementations of IAppStoreManager. PaymentsManager::appStoreTemplate selects one of them.

namespace qv {

// The default store. Saves the id of the pending purchase. Checks for undelivered purchases after a failed
// purchase and whenever it requests the product list.
class IAPComboStoreManager : public IAppStoreManager {
 public:
  static void Describe(ClassDescription& is);

  void RequestProducts(const std::vector<std::string>& productIds) override;
  void PurchaseProduct(const std::string& productId) override;

 private:
  void Connect();
  void Recover();
  void HandleInventory(const std::vector<Billing::Receipt>& owned);

  bool androidBillingSupported = false;
};

// A store that doesn't save the pending purchase: it delivers every receipt that has not been consumed yet.
class IAPAmazonStoreManager : public IAppStoreManager {
 public:
  static void Describe(ClassDescription& is);

  void RequestProducts(const std::vector<std::string>& productIds) override;
  void PurchaseProduct(const std::string& productId) override;
};

struct ProductInfoPlatform {
  static void Describe(ClassDescription& is);

  std::string platformId;  // "IOS", "ANDROID" or "AMAZON"
  std::vector<ProductInfo> simulatedProducts;
};

// A store for development. Sells the products listed in its template, with a simulated delay and simulated
// errors.
class SimulateAppStoreManager : public IAppStoreManager {
 public:
  static constexpr const char* CURRENT_PLATFORM = "ANDROID";
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void RequestProducts(const std::vector<std::string>& productIds) override { Start(List(productIds)); }
  void PurchaseProduct(const std::string& productId) override { Start(Sell(productId)); }

  std::vector<ProductInfoPlatform> simulatedProductsPlatforms;
  bool simulateRequestProductsError = false;
  bool simulatePurchaseProductError = false;
  float simulateResponseTime = 0;  // seconds of real time
  bool showPurchaseOkPopUp = true;
  bool showPurchaseErrorPopUp = true;

 private:
  Routine List(std::vector<std::string> productIds);
  Routine Sell(std::string productId);
  void Fail(const std::string& productId);
};

}  // namespace qv
