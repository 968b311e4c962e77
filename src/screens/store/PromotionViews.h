#pragma once

#include <vector>

#include "economy/promotions/PromotionsController.h"

namespace qv {

// Base class for anything that the view of a promotion does, such as counting down to its end.
class AbstractPromotionAction : public Component {
 public:
  // `promotion` may be null.
  virtual void InitComponent(const Promotion& promotion) = 0;
};

// Added to a banner or an interstitial. Passes the promotion on to its actions.
class PromotionConfigurator : public Component {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent(const Promotion& promotion = nullptr);

  std::vector<Ref<AbstractPromotionAction>> actions;
};

// Passes a promotion on to the actions of a map's button, of the store's header, or of a page that explains
// an offer.
class InfoConfigurator : public PromotionConfigurator {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
