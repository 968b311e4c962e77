#pragma once

#include "screens/store/OfferButtons.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Animator;
class MapController;
class Template;

// The shop for money: under a header the first bundle, the others on request, and then the single products.
class StoreWindowConfigurator : public WindowViewConfigurator {
 public:
  static constexpr std::size_t STORE_ITEMS_INFO = 0, HEADER_NAME = 1, HEADER_BUNDLE = 2;
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  // In place of those that it shows.
  void ShowOffers(const AppStoreOffers& offers);
  void ShowAllBundlesButtons();

  Ref<SingleStoreItemPopUpButton> singleTemplate;
  Ref<SceneObject> singleShopItemsContent;
  Ref<BundleStoreItemPopUpButton> bundleTemplate;
  Ref<SceneObject> firstBundleShopItemsContent;
  Ref<SceneObject> bundleShopItemsContent;
  Ref<SceneObject> moreBundleButton;
  Ref<SceneObject> headerTransform;

 private:
  void ArrangeBundles();
  void LoadHeader(const std::string& name, const std::string& bundle);
  void PlaceHeader(const Template* header);

  bool showsAllBundles = false;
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

 private:
  void HandleOnPurchased(const std::string& productId);

  Ref<MapController> lockedMap;
};

}  // namespace qv
