#pragma once

#include "analytics/publisher/IQELAnalyticsBinder.h"

namespace qv {

class AnalyticsPlugin;

// Sends events through the library's native plugin. If it is not installed, all events are dropped.
class QELBinderAndroid : public IQELAnalyticsBinder {
 public:
  QELBinderAndroid();

  void Init(Component& host, const std::string& appKey, const std::string& appSecret) override;
  void LogEvent(const std::string& appEvent) override;
  void LogAppStart() override;
  void LogAppForeground() override;
  void LogAppBackground() override;
  void LogAppEnd() override;
  void LogGameAction(const Json& gameData) override;
  void LogMoneyAction(const Json& moneyData) override;
  void LogEventWithContext(const std::string& eventName, const Json& data) override;
  void FlushAnalyticsQueue() override;
  void SetDebugLogging(bool isEnable) override;
  void SetCanUseNetwork(bool isEnable) override;

 private:
  template <class... Arguments>
  void Call(const char* method, const Arguments&... arguments);

  AnalyticsPlugin* _plugin = nullptr;
};

}  // namespace qv
