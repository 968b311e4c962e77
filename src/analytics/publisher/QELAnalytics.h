#pragma once

#include <memory>

#include "analytics/publisher/IQELAnalyticsBinder.h"
#include "platform/object/Component.h"

namespace qv {

// Global settings of the publisher's library.
struct QELAnalyticsHelper {
  static QELAnalyticsHelper& Switches();

  static void Log(const std::string& msg);
  // Returns an empty string for null.
  static std::string GetStringFromDictionary(const Json& dictData);

  bool isDebugEnvLog = false;
  bool ICanUseNetwork = true;
};

// Entry point of the publisher's analytics library. Passes all calls on to its binder, except those whose
// data is null.
class QELAnalytics {
 public:
  QELAnalytics();

  static QELAnalytics& SharedAnalytics();
  static std::string GetLibVersion();

  // Both methods throw std::invalid_argument if an argument is missing.
  void initWithAnalyticsKeySerect(Component* host, const std::string& appKey, const std::string& appSecret);
  void initWithAnalyticsKeySecretAppInfo(Component* host, const std::string& appKey,
                                         const std::string& appSecret, const std::string& bundleIdentifier,
                                         const std::string& appVersion);

  void LogEvent(const std::string& eventInfo);
  void LogAppStart();
  void LogAppForeground();
  void LogAppBackground();
  void LogAppEnd();
  void LogGameAction(const Json& gameData);
  void LogMoneyAction(const Json& moneyData);
  void LogAnalyticsEventWithContext(const std::string& eventName, const Json& dataDetails);
  void FlushAnalyticsQueue() { mPlatformBinder->FlushAnalyticsQueue(); }

  bool DebugLogging() const { return QELAnalyticsHelper::Switches().isDebugEnvLog; }
  void SetDebugLogging(bool isEnable);
  bool CanUseNetwork() const { return QELAnalyticsHelper::Switches().ICanUseNetwork; }
  void SetCanUseNetwork(bool isEnable);

  std::string AnalyticsKey;
  std::string AnalyticsSecret;

 private:
  std::unique_ptr<IQELAnalyticsBinder> mPlatformBinder;
};

// Reports the app's lifecycle to the library: when it starts, goes to the background, returns to the
// foreground and ends.
class QELLifeReporter : public Component {
 public:
  void WhenStarted() override { QELAnalytics::SharedAnalytics().LogAppStart(); }
  void WhenPaused(bool isPaused) override;
  void WhenQuitting() override { QELAnalytics::SharedAnalytics().LogAppEnd(); }

 private:
  bool wasAway = false;
};

// Initialises the library in a game that has no other analytics code. The fields for the key and the secret
// contain the names of settings, not the values themselves.
class QELAnalyticsAutoLog : public QELLifeReporter {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  std::string QELAnalyticsKey;
  std::string QELAnalyticsSecret;
  // If one of these two fields is empty, the library's defaults are used for both.
  std::string ApplicationBundleIdentifer;
  std::string ApplicationVersion;
};

}  // namespace qv
