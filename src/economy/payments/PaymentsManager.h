#pragma once

#include <optional>
#include <set>

#include "economy/app_stores/IAppStoreManager.h"
#include "economy/payments/StoreOffers.h"

namespace qv {

class InternetChecker;
class PaymentsPopUpsManager;
class ShopAtlasLoader;
class VirtualPaymentsManager;
struct PelmarPromotion;
struct VirtualItemConfig;

// Handles all purchases, for real money and for the game's currencies. Shows the offers, and takes the
// payment and grants the items in a single save transaction. If players can't afford something, offers them
// the missing currency. All delays use real time, because the store can open while the game is paused.
class PaymentsManager : public Component {
 public:
  using Name = const std::string&;
  using Currency = VirtualPaymentCurrencyType;
  static constexpr const char* POPUP_ID_MAIN = "main";
  static constexpr const char* POPUP_ID_MORE_LIVES = "MoreLives";
  static constexpr float TIMEOUT_VALUE = 10;  // seconds to wait for an app store's response
  static void Describe(ClassDescription& is);

  // Returns the root's instance. Returns null before the root is initialised, and when a level or window runs
  // on its own.
  static PaymentsManager* Current();

  void InitComponent();
  void EachFrame() override;
  void WhenPaused(bool isPaused) override;

  // ---- Purchases for real money (PaymentsManager.cpp) ----

  // Requests the product list from the app store, unless the list for the same products is already loaded.
  void RequestLoadProducts(bool clearData);
  bool IsAppStoreReady() const { return appStoreManager && atlasLoader && !requestingProductList; }
  // Returns a product as described by the app store, or null if the store hasn't reported it.
  const ProductInfo* GetProductInfo(Name appStorePaymentId) const;

  // Purchases a product from the app store. Calls during another purchase are ignored.
  void PurchaseStoreProduct(Name paymentId, bool isFree) {
    Start(PurchaseRoutine(paymentId, isFree, std::nullopt));
  }
  // Purchases an offer as displayed to the player. If the offer has changed since, e.g. because a sale has
  // ended, nothing is sold and the shop shows the current offers.
  void PurchaseStoreProduct(const AppStorePopUpItemInfo& inView) {
    Start(PurchaseRoutine(inView.paymentId, inView.isFree, inView.goods));
  }
  Name LastSuccessAppStorePaymentId() const { return lastSuccessAppStorePaymentId; }
  // Returns false if the product is no longer sold and there is no record of what it contained.
  static bool HasGoodsOf(Name paymentId);

  // Handle the app store's responses, even if they arrive after the timeout.
  void LoadProductsResponse(const std::vector<ProductInfo>& products, bool success);
  void TransactionResponse(Name appStorePaymentId, bool success);

  // ---- Purchases for gems and discs (CurrencyPayments.cpp) ----
  // Players without enough discs can buy the missing ones for gems. Players without enough gems are sent to
  // the shop.

  void PurchaseVirtualProduct(Name virtualPaymentId, bool showDialogOkAfterBuy);
  void PurchaseVirtualProduct(Name virtualPaymentId, int cost, bool showDialogOkAfterBuy);
  // Purchases an offer as displayed to the player. If the offer has changed since, nothing is sold.
  void PurchaseVirtualProduct(const VirtualStorePopUpItemInfo& inView);
  const VirtualPaymentConfig* GetVirtualProductConfig(Name virtualPaymentId) const;

  int GetSoftGateCost(Name chapterName, int levelNumber) const;
  // The following functions return whether the purchase was paid for.
  bool PurchaseSoftGate(Currency currencyType, Name chapterName, int levelNumber);
  bool PurchaseSoftGate(Currency currencyType, int cost, Name chapterName, int levelNumber);
  bool PurchaseSoftCoin(int amount);

  // These functions forward to the VirtualPaymentsManager, which also raises the events for gifts.
  void GiftSoftCoins(int amount);
  void GiftHardCoins(int amount);
  void GiftPowerUp(Name powerUpName, int amount);
  void AddMoreMoves();

  // ---- Displaying the offers (ShowingOffers.cpp) ----

  void ShowMainStorePopUp() { Start(StoreRoutine(POPUP_ID_MAIN)); }
  // Returns the shop's offers, or an empty list if there are none.
  AppStoreOffers GetMainAppStorePopUpInfoData() { return GetAppStorePopUpInfoData(POPUP_ID_MAIN); }

