#pragma once

#include "analytics/backends/Reports.h"

namespace qv {

class AnalyticsManager;

// A service that is told what the player does.
class IAnalyticsEvents {
 public:
  virtual ~IAnalyticsEvents() = default;

  virtual void Init(AnalyticsManager& _manager) { manager = &_manager; }
  virtual void Report(const Reports::Any& report) = 0;

  // Whether it also writes what it sends into the log.
  void SetLogEvents(bool active) { logEvents = active; }

 protected:
  AnalyticsManager* manager = nullptr;
  bool logEvents = false;
};

}  // namespace qv
