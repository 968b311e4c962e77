/*
 * Records calls to a marketing library as lines in a journal, and answers questions about the
 * device and the install referrer from this machine. Fill in config before Init, which writes its
 * values into the journal. The recording methods each build one JSON object and pass it to Note,
 * which lets it through only after Init. Attribution goes through Ask instead, so its result comes
 * in a later frame.
 */
#include "platform/services/Marketing.h"

#include <nlohmann/json.hpp>

#include "platform/describe/Describe.h"
#include "platform/screen/Screen.h"
#include "platform/services/ContentServer.h"
#include "platform/services/RemoteResources.h"
#include "platform/services/ServiceSettings.h"
#include "platform/system/Device.h"

namespace qv {

namespace {

// Keeps a missing payload apart from an empty one: a null pointer gives JSON null, and a list
// without entries gives {}. If a key occurs twice, the last value wins.
Json ObjectOf(const MarketingSdk::Texts* texts) {
  if (!texts) return nullptr;
  Json object = Json::object();
  for (const auto& [key, value] : *texts) object[key] = value;
  return object;
}

}  // namespace

void MarketingSdk::Describe(ClassDescription& is) { is.Named("MarketingSdk"); }

void MarketingSdk::Config::Describe(ClassDescription& is) {
  is.Field("userId", &Config::userId);
  is.Field("appVersion", &Config::appVersion);
  is.Field("useHttpsForEventServer", &Config::useHttpsForEventServer);
  is.Field("useHttpsForContentServer", &Config::useHttpsForContentServer);
  is.Field("sendEventsIfBufferTooLarge", &Config::sendEventsIfBufferTooLarge);
  is.Field("automaticSessionManagement", &Config::automaticSessionManagement);
}

void MarketingSdk::Init(int appId, const std::string& apiKey) {
  // Has to be set before the call to Note, which would otherwise reject this very line.
  isInitialized = true;
  Note({{"call", "init"},
        {"appId", appId},
        {"hasKey", !apiKey.empty()},
        {"user", UserId()},
        {"appVersion", config.appVersion.empty() ? GameVersion() : config.appVersion},
        {"secureEvents", config.useHttpsForEventServer},
        {"secureContent", config.useHttpsForContentServer},
        {"sendsWhenFull", config.sendEventsIfBufferTooLarge},
        {"managesSessions", config.automaticSessionManagement}});
}

// Without a configured ID, this is the same value that AdvertisingIdentity::Gida returns.
std::string MarketingSdk::UserId() const {
  return config.userId.empty() ? GetWorld().Get<Device>().Id() : config.userId;
}

MarketingSdk::Texts MarketingSdk::DeviceInfo() const {
  constexpr float DESKTOP_DPI = 96;
  const Screen& screen = Screen::Main();
  // The density is scaled up from 96 dots per inch at one pixel per point, so 2 pixels per point
  // are reported as 192.
  return {{"pelmar.device_name", "Desktop"},
          {"pelmar.os", PLATFORM_NAME},
          {"pelmar.device_dpi", ToText(DESKTOP_DPI * screen.PixelsPerPoint())},
          {"pelmar.device_width", ToText(screen.Size().x)},
          {"pelmar.device_height", ToText(screen.Size().y)}};
}

RemoteResources& MarketingSdk::ResourceManager() const { return GetWorld().Get<RemoteResources>(); }

void MarketingSdk::NamedEvent(const std::string& name, const Texts* payload) {
  Note({{"call", "event"}, {"name", name}, {"payload", ObjectOf(payload)}});
}

void MarketingSdk::UserUpdate(const Texts& attributes) {
  Note({{"call", "user"}, {"payload", ObjectOf(&attributes)}});
}

void MarketingSdk::Purchase(const std::string& item, const std::string& currency, int cost, int quantity) {
  Note(
      {{"call", "purchase"}, {"item", item}, {"currency", currency}, {"cost", cost}, {"quantity", quantity}});
}

void MarketingSdk::CurrencyGiven(const std::string& currency, double amount) {
  Note({{"call", "currency_given"}, {"currency", currency}, {"amount", amount}});
}

void MarketingSdk::Iap(int quantity, const std::string& productId, double price,
                       const std::string& currency) {
  Note({{"call", "iap"},
        {"quantity", quantity},
        {"product", productId},
        {"price", price},
        {"currency", currency}});
}

void MarketingSdk::IapGooglePlay(const std::string& productId, double price, const std::string& currency,
                                 const Texts* rewards, const std::string& receipt,
                                 const std::string& signature) {
  Note({{"call", "iap_with_receipt"},
        {"product", productId},
        {"price", price},
        {"currency", currency},
        {"rewards", ObjectOf(rewards)},
        {"receipt", receipt},
        {"signature", signature}});
}

// Before Init the line is dropped. The error is logged at every level except DISABLED, the only
// one above FAILURE.
void MarketingSdk::Note(Json line) const {
  if (isInitialized)
    Written().Add(std::move(line));
  else if (logLevel <= LogLevel::FAILURE)
    LogError("The marketing service was called before it was initialised");
}

void Attribution::SetCallback(Owner* listener, std::function<void(const std::string&)> callback) {
  // Ending the old subscription first makes sure that only the newest listener hears the result.
  subscription.End();
  subscription = onResult.Subscribe(listener, std::move(callback));
  // The question belongs to this object and not to the listener, whose lifetime only matters to
  // the subscription. As there is no work to do, isHeard depends on the conduct alone, and if it
  // is false, the callback isn't called.
  Ask(&self, {}, [this](bool isHeard) {
    // Read when the answer arrives, so the value at that moment counts and not the one at the time
    // of SetCallback.
    const std::string& referrer = world.Get<ServiceSettings>().Get("installReferrer");
    if (isHeard) onResult(referrer.empty() ? "false" : referrer);
  });
}

std::string AdvertisingIdentity::Gida() const { return world.Get<Device>().Id(); }

}  // namespace qv
