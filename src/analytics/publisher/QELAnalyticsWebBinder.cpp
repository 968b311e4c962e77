#include "analytics/publisher/QELAnalyticsWebBinder.h"

#include "analytics/publisher/QELAnalytics.h"

namespace qv {

void QELAnalyticsWebBinder::Send(const QELRecord& own, QELRecord record) {
  record.insert(record.end(), own.begin(), own.end());
  mNetworking.StartCoroutine(std::move(record));
}

QELRecord QELAnalyticsWebBinder::Arrival(const char* method) {
  return {{"method", method}, {"is_new_user", QELAnalyticsSysInfo::getIsNewUser()}, {"tag", "clicked_link"}};
}

void QELAnalyticsWebBinder::LogAppStart() {
  Send(Arrival(QELAnalyticsSysInfo::appStart), QELAnalyticsSysInfo::GetSysInfo());
}

void QELAnalyticsWebBinder::LogAppForeground() { Send(Arrival(QELAnalyticsSysInfo::appForeground)); }

void QELAnalyticsWebBinder::LogGameAction(const Json& gameData) {
  Send({{"data", QELAnalyticsHelper::GetStringFromDictionary(gameData)},
        {"method", QELAnalyticsSysInfo::gameAction},
        {"tag", QELAnalyticsSysInfo::gameAction}});
}

void QELAnalyticsWebBinder::LogMoneyAction(const Json& moneyData) {
  Send({{"data", QELAnalyticsHelper::GetStringFromDictionary(moneyData)},
        {"method", QELAnalyticsSysInfo::moneyAction},
        {"tag", QELAnalyticsSysInfo::moneyAction},
        {"source", "CCBILL"},
        {"subtype", "CCBILL"}});
}

void QELAnalyticsWebBinder::LogEventWithContext(const std::string& eventName, const Json& data) {
  Send({{"method", eventName}, {"data", QELAnalyticsHelper::GetStringFromDictionary(data)}});
}

void QELAnalyticsWebBinder::FlushAnalyticsQueue() {
  if (QELAnalyticsHelper::Switches().ICanUseNetwork) mNetworking.FlushQueue();
}

}  // namespace qv
