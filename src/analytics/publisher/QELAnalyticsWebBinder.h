#pragma once

#include "analytics/publisher/IQELAnalyticsBinder.h"
#include "analytics/publisher/QELNetworkRequest.h"

namespace qv {

// Sends events over HTTP instead of through the library's native plugin. The game does not use it. Each call
// creates one record.
class QELAnalyticsWebBinder : public IQELAnalyticsBinder {
 public:
  explicit QELAnalyticsWebBinder(IQELNetworkRequest& networking) : mNetworking(networking) {}

  void Init(Component& host, const std::string&, const std::string&) override {
    mNetworking.SetGameObj(host);
  }
  void LogEvent(const std::string& eventName) override { Send({{"method", eventName}}); }
  void LogAppStart() override;
  void LogAppForeground() override;
  void LogAppBackground() override { LogEvent(QELAnalyticsSysInfo::appBackground); }
  void LogAppEnd() override { LogEvent(QELAnalyticsSysInfo::appEnd); }
  void LogGameAction(const Json& gameData) override;
  void LogMoneyAction(const Json& moneyData) override;
  void LogEventWithContext(const std::string& eventName, const Json& data) override;
  void FlushAnalyticsQueue() override;

  // These methods do nothing, because QELAnalyticsHelper already stores both settings.
  void SetDebugLogging(bool) override {}
  void SetCanUseNetwork(bool) override {}

 private:
  void Send(const QELRecord& own, QELRecord record = QELAnalyticsSysInfo::GetCoreEventInfo());
  static QELRecord Arrival(const char* method);

  IQELNetworkRequest& mNetworking;
};

}  // namespace qv