  // Opens the popup with this id from the store's configuration, such as "MoreLives" or the name of the
  // power-up that it sells. Tiles can't be swapped while it is open.
  void ShowVirtualStore(Name virtualPopUpId) { Start(VirtualStoreRoutine(virtualPopUpId)); }
  // Shows the next offer for a player who is out of moves.
  void ShowSoftLoseVirtualStore();
  bool GetVirtualStorePopUpInfoData(Name popupId, VirtualStorePopUpInfo& info) const;
  bool GetVirtualStorePopUpInfoData(Name popupId, std::vector<VirtualStorePopUpItemInfo>& items) const;

  // Finds an item by the name of its VirtualItemIds value, such as "PU_SAW". Returns null for any other text.
  const VirtualItemConfig* GetVirtualItemConfigFromString(Name virtualItemId) const;
  const VirtualItemConfig* GetVirtualItemConfig(VirtualItemIds virtualItemId) const;

  // Loads the shop's sprites.
  void LoadAtlasLoader();
  bool IsAtlasLoader() const { return static_cast<bool>(atlasLoader); }
  void AddPromotionsToAtlas(const Sprite* sprite);

  // ---- Events ----

  inline static Event<Name> OnAppStoreProductPurchased;
  inline static Event<VirtualItemIds, int> OnVirtualItemAdded;        // raised for each item in a package
  inline static Event<Name, int> OnVirtualProductPurchased;           // product id, cost
  inline static Event<Currency, Name, int, int> OnPurchasedSoftGate;  // currency, planet, level, cost
  inline static Event<Name> OnVirtualStoreClosed;
  inline static Event<> OnInitStoreShowing;

  Ref<PaymentsPopUpsManager> paymentsPopUpsManager;
  Ref<VirtualPaymentsManager> virtualPaymentsManager;
  Ref<InternetChecker> internetChecker;
  Ref<IAppStoreManager> appStoreTemplate;

 private:
  using Goods = std::vector<VirtualPaymentItemConfig>;

  Routine ProductsTimeOut();
  void AddFreeProducts();
  Routine CheckInternet();
  Routine PurchaseRoutine(std::string paymentId, bool isFree, std::optional<Goods> inView);
  Routine AwaitTransaction(std::string paymentId, Goods goods);
  Routine ReportFailureSoon();
  void PurchaseVirtualProductsFromAppStoreId(Name paymentId);
  void PurchaseVirtualProductsList(const std::vector<VirtualPaymentItemConfig>& items);

  void StartVirtualPurchase(const VirtualPaymentConfig* config, std::optional<int> givenCost,
                            bool showDialogOkAfterBuy);
  Routine VirtualPurchaseRoutine(VirtualPaymentConfig config, int cost, bool showDialogOkAfterBuy);
  bool PurchaseVirtualProductByCurrency(Currency currencyType, int cost, const std::function<void()>& grant);
  void ShowSoftCoinStorePopUp(int cost);

  Routine StoreRoutine(std::string popupId);
  Routine ShowStore(std::string popupId);
  Routine RefreshStore(std::string popupId);
  AppStoreOffers GetAppStorePopUpInfoData(Name popupId);
  Routine VirtualStoreRoutine(std::string popupId);
  Routine RefreshVirtualStore(std::string popupId);
  int OffersRevision();
  Routine RefreshWhileOpen(RoutineRef visit, WindowId window, int revision, std::function<Routine()> refresh);

  Ref<IAppStoreManager> appStoreManager;
  Ref<ShopAtlasLoader> atlasLoader;

  std::vector<std::string> allProductIds;  // ids in the last request to the app store
  std::vector<ProductInfo> productList;
  bool requestingProductList = false;
  RoutineRef productsTimeOut;

  bool internetChecking = false;
  bool internetOK = false;

  bool purchasingAppStore = false;
  bool requestingTransaction = false;
  bool currentTransactionOK = false;
  RoutineRef delayedFailure;
  std::string lastSuccessAppStorePaymentId;

  bool purchasingVirtual = false;
  // Incremented whenever the offers change, so that open popups are refreshed.
  int offersRevision = 0;
  std::shared_ptr<const PelmarPromotion> saleOfRevision;
  bool appStoreShowing = false;
  std::set<std::string> virtualPopUpsRunning;
};

}  // namespace qv
