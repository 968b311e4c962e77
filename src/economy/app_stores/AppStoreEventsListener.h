#pragma once

#include "platform/object/Component.h"

namespace qv {

class IAppStoreManager;
class PaymentsManager;

// Forwards the events of an app store to the PaymentsManager.
class AppStoreEventsListener : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Subscribes to the events of a store. Ends the subscriptions to the previous one.
  void Configure(IAppStoreManager& store, PaymentsManager& payments);

 private:
  Ref<PaymentsManager> paymentsManager;
  Subscription products;
  Subscription transactions;
};

}  // namespace qv
