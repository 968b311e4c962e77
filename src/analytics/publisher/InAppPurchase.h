#pragma once

#include <string>

#include "analytics/publisher/StoreKit.h"
#include "platform/describe/EnumNames.h"
#include "platform/describe/Json.h"

namespace qv {

class ReceiptVerifier;

// Selects the publisher's server that validates receipts.
enum class IAPEnvironment {
  DEVELOPMENT,
  LOCAL,
  GAE_DIRECT_PROD,
  GAE_DIRECT_NP,
  GAE_DIRECT_INT,
  GAE_DIRECT_QA,
  GAE_EXTERNAL_PROD,
  GAE_DIRECT_PROD_NEXT,
  GAE_DIRECT_NP_NEXT,
  GAE_DIRECT_INT_NEXT,
  GAE_DIRECT_QA_NEXT,
  GAE_EXTERNAL_PROD_NEXT
};
const EnumNames& NamesOf(IAPEnvironment);

// Connects the game to the native plugin that validates receipts. If the plugin is not installed, there is
// never a response.
class IAPAndroidBinder {
 public:
  // Initialises the plugin if it is installed. Later calls have no effect once it has been found.
  static void Init(const std::string& gameObjectName);
  static void Init(const std::string& gameObjectName, IAPEnvironment environment);
  static void VerifyPurchase(const Json& purchaseData);

  static std::string GetStringFromDictionary(const Json& dictData);
  static void Log(const std::string& message);
  static bool& debugLogging() { return Known().isLogging; }

 private:
  static IAPAndroidBinder& Known();

  ReceiptVerifier* _iapPlugin = nullptr;
  bool isLogging = false;
};

// Validates purchases with the publisher. The response arrives later, as the argument of a call to the method
// "Receive" of the object named in Init. The caller has to keep track of which purchase it belongs to.
class InAppPurchase {
 public:
  static void Init(const std::string& gameObjectName);
  static void Init(const std::string& gameObjectName, IAPEnvironment environment);
  static void VerifyPurchase(const Json& purchaseData) { IAPAndroidBinder::VerifyPurchase(purchaseData); }
  static void VerifyPurchase(const std::string& receipt, const std::string& productID,
                             const std::string& transactionID,
                             const ReceiptVerificationCompletionHandler& completionHandler) {
    IAPiOSBinder::verifyPurchaseWithAction(receipt, productID, transactionID, GetURLEnvironment(),
                                           completionHandler);
  }
  // Parses the response. Returns null if it is not a JSON object.
  static Json VerificationResult(const std::string& nativeVerificationResponse);

  static void EnableDebugLogging(bool on) { IAPAndroidBinder::debugLogging() = on; }
  static std::string GetURLEnvironment();

 private:
  std::string urlEnvironment;
};

}  // namespace qv
