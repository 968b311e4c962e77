#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "platform/services/Counterpart.h"

namespace qv {

// The app store of this machine, which takes play money only. Its shelves stand in content/billing.json. What
// was bought is written to the player's folder before anybody hears of it, and stays owned, across restarts,
// until it is consumed.
class Billing : public Counterpart {
 public:
  struct Product {
    std::string id;
    std::string title;
    std::string description;
    std::string price;
    std::string formattedPrice;
    std::string currencyCode;
    std::string countryCode;
  };

  struct Receipt {
    std::string orderId;  // no two purchases have the same
    std::string productId;
    std::string developerPayload;  // whatever the buyer sent along
    bool isConsumed = false;

    // What proves it to others.
    std::string SignedData() const;
    std::string Signature() const;
  };

  // An answer that is missing is a failure.
  template <class Result>
  using Reply = std::function<void(std::optional<Result>)>;

  explicit Billing(World& world);

  // It serves whoever names a key.
  void Init(Owner* asker, const std::string& publicKey, Answer answer);

  // Those of them that are sold, in the order of asking.
  void RequestProducts(Owner* asker, std::vector<std::string> ids, Reply<std::vector<Product>> reply);
  void Purchase(Owner* asker, std::string productId, std::string developerPayload, Reply<Receipt> reply);
  // What is owned, the oldest first.
  void QueryInventory(Owner* asker, Reply<std::vector<Receipt>> reply);
  void Consume(std::string orderId);

  // All that was ever bought here.
  std::vector<Receipt> Receipts() const;

  // Once for each purchase, when it has been paid.
  Event<const Receipt&> onPurchased;

  std::vector<Product> shelves;
  bool answersTwice = false;  // of purchases, as real stores sometimes do

 private:
  template <class Result>
  void AskFor(Owner* asker, std::function<std::optional<Result>()> work, Reply<Result> reply);
  const Product* Find(std::string_view id) const;
  bool Keep(std::span<const Receipt> receipts) const;
};

}  // namespace qv
