#pragma once

#include <array>

#include "screens/store/OfferButtons.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Animator;
class GemsUIController;
class MapController;
class Template;
class WideRect;

// The shop for offers that cost real money. Shows the first bundle below a header, the other bundles on
// request, and then the single products. After offers have moved, clicks on them are ignored for a moment,
// because they may have been meant for the previous offer.
class StoreWindowConfigurator : public WindowViewConfigurator {
 public:
  static constexpr std::size_t STORE_ITEMS_INFO = 0, HEADER_NAME = 1, HEADER_BUNDLE = 2;
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;
  void EachFrame() override;

  // Replaces the offers that are currently shown.
  void ShowOffers(const AppStoreOffers& offers);
  void ShowAllBundlesButtons();

  // OfferInView returns the offer for this product, or null. PlaceOf returns its position, or the centre of
  // the shop if it isn't shown.
  const AppStorePopUpItemInfo* OfferInView(const std::string& paymentId) const;
  vec3 PlaceOf(const std::string& paymentId) const;

  Ref<SingleStoreItemPopUpButton> singleTemplate;
  Ref<SceneObject> singleShopItemsContent;
  Ref<BundleStoreItemPopUpButton> bundleTemplate;
  Ref<SceneObject> firstBundleShopItemsContent;
  Ref<SceneObject> bundleShopItemsContent;
  Ref<SceneObject> moreBundleButton;
  Ref<SceneObject> headerTransform;
  Ref<WideRect> panel;
  // Widths of the panel in landscape windows: with many offers, and with no more offers than fit into a
  // portrait window.
  float widthOfMany = 974;
  float widthOfFew = 562;

 private:
  std::array<SceneObject*, 3> Shelves() const;
  void IgnoreClicksBriefly();
  void ArrangeBundles();
  void LoadHeader(const std::string& name, const std::string& bundle);
  void PlaceHeader(const Template* header);

  AppStoreOffers inView;
  bool showsAllBundles = false;
  vec3 lastPlace{0, 0, 0};
};

class StoreWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);
  // Raised no matter how the store is closed.
  inline static Event<> OnStoreClosed;

  void WhenCreated() override;
  void WindowPreShow(Window& window, bool forward) override;
  void WindowPreHide(Window& window, bool forward) override;

  void Continue() { ExitButton(); }
  // Updates the offers. Bundles that have been bought are no longer included.
  void ReloadStore();

  Ref<StoreWindowConfigurator> windowConfigurator;
  Ref<Animator> thanks;  // receives the trigger "Show" after a purchase
  Ref<GemsUIController> gems;

 private:
  void Buy(const std::string& paymentId);
  void HandleOnPurchased(const std::string& productId);
  Routine LetGemsFly(vec3 from, int count);

  int gemsBought = 0;  // gems that still have to fly to the counter
  Ref<MapController> lockedMap;
};

}  // namespace qv
