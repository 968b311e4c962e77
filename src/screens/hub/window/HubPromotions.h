#pragma once

#include <map>

#include "economy/promotions/PromotionsController.h"

namespace qv {

// Where sales show themselves in the hub's window: banners at the table, buttons over a map.
class HubPromotions : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  // What has ended, or was bought, is praised no longer.
  void EachFrame() override;

  // A promotion that is shown already is passed over.
  void AddPromotionBanners(const PromotionContent& content);
  void AddPromotionButton(const PromotionContent& content);

  void RemovePromotionBanner(const Promotion& promotion) { Remove(promotion, promotionsBannerGo); }
  void RemoveAllPromotionsBanner() { RemoveAll(promotionsBannerGo); }
  void RemoveAllPromotionsButton() { RemoveAll(promotionsButtonGo); }

  Ref<SceneObject> bannerTransform;
  Ref<SceneObject> promotionButtonTransform;

 private:
  using Shown = std::map<Promotion, Ref<SceneObject>>;

  template <class Configurator>
  void Add(const PromotionContent& content, SceneObject& parent, Shown& shown);
  static Promotion FindEnded(const Shown& shown);
  static void Remove(const Promotion& promotion, Shown& shown);
  static void RemoveAll(Shown& shown);

  Shown promotionsBannerGo;
  Shown promotionsButtonGo;
};

}  // namespace qv
