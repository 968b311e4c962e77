#pragma once

#include "screens/store/OfferButtons.h"
#include "screens/store/VirtualPurchase.h"

namespace qv {

// Shows all offers of a VirtualStorePopUpInfo, with one card for each.
class VirtualStoreWindowConfigurator : public WindowViewConfigurator {
 public:
  static constexpr std::size_t STORE_INFO = 0;
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  // Returns the offer with this id, or null.
  const VirtualStorePopUpItemInfo* OfferInView(const std::string& virtualPaymentId) const;

  Ref<Label> title;
  Ref<Label> description;
  Ref<Image> image;
  Ref<VirtualBundleStoreItemPopUpButton> offerTemplate;
  Ref<SceneObject> bundleShopItemsContent;
};

class VirtualStoreWindowLogic : public PausingWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WindowPreShow(Window& window, bool forward) override;
  void WindowPreHide(Window& window, bool forward) override;

  Ref<VirtualStoreWindowConfigurator> view;
  bool hideGameUIWhenShown = true;
};

}  // namespace qv
