/*
 * Defines the calls that start the marketing service and report events to it. The log methods that
 * take a record are thin, non-virtual wrappers that pass it with a label to the virtual LogRecord,
 * so an implementation treats all records in one place. The LogPelmar methods bypass that path and
 * take plain values.
 */
#pragma once

#include "analytics/marketing/EventRecords.h"
#include "platform/services/Marketing.h"

namespace qv {

// Interface of PelmarManager, the wrapper for the marketing service.
class IPelmarManager {
 public:
  using Text = const std::string&;

  virtual ~IPelmarManager() = default;

  virtual MarketingSdk& GetSDK() const = 0;
  // Returned by reference so that callers can change settings before the start. The Init methods
  // then overwrite some of them, such as the https flags.
  virtual MarketingSdk::Config& GetPelmarConfig() const = 0;
  virtual std::string GetLibVersion() const = 0;

  // The Init methods start the service and send it the properties of the device.
  virtual void InitWithAnalyticsKeySecret(int appId, Text apiKey) = 0;
  // customConfig replaces the whole configuration, including a user id set earlier by
  // RegisterPlayer, so it has to carry the id itself.
  virtual void InitWithAnalyticsKeySecretAndConfig(int appId, Text apiKey,
                                                   MarketingSdk::Config customConfig) = 0;
  virtual void InitWithAnalyticsKeySecretAndUserId(int appId, Text apiKey, Text userId) = 0;
  virtual void InitWithAnalyticsKeySecretAndUserIdAndAppVersion(int appId, Text apiKey, Text userId,
                                                                Text appVersion) = 0;
  // Stores the id without starting anything. Call it before an Init method if the id is to be
  // among the properties sent at the start.
  virtual void RegisterPlayer(Text playerId) = 0;
  // Starts the service without changing its configuration or sending the device's properties.
  virtual void RegisterPlayer(int appId, Text apiKey, Text playerId) = 0;

  virtual void LogPelmarPurchase(Text itemId, int cost, int quantity, Text currency) = 0;
  virtual void LogPelmarPurchase(Text itemId, int cost, Text currency) = 0;
  virtual void LogPelmarCurrencyGiven(Text givenCurrency, double givenAmount) = 0;
  virtual void LogPelmarGoogleIAPAction(Text productId, double localCost, Text localCurrency, Text receipt,
                                        Text receiptSignature, const MarketingSdk::Texts* rewards) = 0;

  // The label only marks the log line, while the name sent comes from the record: "AdAction" is
  // logged, "ad_action" is sent.
  void LogAdAction(const AdActionAnalytics& record) { LogRecord("AdAction", record); }
  void LogFunnelAction(const FunnelStepsAnalytics& record) { LogRecord("FunnelAction", record); }
  void LogFailedReceiptAction(const FailedReceiptAnalytics& record) {
    LogRecord("FailedReceiptAction", record);
  }
  void LogIAPAction(const IAPAnalytics& record) { LogRecord("IAP_custom", record); }
  void LogPurchaseAction(const PurchaseAnalytics& record) { LogRecord("purchase_custom", record); }
  void LogCurrencyGivenAction(const CurrencyGivenAnalytics& record) {
    LogRecord("currency_given_custom", record);
  }
  void LogAction(const ActionAnalytics& record) { LogRecord("Action", record); }
  void LogTestImpressionAction(const TestImpressionAnalytics& record) {
    LogRecord("TestImpressionAction", record);
  }
  void LogTimingAction(const TimingAnalytics& record) { LogRecord("TimingAction", record); }
  void LogNavigationAction(const NavigationActionAnalytics& record) { LogRecord("NavigationAction", record); }
  void LogErrorAction(const ErrorAnalytics& record) { LogRecord("ErrorAction", record); }
  void LogGenericAction(Text action) { LogAnalyticsAction(GenericStringAnalytics(action)); }
  // The record keeps just a pointer to messageDetails, which is enough as long as LogRecord
  // finishes with it before returning.
  void LogGenericAction(Text action, const Json& messageDetails) {
    LogAnalyticsAction(GenericWrapperAnalytics(action, &messageDetails));
  }
  void LogAnalyticsAction(const IAnalytics& record) { LogRecord("GenericAction", record); }

 protected:
  // The record may be a temporary, so an implementation must not keep the reference. One that
  // queues events has to store the name and payload instead.
  virtual void LogRecord(const char* label, const IAnalytics& record) = 0;
};

}  // namespace qv
