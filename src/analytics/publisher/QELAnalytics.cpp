#include "analytics/publisher/QELAnalytics.h"

#include <nlohmann/json.hpp>

#include "analytics/OfThisRun.h"
#include "analytics/publisher/QELAnalyticsSysInfo.h"
#include "analytics/publisher/QELBinderAndroid.h"
#include "core/log/Debug.h"
#include "data/config/AnalyticsSettings.h"
#include "platform/describe/Describe.h"

namespace qv {

QELAnalyticsHelper& QELAnalyticsHelper::Switches() { return OfThisRun<QELAnalyticsHelper>(); }

void QELAnalyticsHelper::Log(const std::string& msg) {
  if (Switches().isDebugEnvLog) Debug::Log(msg);
}

std::string QELAnalyticsHelper::GetStringFromDictionary(const Json& dictData) {
  return dictData.is_null() ? "" : ToJsonLine(dictData);
}

// ---- Library ----

QELAnalytics::QELAnalytics() : mPlatformBinder(std::make_unique<QELBinderAndroid>()) {}

QELAnalytics& QELAnalytics::SharedAnalytics() { return OfThisRun<QELAnalytics>(); }

std::string QELAnalytics::GetLibVersion() { return QELAnalyticsSysInfo::mVersion; }

void QELAnalytics::initWithAnalyticsKeySerect(Component* host, const std::string& appKey,
                                              const std::string& appSecret) {
  initWithAnalyticsKeySecretAppInfo(host, appKey, appSecret, "com.glent.player", "1.0");
}

void QELAnalytics::initWithAnalyticsKeySecretAppInfo(Component* host, const std::string& appKey,
                                                     const std::string& appSecret,
                                                     const std::string& bundleIdentifier,
                                                     const std::string& appVersion) {
  if (!host || host->HasEnded() || appKey.empty() || appSecret.empty() || bundleIdentifier.empty() ||
      appVersion.empty())
    throw std::invalid_argument(
        "Please make sure you have the correct Analytics Key,  Analytics Secret, BundleIdentifier and "
        "AppVersion for QELAnalytics");
  AnalyticsKey = appKey;
  AnalyticsSecret = appSecret;
  QELAnalyticsSysInfo::setAppVersion(appVersion);
  QELAnalyticsSysInfo::setBundelIdentifer(bundleIdentifier);
  mPlatformBinder->Init(*host, AnalyticsKey, AnalyticsSecret);
}

void QELAnalytics::LogEvent(const std::string& eventInfo) {
  QELAnalyticsHelper::Log("Log Event: " + eventInfo);
  mPlatformBinder->LogEvent(eventInfo);
}

void QELAnalytics::LogAppStart() {
  QELAnalyticsHelper::Log("Log app_start ");
  mPlatformBinder->LogAppStart();
}

void QELAnalytics::LogAppForeground() {
  QELAnalyticsHelper::Log("Log app_foreground ");
  mPlatformBinder->LogAppForeground();
}

void QELAnalytics::LogAppBackground() {
  QELAnalyticsHelper::Log("Log app_background ");
  mPlatformBinder->LogAppBackground();
}

void QELAnalytics::LogAppEnd() {
  QELAnalyticsHelper::Log("Log app_end");
  mPlatformBinder->LogAppEnd();
}

void QELAnalytics::LogGameAction(const Json& gameData) {
  if (gameData.is_null()) return;
  QELAnalyticsHelper::Log("Log game_action");
  mPlatformBinder->LogGameAction(gameData);
}

void QELAnalytics::LogMoneyAction(const Json& moneyData) {
  if (moneyData.is_null()) return;
  QELAnalyticsHelper::Log("Log money action");
  mPlatformBinder->LogMoneyAction(moneyData);
}

void QELAnalytics::LogAnalyticsEventWithContext(const std::string& eventName, const Json& dataDetails) {
  if (dataDetails.is_null()) return;
  QELAnalyticsHelper::Log("Log arbitrary action with Context: " + eventName);
  mPlatformBinder->LogEventWithContext(eventName, dataDetails);
}

void QELAnalytics::SetDebugLogging(bool isEnable) {
  QELAnalyticsHelper::Switches().isDebugEnvLog = isEnable;
  mPlatformBinder->SetDebugLogging(isEnable);
}

void QELAnalytics::SetCanUseNetwork(bool isEnable) {
  QELAnalyticsHelper::Switches().ICanUseNetwork = isEnable;
  mPlatformBinder->SetCanUseNetwork(isEnable);
}

// ---- App lifecycle ----

void QELLifeReporter::WhenPaused(bool isPaused) {
  if (std::exchange(wasAway, isPaused) == isPaused) return;
  if (isPaused)
    QELAnalytics::SharedAnalytics().LogAppBackground();
  else
    QELAnalytics::SharedAnalytics().LogAppForeground();
}

void QELAnalyticsAutoLog::Describe(ClassDescription& is) {
  is.Named("QELAnalyticsAutoLog");
  is.Field("QELAnalyticsKey", &QELAnalyticsAutoLog::QELAnalyticsKey);
  is.Field("QELAnalyticsSecret", &QELAnalyticsAutoLog::QELAnalyticsSecret);
  is.Field("ApplicationBundleIdentifer", &QELAnalyticsAutoLog::ApplicationBundleIdentifer);
  is.Field("ApplicationVersion", &QELAnalyticsAutoLog::ApplicationVersion);
}

void QELAnalyticsAutoLog::WhenCreated() {
  GetWorld().KeepAcrossScenes(Object());
  QELAnalytics& library = QELAnalytics::SharedAnalytics();
  const std::string key = ServiceKey(QELAnalyticsKey), secret = ServiceKey(QELAnalyticsSecret);
  if (ApplicationBundleIdentifer.empty() || ApplicationVersion.empty())
    library.initWithAnalyticsKeySerect(this, key, secret);
  else
    library.initWithAnalyticsKeySecretAppInfo(this, key, secret, ApplicationBundleIdentifer,
                                              ApplicationVersion);
}

}  // namespace qv
