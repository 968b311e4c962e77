#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "platform/object/Component.h"
#include "platform/services/Journal.h"
#include "platform/services/SimulatedService.h"

namespace qv {

class RemoteResources;

// Simulates the marketing service's library. It receives events, purchases and information about the player,
// and writes them to a journal. Nothing leaves the machine.
class MarketingSdk : public Component {
 public:
  static void Describe(ClassDescription& is);

  using Texts = std::vector<std::pair<std::string, std::string>>;

  struct Config {
    static void Describe(ClassDescription& is);

    std::string userId;  // if empty, the device's ID is used
    std::string appVersion;
    bool useHttpsForEventServer = false;
    bool useHttpsForContentServer = false;
    bool sendEventsIfBufferTooLarge = false;
    bool automaticSessionManagement = false;
  };

  enum class LogLevel { VERBOSE, INFO, WARNING, FAILURE, DISABLED };
  inline static LogLevel logLevel = LogLevel::WARNING;

  static Journal Written() { return Journal("Analytics/marketing.jsonl"); }

  // Call this first. Until then, calls that should be recorded only log an error. The key is never written to
  // the journal.
  void Init(int appId, const std::string& apiKey);
  bool IsInitialized() const { return isInitialized; }

  std::string UserId() const;
  // The keys have names such as "pelmar.os".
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

// Reports which advertisement led to the installation of the game. This information is in the setting
// "installReferrer", in the JSON format of the service.
class Attribution : public SimulatedService {
 public:
  explicit Attribution(World& world) : SimulatedService(world) {}

  // Replaces the previous callback. The result is "false" if nothing is known.
  void SetCallback(Owner* listener, std::function<void(const std::string& result)> callback);

 private:
  Event<const std::string&> onResult;
  Subscription subscription;
  Owner self;
};

// What advertisers may learn about this device.
class AdvertisingIdentity : public WorldSubsystem {
 public:
  explicit AdvertisingIdentity(World& world) : world(world) {}

  int IsJailBroken() const { return 0; }
  int IsLat() const { return 1; }  // ad tracking is limited
  std::string Gida() const;

  bool isInstalled = true;
  // The publisher's own ID for the player, if their library is installed. It isn't part of this game.
  std::function<std::string()> getOvrau;

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}

 private:
  World& world;
};

}  // namespace qv
