#pragma once

#include "analytics/backends/Reports.h"

namespace qv {

class AnalyticsManager;

// Back end for one analytics service.
class IAnalyticsEvents {
 public:
  virtual ~IAnalyticsEvents() = default;

  virtual void Init(AnalyticsManager& _manager) { manager = &_manager; }
  virtual void Report(const Reports::Any& report) = 0;

  // Sets whether sent events are also written to the log.
  void SetLogEvents(bool active) { logEvents = active; }

 protected:
  AnalyticsManager* manager = nullptr;
  bool logEvents = false;
};

}  // namespace qv
