#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"
#include "platform/services/Billing.h"

namespace qv {

// One product as an app store tells of it.
struct ProductInfo {
  static void Describe(ClassDescription& is);

  std::string productId;
  std::string title;
  std::string price;
  std::string description;
  std::string currencyCode;
  std::string formattedPrice;
  std::string countryCode;
  bool isFree = false;  // a gift of the game's own, which no store knows
};

// The way to one app store. What is asked of it is answered by an event: at once, later, or never.
class IAppStoreManager : public Component {
 public:
  // The preference that names the product which a store was asked for and has not yet settled.
  static constexpr const char* PENDING_PURCHASE_ID = "PENDING_PURCHASE_ID";

  virtual void RequestProducts(const std::vector<std::string>& productIds) = 0;
  virtual void PurchaseProduct(const std::string& productId) = 0;

  // Each with whether it succeeded, and if not, why.
  using OnProductsRequestedDelegate = Event<const std::vector<ProductInfo>&, bool, const std::string&>;
  using OnTransactionFinishedDelegate = Event<const std::string&, bool, const std::string&>;
  OnProductsRequestedDelegate OnProductsRequested;
  OnTransactionFinishedDelegate OnTransactionFinished;

 protected:
  Billing& Service() const;
  static std::vector<ProductInfo> InfoOfProducts(const std::vector<Billing::Product>& products);
  // What marks a purchase as made by this installation.
  std::string OwnPayload() const;

  // Reports a purchase as a success, once, however often the store tells of it and whenever the game is
  // killed: its order is saved together with what is granted, and it is consumed only when both saves on the
  // disk have it. A receipt that could not be saved, or whose goods nobody knows, stays owned and is looked
  // at again at the next start.
  void Deliver(const Billing::Receipt& receipt);
  // Does so for all that was paid for and is still owned.
  void DeliverOwned();
};

// A line about payments, if their channel of the log is on.
void TracePayments(const std::string& line);

}  // namespace qv
