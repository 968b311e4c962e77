#pragma once

#include "economy/app_stores/IAppStoreManager.h"

// The three app stores that the game can be sold in. The root's template says which one is used.

namespace qv {

// The usual one. It notes what it asks for, and looks through all that the player owns whenever it asks for
// the products, and after a failure.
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

// One that keeps no notes: every receipt that was not reported as fulfilled is the player's.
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

// One for developers: it sells what its template lists, as slowly and as badly as that says.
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
  float simulateResponseTime = 0;  // real seconds
  bool showPurchaseOkPopUp = true;
  bool showPurchaseErrorPopUp = true;

 private:
  Routine List(std::vector<std::string> productIds);
  Routine Sell(std::string productId);
  void Fail(const std::string& productId);
};

}  // namespace qv
