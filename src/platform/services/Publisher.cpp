#include "platform/services/Publisher.h"

#include <nlohmann/json.hpp>

#include "platform/describe/ParseJson.h"
#include "platform/services/Billing.h"

namespace qv {

void AnalyticsPlugin::Init(const std::string& appKey, const std::string& appSecret) {
  Written().Add({{"call", "init"}, {"hasKey", !appKey.empty()}, {"hasSecret", !appSecret.empty()}});
}

void AnalyticsPlugin::Call(const std::string& method, Json arguments) {
  Written().Add({{"call", method}, {"arguments", std::move(arguments)}});
}

void ReceiptVerifier::VerifyReceipt(std::string request) {
  const auto answer = [this, request](bool isReached) {
    const Json asked = ParseJsonOrNull(request);
    Json result = {{"code", isReached ? Judge(asked) : UNAVAILABLE}, {"environment", environment}};
    if (asked.contains("signature")) result["signature"] = asked["signature"];
    if (SceneObject* object = world.FindNamed(receiver))
      object->Call("Receive", {.text = ToJsonLine(result)});
  };
  Ask(
      &self, [] { return true; }, answer);
}

ReceiptVerifier::Code ReceiptVerifier::Judge(const Json& asked) const {
  if (!asked.contains("signed-data") || !asked.contains("signature")) return UNREADABLE;
  for (const Billing::Receipt& receipt : world.Get<Billing>().Receipts())
    if (asked["signed-data"] == receipt.SignedData())
      return asked["signature"] == receipt.Signature() ? VALID : FORGED;
  return UNKNOWN_ORDER;
}

}  // namespace qv
