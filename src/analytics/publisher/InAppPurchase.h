#pragma once

#include <string>

#include "analytics/publisher/StoreKit.h"
#include "platform/describe/EnumNames.h"
#include "platform/describe/Json.h"

namespace qv {

class ReceiptVerifier;

// Which of the publisher's servers checks the receipts.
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

// The road to the native half that checks receipts. Where that is not installed, no answer ever comes.
class IAPAndroidBinder {
 public:
  // Only the first that finds the native half tells it anything.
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

// Has the publisher check a purchase. The answer comes later, as a text for the method "Receive" of the
// object that was named at the start; the caller keeps track of whose it is.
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
  // The answer's members; a null if it is no object.
  static Json VerificationResult(const std::string& nativeVerificationResponse);

  static void EnableDebugLogging(bool on) { IAPAndroidBinder::debugLogging() = on; }
  static std::string GetURLEnvironment();

 private:
  std::string urlEnvironment;
};

}  // namespace qv
