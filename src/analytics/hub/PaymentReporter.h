#pragma once

#include <deque>

#include "analytics/hub/AnalyticsWrapperController.h"
#include "platform/services/Billing.h"

namespace qv {

// Reports what was bought for money, once the publisher has found its receipt good; one purchase at a time.
// What the player gets does not depend on it.
class PaymentReporter : public Reporter {
 public:
  static constexpr float ANSWER_SECONDS = 30;
  static constexpr int NO_ANSWER = -1;

  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void HandlePurchaseSuccessfulEvent_Android(const Billing::Receipt& purchase);
  // For stores whose receipts nobody checks.
  void HandlePurchaseSuccessfulEvent_Amazon(const std::string& productId) {
    SendIAPPurchase(productId, 1, "");
  }
  void HandlePurchaseSuccessfulEvent_GlentEditor(const std::string& paymentId) {
    SendIAPPurchase(paymentId, 1, "");
  }

  // The publisher's answer. One that is not awaited is ignored.
  void Receive(const std::string& response);

  // The number in a price as any country writes it; 0 if there is none.
  static double GetFormatPriceToDoublePrice(std::string_view price);

 private:
  void VerifyPurchase();
  Routine GiveUpWaiting();
  void Settle(int code);
  void SendIAPPurchase(const std::string& productId, int quantity, const std::string& base64Receipt);
  void SendIAPReceiptValidation(bool success, const std::string& productId, const std::string& receiptId,
                                int errorCode);

  std::deque<Billing::Receipt> pendingValidations;
  bool verifying = false;  // the first of them
  RoutineRef timeOut;
};

}  // namespace qv
