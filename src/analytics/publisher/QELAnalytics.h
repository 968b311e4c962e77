#pragma once

#include <memory>

#include "analytics/publisher/IQELAnalyticsBinder.h"
#include "platform/object/Component.h"

namespace qv {

// The switches of the publisher's library.
struct QELAnalyticsHelper {
  static QELAnalyticsHelper& Switches();

  static void Log(const std::string& msg);
  // Empty for a null.
  static std::string GetStringFromDictionary(const Json& dictData);

  bool isDebugEnvLog = false;
  bool ICanUseNetwork = true;
};

// The door of the publisher's analytics library. It passes every call on to its binder; one with a null for
// its data is dropped.
class QELAnalytics {
 public:
  QELAnalytics();

  static QELAnalytics& SharedAnalytics();
  static std::string GetLibVersion();

  // Both throw std::invalid_argument if anything is missing.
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

// Tells the library when the game starts, rests, comes back and ends.
class QELLifeReporter : public Component {
 public:
  void WhenStarted() override { QELAnalytics::SharedAnalytics().LogAppStart(); }
  void WhenPaused(bool isPaused) override;
  void WhenQuitting() override { QELAnalytics::SharedAnalytics().LogAppEnd(); }

 private:
  bool wasAway = false;
};

// All that a game without analytics of its own needs. Key and secret are the names of settings.
class QELAnalyticsAutoLog : public QELLifeReporter {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  std::string QELAnalyticsKey;
  std::string QELAnalyticsSecret;
  // Unless both are given, the library's own stand.
  std::string ApplicationBundleIdentifer;
  std::string ApplicationVersion;
};

}  // namespace qv
