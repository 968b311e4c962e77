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

// The shopkeeper: whatever the player buys, for money or for the game's currencies, is asked for here. It
// shows the offers, takes the price and hands over the goods as one deed, and leads whoever is short to the
// next counter. All its waits count real time, since the store opens while the game stands still.
class PaymentsManager : public Component {
 public:
  using Name = const std::string&;
  using Currency = VirtualPaymentCurrencyType;
  static constexpr const char* POPUP_ID_MAIN = "main";
  static constexpr const char* POPUP_ID_MORE_LIVES = "MoreLives";
  static constexpr float TIMEOUT_VALUE = 10;  // seconds that an app store has for an answer
  static void Describe(ClassDescription& is);

  // That of the root once it has been brought up; null where a level or a window stands by itself.
  static PaymentsManager* Current();

  void InitComponent();
  void EachFrame() override;
  void WhenPaused(bool isPaused) override;

  // ---- For money: PaymentsManager.cpp ----

  // Asks the app store for its products, unless the same ones are known.
  void RequestLoadProducts(bool clearData);
  bool IsAppStoreReady() const { return appStoreManager && atlasLoader && !requestingProductList; }
  // Null for one that the app store has not told of.
  const ProductInfo* GetProductInfo(Name appStorePaymentId) const;

  // One at a time: a wish that comes meanwhile is dropped.
  void PurchaseStoreProduct(Name paymentId, bool isFree) {
    Start(PurchaseRoutine(paymentId, isFree, std::nullopt));
  }
  // An offer as the player sees it. If it has changed since, say because its sale is over, nothing is sold
  // and the shop shows what there is now.
  void PurchaseStoreProduct(const AppStorePopUpItemInfo& inView) {
    Start(PurchaseRoutine(inView.paymentId, inView.isFree, inView.goods));
  }
  Name LastSuccessAppStorePaymentId() const { return lastSuccessAppStorePaymentId; }
  // False for a product that has left the shop if nothing tells any more what was promised for it.
  static bool HasGoodsOf(Name paymentId);

  // The app store's answers. They are taken whenever they come.
  void LoadProductsResponse(const std::vector<ProductInfo>& products, bool success);
  void TransactionResponse(Name appStorePaymentId, bool success);

  // ---- For gems and memory discs: CurrencyPayments.cpp ----
  // Whoever is short of discs is offered the rest for gems; whoever is short of gems is shown the shop.

  void PurchaseVirtualProduct(Name virtualPaymentId, bool showDialogOkAfterBuy);
  void PurchaseVirtualProduct(Name virtualPaymentId, int cost, bool showDialogOkAfterBuy);
  // An offer as the player sees it, or nothing, like in the shop.
  void PurchaseVirtualProduct(const VirtualStorePopUpItemInfo& inView);
  const VirtualPaymentConfig* GetVirtualProductConfig(Name virtualPaymentId) const;

  int GetSoftGateCost(Name chapterName, int levelNumber) const;
  // Each is true if it was paid.
  bool PurchaseSoftGate(Currency currencyType, Name chapterName, int levelNumber);
  bool PurchaseSoftGate(Currency currencyType, int cost, Name chapterName, int levelNumber);
  bool PurchaseSoftCoin(int amount);

  // Gifts are announced by VirtualPaymentsManager.
  void GiftSoftCoins(int amount);
  void GiftHardCoins(int amount);
  void GiftPowerUp(Name powerUpName, int amount);
  void AddMoreMoves();

  // ---- Showing the offers: ShowingOffers.cpp ----

  void ShowMainStorePopUp() { Start(StoreRoutine(POPUP_ID_MAIN)); }
  // Empty if there are none.
  AppStoreOffers GetMainAppStorePopUpInfoData() { return GetAppStorePopUpInfoData(POPUP_ID_MAIN); }

  // "MoreLives", or the name of a power-up. The board rests meanwhile.
  void ShowVirtualStore(Name virtualPopUpId) { Start(VirtualStoreRoutine(virtualPopUpId)); }
  // The next offer for a player who is out of moves.
  void ShowSoftLoseVirtualStore();
  bool GetVirtualStorePopUpInfoData(Name popupId, VirtualStorePopUpInfo& info) const;
  bool GetVirtualStorePopUpInfoData(Name popupId, std::vector<VirtualStorePopUpItemInfo>& items) const;

  // By the name of its identifier, such as "PU_SAW"; null for any other text.
  const VirtualItemConfig* GetVirtualItemConfigFromString(Name virtualItemId) const;
  const VirtualItemConfig* GetVirtualItemConfig(VirtualItemIds virtualItemId) const;

  // The shop's pictures.
  void LoadAtlasLoader();
  bool IsAtlasLoader() const { return static_cast<bool>(atlasLoader); }
  void AddPromotionsToAtlas(const Sprite* sprite);

  // ---- Events ----

  inline static Event<Name> OnAppStoreProductPurchased;
  inline static Event<VirtualItemIds, int> OnVirtualItemAdded;        // for each item of a package
  inline static Event<Name, int> OnVirtualProductPurchased;           // with its cost
  inline static Event<Currency, Name, int, int> OnPurchasedSoftGate;  // chapter, level, cost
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
  Routine ShowStoreAnew(std::string popupId);
  AppStoreOffers GetAppStorePopUpInfoData(Name popupId);
  Routine VirtualStoreRoutine(std::string popupId);
  Routine ShowVirtualStoreAnew(std::string popupId);
  int EditionOfOffers();
  Routine KeepUpToDate(RoutineRef visit, WindowId window, int edition, std::function<Routine()> showAnew);

  Ref<IAppStoreManager> appStoreManager;
  Ref<ShopAtlasLoader> atlasLoader;

  std::vector<std::string> allProductIds;  // of the last request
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
  // Grows with each change of what is on sale, which the popups then show.
  int editionOfOffers = 0;
  std::shared_ptr<const PelmarPromotion> saleOfEdition;
  bool appStoreShowing = false;
  std::set<std::string> virtualPopUpsRunning;
};

}  // namespace qv
