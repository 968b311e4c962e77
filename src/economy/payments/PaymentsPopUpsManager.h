#pragma once

#include <optional>

#include "economy/payments/StoreOffers.h"
#include "platform/object/Component.h"
#include "ui/windows/WindowViewConfiguration.h"

namespace qv {

// Opens the store's windows and raises an event when they have closed. A window that could not open, or was
// destroyed with its scene, also counts as closed, so that callers never wait forever. Callers can also
// co_await the returned RoutineRef.
class PaymentsPopUpsManager : public Component {
 public:
  using Name = const std::string&;
  static void Describe(ClassDescription& is);

  // Both functions open a popup with these offers. If there are none, they raise the event for a closed popup
  // immediately.
  RoutineRef ShowAppStorePopUp(Name popUpId, const AppStoreOffers& itemsInfo);
  RoutineRef ShowVirtualStorePopUp(Name popUpId, const VirtualStorePopUpInfo& popupInfo);

  // Both functions replace the offers in the popup, which must be the topmost window.
  void RenewAppStorePopUp(const AppStoreOffers& itemsInfo);
  void RenewVirtualStorePopUp(Name popUpId, const VirtualStorePopUpInfo& popupInfo);
  // Returns whether the window is open and not covered by another popup.
  bool IsOnTop(WindowId id) const;

  void ShowBuySoftCoinPopUp(const BuySoftCoinPopupInfo& popupInfo);
  RoutineRef ShowInAppNotifyPopUp();
  void ShowInternetConnectionErrorPopUp();

  // Shows a message with one button.
  RoutineRef LaunchShopInfoPopUp(Name text, const std::vector<std::string>& paramsToFormat = {});
  RoutineRef ShowStoreErrorPopUp() { return LaunchShopInfoPopUp(shopErrorText); }
  RoutineRef ShowAppStorePurchaseOkPopUp() { return LaunchShopInfoPopUp(purchaseOkText); }
  RoutineRef ShowVirtualPurchaseOkPopUp(Name virtualItemName);

  // Both functions do nothing during window transitions. CloseVirtualStorePopUp also requires that the
  // store's popup is on top.
  void CloseVirtualStorePopUp();
  void CloseCurrentPopUp();

  WindowId GetWindowIdFromPopUpId(Name popUpId) const {
    return popUpId.empty() ? WindowId::None : WindowIdByPopUpId::Find(popUpsWindowConfig, popUpId);
  }
  WindowId WindowOfVirtualStore(Name popUpId) const;

  Event<> OnStoreOpened;
  Event<> OnStoreClosed;
  Event<> OnVirtualStoreClosed;
  Event<> OnDialogOkClosed;
  Event<> OnInAppNotifyClosed;

  std::vector<WindowIdByPopUpId> popUpsWindowConfig;  // popup ids that aren't listed here use BuyBoosterPopup
  // Localisation keys.
  std::string shopInfotitleText = "shop_info_title";
  std::string shopErrorText = "shop_error";
  std::string purchaseOkText = "shop_thanks";
  std::string virtualPurchaseDescriptionText = "shop_purchase_successful";  // {0} is the item's name
  std::string defaultVirtualItemName = "shop_default_item";

 private:
  void Open(WindowId id, std::optional<WindowViewConfiguration> configuration = std::nullopt);
  Routine NotifyWhenClosed(WindowId id, Event<>* onClosed);

  WindowId lastWindowId = WindowId::None;
};

}  // namespace qv
