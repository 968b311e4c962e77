/*
 * Gives callers a product type, handler types and static entry points with complete signatures,
 * while each entry point has an empty body, so control returns to the caller at once and no state
 * changes.
 */
#pragma once

// Stubs for the receipt validation of a store that is not available on this platform. They do nothing and
// never call a handler.

#include <cstdint>
#include <functional>
#include <set>
#include <string>
#include <vector>

namespace qv {

// A default-constructed product is fully defined: the two plain values have initialisers, and the
// strings and the vector start empty.
struct SKProduct {
  std::string localizedDescription;
  std::string localizedTitle;
  double price = 0;
  std::string productIdentifier;
  bool downloadable = false;
  std::vector<std::uint64_t> downloadContentLengths;
  std::string downloadContentVersion;
};

using ReceiptVerificationCompletionHandler = std::function<void(
    bool success, int code, std::string name, std::string message, std::string transactionID)>;
using ProductsRequestCompletionHandler = std::function<void(bool success, std::vector<SKProduct> products,
                                                            std::vector<std::string> invalidProducts)>;
using BuyProductCompletionHandler =
    std::function<void(bool success, std::string receiptData, std::string productID,
                       std::string transactionID, std::string errorDescription, std::string errorDetails)>;

struct IAPiOSBinder {
  // The handler is neither called nor stored, so a caller must not wait for it. A flag such as
  // "verification pending" that only the handler clears would stay set.
  static void verifyPurchaseWithAction(const std::string& /*receipt*/, const std::string& /*productID*/,
                                       const std::string& /*transactionID*/,
                                       const std::string& /*urlEnvironment*/,
                                       const ReceiptVerificationCompletionHandler&) {}
};

struct StoreKitWrapper {
  // Reports no failure either: an empty set of ids and a full one both end without a result.
  static void RequestProductsWithAction(const std::set<std::string>&,
                                        const ProductsRequestCompletionHandler&) {}
  static void UserBuysProductWithAction(const std::string& /*user*/, const std::string& /*productIdentifier*/,
                                        const BuyProductCompletionHandler&) {}
};

}  // namespace qv
