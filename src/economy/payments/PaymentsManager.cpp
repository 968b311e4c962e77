/*
 * Carries real-money purchases from the product list to the granted items. RequestLoadProducts
 * fills productList, and PurchaseRoutine checks the offer and the connection before
 * AwaitTransaction places the order and polls for the outcome. The app store's answer arrives
 * separately in TransactionResponse, which grants the goods itself, so a receipt that comes after
 * the timeout still counts. GoodsOf decides what a payment contains. The flags
 * requestingProductList and requestingTransaction link these callbacks to the waiting code, so
 * they must be set before a request goes out.
 */
#include "economy/payments/PaymentsManager.h"

#include <sstream>

#include "app/PlayerSave.h"
#include "app/atlases/AtlasLoader.h"
#include "app/device/InternetChecker.h"
#include "core/collections/ListExtensions.h"
#include "core/log/Debug.h"
#include "data/config/DataConf.h"
#include "economy/app_stores/AppStoreEventsListener.h"
#include "economy/belongings/HealthController.h"
#include "economy/payments/PaymentsPopUpsManager.h"
#include "economy/promotions/PromotionsController.h"
#include "economy/store/VirtualPaymentsManager.h"
#include "platform/describe/Describe.h"
#include "platform/storage/Preferences.h"
#include "ui/windows/QuorvaneWindowLogic.h"

