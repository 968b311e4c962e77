#pragma once

#include <set>

#include "analytics/marketing/IPelmarManager.h"

namespace qv {

// A wrapper around the marketing service that keeps to its limits. It stands by itself, for whoever puts it
// into a scene; the game speaks to the service through AnalyticsPelmar.
class PelmarManager : public Component, public IPelmarManager {
 public:
  static constexpr std::size_t PELMAR_MAX_PAYLOAD = 500;
  static constexpr std::size_t PELMAR_MAX_EVENT_NAMES = 1000;
  static constexpr const char* PELMAR_MANAGER_LIBVERSION = "1.1.2";

  static void Describe(ClassDescription& is);

  // The first stays for the whole run; later ones go.
  void WhenCreated() override;
  inline static Ref<PelmarManager> instance;
  inline static bool DebugLogging = false;

  MarketingSdk& GetSDK() const override { return *sdk; }
  MarketingSdk::Config& GetPelmarConfig() const override { return sdk->config; }
  std::string GetLibVersion() const override;

  void InitWithAnalyticsKeySecret(int appId, Text apiKey) override;
  void InitWithAnalyticsKeySecretAndConfig(int appId, Text apiKey,
                                           MarketingSdk::Config customConfig) override;
  void InitWithAnalyticsKeySecretAndUserId(int appId, Text apiKey, Text userId) override;
  void InitWithAnalyticsKeySecretAndUserIdAndAppVersion(int appId, Text apiKey, Text userId,
                                                        Text appVersion) override;
  void RegisterPlayer(Text playerId) override;
  void RegisterPlayer(int appId, Text apiKey, Text playerId) override;
  void RegisterPlayerCore(Text playerId);

  void LogPelmarPurchase(Text itemId, int cost, int quantity, Text currency) override;
  void LogPelmarPurchase(Text itemId, int cost, Text currency) override;
  void LogPelmarCurrencyGiven(Text givenCurrency, double givenAmount) override;
  void LogPelmarGoogleIAPAction(Text productId, double localCost, Text localCurrency, Text receipt,
                                Text receiptSignature, const MarketingSdk::Texts* rewards) override;

  // A named event: with a map as its payload, with a single value under its own name, or with nothing. It is
  // dropped until the service has been started.
  using IPelmarManager::LogAction;
  void LogAction(Text eventName, const Json& payload);
  void LogAction(Text eventName);
  static void GenericSendLogAction(const IAnalytics& record);

  // The keys of inner maps are joined by "|". A null is left out; of two equal keys the first stays.
  static void FlattenPayload(MarketingSdk::Texts& target, const Json& source, Text prefix = "");
  // Each value as JSON without its quotes.
  static MarketingSdk::Texts CreatePelmarPayload(const Json& details);

  static void Log(Text msg);
  static void RaiseAlert(Text message) { Log(message); }

  std::string AnalyticsId;
  std::string AnalyticsKey;
  std::string userId;
  RemoteResources* PelmarResourceManager = nullptr;  // once the service has been started

 private:
  void LogRecord(const char* label, const IAnalytics& record) override;
  void StartService(int appId, Text apiKey);
  MarketingSdk::Texts DeviceProperties() const;

  Ref<MarketingSdk> sdk;
  std::set<std::string> EventsSent;
};

}  // namespace qv
