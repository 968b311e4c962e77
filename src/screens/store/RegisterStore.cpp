/*
 * Makes the component classes of the store screens known to the shared component registry, in one
 * function that chains the calls of Add. A new component of these screens needs its header
 * included here and an Add of its own.
 */
#include "screens/store/RegisterStore.h"

#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"
#include "screens/store/FramingScreens.h"
#include "screens/store/MoreLivesPopup.h"
#include "screens/store/OfferButtons.h"
#include "screens/store/OfferParts.h"
#include "screens/store/PowerUpPopups.h"
#include "screens/store/PromotionActions.h"
#include "screens/store/PromotionPopups.h"
#include "screens/store/ShopPopup.h"
#include "screens/store/VirtualPurchase.h"
#include "screens/store/VirtualStorePopup.h"

namespace qv {

void RegisterStore() {
  auto& components = ClassRegistry<Component>::All();
  components.Add<BackgroundPopupWindowView>().Add<BackgroundPopUpWindowLogic>();
  components.Add<EventMainWindowLogic>();
  components.Add<MoreLivesWindowConfigurator>().Add<MoreLivesWindowLogic>();
  components.Add<BundleSubItemView>().Add<VirtualBundleSubItemView>();
  components.Add<SingleStoreItemPopUpButton>().Add<BundleStoreItemPopUpButton>();
  components.Add<VirtualBundleStoreItemPopUpButton>();
  components.Add<CurrencySign>();
  // The unlocked popup needs a configurator for its texts and a logic class for its buttons; the
  // earned popup adds only a configurator.
  components.Add<PowerUpUnlockedPopupViewConfigurator>().Add<PowerUpUnlockedWindowLogic>();
  components.Add<PowerUpAchievePopupViewConfigurator>();
  // AbstractPromotionAction, the base of these actions, isn't added, as its pure virtual method
  // means that it can't be created.
  components.Add<LogoSelectorAction>().Add<UpdateTimeAction>();
  components.Add<OpenInfoPopupAction>().Add<OpenStorePopup>();
  components.Add<ExitPopupAction>();
  // The wrapper looks for the configurator among its parents, so the buttons on a page depend on
  // both.
  components.Add<InterstitialPopupConfigurator>().Add<InterstitialPopupLogicWrapper>();
  components.Add<InterstitialPopupWindowLogic>();
  components.Add<StoreWindowConfigurator>().Add<StoreWindowLogic>();
  components.Add<VirtualPurchaseWindowConfigurator>().Add<BuyBoosterWindowConfigurator>();
  components.Add<ChargeBrivoPowerUpPopUpViewConfigurator>().Add<BuyBoosterWindowLogic>();
  components.Add<BuySoftCoinViewConfigurator>().Add<BuySoftCoinWindowLogic>();
  components.Add<VirtualStoreWindowConfigurator>().Add<VirtualStoreWindowLogic>();
  // InfoConfigurator inherits its list of actions from PromotionConfigurator and adds no fields.
  components.Add<PromotionConfigurator>().Add<InfoConfigurator>();

  // Not used by the game yet.
  components.Add<BundlePromotionPopupViewConfigurator>().Add<BundlePromotionPopupWindowLogic>();
}

}  // namespace qv
