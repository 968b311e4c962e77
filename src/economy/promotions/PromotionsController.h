#pragma once

#include <memory>
#include <optional>

#include "data/config/Promotions.h"
#include "platform/object/Component.h"

namespace qv {

class CustomAtlasShopLoader;
class Template;

// A promotion as it was announced. The pointer remains valid when a newer announcement replaces the
// promotion.
using Promotion = std::shared_ptr<const PelmarPromotion>;

// The templates that promotions show in one place, for example as banners. Each promotion has at most one
// template per place.
using PromotionContent = std::vector<std::pair<Promotion, const Template*>>;

// Manages the promotions of the configuration and of the server. While a sale is active, its offers replace
// the store's regular ones. Promotions can also show banners, buttons and interstitials in the hub and on the
// maps.
class PromotionsController : public Component {
 public:
  using Name = const std::string&;
  // Name of the template that contains a promotion's pictures for the store.
  static constexpr const char* CUSTOM_SHOP_ATLAS = "CustomShopAtlas";
  static void Describe(ClassDescription& is);

  // Adds the promotions of the configuration, and subscribes to those of the server.
  void Initcomponent();
  // Adds promotions. Those with a known uid replace the existing ones.
  void AddPromotions(const std::vector<PelmarPromotion>& added);

  // ---- The active promotion ----

  // Selects the active promotion: of all running promotions with offers, the one with the highest priority.
  // However, if the current promotion has the lowest priority of them, it remains active. Returns whether a
  // promotion is active.
  bool CheckPromotions();
  bool HasPromotion() { return CheckPromotions(); }
  // Returns the promotion selected by the last check, or null.
  Promotion CurrentPromotion() const { return currentPromotion; }

  // Returns whether the promotion has started and not yet ended.
  static bool IsPromotionReady(const PelmarPromotion& promotion);
  // Returns whether the promotion is running, the player has started the game often enough, and has not yet
  // bought all the bundles that it advertises. An interstitial must also wait some hours between two
  // showings.
  static bool CanShowPromotion(const PelmarPromotion& promotion, bool isInterstitial);

  // ---- The store's offers as of the last check; results are valid until the next check ----

  const StoreDeviceConfig& Offers() const;
  bool IsFree(Name id) const { return Offers().IsFree(id); }
  const AppStorePaymentConfig* GetAppPaymentConfig(Name id) const { return Offers().GetPaymentConfig(id); }
  auto GetAppPaymentsConfigFromPopUp(Name popupId) const {
    return Offers().GetAppPaymentsConfigFromPopUp(popupId);
  }
  auto GetAllAppStorePaymentIds() const { return Offers().GetAllAppStorePaymentIds(); }
  auto GetVirtualPaymentItemsFromStorePayment(Name id) const {
    return Offers().GetVirtualPaymentItemsFromStorePayment(id);
  }
  auto GetVirtualPaymentsConfigFromPopUp(Name popupId) const {
    return Offers().GetVirtualPaymentsConfigFromPopUp(popupId);
  }
  const PaymentPopUpConfig* GetVirtualPaymentPopUpConfig(Name popupId) const {
    return Offers().GetVirtualPaymentPopUpConfig(popupId);
  }
  const VirtualPaymentConfig* GetVirtualPaymentConfig(Name id) const {
    return Offers().GetVirtualPaymentConfig(id);
  }

  // Set when promotions have been added. PaymentsManager then requests the products again and resets it.
  bool requestingProductList = false;
  // Returns all sprite sets that promotions have loaded for the store so far. OnStoreAtlasLoaded is raised
  // for each new one.
  const std::vector<const CustomAtlasShopLoader*>& StoreAtlases() const { return storeAtlases; }
  inline static Event<const CustomAtlasShopLoader&> OnStoreAtlasLoaded;

  // ---- Promotions in the hub and on the maps ----

  // Loads the hub's promotions, then opens the interstitials and raises OnBannersLaunched.
  void RequestBrivoBayPromotions();
  // Loads the map's promotions, then raises OnMapButtonsLaunched. Interstitials open when
  // LaunchMapInterstitials is called.
  void RequestMapPromotions();
  void LaunchMapInterstitials();
  void LaunchMapButton() const { OnMapButtonsLaunched(map.others); }

  const PromotionContent& MapInterstitials() const { return map.interstitials; }
  const PromotionContent& MapButtons() const { return map.others; }
  int MapContentToLoad() const { return map.contentToLoad; }

  // HubPromotions, a part of the hub's window, listens to these events and shows the content.
  inline static Event<const PromotionContent&> OnBannersLaunched;
  inline static Event<const PromotionContent&> OnMapButtonsLaunched;

 private:
  // A promotion's request to show a template.
  struct Request {
    Promotion promotion;
    std::string prefab;
    bool isInterstitial = false;
  };
  // The promotional content of the hub or of a map.
  struct Stage {
    PromotionContent interstitials;
    PromotionContent others;
    int contentToLoad = 0;
    RoutineRef loading;
  };

  void HandleOnPromotionsLoaded(const std::vector<PelmarPromotion>& announced);
  void FetchStoreAtlas(const std::string& bundle);
  void HandleOnAssetBundleDownloaded(const std::string& bundle);
  void AddStoreAtlas(const Template* carrier);

  Routine ShowInHub(std::vector<Request> requests);
  Routine ShowOnMap(std::vector<Request> requests);
  Routine LoadContent(Stage* stage, std::vector<Request> requests);

  std::vector<Promotion> promotions;  // sorted by ascending priority
  bool hasServerAnnounced = false;
  Promotion currentPromotion;
  std::optional<StoreDeviceConfig> currentStoreDevice;

  std::vector<std::string> promotionsBundles;  // bundles being downloaded for their store pictures
  std::vector<const CustomAtlasShopLoader*> storeAtlases;
  Stage hub;
  Stage map;
};

}  // namespace qv
