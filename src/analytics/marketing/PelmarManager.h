#pragma once

#include <set>

#include "analytics/marketing/IPelmarManager.h"

namespace qv {

// A wrapper for the marketing service that enforces the service's limits. It works on its own if added to a
// scene. The game does not use it, but sends its reports through AnalyticsPelmar.
class PelmarManager : public Component, public IPelmarManager {
 public:
  static constexpr std::size_t PELMAR_MAX_PAYLOAD = 500;
  static constexpr std::size_t PELMAR_MAX_EVENT_NAMES = 1000;
  static constexpr const char* PELMAR_MANAGER_LIBVERSION = "1.1.2";

  static void Describe(ClassDescription& is);

  // The first instance persists for the whole run. Later ones destroy themselves.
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

  // Sends a named event. If payload is not a JSON object, it is sent as a single value, with the event's name
  // as its key. Events are dropped until the service has been started.
  using IPelmarManager::LogAction;
  void LogAction(Text eventName, const Json& payload);
  void LogAction(Text eventName);
  static void GenericSendLogAction(const IAnalytics& record);

  // Copies a JSON object into a flat list of key-value pairs. The keys of nested objects are joined with "|".
  // Null values are skipped. If a key occurs twice, the first value wins.
  static void FlattenPayload(MarketingSdk::Texts& target, const Json& source, Text prefix = "");
  // Converts each value to JSON text and removes the quotation marks.
  static MarketingSdk::Texts CreatePelmarPayload(const Json& details);

  static void Log(Text msg);
  static void RaiseAlert(Text message) { Log(message); }

  std::string AnalyticsId;
  std::string AnalyticsKey;
  std::string userId;
  RemoteResources* PelmarResourceManager = nullptr;  // null until the service has been started

 private:
  void LogRecord(const char* label, const IAnalytics& record) override;
  void StartService(int appId, Text apiKey);
  MarketingSdk::Texts DeviceProperties() const;

  Ref<MarketingSdk> sdk;
  std::set<std::string> EventsSent;
};

}  // namespace qv
