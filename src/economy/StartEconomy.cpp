/*
 * Stores the controllers it finds in the root's object tree before it initialises the first one,
 * so that code triggered by an initialiser can already reach the others through the root. All the
 * components looked up here must exist in that tree, because each is used directly.
 */
#include "economy/StartEconomy.h"

#include "app/QVManager.h"
#include "economy/belongings/CurrencyController.h"
#include "economy/belongings/HealthController.h"
#include "economy/belongings/ItemController.h"
#include "economy/promotions/PromotionsController.h"
#include "economy/rewards/RewardController.h"

namespace qv {

void StartEconomy(QVManager& root) {
  root.rewardController = root.Object().FindInTree<RewardController>();
  root.itemController = root.Object().FindInTree<ItemController>();
  root.healthController = root.Object().FindInTree<HealthController>();
  root.currencyController = root.Object().FindInTree<CurrencyController>();
  root.promotionsController = root.Object().FindInTree<PromotionsController>();

  root.rewardController->InitComponent();
  root.itemController->InitComponent();
  root.healthController->InitComponent();
  root.currencyController->InitComponent();
  root.promotionsController->Initcomponent();
}

}  // namespace qv
