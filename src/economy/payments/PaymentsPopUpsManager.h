#pragma once

#include <optional>

#include "economy/payments/StoreOffers.h"
#include "platform/object/Component.h"
#include "ui/windows/WindowViewConfiguration.h"

namespace qv {

// Opens the windows of the store and tells when they are gone. A window that could not open, or went with its
// scene, is gone as well, so nobody waits for ever; what each call returns can be awaited until then.
class PaymentsPopUpsManager : public Component {
 public:
  using Name = const std::string&;
  static void Describe(ClassDescription& is);

  // Without anything to offer these two count as closed at once.
  RoutineRef ShowAppStorePopUp(Name popUpId, const AppStoreOffers& itemsInfo);
  RoutineRef ShowVirtualStorePopUp(Name popUpId, const VirtualStorePopUpInfo& popupInfo);

  // Either popup, which is on top, with other offers.
  void RenewAppStorePopUp(const AppStoreOffers& itemsInfo);
  void RenewVirtualStorePopUp(Name popUpId, const VirtualStorePopUpInfo& popupInfo);
  // It stands there, and nothing covers it.
  bool IsOnTop(WindowId id) const;

  void ShowBuySoftCoinPopUp(const BuySoftCoinPopupInfo& popupInfo);
  RoutineRef ShowInAppNotifyPopUp();
  void ShowInternetConnectionErrorPopUp();

  // A message with one button.
  RoutineRef LaunchShopInfoPopUp(Name text, const std::vector<std::string>& paramsToFormat = {});
  RoutineRef ShowStoreErrorPopUp() { return LaunchShopInfoPopUp(shopErrorText); }
  RoutineRef ShowAppStorePurchaseOkPopUp() { return LaunchShopInfoPopUp(purchaseOkText); }
  RoutineRef ShowVirtualPurchaseOkPopUp(Name virtualItemName);

  // Neither does anything while windows are moving; the first only if that popup is on top.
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

  std::vector<WindowIdByPopUpId> popUpsWindowConfig;  // what no row names is shown by BuyBoosterPopup
  // Keys of the texts.
  std::string shopInfotitleText = "shop_info_title";
  std::string shopErrorText = "shop_error";
  std::string purchaseOkText = "shop_thanks";
  std::string virtualPurchaseDescriptionText = "shop_purchase_successful";  // {0} is the item
  std::string defaultVirtualItemName = "shop_default_item";

 private:
  void Open(WindowId id, std::optional<WindowViewConfiguration> configuration = std::nullopt);
  Routine TellWhenGone(WindowId id, Event<>* onClosed);

  WindowId lastWindowId = WindowId::None;
};

}  // namespace qv
