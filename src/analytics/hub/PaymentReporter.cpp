/*
 * Validates store receipts through InAppPurchase and reports the outcome to the analytics hub. A
 * purchase joins the back of pendingValidations; VerifyPurchase sends the front one and starts a
 * timeout. Either the response or the timeout leads through Receive to Settle, which removes the
 * receipt, sends its reports and starts the next validation. The front of the queue must stay in
 * place while verifying is set, because Receive and Settle take it as the receipt in question.
 * Prices arrive as display text and are turned into numbers for the reports.
 */
#include "analytics/hub/PaymentReporter.h"

#include <nlohmann/json.hpp>

#include "analytics/backends/AnalyticsManager.h"
#include "analytics/publisher/InAppPurchase.h"
#include "core/log/Debug.h"
#include "data/config/AnalyticsSettings.h"
#include "economy/payments/PaymentsManager.h"
#include "platform/base/ParseNumber.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

constexpr std::array VALID_CODES{0, 2010};

void TraceValidation(const std::string& line) {
  if (AnalyticsManager::IsLogged())
    Debug::Log("<color=yellow>[AnalyticsWrapperController] " + line + "</color>");
}

const ProductInfo* ProductOf(const std::string& productId) {
  const PaymentsManager* payments = PaymentsManager::Current();
  return payments && !productId.empty() ? payments->GetProductInfo(productId) : nullptr;
}

}  // namespace

void PaymentReporter::Describe(ClassDescription& is) {
  is.Extends<Reporter>();
  is.Named("PaymentReporter");
  is.Method("Receive", &PaymentReporter::Receive);
}

void PaymentReporter::WhenCreated() {
  InAppPurchase::Init(Object().name);
  GetWorld().Get<Billing>().onPurchased.Subscribe(this,
                                                  &PaymentReporter::HandlePurchaseSuccessfulEvent_Android);
}

// ---- Receipt validation ----

void PaymentReporter::HandlePurchaseSuccessfulEvent_Android(const Billing::Receipt& purchase) {
  TraceValidation("Add pending validation: " + purchase.productId);
  pendingValidations.push_back(purchase);
  VerifyPurchase();
}

void PaymentReporter::VerifyPurchase() {
  // A purchase that arrives during a validation just waits here, since Settle calls this method
  // again for the next in line.
  if (verifying || pendingValidations.empty()) return;
  // The flag and the timeout are set before the request, so that Receive would accept even an
  // answer that came during the call itself.
  verifying = true;
  const Billing::Receipt& purchase = pendingValidations.front();
  TraceValidation("Verify purchase: " + purchase.productId);
  timeOut = Start(HandleTimeout());
  InAppPurchase::VerifyPurchase({{"platform", "googlePlayV3"},
                                 {"appId", ServiceKey("verificationAppId")},
                                 {"signed-data", purchase.SignedData()},
                                 {"signature", purchase.Signature()}});
}

Routine PaymentReporter::HandleTimeout() {
  co_await RealSeconds(VALIDATION_TIMEOUT);
  // Drops the reference to this routine first. Otherwise Settle, reached through Receive, would
  // stop the very routine it is running in.
  timeOut = {};
  Receive("");
}

void PaymentReporter::Receive(const std::string& response) {
  TraceValidation("Receive response for validation: " + response);
  if (!verifying) return;
  const Json result = InAppPurchase::VerificationResult(response);
  // Ignore late responses to validations that have already timed out.
  if (result.contains("signature") && result["signature"] != pendingValidations.front().Signature()) return;
  if (!result.contains("code")) {
    LogError("[IAP] - VerifyPurchaseResponse: Null Response");
    return Settle(NO_ANSWER);
  }
  // The code may be a string or a number: "2010" and 2010 both end as 2010. Text that is not a
  // number becomes NO_ANSWER, which is not in VALID_CODES and so counts as invalid.
  const std::string code =
      result["code"].is_string() ? result["code"].get<std::string>() : ToJsonLine(result["code"]);
  TraceValidation("Received result. code = " + code);
  const int number = ParseNumber<int>(code).value_or(NO_ANSWER);
  if (!std::ranges::count(VALID_CODES, number)) LogError("[IAP] - VerifyPurchaseResponse: {0}", code);
  Settle(number);
}

