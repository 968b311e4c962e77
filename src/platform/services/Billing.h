#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/services/Counterpart.h"

namespace qv {

class ClassDescription;
class Files;
class Reading;

// The app store of this machine, which takes play money only. Its shelves stand in content/billing.json. What
// was bought is written to the player's folder before anybody hears of it, and stays owned, across restarts,
// until it is consumed.
class Billing : public Counterpart {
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
    std::string orderId;  // no two purchases have the same
    std::string productId;
    std::string developerPayload;  // whatever the buyer sent along
    bool isConsumed = false;

    // What proves it to others.
    std::string SignedData() const;
    std::string Signature() const;
  };

  explicit Billing(World& world);

  // What content/billing.json puts on the shelves. Nothing is sold that is not understood to the last word.
  static std::vector<Product> ProductsInContent();

  // It serves whoever names a key.
  void Init(Owner* asker, const std::string& publicKey, Answer answer);

  // Those of them that are sold, in the order of asking.
  void RequestProducts(Owner* asker, std::vector<std::string> ids, Reply<std::vector<Product>> reply);
  void Purchase(Owner* asker, std::string productId, std::string developerPayload, Reply<Receipt> reply);
  // What is owned, the oldest first.
  void QueryInventory(Owner* asker, Reply<std::vector<Receipt>> reply);
  void Consume(std::string orderId);

  // All that was ever bought here, in the player's folder; nothing if that cannot be read now.
  static std::optional<std::vector<Receipt>> ReceiptsIn(const Files& files);

  // Once for each purchase, just before its buyer hears that it is paid.
  Event<const Receipt&> onPurchased;

  std::vector<Product> shelves;
  bool answersTwice = false;  // of purchases, as real stores sometimes do

 private:
  const Product* Find(std::string_view id) const;
};

}  // namespace qv
