/*
 * Enters the component classes of the economy, such as currencies, payments, stores and
 * promotions, and one resource class into the class registries. It creates no objects itself.
 */
#include "economy/RegisterEconomy.h"

#include "economy/app_stores/AppStores.h"
#include "economy/belongings/CurrencyController.h"
#include "economy/belongings/HealthController.h"
#include "economy/belongings/InitialDataLoader.h"
#include "economy/belongings/ItemController.h"
#include "economy/payments/PaymentsManager.h"
#include "economy/payments/PaymentsPopUpsManager.h"
#include "economy/promotions/PromotionsController.h"
#include "economy/rewards/RewardController.h"
#include "economy/store/SoftLoseController.h"
#include "economy/store/VirtualPaymentsManager.h"
#include "platform/describe/ClassRegistry.h"

namespace qv {

void RegisterEconomy() {
  // Add is called on the result of the previous Add, so the list is a single chained statement.
  // The classes are template arguments, so their declarations must be included above.
  ClassRegistry<Component>::All()
      .Add<CurrencyController>()
      .Add<HealthController>()
      .Add<ItemController>()
      .Add<InitialDataLoader>()
      .Add<RewardController>()
      .Add<VirtualPaymentsManager>()
      .Add<PaymentsManager>()
      .Add<PaymentsPopUpsManager>()
      .Add<IAPComboStoreManager>()
      .Add<IAPAmazonStoreManager>()
      .Add<SimulateAppStoreManager>()
      .Add<SoftLoseController>()
      .Add<PromotionsController>();
  // Resources have a registry of their own, separate from that of the components.
  ClassRegistry<Resource>::All().Add<VirtualItemsDatabase>();
}

}  // namespace qv
