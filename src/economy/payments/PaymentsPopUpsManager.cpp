/*
 * Opens the store's windows through WindowManager and tells callers when they have closed. Open
 * removes the input lock and sends the navigation request; the functions that return a RoutineRef
 * then start NotifyWhenClosed, which checks once per frame and raises the event that belongs to
 * the window. The shop always uses ShopPopup, while the window of a virtual store is derived from
 * its popup id, and lastWindowId remembers it for CloseVirtualStorePopUp. The Renew functions only
 * reconfigure a window, so it must have been opened before.
 */
#include "economy/payments/PaymentsPopUpsManager.h"

#include "app/QVManager.h"
#include "core/texts/Localization.h"
#include "data/config/DataConf.h"
#include "economy/promotions/PromotionsController.h"
#include "platform/describe/Describe.h"
#include "ui/input/InputManager.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// A request that is still in the navigation queue counts too. Otherwise NotifyWhenClosed would
// report a window as closed before it had its turn to open.
bool IsOpenOrDue(const WindowManager& windows, WindowId id) {
  return windows.IsOpen(id) || std::ranges::any_of(windows.NavigationQueue(), [id](const auto& request) {
           return request.action == NavigationAction::NavigateTo && request.target.window->Id() == id;
         });
}

// Returns the configuration for a shop with these offers. During a sale, the sale's header may replace the
// shop's own.
WindowViewConfiguration ShopWith(const AppStoreOffers& itemsInfo) {
  const Store& store = DataConf::active.store;
  PromotionsController& promotions = *QVManager::Instance()->promotionsController;
  // CheckPromotions updates the current promotion first, so a sale that has ended since the last
  // call no longer supplies its header.
  const Promotion sale = promotions.CheckPromotions() ? promotions.CurrentPromotion() : nullptr;
  // Header and bundle are switched together: a sale with an empty headerStore keeps both of the
  // shop's values, even if the sale has a bundle.
  const bool hasOwnHeader = sale && !sale->headerStore.empty();
  return WindowViewConfiguration::With(itemsInfo, hasOwnHeader ? sale->headerStore : store.headerStore,
                                       hasOwnHeader ? sale->bundle : store.bundleHeaderStore);
}

}  // namespace

void PaymentsPopUpsManager::Describe(ClassDescription& is) {
  is.Named("PaymentsPopUpsManager");
  is.Field("popUpsWindowConfig", &PaymentsPopUpsManager::popUpsWindowConfig);
  is.Field("shopInfotitleText", &PaymentsPopUpsManager::shopInfotitleText);
  is.Field("shopErrorText", &PaymentsPopUpsManager::shopErrorText);
  is.Field("purchaseOkText", &PaymentsPopUpsManager::purchaseOkText);
  is.Field("virtualPurchaseDescriptionText", &PaymentsPopUpsManager::virtualPurchaseDescriptionText);
  is.Field("defaultVirtualItemName", &PaymentsPopUpsManager::defaultVirtualItemName);
}

RoutineRef PaymentsPopUpsManager::ShowAppStorePopUp(Name popUpId, const AppStoreOffers& itemsInfo) {
  if (popUpId.empty() || itemsInfo.empty()) {
    OnStoreClosed();
    return {};
  }
  Open(WindowId::ShopPopup, ShopWith(itemsInfo));
  // Raised as soon as the window is requested, so the window may still be waiting in the queue at
  // this point.
  OnStoreOpened();
  return Start(NotifyWhenClosed(WindowId::ShopPopup, &OnStoreClosed));
}

RoutineRef PaymentsPopUpsManager::ShowVirtualStorePopUp(Name popUpId,
                                                        const VirtualStorePopUpInfo& popupInfo) {
  if (popUpId.empty() || popupInfo.itemsInfo.empty()) {
    OnVirtualStoreClosed();
    return {};
  }
  lastWindowId = WindowOfVirtualStore(popUpId);
  Open(lastWindowId, WindowViewConfiguration::With(popupInfo));
  return Start(NotifyWhenClosed(lastWindowId, &OnVirtualStoreClosed));
}