namespace qv {

namespace {

// How long to wait for a late success after a failed transaction, before reporting the error.
constexpr float SECONDS_TO_RECOVER = 1;

void ForgetPendingPurchase() {
  Preferences::All().Delete(IAppStoreManager::PENDING_PURCHASE_ID);
  Preferences::All().Save();
}

using Goods = std::vector<VirtualPaymentItemConfig>;

// Preference key for the contents of a product when it was last ordered. If they were part of a sale, the
// receipt may arrive after the sale has ended, or at startup before the server has announced it. The entry
// remains until the next order replaces it.
std::string OrderedGoodsKey(const std::string& paymentId) { return "PROMISED_GOODS_" + paymentId; }

static_assert(static_cast<int>(VirtualItemIds::GATE) == 12,
              "Saved records of pending payments contain these numbers, so add new items at the end");

// Writes pairs of item number and amount, each followed by a space, so a single GATE becomes "12 1
// ". GoodsOf reads the pairs back in the same order.
void SaveOrderedGoods(const std::string& paymentId, const Goods& goods) {
  std::string note;
  for (const VirtualPaymentItemConfig& item : goods)
    note += Format("{} {} ", static_cast<int>(item.virtualItemId), item.amount);
  Preferences::All().SetText(OrderedGoodsKey(paymentId), note);
  Preferences::All().Save();
}

// Looks in three places and takes the first that yields items: the record of the last order, the
// current offers, then the regular store. The record comes first because it holds what the player
// was promised when paying.
Goods GoodsOf(const std::string& paymentId) {
  const StoreDeviceConfig& offers = CurrentOffers();
  Goods goods;
  // Gifts are granted without an order, so a record under the id of a free product could only
  // describe an earlier order and is skipped.
  std::istringstream note(offers.IsFree(paymentId) ? ""
                                                   : Preferences::All().GetText(OrderedGoodsKey(paymentId)));
  // Stops at the first incomplete pair. A missing or empty record yields no goods and leads to the
  // fallbacks below.
  for (int item = 0, amount = 0; note >> item >> amount;)
    goods.push_back({static_cast<VirtualItemIds>(item), "", amount});
  if (goods.empty()) goods = offers.GetVirtualPaymentItemsFromStorePayment(paymentId);
  // Another installation may have bought the product before a sale began, so fall back to the regular offers.
  if (goods.empty())
    goods = DataConf::active.store.DeviceConfig().GetVirtualPaymentItemsFromStorePayment(paymentId);
  return goods;
}

}  // namespace

void PaymentsManager::Describe(ClassDescription& is) {
  is.Named("PaymentsManager");
  is.Needs({"appStoreTemplate"});
  is.Field("paymentsPopUpsManager", &PaymentsManager::paymentsPopUpsManager, is.FROM_OBJECT);
  is.Field("virtualPaymentsManager", &PaymentsManager::virtualPaymentsManager, is.FROM_OBJECT);
  is.Field("internetChecker", &PaymentsManager::internetChecker, is.FROM_OBJECT);
  is.Field("appStoreTemplate", &PaymentsManager::appStoreTemplate);
}

PaymentsManager* PaymentsManager::Current() {
  return QVManager::Current() ? QVManager::Instance()->paymentsManager.Get() : nullptr;
}

void PaymentsManager::InitComponent() {
  appStoreManager = GetWorld().Instantiate(*appStoreTemplate, &Object());
  appStoreManager->Object().Add<AppStoreEventsListener>().Configure(*appStoreManager, *this);
  LoadAtlasLoader();

  // Ends the wait in CheckInternet, which polls internetChecking each frame. PurchaseRoutine then
  // reads internetOK.
  internetChecker->OnInternetCheckerDone.Subscribe(this, [this](bool isOnline) {
    internetChecking = false;
    internetOK = isOnline;
  });
  QuorvaneWindowLogic::OnShopOpen.Subscribe(this, &PaymentsManager::ShowMainStorePopUp);
  HealthController::OnMoreLivesWanted.Subscribe(this, [this] { ShowVirtualStore(POPUP_ID_MORE_LIVES); });
  PromotionsController::OnStoreAtlasLoaded.Subscribe(this, [this](const CustomAtlasShopLoader& pictures) {
    if (atlasLoader) atlasLoader->AddBundleSprites(pictures.sprite);
    ++offersRevision;  // refreshes an open shop, which may lack these sprites
  });

  // Needs appStoreManager, so it must come after the instantiation above.
  RequestLoadProducts(true);
}

void PaymentsManager::EachFrame() {
  // Returns before the promotions flag is read, so a request made during loading stays raised and
  // is handled once loading ends.
  if (!appStoreManager || requestingProductList) return;
  if (std::exchange(QVManager::Instance()->promotionsController->requestingProductList, false))
    RequestLoadProducts(true);
}

void PaymentsManager::WhenPaused(bool isPaused) {
  // Tries again when the player returns to the game and the list is still empty, for example after
  // a timeout.
  if (!isPaused && appStoreManager && QVManager::IsReady() && productList.empty()) RequestLoadProducts(true);
}

// ---- Loading the product list ----

void PaymentsManager::RequestLoadProducts(bool clearData) {
  if (requestingProductList) return;
  TracePayments("Requesting products");
  const std::vector<std::string> ids = CurrentOffers().GetAllAppStorePaymentIds();
  // The same ids are requested again only if productList is empty, so a failed load can be
  // repeated.
  if (ids.empty() || (!productList.empty() && ids == allProductIds)) return;

  if (clearData) productList.clear();
  allProductIds = ids;
  // The flag and the timeout come before the request, so that even an answer given during the call
  // finds them and can end both.
  requestingProductList = true;
  productsTimeOut = Start(ProductsTimeOut());
  appStoreManager->RequestProducts(ids);
}

Routine PaymentsManager::ProductsTimeOut() {
  co_await RealSeconds(TIMEOUT_VALUE);
  Debug::LogWarning("[PaymentsManager] Requesting products TIMEOUT");
  requestingProductList = false;
}

void PaymentsManager::LoadProductsResponse(const std::vector<ProductInfo>& products, bool success) {
  TracePayments(Format("Load product response: success = {}", success));
  productsTimeOut.Stop();
  requestingProductList = false;
  // Leaves productList as it is. After a request with clearData it is empty, which lets WhenPaused
  // retry.
  if (!success) return Debug::LogWarning("[PaymentsManager] Error loading products: Response error");
  productList = products;
  AddFreeProducts();
  if (productList.empty()) Debug::LogWarning("[PaymentsManager] Error loading products: Empty product list");
}

// Adds the free products with a price of 0, so that GetProductInfo finds them like paid ones.
// Relies on productList having just been replaced, or they would pile up.
void PaymentsManager::AddFreeProducts() {
  const StoreDeviceConfig& offers = CurrentOffers();
  for (const std::string& id : allProductIds)
    if (offers.IsFree(id))
      productList.push_back({id, id, "0", offers.GetPaymentConfig(id)->description, "", "0", "", true});
}

// The pointer refers to an element of productList, so don't keep it across a new request or
// response.
const ProductInfo* PaymentsManager::GetProductInfo(Name appStorePaymentId) const {
  if (appStorePaymentId.empty()) return nullptr;
  return FirstWith(productList, &ProductInfo::productId, appStorePaymentId);
}

// ---- Purchasing ----

Routine PaymentsManager::CheckInternet() {
  // Starts a check only if none is running. Otherwise the caller waits for the result of the
  // current one.
  if (!std::exchange(internetChecking, true)) internetChecker->StartChecking();
  while (internetChecking) co_await NextFrame();
}

// Takes its arguments by value, because the routine outlives the call that started it and
// references could dangle.
Routine PaymentsManager::PurchaseRoutine(std::string paymentId, bool isFree, std::optional<Goods> inView) {
  if (purchasingAppStore || requestingProductList) co_return;
  const StoreDeviceConfig& offers = CurrentOffers();
  // The caller and the current offers must agree that the product is free. If only the caller says
  // so, the purchase ends in the store error below.
  const bool isGift = isFree && offers.IsFree(paymentId);
  // The player receives what is offered now, even if the sale ends during the payment.
  const Goods goods = offers.GetVirtualPaymentItemsFromStorePayment(paymentId);
  if (inView && (*inView != goods || isFree != isGift)) co_return void(++offersRevision);

  // Only products that the offers list as free are gifts, and each free bundle is granted only once.
  if (isGift) {
    if (PlayerSave::Card().store.IsBundleIdPurchased(paymentId)) co_return;
    lastSuccessAppStorePaymentId = paymentId;  // or analytics would attribute the gems to the last payment
    PurchaseVirtualProductsFromAppStoreId(paymentId);
    co_return;
  }

  // Every path from here must reach the reset at the end, or all later purchases would be ignored.
  purchasingAppStore = true;
  co_await CheckInternet();
  if (!internetOK) {
    paymentsPopUpsManager->ShowInternetConnectionErrorPopUp();
  } else if (isFree || !IsAppStoreReady() || goods.empty()) {
    Debug::LogWarning("[PaymentsManager] Wrong purchasing app store request");
    paymentsPopUpsManager->ShowStoreErrorPopUp();
  } else {
    co_await AwaitTransaction(paymentId, goods);
  }
  purchasingAppStore = false;
}

Routine PaymentsManager::AwaitTransaction(std::string paymentId, Goods goods) {
  currentTransactionOK = false;
  requestingTransaction = true;
  const double end = GetWorld().clock.realTime + TIMEOUT_VALUE;
  // Recorded before the order is placed, so that GoodsOf knows the contents however late the
  // receipt arrives.
  SaveOrderedGoods(paymentId, goods);
  appStoreManager->PurchaseProduct(paymentId);
  while (requestingTransaction && GetWorld().clock.realTime < end) co_await NextFrame();
  // After a timeout only the waiting ends. TransactionResponse doesn't check this flag and still
  // grants a late success.
  requestingTransaction = false;
  co_await NextFrame();
}

void PaymentsManager::TransactionResponse(Name appStorePaymentId, bool success) {
  TracePayments(Format("Transaction response: productId = {} success = {}", appStorePaymentId, success));
  if (!success) {
    // Repeated failures share one running report, so the player sees a single error popup for
    // them.
    if (!delayedFailure.IsRunning()) delayedFailure = Start(ReportFailureSoon());
    return;
  }
  // Set first, so that a ReportFailureSoon that is still waiting ends without showing an error.
  currentTransactionOK = true;
  lastSuccessAppStorePaymentId = appStorePaymentId;
  PurchaseVirtualProductsFromAppStoreId(appStorePaymentId);
  // Comes after the granting, so that if the game stops in between, the pending purchase is still
  // on record.
  ForgetPendingPurchase();
  requestingTransaction = false;
}

// Gives a success the chance to overrule a failure: if the failure comes at 20.0 and the success
// at 20.6, no error appears. Without a success, the error is shown once the clock has passed 21.0.
Routine PaymentsManager::ReportFailureSoon() {
  const double end = GetWorld().clock.realTime + SECONDS_TO_RECOVER;
  while (!currentTransactionOK && GetWorld().clock.realTime <= end) co_await NextFrame();
  if (currentTransactionOK) co_return;
  Debug::LogWarning("[PaymentsManager] Error in transaction: Transaction failed");
  paymentsPopUpsManager->ShowStoreErrorPopUp();
  requestingTransaction = false;
  ForgetPendingPurchase();
}

// ---- Granting the items ----

bool PaymentsManager::HasGoodsOf(Name paymentId) { return !GoodsOf(paymentId).empty(); }

// Serves both gifts and app store receipts. If no contents can be found, it only logs a warning,
// and HasGoodsOf lets callers check this beforehand.
void PaymentsManager::PurchaseVirtualProductsFromAppStoreId(Name paymentId) {
  TracePayments("PurchaseVirtualProductsFromAppStoreId: " + paymentId);
  const Goods items = GoodsOf(paymentId);
  if (items.empty()) return Debug::LogWarning("[PaymentsManager] No virtual product related to paymentId");

  const Hold transaction = PlayerSave::BeginTransaction(this);
  PurchaseVirtualProductsList(items);
  // Packages of two or more items count as bundles. PurchaseRoutine consults this record before
  // giving away a free one.
  if (items.size() > 1) PlayerSave::Card().store.SaveBundleIdPurchased(paymentId);
  QVManager::Instance()->SaveGame(true);
  OnAppStoreProductPurchased(paymentId);
}

// Opens no transaction and doesn't save, so both are up to the caller. Each event follows its own
// item, so listeners run before the later items of the package are added.
void PaymentsManager::PurchaseVirtualProductsList(const std::vector<VirtualPaymentItemConfig>& items) {
  TracePayments("PurchaseVirtualProductsList");
  for (const VirtualPaymentItemConfig& item : items) {
    TracePayments(Format("AddVirtualProduct. virtualItemId = {}. amount = {}", NameOfItem(item.virtualItemId),
                         item.amount));
    virtualPaymentsManager->AddVirtualProduct(item.virtualItemId, item.amount);
    OnVirtualItemAdded(item.virtualItemId, item.amount);
  }
}

}  // namespace qv
