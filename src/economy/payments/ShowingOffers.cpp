// The part of PaymentsManager that displays the offers.

#include "app/PlayerSave.h"
#include "app/atlases/AtlasLoader.h"
#include "core/LevelHolds.h"
#include "core/log/Debug.h"
#include "economy/payments/PaymentsManager.h"
#include "economy/payments/PaymentsPopUpsManager.h"
#include "economy/promotions/PromotionsController.h"
#include "economy/store/SoftLoseController.h"
#include "economy/store/VirtualPaymentsManager.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/storage/Preferences.h"
#include "ui/input/InputManager.h"

namespace qv {

namespace {

// Preference key that holds 1 once the in-app notice has been shown. Under a different key,
// players who have seen the notice would get it again.
constexpr const char* NOTICE_SHOWN = "PaymentsInAppShowed";

// Logs the reason why there is nothing to show, and returns an empty value.
template <class Nothing>
Nothing LogAndReturnEmpty(const char* reason) {
  Debug::LogWarning(std::string("[PaymentsManager] ") + reason);
  return {};
}

}  // namespace

// ---- Refreshing the offers of an open popup ----

int PaymentsManager::OffersRevision() {
  // Called for its side effect: it runs CheckPromotions, so that CurrentPromotion below reflects a
  // sale that has just started or ended.
  CurrentOffers();
  const Promotion sale = QVManager::Instance()->promotionsController->CurrentPromotion();
  // A sale that differs from the one seen by the previous call adds one: from 4, the start of a
  // sale gives 5 and its end gives 6. Sales are compared by pointer, so the active sale also
  // counts as changed when it is replaced by a new announcement with the same uid.
  if (std::exchange(saleOfRevision, sale) != sale) ++offersRevision;
  return offersRevision;
}

// Refreshes the offers of a popup until it closes. Doesn't change the offers while a payment is in progress.
Routine PaymentsManager::RefreshWhileOpen(RoutineRef visit, WindowId window, int revision,
                                          std::function<Routine()> refresh) {
  while (visit.IsRunning()) {
    co_await NextFrame();
    // A change that can't be shown yet isn't lost. The local revision keeps its old value, so the
    // comparison still differs once the payment has ended or the popup is on top again.
    if (OffersRevision() == revision || purchasingAppStore || !paymentsPopUpsManager->IsOnTop(window))
      continue;
    // Stored before the refresh, so that another change during the refresh is noticed on the next
    // pass.
    revision = offersRevision;
    co_await refresh();
  }
}

// ---- The shop ----

Routine PaymentsManager::StoreRoutine(std::string popupId) {
  // Only one shop runs at a time. The exchange sets the flag and returns its old value, so a
  // second request skips the whole visit.
  if (!std::exchange(appStoreShowing, true)) {
    co_await ShowStore(popupId);
    appStoreShowing = false;
    TracePayments("Finish show app store");
  }
  // Also needed for a skipped request, which opens no window that would remove the lock.
  InputManager::Instance()->RemoveLockContext(InputManagerLockContext::CheckingInternet);
}

Routine PaymentsManager::ShowStore(std::string popupId) {
  TracePayments("Init show app store");
  OnInitStoreShowing();
  co_await CheckInternet();
  TracePayments(internetOK ? "OK internet connection" : "Error: No internet conection");
  if (!internetOK) co_return void(paymentsPopUpsManager->ShowInternetConnectionErrorPopUp());

  // Request the list even if one is loaded, because a sale may have started or ended since.
  RequestLoadProducts(true);
  while (requestingProductList) co_await NextFrame();
  // Taken before the offers are built and before the notice, which stays open until the player
  // closes it. If a sale starts or ends meanwhile, RefreshWhileOpen sees a newer revision and
  // replaces the outdated offers.
  const int revision = OffersRevision();
  const AppStoreOffers offers = GetAppStorePopUpInfoData(popupId);
  if (offers.empty()) {
    TracePayments("Error: Wrong configuration or empty products list");
    // The message isn't awaited. Discarding the RoutineRef lets StoreRoutine finish, so the shop
    // can be requested again while the message is still open.
    co_return void(paymentsPopUpsManager->ShowStoreErrorPopUp());
  }

  if (Preferences::All().GetInt(NOTICE_SHOWN) != 1) {
    TracePayments("Show in app notification");
    // Saved before the notice opens, so that it isn't repeated if the app is closed while the
    // notice is visible.
    Preferences::All().SetInt(NOTICE_SHOWN, 1);
    Preferences::All().Save();
    co_await paymentsPopUpsManager->ShowInAppNotifyPopUp();
  }
  TracePayments("Show store pop up");
  const auto refresh = [this, popupId] { return RefreshStore(popupId); };
  const RoutineRef visit = paymentsPopUpsManager->ShowAppStorePopUp(popupId, offers);
  co_await RefreshWhileOpen(visit, WindowId::ShopPopup, revision, refresh);
}

Routine PaymentsManager::RefreshStore(std::string popupId) {
  TracePayments("Show changed offers");
  RequestLoadProducts(true);
  while (requestingProductList) co_await NextFrame();
  // The shop may have been closed or covered while the list was loading. Without this check,
  // CloseCurrentPopUp below could close a different popup.
  if (!paymentsPopUpsManager->IsOnTop(WindowId::ShopPopup)) co_return;
  const AppStoreOffers offers = GetAppStorePopUpInfoData(popupId);
  if (!offers.empty()) co_return paymentsPopUpsManager->RenewAppStorePopUp(offers);
  paymentsPopUpsManager->CloseCurrentPopUp();
  paymentsPopUpsManager->ShowStoreErrorPopUp();
}

AppStoreOffers PaymentsManager::GetAppStorePopUpInfoData(Name popupId) {
  if (!IsAppStoreReady() || popupId.empty())
    return LogAndReturnEmpty<AppStoreOffers>("Wrong app store request for showing store");
  const auto configs = CurrentOffers().GetAppPaymentsConfigFromPopUp(popupId);
  if (configs.empty()) return LogAndReturnEmpty<AppStoreOffers>("Wrong configuration");
  if (productList.empty()) return LogAndReturnEmpty<AppStoreOffers>("Products list empty");

  AppStoreOffers offers;
  for (const AppStorePaymentConfig* config : configs) {
    // The unlock check comes first and may save a new unlock, even if there turns out to be no
    // information about the product.
    const ProductInfo* product =
        IsPaymentActive(*config) ? GetProductInfo(config->appStorePaymentId) : nullptr;
    // Products that can't be sold are left out without an error. Of four configurations, one still
    // locked and one a bundle that was already bought, two offers remain.
    if (const auto offer = product ? MakeAppStoreOffer(*config, *product, *atlasLoader) : nullptr)
      offers.push_back(offer);
  }
  return offers.empty() ? LogAndReturnEmpty<AppStoreOffers>("Store info for pop up is empty") : offers;
}

void PaymentsManager::LoadAtlasLoader() {
  // The loader is created once and then kept. If its template isn't found, atlasLoader stays null
  // and the next call tries again.
  if (atlasLoader) return;
  const auto* pictures = FindTemplate<ShopAtlasLoader>(ShopAtlasLoader::PATH);
  if (!pictures) return;
  atlasLoader = GetWorld().Instantiate(*pictures, &Object());
  // Adds the sale pictures that arrived before the loader existed.
  for (const CustomAtlasShopLoader* brought : QVManager::Instance()->promotionsController->StoreAtlases())
    atlasLoader->AddBundleSprites(brought->sprite);
}

void PaymentsManager::AddPromotionsToAtlas(const Sprite* sprite) {
  LoadAtlasLoader();
  SpriteSet one;
  one.sprites = {sprite};
  if (atlasLoader) atlasLoader->AddBundleSprites(one);
}

// ---- Offers for gems and discs ----

void PaymentsManager::ShowSoftLoseVirtualStore() {
  const std::string popupId = SoftLoseController::Instance()->GetNextPopUpId();
  if (popupId.empty()) return Debug::LogWarning("[PaymentsManager] Error getting pop up id for soft lose");
  ShowVirtualStore(popupId);
}

Routine PaymentsManager::VirtualStoreRoutine(std::string popupId) {
  // A popup that is already running isn't opened twice. The extra request ends without raising
  // OnVirtualStoreClosed.
  if (virtualPopUpsRunning.contains(popupId)) co_return;
  VirtualStorePopUpInfo info;
  if (!GetVirtualStorePopUpInfoData(popupId, info))
    co_return void(paymentsPopUpsManager->ShowStoreErrorPopUp());

  // Registered only after the configuration was found, because the error path above returns
  // without erasing the id.
  virtualPopUpsRunning.insert(popupId);
  Hold noSwaps(LevelHolds::tileInput, this);
  const auto refresh = [this, popupId] { return RefreshVirtualStore(popupId); };
  const RoutineRef visit = paymentsPopUpsManager->ShowVirtualStorePopUp(popupId, info);
  co_await RefreshWhileOpen(visit, paymentsPopUpsManager->WindowOfVirtualStore(popupId), OffersRevision(),
                            refresh);
  // Without offers, no popup has opened. Wait for a frame, so that OnVirtualStoreClosed is still raised after
  // the caller has returned.
  if (info.itemsInfo.empty()) co_await NextFrame();
  // The input hold and the entry in virtualPopUpsRunning are both removed before the event, so
  // that a handler finds this hold gone and can open the same popup again.
  noSwaps.Release();
  virtualPopUpsRunning.erase(popupId);
  OnVirtualStoreClosed(popupId);
}

Routine PaymentsManager::RefreshVirtualStore(std::string popupId) {
  VirtualStorePopUpInfo info;
  if (GetVirtualStorePopUpInfoData(popupId, info) && !info.itemsInfo.empty())
    paymentsPopUpsManager->RenewVirtualStorePopUp(popupId, info);
  else
    // Keep the popup open: a level without moves is waiting for the player's answer.
    paymentsPopUpsManager->ShowStoreErrorPopUp();
  // Nothing is awaited here, but this statement makes the function a coroutine, which it must be
  // to return a Routine to RefreshWhileOpen.
  co_return;
}

bool PaymentsManager::GetVirtualStorePopUpInfoData(Name popupId, VirtualStorePopUpInfo& info) const {
  if (!GetVirtualStorePopUpInfoData(popupId, info.itemsInfo))
    return LogAndReturnEmpty<bool>("Wrong configuration");
  const PaymentPopUpConfig& popup = *CurrentOffers().GetVirtualPaymentPopUpConfig(popupId);
  info.popupId = popupId;
  info.title = popup.GetTitle();
  info.description = popup.GetDescription();
  info.image = GetItemPicture(popup.imageAtlasName);
  return true;
}

bool PaymentsManager::GetVirtualStorePopUpInfoData(Name popupId,
                                                   std::vector<VirtualStorePopUpItemInfo>& items) const {
  if (popupId.empty()) return LogAndReturnEmpty<bool>("Wrong showing virtual store request");
  const auto configs = CurrentOffers().GetVirtualPaymentsConfigFromPopUp(popupId);
  if (configs.empty()) return LogAndReturnEmpty<bool>("Empty payments config");
  // Cleared only after the checks, so a failed call leaves the list as it was. Configurations
  // without payments are skipped below, so the result can be true with an empty list, and callers
  // have to check for that themselves.
  items.clear();
  for (const VirtualPaymentConfig* config : configs)
    if (!config->virtualPayments.empty()) items.push_back(MakeVirtualOffer(*config));
  return true;
}

const VirtualItemConfig* PaymentsManager::GetVirtualItemConfigFromString(Name virtualItemId) const {
  // Compares the text name of each item with the given id. An unknown name gives null.
  for (const VirtualItemConfig& item : virtualPaymentsManager->database->virtualItemsConfig)
    if (NameOfItem(item.virtualPaymentId) == virtualItemId) return &item;
  return nullptr;
}

const VirtualItemConfig* PaymentsManager::GetVirtualItemConfig(VirtualItemIds virtualItemId) const {
  return virtualPaymentsManager->GetVirtualItemConfigByVirtualItemId(virtualItemId);
}

}  // namespace qv
