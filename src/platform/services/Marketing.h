#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "platform/object/Component.h"
#include "platform/services/Counterpart.h"
#include "platform/services/Journal.h"

namespace qv {

class RemoteResources;

// The marketing service's eyes in the game: it is told of events, purchases and what the player is like, and
// writes them into its journal. Nothing leaves the machine.
class MarketingSdk : public Component {
 public:
  static void Describe(ClassDescription& is);

  using Texts = std::vector<std::pair<std::string, std::string>>;

  struct Config {
    static void Describe(ClassDescription& is);

    std::string userId;  // left empty, the device's own
    std::string appVersion;
    bool useHttpsForEventServer = false;
    bool useHttpsForContentServer = false;
    bool sendEventsIfBufferTooLarge = false;
    bool automaticSessionManagement = false;
  };

  enum class LogLevel { VERBOSE, INFO, WARNING, FAILURE, DISABLED };
  inline static LogLevel logLevel = LogLevel::WARNING;

  static Journal Written() { return Journal("Analytics/marketing.jsonl"); }

  // Until then it takes nothing. The key is never written down.
  void Init(int appId, const std::string& apiKey);
  bool IsInitialized() const { return isInitialized; }

  std::string UserId() const;
  // Under keys such as "pelmar.os".
  Texts DeviceInfo() const;
  RemoteResources& ResourceManager() const;

  void NamedEvent(const std::string& name, const Texts* payload);
  void UserUpdate(const Texts& attributes);
  void Purchase(const std::string& item, const std::string& currency, int cost, int quantity);
  void CurrencyGiven(const std::string& currency, double amount);
  void Iap(int quantity, const std::string& productId, double price, const std::string& currency);
  void IapGooglePlay(const std::string& productId, double price, const std::string& currency,
                     const Texts* rewards, const std::string& receipt, const std::string& signature);

  Config config;

 private:
  void Note(Json line) const;

  bool isInitialized = false;
};

// Tells from which advertisement the game was installed: the setting "installReferrer", as the service's
// JSON.
class Attribution : public Counterpart {
 public:
  explicit Attribution(World& world) : Counterpart(world) {}

  // There is one listener, the last who asked. It hears "false" if nothing is known.
  void SetCallback(Owner* listener, std::function<void(const std::string& result)> callback);

 private:
  Event<const std::string&> onResult;
  Subscription subscription;
  Owner self;
};

// What advertisers may know of this device.
class AdvertisingIdentity : public WorldPart {
 public:
  explicit AdvertisingIdentity(World& world) : world(world) {}

  int IsJailBroken() const { return 0; }
  int IsLat() const { return 1; }  // tracking is limited
  std::string Gida() const;

  bool isInstalled = true;
  // The publisher's own name for the player, where its library is there. It is not part of this game.
  std::function<std::string()> getOvrau;

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}

 private:
  World& world;
};

}  // namespace qv
