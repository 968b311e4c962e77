#pragma once

#include <memory>
#include <optional>

#include "data/config/Promotions.h"
#include "platform/object/Component.h"

namespace qv {

class CustomAtlasShopLoader;
class Template;

// A promotion as it was last announced. Whoever shows one may keep it, also when a newer one takes its place.
using Promotion = std::shared_ptr<const PelmarPromotion>;

// What promotions show of one kind, such as banners: at most one template of each.
using PromotionContent = std::vector<std::pair<Promotion, const Template*>>;

// Knows the sales of the configuration and of the server. For some days one of them takes the place of the
// store's own offers, and each may show things of its own in the hub and on the maps.
class PromotionsController : public Component {
 public:
  using Name = const std::string&;
  // The template that carries a promotion's pictures for the store.
  static constexpr const char* CUSTOM_SHOP_ATLAS = "CustomShopAtlas";
  static void Describe(ClassDescription& is);

  // Begins with those of the configuration, and listens for the server's.
  void Initcomponent();
  // One that is known by its uid is replaced.
  void AddPromotions(const std::vector<PelmarPromotion>& added);

  // ---- Which one holds ----

  // Chooses the one in force: of those that run and have offers, that with the highest priority. One that is
  // in force already stays so while it is the lowest of them.
  bool CheckPromotions();
  bool HasPromotion() { return CheckPromotions(); }
  // As of the last check; null for none.
  Promotion CurrentPromotion() const { return currentPromotion; }

  // It has begun and not yet ended.
  static bool IsPromotionReady(const PelmarPromotion& promotion);
  // It is ready, the player has started the game often enough and not yet bought all that it praises; an
  // interstitial also waits for its turn.
  static bool CanShowPromotion(const PelmarPromotion& promotion, bool isInterstitial);

  // ---- What the store sells as of the last check; the answers are good until the next one ----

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

  // Promotions were added since the products were last asked for. Whoever asks the app store clears it.
  bool requestingProductList = false;
  // The pictures that promotions have brought for the store so far, and each as it arrives.
  const std::vector<const CustomAtlasShopLoader*>& StoreAtlases() const { return storeAtlases; }
  inline static Event<const CustomAtlasShopLoader&> OnStoreAtlasLoaded;

  // ---- What they show ----

  // Loads what is due in the hub, then opens its interstitials and hands over its banners.
  void RequestBrivoBayPromotions();
  // Loads what is due on the map, then hands over its buttons. Its interstitials wait to be launched.
  void RequestMapPromotions();
  void LaunchMapInterstitials();
  void LaunchMapButton() const { OnMapButtonsLaunched(map.others); }

  const PromotionContent& MapInterstitials() const { return map.interstitials; }
  const PromotionContent& MapButtons() const { return map.others; }
  int MapContentToLoad() const { return map.contentToLoad; }

  // The hub's window listens while it is the current one.
  inline static Event<const PromotionContent&> OnBannersLaunched;
  inline static Event<const PromotionContent&> OnMapButtonsLaunched;

 private:
  // One template that a promotion wants to show.
  struct Wish {
    Promotion promotion;
    std::string prefab;
    bool isInterstitial = false;
  };
  // What is shown in the hub, or on a map.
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

  Routine ShowInHub(std::vector<Wish> wishes);
  Routine ShowOnMap(std::vector<Wish> wishes);
  Routine LoadContent(Stage* stage, std::vector<Wish> wishes);

  std::vector<Promotion> promotions;  // the highest priority last
  bool hasHeardServer = false;
  Promotion currentPromotion;
  std::optional<StoreDeviceConfig> currentStoreDevice;

  std::vector<std::string> promotionsBundles;  // on their way, for the store's pictures
  std::vector<const CustomAtlasShopLoader*> storeAtlases;
  Stage hub;
  Stage map;
};

}  // namespace qv
