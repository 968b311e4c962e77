#pragma once

#include "platform/object/Component.h"

namespace qv {

class IAppStoreManager;
class PaymentsManager;

// Passes the answers of an app store on to the payments.
class AppStoreEventsListener : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The store that it listened to before is no longer heard.
  void Configure(IAppStoreManager& store, PaymentsManager& payments);

 private:
  Ref<PaymentsManager> paymentsManager;
  Subscription products;
  Subscription transactions;
};

}  // namespace qv
