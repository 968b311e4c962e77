/*
 * Writes analytics calls to a journal, and compares receipts with the ones that Billing has
 * stored. A receipt request is parsed on the game thread, judged on the worker thread and answered
 * on the game thread again. The object that receives the reply is looked up by name only then, and
 * if there is none, the result is dropped.
 */
#include "platform/services/Publisher.h"

#include <nlohmann/json.hpp>

#include "platform/describe/ParseJson.h"
#include "platform/services/Billing.h"
#include "platform/storage/Files.h"

namespace qv {

namespace {

// Checks a receipt against the player's purchases. Returns nothing if these can't be read at the moment.
std::optional<ReceiptVerifier::Code> Judge(const Json& asked, const Files& files) {
  // contains() is also false for JSON that isn't an object, so a null from the parser ends here
  // too.
  if (!asked.contains("signed-data") || !asked.contains("signature")) return ReceiptVerifier::UNREADABLE;
  const auto receipts = Billing::ReceiptsIn(files);
  if (!receipts) return std::nullopt;
  for (const Billing::Receipt& receipt : *receipts)
    if (asked["signed-data"] == receipt.SignedData())
      return asked["signature"] == receipt.Signature() ? ReceiptVerifier::VALID : ReceiptVerifier::FORGED;
  return ReceiptVerifier::UNKNOWN_ORDER;
}

}  // namespace

void AnalyticsPlugin::Init(const std::string& appKey, const std::string& appSecret) {
  Written().Add({{"call", "init"}, {"hasKey", !appKey.empty()}, {"hasSecret", !appSecret.empty()}});
}

void AnalyticsPlugin::Call(const std::string& method, Json arguments) {
  Written().Add({{"call", method}, {"arguments", std::move(arguments)}});
}

void ReceiptVerifier::VerifyReceipt(std::string request) {
  const Json asked = ParseJsonOrNull(request);
  // Captures copies of the request and the folder, because this runs on another thread.
  const auto judge = [asked, files = Files::Data()] { return Judge(asked, files); };
  AskFor<Code>(&self, judge, [=, this](std::optional<Code> code) {
    // The code is missing if the purchases couldn't be read, or if the conduct is FAILS or
    // LOSES_REPLY.
    Json result = {{"code", code.value_or(UNAVAILABLE)}, {"environment", environment}};
    if (asked.contains("signature")) result["signature"] = asked["signature"];
    if (SceneObject* object = world.FindNamed(receiver))
      object->Call("Receive", {.text = ToJsonLine(result)});
  });
}

}  // namespace qv
