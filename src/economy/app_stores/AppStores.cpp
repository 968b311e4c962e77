/*
 * Sends product and purchase requests to the shared Billing service and turns its callbacks into
 * OnProductsRequested and OnTransactionFinished. A receipt goes to Deliver, which raises the
 * success event itself, so the code here reports only failed purchases directly. The stores differ
 * mainly in how they treat purchases that were paid for but not delivered: the default store
 * examines each receipt, while the other two pass everything owned to Deliver. The default store
 * also has to be connected before it can sell.
 */
#include "economy/app_stores/AppStores.h"

#include "app/PlayerSave.h"
#include "core/log/Debug.h"
#include "economy/payments/PaymentsManager.h"
#include "economy/payments/PaymentsPopUpsManager.h"
#include "platform/describe/Describe.h"
#include "platform/services/ServiceSettings.h"
#include "platform/storage/Preferences.h"

namespace qv {

// ---- IAPComboStoreManager ----

void IAPComboStoreManager::Describe(ClassDescription& is) { is.Named("IAPComboStoreManager"); }

// The answer arrives in a callback, so androidBillingSupported may still be false when this method
// returns. RequestProducts calls it again until the service has accepted the key once.
void IAPComboStoreManager::Connect() {
  Service().Init(this, GetWorld().Get<ServiceSettings>().Get("billingKey"), [this](bool isSupported) {
    androidBillingSupported = isSupported;
    if (!isSupported)
      Debug::LogWarning("[PaymentsManager] Error: Billing not supported: the key was rejected");
  });
}

void IAPComboStoreManager::RequestProducts(const std::vector<std::string>& productIds) {
  TracePayments("Requesting products");
  if (!androidBillingSupported) Connect();
  Service().RequestProducts(this, productIds, [this](const auto& products) {
    TracePayments(products ? "Product list loaded:" : "Product list NULL");
    if (products)
      OnProductsRequested(InfoOfProducts(*products), true, "");
    else
      OnProductsRequested({}, false, "EMPTY_PRODUCTS_LIST");
  });
  // Doesn't wait for the product list. HandleInventory ignores the receipts if billing isn't
  // supported by the time the inventory arrives, and they then stay open until a later call.
  Recover();
}

void IAPComboStoreManager::PurchaseProduct(const std::string& productId) {
  TracePayments("Requesting purchase: " + productId);
  const std::string payload = OwnPayload();
  // If billing is not supported or there is no payload that identifies this installation, an interrupted
  // purchase could not be recovered, so don't start one.
  if (!androidBillingSupported || payload.empty())
    return OnTransactionFinished(productId, false, "BILLING_NOT_SUPPORTED");
  // Written to disk before the payment starts, so that Recover can recognise the receipt even if
  // the game is killed during the purchase. A successful purchase leaves the id in place;
  // HandleInventory deletes it when it next processes receipts.
  Preferences::All().SetText(PENDING_PURCHASE_ID, productId);
  Preferences::All().Save();
  Service().Purchase(this, productId, payload, [this, productId](const auto& receipt) {
    TracePayments(Format("Purchase reponse. ProductId: {}. success = {}", productId, receipt.has_value()));
    if (receipt) return Deliver(*receipt);
    // Recover may find a receipt after this failure was reported, and Deliver then raises a
    // success for the same product. Listeners must accept that order.
    OnTransactionFinished(productId, false, "PURCHASE_FAILED");
    Recover();  // the payment may have gone through anyway
  });
}

void IAPComboStoreManager::Recover() {
  Service().QueryInventory(this, [this](const auto& owned) {
    if (owned) HandleInventory(*owned);
  });
}

// Sorts the open receipts into three groups: those without a payload stay untouched, those that
// belong to this installation or were already granted go to Deliver, and the rest are consumed
// without granting anything.
void IAPComboStoreManager::HandleInventory(const std::vector<Billing::Receipt>& owned) {
  if (!androidBillingSupported) return Debug::LogWarning("[PaymentsManager] Error: Billing not supported");
  if (owned.empty()) return TracePayments("No products failed to consum");
  const std::string ownPayload = OwnPayload();
  if (ownPayload.empty()) return;  // can't tell which receipts belong to this installation

  std::string pending = Preferences::All().GetText(PENDING_PURCHASE_ID);
  // Delete the id before the loop. Deliver raises events, and if a listener started a new
  // purchase, a later deletion would erase the id of that purchase.
  Preferences::All().Delete(PENDING_PURCHASE_ID);
  for (const Billing::Receipt& receipt : owned) {
    if (receipt.developerPayload.empty()) continue;
    Debug::LogWarning("[PaymentsManager] Consume failed product: " + receipt.productId);
    // The pending id vouches for one receipt only. If it is "gems" and two "gems" receipts carry a
    // foreign payload, the first is delivered, and the second is consumed unless its order was
    // already granted.
    const bool isPending = !pending.empty() && receipt.productId == pending;
    if (isPending) pending.clear();
    // PENDING_PURCHASE_ID contains only one product and is deleted after a failure, so it can't identify
    // every unfinished purchase. Therefore, also deliver all receipts with this installation's payload.
    // Orders that have already been granted are passed to Deliver as well. It doesn't grant them twice, but
    // ensures that the save file and its backup both contain them before it consumes the receipt.
    if (isPending || receipt.developerPayload == ownPayload ||
        PlayerSave::Card().store.IsOrderGranted(receipt.orderId))
      Deliver(receipt);
    else
      Service().Consume(receipt.orderId);
  }
}

// ---- IAPAmazonStoreManager ----

void IAPAmazonStoreManager::Describe(ClassDescription& is) { is.Named("IAPAmazonStoreManager"); }

void IAPAmazonStoreManager::RequestProducts(const std::vector<std::string>& productIds) {
  TracePayments("Requesting products");
  Service().RequestProducts(this, productIds, [this](const auto& products) {
    TracePayments(products ? "Product list loaded:" : "Product list NULL");
    if (!products) return OnProductsRequested({}, false, "EMPTY_PRODUCTS_LIST");
    // This store provides prices only as formatted text.
    std::vector<ProductInfo> infos = InfoOfProducts(*products);
    // Copy the formatted price over the plain one. InfoOfProducts has already filled an empty
    // formattedPrice from price, so this can't lose a price that was given.
    for (ProductInfo& info : infos) {
      info.price = info.formattedPrice;
      info.currencyCode = "USD";
      info.countryCode.clear();
    }
    // Comes before the event, so that if the inventory is answered immediately, owned purchases
    // are granted before listeners receive the list. Without a product list this step is skipped,
    // and the receipts wait.
    DeliverOwned();
    OnProductsRequested(infos, true, "");
  });
}

// Saves no pending id and needs none, because DeliverOwned doesn't compare payloads. As in the
// default store, the failure is reported before open receipts are delivered, so a success may
// follow it.
void IAPAmazonStoreManager::PurchaseProduct(const std::string& productId) {
  TracePayments("Requesting purchase: " + productId);
  Service().Purchase(this, productId, OwnPayload(), [this, productId](const auto& receipt) {
    if (receipt) return Deliver(*receipt);
    TracePayments("Amazon purchaseFailedEvent: FAILED");
    OnTransactionFinished(productId, false, "purchaseFailedEvent: FAILED");
    DeliverOwned();
  });
}

// ---- SimulateAppStoreManager ----

void ProductInfoPlatform::Describe(ClassDescription& is) {
  is.Field("platformId", &ProductInfoPlatform::platformId);
  is.Field("simulatedProducts", &ProductInfoPlatform::simulatedProducts);
}

void SimulateAppStoreManager::Describe(ClassDescription& is) {
  is.Named("SimulateAppStoreManager");
  is.Field("simulatedProductsPlatforms", &SimulateAppStoreManager::simulatedProductsPlatforms);
  is.Field("simulateRequestProductsError", &SimulateAppStoreManager::simulateRequestProductsError);
  is.Field("simulatePurchaseProductError", &SimulateAppStoreManager::simulatePurchaseProductError);
  is.Field("simulateResponseTime", &SimulateAppStoreManager::simulateResponseTime);
  is.Field("showPurchaseOkPopUp", &SimulateAppStoreManager::showPurchaseOkPopUp);
  is.Field("showPurchaseErrorPopUp", &SimulateAppStoreManager::showPurchaseErrorPopUp);
}

// Fills the Billing service with the products of the current platform. The service is shared, so
// the list is cleared first to keep products of an earlier store out. If no entry matches the
// platform, the list stays empty.
void SimulateAppStoreManager::WhenCreated() {
  Service().products.clear();
  const auto platform =
      std::ranges::find(simulatedProductsPlatforms, CURRENT_PLATFORM, &ProductInfoPlatform::platformId);
  if (platform == simulatedProductsPlatforms.end()) return;
  // The description comes before the price here, but after it in ProductInfo. All these values are
  // strings, so the compiler wouldn't notice a swap.
  for (const ProductInfo& product : platform->simulatedProducts)
    Service().products.push_back({product.productId, product.title, product.description, product.price,
                                  product.formattedPrice, product.currencyCode, product.countryCode});
}

// Takes the ids by value, because the coroutine continues after the delay, when the caller's list
// may no longer exist.
Routine SimulateAppStoreManager::List(std::vector<std::string> productIds) {
  co_await RealSeconds(simulateResponseTime);
  Service().RequestProducts(this, productIds, [this](const auto& products) {
    const std::vector<ProductInfo> infos = products ? InfoOfProducts(*products) : std::vector<ProductInfo>();
    // The simulated error takes precedence but doesn't empty the list: with three products and the
    // flag set, listeners receive all three, false and "SIMULATED_ERROR".
    const std::string error = simulateRequestProductsError ? "SIMULATED_ERROR"
                              : infos.empty()              ? "EMPTY_PRODUCTS"
                                                           : "";
    OnProductsRequested(infos, error.empty(), error);
  });
  DeliverOwned();
}

Routine SimulateAppStoreManager::Sell(std::string productId) {
  co_await RealSeconds(simulateResponseTime);
  // A simulated failure ends before the service is called, so it leaves no receipt that could be
  // delivered later.
  if (simulatePurchaseProductError) co_return Fail(productId);
  Service().Purchase(this, productId, OwnPayload(), [this, productId](const auto& receipt) {
    if (!receipt) return Fail(productId);
    PaymentsManager* payments = PaymentsManager::Current();
    if (showPurchaseOkPopUp && payments) payments->paymentsPopUpsManager->ShowAppStorePurchaseOkPopUp();
    Deliver(*receipt);
  });
}

// Raises the event even if the pop-up is switched off or there is no PaymentsManager, so that the
// request is still answered.
void SimulateAppStoreManager::Fail(const std::string& productId) {
  PaymentsManager* payments = PaymentsManager::Current();
  if (showPurchaseErrorPopUp && payments) payments->paymentsPopUpsManager->ShowStoreErrorPopUp();
  OnTransactionFinished(productId, false, "SIMULATED_ERROR");
}

}  // namespace qv
