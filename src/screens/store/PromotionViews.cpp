/*
 * Hands a promotion, which may be null, to the actions listed on a view, in the order of the list,
 * so every entry has to be set.
 */
#include "screens/store/PromotionViews.h"

#include "platform/describe/Describe.h"

namespace qv {

void PromotionConfigurator::Describe(ClassDescription& is) {
  is.Named("PromotionConfigurator");
  is.Field("actions", &PromotionConfigurator::actions);
}

void PromotionConfigurator::InitComponent(const Promotion& promotion) {
  for (const Ref<AbstractPromotionAction>& action : actions) action->InitComponent(promotion);
}

void InfoConfigurator::Describe(ClassDescription& is) {
  is.Extends<PromotionConfigurator>();
  is.Named("InfoConfigurator");
}

}  // namespace qv
