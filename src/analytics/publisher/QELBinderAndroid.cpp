#include "analytics/publisher/QELBinderAndroid.h"

#include <nlohmann/json.hpp>

#include "analytics/publisher/QELAnalytics.h"
#include "platform/services/Publisher.h"

namespace qv {

QELBinderAndroid::QELBinderAndroid() {
  if (auto& plugin = World::Current().Get<AnalyticsPlugin>(); plugin.isInstalled) _plugin = &plugin;
}

template <class... Arguments>
void QELBinderAndroid::Call(const char* method, const Arguments&... arguments) {
  if (_plugin) _plugin->Call(method, Json::array({Json(arguments)...}));
}

void QELBinderAndroid::Init(Component&, const std::string& appKey, const std::string& appSecret) {
  if (_plugin) _plugin->Init(appKey, appSecret);
}

void QELBinderAndroid::LogEvent(const std::string& appEvent) { Call("qelAnalyticsLogEvent", appEvent); }
void QELBinderAndroid::LogAppStart() { Call("qelAnalyticsLogAppStart"); }
void QELBinderAndroid::LogAppForeground() { Call("qelAnalyticsLogAppForeground"); }
void QELBinderAndroid::LogAppBackground() { Call("qelAnalyticsLogAppBackground"); }
void QELBinderAndroid::LogAppEnd() { Call("qelAnalyticsLogAppEnd"); }
void QELBinderAndroid::FlushAnalyticsQueue() { Call("qelAnalyticsflushAnalyticsQueue"); }
void QELBinderAndroid::SetDebugLogging(bool isEnable) { Call("qelAnalyticsSetDebugLogging", isEnable); }
void QELBinderAndroid::SetCanUseNetwork(bool isEnable) { Call("qelAnalyticsSetCanUseNetwork", isEnable); }

void QELBinderAndroid::LogGameAction(const Json& gameData) {
  Call("qelAnalyticsLogGameAction", QELAnalyticsHelper::GetStringFromDictionary(gameData));
}

void QELBinderAndroid::LogMoneyAction(const Json& moneyData) {
  Call("qelAnalyticsLogMoneyAction", QELAnalyticsHelper::GetStringFromDictionary(moneyData));
}

void QELBinderAndroid::LogEventWithContext(const std::string& eventName, const Json& data) {
  Call("qelAnalyticsLogEventWithContext", eventName, QELAnalyticsHelper::GetStringFromDictionary(data));
}

}  // namespace qv
