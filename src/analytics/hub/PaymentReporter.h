#pragma once

#include <deque>

#include "analytics/hub/AnalyticsWrapperController.h"
#include "platform/services/Billing.h"

namespace qv {

// Reports purchases made with real money once the publisher has validated the receipt. Receipts are validated
// one at a time. The player gets the purchased items regardless of the result.
class PaymentReporter : public Reporter {
 public:
  static constexpr float VALIDATION_TIMEOUT = 30;
  static constexpr int NO_ANSWER = -1;

  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void HandlePurchaseSuccessfulEvent_Android(const Billing::Receipt& purchase);
  // These methods report purchases from stores whose receipts are not validated.
  void HandlePurchaseSuccessfulEvent_Amazon(const std::string& productId) {
    SendIAPPurchase(productId, 1, "");
  }
  void HandlePurchaseSuccessfulEvent_GlentEditor(const std::string& paymentId) {
    SendIAPPurchase(paymentId, 1, "");
  }

  // Handles the publisher's response. Does nothing if no validation is in progress.
  void Receive(const std::string& response);

  // Parses a price in any locale's format. Returns 0 if the string contains no number.
  static double GetFormatPriceToDoublePrice(std::string_view price);

 private:
  void VerifyPurchase();
  Routine HandleTimeout();
  void Settle(int code);
  void SendIAPPurchase(const std::string& productId, int quantity, const std::string& base64Receipt);
  void SendIAPReceiptValidation(bool success, const std::string& productId, const std::string& receiptId,
                                int errorCode);

  std::deque<Billing::Receipt> pendingValidations;
  bool verifying = false;  // the first pending validation is in progress
  RoutineRef timeOut;
};

}  // namespace qv
