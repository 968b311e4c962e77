/*
 * Passes product lists and transaction results from the current store to the PaymentsManager, and
 * drops the error message that comes with them.
 */
#include "economy/app_stores/AppStoreEventsListener.h"

#include "economy/payments/PaymentsManager.h"
#include "platform/describe/Describe.h"

namespace qv {

void AppStoreEventsListener::Describe(ClassDescription& is) { is.Named("AppStoreEventsListener"); }

void AppStoreEventsListener::Configure(IAppStoreManager& store, PaymentsManager& payments) {
  // End the old subscriptions before paymentsManager changes, so that an event of the previous
  // store can't reach the new manager.
  products.End();
  transactions.End();
  paymentsManager = payments;
  products = store.OnProductsRequested.Subscribe(this, [this](auto& list, bool success, auto&) {
    if (paymentsManager) paymentsManager->LoadProductsResponse(list, success);
  });
  transactions = store.OnTransactionFinished.Subscribe(this, [this](auto& id, bool success, auto&) {
    if (paymentsManager) paymentsManager->TransactionResponse(id, success);
  });
}

}  // namespace qv