WindowId PaymentsPopUpsManager::WindowOfVirtualStore(Name popUpId) const {
  const WindowId id = GetWindowIdFromPopUpId(popUpId);
  return id == WindowId::None ? WindowId::BuyBoosterPopup : id;
}

// Also false while the window manager isn't ready, so callers treat a transition like a covered
// window.
bool PaymentsPopUpsManager::IsOnTop(WindowId id) const {
  const WindowManager* windows = WindowManager::Current();
  return windows && windows->IsReady() && windows->CurrentPopup() && windows->CurrentPopup()->Id() == id;
}

// ShopWith runs again here, so the header changes along with the offers when a sale has started or
// ended.
void PaymentsPopUpsManager::RenewAppStorePopUp(const AppStoreOffers& itemsInfo) {
  WindowManager::Instance()->Reconfigure(WindowId::ShopPopup, ShopWith(itemsInfo));
}

void PaymentsPopUpsManager::RenewVirtualStorePopUp(Name popUpId, const VirtualStorePopUpInfo& popupInfo) {
  WindowManager::Instance()->Reconfigure(WindowOfVirtualStore(popUpId),
                                         WindowViewConfiguration::With(popupInfo));
}

void PaymentsPopUpsManager::ShowBuySoftCoinPopUp(const BuySoftCoinPopupInfo& popupInfo) {
  Open(WindowId::BuySoftCoinPopup, WindowViewConfiguration::With(popupInfo));
}

RoutineRef PaymentsPopUpsManager::ShowInAppNotifyPopUp() {
  Open(WindowId::InAppNotify);
  return Start(NotifyWhenClosed(WindowId::InAppNotify, &OnInAppNotifyClosed));
}

void PaymentsPopUpsManager::ShowInternetConnectionErrorPopUp() { Open(WindowId::ConnectionLostPopup); }

RoutineRef PaymentsPopUpsManager::ShowVirtualPurchaseOkPopUp(Name virtualItemName) {
  return LaunchShopInfoPopUp(
      virtualPurchaseDescriptionText,
      {Localization::Get(virtualItemName.empty() ? defaultVirtualItemName : virtualItemName)});
}

RoutineRef PaymentsPopUpsManager::LaunchShopInfoPopUp(Name text,
                                                      const std::vector<std::string>& paramsToFormat) {
  // Without parameters, the localisation key itself goes to the window. With parameters, the text
  // is translated here, because the values have to be inserted into the translated sentence.
  const std::string message =
      paramsToFormat.empty() ? text : Localization::GetFormattedWith(text, paramsToFormat);
  Open(WindowId::DialogOkPopup, WindowViewConfiguration::With(shopInfotitleText, message));
  return Start(NotifyWhenClosed(WindowId::DialogOkPopup, &OnDialogOkClosed));
}

void PaymentsPopUpsManager::CloseVirtualStorePopUp() {
  if (IsOnTop(lastWindowId)) CloseCurrentPopUp();
}

void PaymentsPopUpsManager::CloseCurrentPopUp() {
  WindowManager* windows = WindowManager::Current();
  if (windows && windows->IsReady() && windows->CurrentPopup()) windows->Back(true, ExecuteIfReady);
}

// Opens a window, and removes the input lock that is set while the store is being prepared.
void PaymentsPopUpsManager::Open(WindowId id, std::optional<WindowViewConfiguration> configuration) {
  InputManager::Instance()->RemoveLockContext(InputManagerLockContext::CheckingInternet);
  // Without a window manager the request is dropped. NotifyWhenClosed then finds no manager either
  // and raises its event after one frame.
  if (WindowManager* windows = WindowManager::Current()) windows->NavigateTo(id, std::move(configuration));
}

Routine PaymentsPopUpsManager::NotifyWhenClosed(WindowId id, Event<>* onClosed) {
  const Ref<WindowManager> windows = WindowManager::Current();
  // Waiting before the first check keeps the event from being raised inside the function that
  // opened the window. Windows are told apart by id only: while a second DialogOkPopup is in the
  // queue, the wait for the first goes on.
  do co_await NextFrame();
  while (windows && IsOpenOrDue(*windows, id));
  onClosed->Raise();
}

}  // namespace qv
