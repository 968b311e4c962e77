#pragma once

#include <string>

#include "platform/describe/Json.h"

namespace qv {

class Component;

// Transport between the publisher's analytics library and the publisher's servers.
class IQELAnalyticsBinder {
 public:
  virtual ~IQELAnalyticsBinder() = default;

  virtual void Init(Component& host, const std::string& appKey, const std::string& appSecret) = 0;
  virtual void LogEvent(const std::string& appEvent) = 0;
  virtual void LogAppStart() = 0;
  virtual void LogAppForeground() = 0;
  virtual void LogAppBackground() = 0;
  virtual void LogAppEnd() = 0;
  virtual void LogGameAction(const Json& gameData) = 0;
  virtual void LogMoneyAction(const Json& moneyData) = 0;
  virtual void LogEventWithContext(const std::string& eventName, const Json& data) = 0;
  virtual void FlushAnalyticsQueue() = 0;
  virtual void SetDebugLogging(bool isEnable) = 0;
  virtual void SetCanUseNetwork(bool isEnable) = 0;
};

}  // namespace qv