void PaymentReporter::Settle(int code) {
  // Stopped first, or the old timeout could end the validation of the next receipt.
  timeOut.Stop();
  // Moved out before pop_front destroys the element, since the reports below still need it.
  // verifying must be false before the final call, or VerifyPurchase would return at once and the
  // queue would stall.
  const Billing::Receipt purchase = std::move(pendingValidations.front());
  pendingValidations.pop_front();
  verifying = false;
  const bool isValid = std::ranges::count(VALID_CODES, code) > 0;
  if (isValid) SendIAPPurchase(purchase.productId, 1, "");
  SendIAPReceiptValidation(isValid, purchase.productId, purchase.orderId, code);
  VerifyPurchase();
}

// ---- Reports ----

void PaymentReporter::SendIAPPurchase(const std::string& productId, int quantity,
                                      const std::string& base64Receipt) {
  const ProductInfo* product = ProductOf(productId);
  if (!hub->IsReady() || !product) return;
  const double price = GetFormatPriceToDoublePrice(product->price);
  hub->Send(Reports::PaymentAction{.playerID = player->GetPlayerId(),
                                   .map_ID = player->GetMapId(),
                                   .location_bought = player->lastScreenName,
                                   .tier = player->GetDifficulty(),
                                   .quantity = quantity,
                                   .productId = productId,
                                   .productName = product->title,
                                   .productPrice = price,
                                   .currency = product->currencyCode,
                                   .amount_paid = static_cast<float>(price),
                                   .isConsumable = true,
                                   .level = player->GetLastLevel(),
                                   .locale = product->countryCode,
                                   .base64Receipt = base64Receipt});
}

void PaymentReporter::SendIAPReceiptValidation(bool success, const std::string& productId,
                                               const std::string& receiptId, int errorCode) {
  if (!hub->IsReady() || productId.empty()) return;
  TraceValidation(
      Format("SendIAPReceiptValidation. sucess = {}. productId = {}. receiptId = {}. errorCode = {}", success,
             productId, receiptId, errorCode));
  // Only failures are sent as ReceiptValidation; Settle reports a success through SendIAPPurchase
  // instead.
  if (!success && ProductOf(productId))
    hub->Send(Reports::ReceiptValidation{player->GetPlayerId(), productId, receiptId, errorCode});
}

double PaymentReporter::GetFormatPriceToDoublePrice(std::string_view price) {
  constexpr std::string_view DIGITS = "0123456789";
  const std::size_t first = price.find_first_of(DIGITS);
  if (first == price.npos) return 0;
  // Cuts off the text around the digits, so that a dot in a currency abbreviation is not taken for
  // a separator: "Rs. 99" becomes "99".
  price = price.substr(first, price.find_last_of(DIGITS) + 1 - first);

  // The last separator is the decimal point, unless it can only be a thousands separator.
  std::size_t point = price.find_last_of(".,");
  if (point != price.npos) {
    // "1.234.567" repeats its mark, so it has no decimals and gives 1234567. "1,234" has a single
    // mark with three digits after it and gives 1234, but "0,999" starts with 0 and gives 0.999.
    // In "1,234.56" the dot occurs once and is not the only mark, which gives 1234.56.
    const bool isRepeated = price.find(price[point]) != point;
    const bool isOnlyMark = price.find_first_not_of(DIGITS) == point;
    if (isRepeated || (isOnlyMark && price.size() - point == 4 && price[0] != '0')) point = price.npos;
  }
  std::string plain;
  for (std::size_t i = 0; i < price.size(); ++i)
    if (i == point || DIGITS.find(price[i]) != DIGITS.npos) plain += i == point ? '.' : price[i];
  return ParseNumber<double>(plain).value_or(0);
}

}  // namespace qv
