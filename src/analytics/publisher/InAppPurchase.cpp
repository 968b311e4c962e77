#include "analytics/publisher/InAppPurchase.h"

#include <nlohmann/json.hpp>

#include "analytics/OfThisRun.h"
#include "core/files/JsonText.h"
#include "core/log/Debug.h"
#include "platform/services/Publisher.h"

namespace qv {

const EnumNames& NamesOf(IAPEnvironment) {
  static const EnumNames names{"DEVELOPMENT",        "LOCAL",
                               "GAE_DIRECT_PROD",    "GAE_DIRECT_NP",
                               "GAE_DIRECT_INT",     "GAE_DIRECT_QA",
                               "GAE_EXTERNAL_PROD",  "GAE_DIRECT_PROD_NEXT",
                               "GAE_DIRECT_NP_NEXT", "GAE_DIRECT_INT_NEXT",
                               "GAE_DIRECT_QA_NEXT", "GAE_EXTERNAL_PROD_NEXT"};
  return names;
}

// ---- Native plugin ----

IAPAndroidBinder& IAPAndroidBinder::Known() { return OfThisRun<IAPAndroidBinder>(); }

void IAPAndroidBinder::Init(const std::string& gameObjectName) {
  Log("using default Init method, it defaults to using the production environment");
  Init(gameObjectName, IAPEnvironment::GAE_EXTERNAL_PROD);
}

void IAPAndroidBinder::Init(const std::string& gameObjectName, IAPEnvironment environment) {
  ReceiptVerifier& plugin = World::Current().Get<ReceiptVerifier>();
  if (!plugin.isInstalled) {
    Log("IAPPlugin is null");
  } else if (!std::exchange(Known()._iapPlugin, &plugin)) {
    plugin.Init(gameObjectName);
    Log("## using environment: " + NameOf(environment));
    plugin.SetEnvironment(NameOf(environment));
  }
  debugLogging() = false;
}

void IAPAndroidBinder::VerifyPurchase(const Json& purchaseData) {
  if (ReceiptVerifier* plugin = Known()._iapPlugin)
    plugin->VerifyReceipt(GetStringFromDictionary(purchaseData));
}

std::string IAPAndroidBinder::GetStringFromDictionary(const Json& dictData) {
  const std::string text = dictData.is_null() ? "" : JsonGenerator::Generate(dictData);
  Log("jsonStr -> " + text);
  return text;
}

void IAPAndroidBinder::Log(const std::string& message) {
  if (debugLogging()) Debug::Log(message);
}

// ---- Public interface ----

void InAppPurchase::Init(const std::string& gameObjectName) {
  OfThisRun<InAppPurchase>().urlEnvironment = NameOf(IAPEnvironment::GAE_EXTERNAL_PROD);
  IAPAndroidBinder::Init(gameObjectName);
}

void InAppPurchase::Init(const std::string& gameObjectName, IAPEnvironment environment) {
  OfThisRun<InAppPurchase>().urlEnvironment = NameOf(environment);
  Debug::Log("### Init environment: " + NameOf(environment));
  IAPAndroidBinder::Init(gameObjectName, environment);
}

std::string InAppPurchase::GetURLEnvironment() { return OfThisRun<InAppPurchase>().urlEnvironment; }

Json InAppPurchase::VerificationResult(const std::string& nativeVerificationResponse) {
  try {
    Json result = JsonParser::Parse(nativeVerificationResponse);
    return result.is_object() ? result : Json();
  } catch (const JsonDeserializationException& error) {
    Debug::Log(Format("JSON deserialization exception thrown: {}", error.what()));
    return {};
  }
}

}  // namespace qv
