#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"
#include "platform/services/Billing.h"

namespace qv {

// A product as described by an app store.
struct ProductInfo {
  static void Describe(ClassDescription& is);

  std::string productId;
  std::string title;
  std::string price;
  std::string description;
  std::string currencyCode;
  std::string formattedPrice;
  std::string countryCode;
  bool isFree = false;  // a gift from the game itself, unknown to the app stores
};

// Interface to an app store. Each request is answered by an event, which may be raised immediately, later or
// never.
class IAppStoreManager : public Component {
 public:
  // Preference key for the id of the product whose purchase is pending.
  static constexpr const char* PENDING_PURCHASE_ID = "PENDING_PURCHASE_ID";

  virtual void RequestProducts(const std::vector<std::string>& productIds) = 0;
  virtual void PurchaseProduct(const std::string& productId) = 0;

  // The last two arguments are the success flag and the error message.
  using OnProductsRequestedDelegate = Event<const std::vector<ProductInfo>&, bool, const std::string&>;
  using OnTransactionFinishedDelegate = Event<const std::string&, bool, const std::string&>;
  OnProductsRequestedDelegate OnProductsRequested;
  OnTransactionFinishedDelegate OnTransactionFinished;

 protected:
  Billing& Service() const;
  static std::vector<ProductInfo> InfoOfProducts(const std::vector<Billing::Product>& products);
  // Returns the payload that identifies purchases made by this installation.
  std::string OwnPayload() const;

  // Grants a purchase exactly once, even if the store reports it several times or the game is killed. The
  // order is saved together with the granted items, and the receipt is consumed only when the save file and
  // its backup both contain the order. If saving fails or the product's contents are unknown, the receipt is
  // kept, and the next start tries again.
  void Deliver(const Billing::Receipt& receipt);
  // Calls Deliver for every receipt that has been paid for but not consumed.
  void DeliverOwned();
};

// Logs a line about payments if the log channel "LogPayments" is on.
void TracePayments(const std::string& line);

}  // namespace qv
