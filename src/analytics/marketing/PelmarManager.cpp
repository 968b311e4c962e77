/*
 * Starts the marketing service and sends it events within fixed limits. An Init method adjusts the
 * configuration, calls StartService and then sends the device's properties. A record passes
 * through LogRecord and GenericSendLogAction to the single instance, where LogAction checks the
 * name, flattens the payload into text pairs and hands them to the sdk. WhenCreated creates the
 * sdk, so it must run before the methods that start or configure the service. Refused events and
 * cut payloads are reported through Log, which prints only while DebugLogging is on.
 */
#include "analytics/marketing/PelmarManager.h"

#include <nlohmann/json.hpp>

#include "analytics/marketing/PelmarManagerUtils.h"
#include "core/log/Debug.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"
#include "platform/services/ContentServer.h"
#include "platform/storage/Codes.h"

namespace qv {

namespace {

// Compared with the lower-cased event name, so it must itself stay in lower case.
constexpr std::string_view RESERVED_PREFIX = "pelmar.";

// Returns the first match, or null if there is none. The pointer refers into texts, so use it
// before that list changes or goes away.
const std::string* TextUnder(const MarketingSdk::Texts& texts, std::string_view key) {
  const auto entry = std::ranges::find(texts, key, &MarketingSdk::Texts::value_type::first);
  return entry == texts.end() ? nullptr : &entry->second;
}

// Strings are taken as they are, because ToJsonLine would add quotation marks. Integers and arrays
// do go through ToJsonLine, so an array ends up as one text. Floating-point numbers are written
// with float precision.
std::string PlainTextOf(const Json& value) {
  if (value.is_string()) return value;
  if (value.is_boolean()) return ToText(value.get<bool>());
  return value.is_number_float() ? ToText(value.get<float>()) : ToJsonLine(value);
}

const char* AdvertisingKey() {
  using enum PelmarManagerUtils::Platform;
  const auto platform = PelmarManagerUtils::DevicePlatform();
  return platform == ANDROID ? "gida" : platform == IOS ? "idfa" : "";
}

}  // namespace

void PelmarManager::Describe(ClassDescription& is) { is.Named("PelmarManager"); }

void PelmarManager::WhenCreated() {
  // A later component leaves before it adds an sdk, so the first one keeps its running service and
  // its list of used names.
  if (instance) return Object().Destroy();
  instance = this;
  GetWorld().KeepAcrossScenes(Object());
  sdk = Object().Add<MarketingSdk>();
}

std::string PelmarManager::GetLibVersion() const {
  return Format("PelmarManager: {}, Pelmar SDK: 4.9.1", PELMAR_MANAGER_LIBVERSION);
}

void PelmarManager::Log(Text msg) {
  if (DebugLogging) Debug::Log("PelmarManager: " + msg);
}

// ---- Starting the service ----

void PelmarManager::InitWithAnalyticsKeySecret(int appId, Text apiKey) {
  // This is a reference to the sdk's own configuration, so the values take effect without being
  // written back. They must be set before StartService calls Init.
  MarketingSdk::Config& config = GetPelmarConfig();
  config.useHttpsForEventServer = config.useHttpsForContentServer = true;
  config.sendEventsIfBufferTooLarge = config.automaticSessionManagement = true;
  // A version set earlier, through a custom configuration or the overload with appVersion, is
  // kept.
  if (config.appVersion.empty()) config.appVersion = GameVersion();
  StartService(appId, apiKey);
  sdk->UserUpdate(DeviceProperties());
}

void PelmarManager::InitWithAnalyticsKeySecretAndConfig(int appId, Text apiKey,
                                                        MarketingSdk::Config customConfig) {
  // Must come first, because the next call changes the configuration in place. It overrides the
  // https, buffer and session flags of customConfig and fills in a missing version.
  GetPelmarConfig() = std::move(customConfig);
  InitWithAnalyticsKeySecret(appId, apiKey);
}

void PelmarManager::InitWithAnalyticsKeySecretAndUserId(int appId, Text apiKey, Text userId) {
  // The id has to be in the configuration before the start, since DeviceProperties reads it there
  // to add pelmar_user_id.
  RegisterPlayer(userId);
  InitWithAnalyticsKeySecret(appId, apiKey);
}

void PelmarManager::InitWithAnalyticsKeySecretAndUserIdAndAppVersion(int appId, Text apiKey, Text userId,
                                                                     Text appVersion) {
  GetPelmarConfig().appVersion = appVersion;
  InitWithAnalyticsKeySecretAndUserId(appId, apiKey, userId);
}

void PelmarManager::RegisterPlayer(Text playerId) {
  // Kept as passed, whereas the configuration gets the URL-encoded form.
  userId = playerId;
  RegisterPlayerCore(playerId);
}

void PelmarManager::RegisterPlayer(int appId, Text apiKey, Text playerId) {
  RegisterPlayer(playerId);
  StartService(appId, apiKey);
}

void PelmarManager::RegisterPlayerCore(Text playerId) { GetPelmarConfig().userId = UrlEncode(playerId); }

void PelmarManager::StartService(int appId, Text apiKey) {
  AnalyticsId = ToText(appId);
  AnalyticsKey = apiKey;
  Log("Init with appId " + AnalyticsId);
  sdk->Init(appId, AnalyticsKey);
  PelmarResourceManager = &sdk->ResourceManager();
}

MarketingSdk::Texts PelmarManager::DeviceProperties() const {
  MarketingSdk::Texts properties;
  // The local copy keeps the pointers from TextUnder usable throughout the loop.
  const MarketingSdk::Texts device = sdk->DeviceInfo();
  // device_name must stay first, because the front entry later serves as the salt for AESEncrypt.
  // A value the device does not supply is added as empty text, so the front entry exists in any
  // case.
  for (const char* key : {"device_name", "os", "device_dpi", "device_width", "device_height"}) {
    const std::string* value = TextUnder(device, Format("pelmar.{}", key));
    properties.emplace_back(key, value ? *value : "");
  }
  if (sdk->config.userId.empty())
    Log("### !!! unable to add userId to the userProps");
  else
    properties.emplace_back("pelmar_user_id", sdk->config.userId);
  properties.emplace_back("jailbroken.is_jailbroken", PelmarManagerUtils::GetIsJailBroken());
  properties.emplace_back("lat.is_lat", PelmarManagerUtils::GetIsLat());

  const auto add = [&](const char* key, const char* label, const std::string& value) {
    Log(label + value);
    properties.emplace_back(key, value);
  };
  if (PelmarManagerUtils::IsOvraInitialized())
    add("ovrau", "### Let's send Pelmar the ovrau: ", PelmarManagerUtils::GetOvrau());
  // AESEncrypt creates the secret key on first use, so this must precede GetRSAEncryptedKey, which
  // encrypts that key for "esk" and has nothing to work on before.
  add(AdvertisingKey(), "### encryptedAdvertiserId: ",
      PelmarManagerUtils::AESEncrypt(properties.front().second, PelmarManagerUtils::GetAdvertiserID()));
  add("esk", "### eskKey: ", PelmarManagerUtils::GetRSAEncryptedKey());
  return properties;
}

// ---- Purchases and currencies ----

void PelmarManager::LogPelmarPurchase(Text itemId, int cost, int quantity, Text currency) {
  sdk->Purchase(itemId, currency, cost, quantity);
}

void PelmarManager::LogPelmarPurchase(Text itemId, int cost, Text currency) {
  LogPelmarPurchase(itemId, cost, 1, currency);
}

void PelmarManager::LogPelmarCurrencyGiven(Text givenCurrency, double givenAmount) {
  sdk->CurrencyGiven(givenCurrency, givenAmount);
}

void PelmarManager::LogPelmarGoogleIAPAction(Text productId, double localCost, Text localCurrency,
                                             Text receipt, Text receiptSignature,
                                             const MarketingSdk::Texts* rewards) {
  sdk->IapGooglePlay(productId, localCost, localCurrency, rewards, receipt, receiptSignature);
}

// ---- Named events ----

void PelmarManager::LogRecord(const char* label, const IAnalytics& record) {
  // ToString runs even while DebugLogging is off, so a record is serialized here and again for
  // sending. A duplicate custom key therefore throws at this point, before anything is sent.
  Log(Format("Logging {}: {}", label, record.ToString()));
  GenericSendLogAction(record);
}

void PelmarManager::GenericSendLogAction(const IAnalytics& record) {
  // Being static, this needs the registered instance. Without one the record is dropped silently.
  if (instance) instance->LogAction(record.GetPelmarEvent(), record.Serialize());
}

// Null JSON makes the overload below send the event without any payload.
void PelmarManager::LogAction(Text eventName) { LogAction(eventName, Json()); }

void PelmarManager::LogAction(Text eventName, const Json& payload) {
  // The check ignores case, so "Pelmar.Start" is refused too.
  if (ToLower(eventName).starts_with(RESERVED_PREFIX))
    return RaiseAlert(
        Format("Event name {0} cannot be used because 'pelmar.' is a reserved prefix.", eventName));
  // Names already sent stay usable at the limit. The 1000th distinct name passes, as 999 are
  // stored by then, and the 1001st is refused.
  if (!EventsSent.contains(eventName) && EventsSent.size() >= PELMAR_MAX_EVENT_NAMES)
    return RaiseAlert(
        Format("There is a limit of {0} unique event namse that can be sent to Pelmar. Not tracking {1}",
               PELMAR_MAX_EVENT_NAMES, eventName));
  // Returning before the insert below means that an event dropped here does not use up a name.
  if (!sdk || !sdk->IsInitialized()) return;

  MarketingSdk::Texts flat;
  // Null is wrapped as well, but FlattenPayload skips it, and the next line then passes a null
  // pointer instead of the empty list.
  FlattenPayload(flat, payload.is_object() ? payload : Json{{eventName, payload}});
  sdk->NamedEvent(eventName, payload.is_null() ? nullptr : &flat);
  EventsSent.insert(eventName);
}

void PelmarManager::FlattenPayload(MarketingSdk::Texts& target, const Json& source, Text prefix) {
  for (const auto& [name, value] : source.items()) {
    // Nested calls share target, so the limit covers all levels together. When a nested call stops
    // here, the loops above it stop at their next entry.
    if (target.size() >= PELMAR_MAX_PAYLOAD)
      return RaiseAlert(
          Format("Cannot have more than {0} keys in an event payload. Ignoring rest.", PELMAR_MAX_PAYLOAD));
    // An object "a" that holds "b" gives the key "a|b". A plain entry named "a|b" gives the same
    // one, hence the search for an earlier pair below.
    const std::string key = prefix.empty() ? name : prefix + "|" + name;
    if (value.is_object())
      FlattenPayload(target, value, key);
    else if (!value.is_null() && !TextUnder(target, key))
      target.emplace_back(key, PlainTextOf(value));
  }
}

// Unlike FlattenPayload, this stays on the top level, so a nested object becomes one text, and no
// limit applies. Quotation marks inside a value are removed too, not just the outer pair.
MarketingSdk::Texts PelmarManager::CreatePelmarPayload(const Json& details) {
  MarketingSdk::Texts payload;
  for (const auto& [key, value] : details.items())
    std::erase(payload.emplace_back(key, ToJsonLine(value)).second, '"');
  return payload;
}

}  // namespace qv
