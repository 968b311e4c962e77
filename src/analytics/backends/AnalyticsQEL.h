#pragma once

#include "analytics/backends/IAnalyticsEvents.h"
#include "analytics/publisher/QELAnalytics.h"
#include "data/config/AnalyticsSettings.h"

namespace qv {

// Introduces the game to the publisher's library, and tells it when the game comes and goes.
class QELComponent : public QELLifeReporter {
 public:
  static void Describe(ClassDescription& is);

  // Without key, secret or bundle id the library stays as it is. Throws if only the version is missing.
  void Init(const AnalyticsQELConfig::QELPlatformConfig& config);
  static QELAnalytics& SDK() { return QELAnalytics::SharedAnalytics(); }

  AnalyticsQELConfig::QELPlatformConfig Config;
};

// Speaks to the publisher's own analytics, whose servers read exactly these keys, in this order.
class AnalyticsQEL : public IAnalyticsEvents {
 public:
  static constexpr const char* goName = "Analytics_QEL";
  static constexpr char LEVEL_PADDING_CHARACTER = '0';

  void Init(AnalyticsManager& _manager) override;
  void Report(const Reports::Any& report) override;

  static QELAnalytics& SDK() { return QELComponent::SDK(); }
  void SendEvent(const std::string& eventName, Json map);
  void SendUserInfo(const std::string& playerId);

  // The padding follows the number: level 7 is "70".
  static std::string GetFormatedLevel(int level) { return ToText(level) + LEVEL_PADDING_CHARACTER; }
  static int GetPercentCompletedFormated(float fraction);

 private:
  struct Table;

  Ref<QELComponent> qel;
  bool initialized = false;
};

}  // namespace qv
