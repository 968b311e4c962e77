#pragma once

#include <map>

#include "economy/promotions/PromotionsController.h"

namespace qv {

// Shows promotions in the hub's window: banners while a planet is being selected, and buttons over a map.
class HubPromotions : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  // Removes promotions that have ended or have been bought.
  void EachFrame() override;

  // AddPromotionBanners and AddPromotionButton skip promotions that are already shown.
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
