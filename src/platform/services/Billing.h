#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/services/SimulatedService.h"

namespace qv {

class ClassDescription;
class Files;
class Reading;

// Simulates an app store on this machine, which only accepts play money. Its products are in
// content/billing.json. A purchase is written to the player's folder before it is reported. It stays owned,
// even across restarts, until it is consumed.
class Billing : public SimulatedService {
 public:
  struct Product {
    static void Describe(ClassDescription& is);
    void CheckPrice(Reading& reading);

    std::string id;
    std::string title;
    std::string description;
    std::string price;
    std::string formattedPrice;
    std::string currencyCode;
    std::string countryCode;
  };

  struct Receipt {
    std::string orderId;  // unique for each purchase
    std::string productId;
    std::string developerPayload;  // whatever the buyer passed to Purchase
    bool isConsumed = false;

    // The proof of purchase for other services.
    std::string SignedData() const;
    std::string Signature() const;
  };

  explicit Billing(World& world);

  // Returns the products from content/billing.json, except for those that have an error.
  static std::vector<Product> ProductsInContent();

  // Succeeds if a key is given.
  void Init(Owner* caller, const std::string& publicKey, Answer answer);

  // Replies with the products that have these IDs, in the same order. Unknown IDs are left out.
  void RequestProducts(Owner* caller, std::vector<std::string> ids, Reply<std::vector<Product>> reply);
  void Purchase(Owner* caller, std::string productId, std::string developerPayload, Reply<Receipt> reply);
  // Replies with the purchases that haven't been consumed, the oldest first.
  void QueryInventory(Owner* caller, Reply<std::vector<Receipt>> reply);
  void Consume(std::string orderId);

  // Returns all purchases ever made, from the player's folder, or nothing if they can't be read at the
  // moment.
  static std::optional<std::vector<Receipt>> ReceiptsIn(const Files& files);

  // Raised once for each successful purchase, just before the buyer gets the reply. Not raised if the buyer
  // no longer exists by then.
  Event<const Receipt&> onPurchased;

  std::vector<Product> products;
  bool answersTwice = false;  // replies twice to each purchase, as real stores sometimes do

 private:
  const Product* Find(std::string_view id) const;
};

}  // namespace qv
