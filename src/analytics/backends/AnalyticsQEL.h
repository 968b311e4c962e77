#pragma once

#include "analytics/backends/IAnalyticsEvents.h"
#include "analytics/publisher/QELAnalytics.h"
#include "data/config/AnalyticsSettings.h"

namespace qv {

// Initialises the publisher's library and reports the app's lifecycle to it.
class QELComponent : public QELLifeReporter {
 public:
  static void Describe(ClassDescription& is);

  // Does nothing if the key, the secret or the bundle ID is missing. Throws if only the version is missing.
  void Init(const AnalyticsQELConfig::QELPlatformConfig& config);
  static QELAnalytics& SDK() { return QELAnalytics::SharedAnalytics(); }

  AnalyticsQELConfig::QELPlatformConfig Config;
};

// Sends reports to the publisher's analytics. Don't rename or reorder the keys, because the servers depend on
// them.
class AnalyticsQEL : public IAnalyticsEvents {
 public:
  static constexpr const char* goName = "Analytics_QEL";
  static constexpr char LEVEL_PADDING_CHARACTER = '0';

  void Init(AnalyticsManager& _manager) override;
  void Report(const Reports::Any& report) override;

  static QELAnalytics& SDK() { return QELComponent::SDK(); }
  void SendEvent(const std::string& eventName, Json map);
  void SendUserInfo(const std::string& playerId);

  // Appends the padding character to the number: level 7 becomes "70".
  static std::string GetFormatedLevel(int level) { return ToText(level) + LEVEL_PADDING_CHARACTER; }
  static int GetPercentCompletedFormated(float fraction);

 private:
  struct Table;

  Ref<QELComponent> qel;
  bool initialized = false;
};

}  // namespace qv
