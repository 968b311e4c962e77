/*
 * Shows a list of offers as cards and buys the one whose card is clicked. DynamicConfigure builds
 * the cards from the popup info; a click comes back as an id through a static event, and the
 * window logic looks that id up in the view's configuration before it passes the offer to the
 * payments manager. Around this, the window pauses the game and can hide the level's UI.
 */
#include "screens/store/VirtualStorePopup.h"

#include "core/collections/ListExtensions.h"
#include "economy/payments/PaymentsManager.h"
#include "levelflow/ILevelInterface.h"
#include "levelflow/QVGame.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"

namespace qv {

namespace {

// Null outside a level, so callers check the result and ask again each time instead of keeping it.
ILevelInterface* InterfaceOfLevel() { return QVGame::IsInstanceValid() ? QVGame::Instance()->UI() : nullptr; }

}  // namespace

void VirtualStoreWindowConfigurator::Describe(ClassDescription& is) {
  is.Named("VirtualStoreWindowConfigurator");
  is.Field("title", &VirtualStoreWindowConfigurator::title);
  is.Field("description", &VirtualStoreWindowConfigurator::description);
  is.Field("image", &VirtualStoreWindowConfigurator::image);
  is.Field("offerTemplate", &VirtualStoreWindowConfigurator::offerTemplate);
  is.Field("bundleShopItemsContent", &VirtualStoreWindowConfigurator::bundleShopItemsContent);
}

void VirtualStoreWindowConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const auto* popup = configuration.Find<VirtualStorePopUpInfo>(STORE_INFO);
  if (!popup) return;
  PutText(title, popup->title);
  PutText(description, popup->description);
  PutPicture(image, popup->image);
  // Removes the cards of the previous configuration first, so that configuring again doesn't list
  // offers twice.
  for (SceneObject* card : bundleShopItemsContent->Children()) card->DestroyNow();
  for (const VirtualStorePopUpItemInfo& offer : popup->itemsInfo)
    GetWorld().Instantiate(*offerTemplate, bundleShopItemsContent.Get()).Configure(offer);
}

// The result points into the current configuration, so use it at once instead of storing it.
const VirtualStorePopUpItemInfo* VirtualStoreWindowConfigurator::OfferInView(
    const std::string& virtualPaymentId) const {
  const auto* popup = Configuration() ? Configuration()->Find<VirtualStorePopUpInfo>(STORE_INFO) : nullptr;
  if (!popup) return nullptr;
  return FirstWith(popup->itemsInfo, &VirtualStorePopUpItemInfo::virtualPaymentId, virtualPaymentId);
}

void VirtualStoreWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("VirtualStoreWindowLogic");
  is.Field("view", &VirtualStoreWindowLogic::view, is.FROM_OBJECT);
  is.Field("hideGameUIWhenShown", &VirtualStoreWindowLogic::hideGameUIWhenShown);
}

// The event is shared by all cards of this type. An id that this view doesn't show yields null and
// buys nothing.
void VirtualStoreWindowLogic::WhenCreated() {
  VirtualBundleStoreItemPopUpButton::OnVirtualStoreItemButtonPushed.Subscribe(
      this, [this](const std::string& id) {
        const VirtualStorePopUpItemInfo* offer = view->OfferInView(id);
        PaymentsManager* payments = PaymentsManager::Current();
        if (payments && offer) payments->PurchaseVirtualProduct(*offer);
      });
}

// WindowPreHide reads hideGameUIWhenShown again, so changing it while the popup is open could
// leave the level's UI hidden.
void VirtualStoreWindowLogic::WindowPreShow(Window& window, bool forward) {
  PausingWindowLogic::WindowPreShow(window, forward);
  if (hideGameUIWhenShown && InterfaceOfLevel()) InterfaceOfLevel()->DoHideGameUI();
}

void VirtualStoreWindowLogic::WindowPreHide(Window& window, bool forward) {
  PausingWindowLogic::WindowPreHide(window, forward);
  if (hideGameUIWhenShown && InterfaceOfLevel()) InterfaceOfLevel()->DoShowGameUI(true);
}

}  // namespace qv
