#pragma once

#include <vector>

#include "economy/promotions/PromotionsController.h"

namespace qv {

// One thing that a promotion's view does with its promotion, such as counting down to its end.
class AbstractPromotionAction : public Component {
 public:
  // The promotion may be null.
  virtual void InitComponent(const Promotion& promotion) = 0;
};

// Stands on a banner or an interstitial, and hands the promotion to its actions.
class PromotionConfigurator : public Component {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent(const Promotion& promotion = nullptr);

  std::vector<Ref<AbstractPromotionAction>> actions;
};

// The same on a map's button, the store's header, or a page that explains an offer.
class InfoConfigurator : public PromotionConfigurator {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
