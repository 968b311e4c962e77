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

// The shop for money: under a header the first bundle, the others on request, and then the single products.
// When offers have changed their places none can be bought for a moment, as the player may still be clicking
// where another one lay.
class StoreWindowConfigurator : public WindowViewConfigurator {
 public:
  static constexpr std::size_t STORE_ITEMS_INFO = 0, HEADER_NAME = 1, HEADER_BUNDLE = 2;
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;
  void EachFrame() override;

  // In place of those that it shows.
  void ShowOffers(const AppStoreOffers& offers);
  void ShowAllBundlesButtons();

  // The one that brings this product, or null; and where it lies, or else the middle of the shop.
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
  // How wide the panel is in a wide window, with many offers and with no more than fit into an upright one.
  float widthOfMany = 974;
  float widthOfFew = 562;

 private:
  std::array<SceneObject*, 3> Shelves() const;
  void LetRest();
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
  // However it is closed.
  inline static Event<> OnStoreClosed;

  void WhenCreated() override;
  void WindowPreShow(Window& window, bool forward) override;
  void WindowPreHide(Window& window, bool forward) override;

  void Continue() { ExitButton(); }
  // Shows what is on sale now: a bundle that was bought is gone.
  void ReloadStore();

  Ref<StoreWindowConfigurator> windowConfigurator;
  Ref<Animator> thanks;  // its trigger "Show" answers a purchase
  Ref<GemsUIController> gems;

 private:
  void Buy(const std::string& paymentId);
  void HandleOnPurchased(const std::string& productId);
  Routine LetGemsFly(vec3 from, int count);

  int gemsBought = 0;  // since they last flew
  Ref<MapController> lockedMap;
};

}  // namespace qv
