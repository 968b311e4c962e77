/*
 * Owns the analytics back ends and passes reports to them. Init fills the list from the BlackBoard
 * settings, so a report sent before it reaches no service. The GameAction methods build a report
 * and hand it to Report, while the user ID and the referrer go straight to the marketing service
 * through analyticsPelmare.
 */
#include "analytics/backends/AnalyticsManager.h"

#include "analytics/backends/AnalyticsPelmar.h"
#include "analytics/backends/AnalyticsQEL.h"
#include "core/log/DebugController.h"
#include "data/BlackBoard.h"
#include "data/config/AnalyticsSettings.h"
#include "platform/describe/Describe.h"

namespace qv {

void AnalyticsManager::Describe(ClassDescription& is) { is.Named("AnalyticsManager"); }

bool AnalyticsManager::IsLogged() { return DebugController::IsOn(LOG_PARAM_ANALYTICS); }

void AnalyticsManager::Init() {
  if (std::exchange(initialized, true)) return;
  const BlackBoard& settings = *BlackBoard::Instance();
  if (settings.Pelmar() && settings.Pelmar()->enabled) {
    auto marketing = std::make_unique<AnalyticsPelmar>();
    // The raw pointer is taken before the move empties marketing. It stays valid because the list
    // keeps the object at the same address.
    analyticsPelmare = marketing.get();
    analytics.push_back(std::move(marketing));
  }
  if (settings.QEL && settings.QEL->enabled) analytics.push_back(std::make_unique<AnalyticsQEL>());

  for (const auto& backEnd : analytics) {
    CatchAndLog("the analytics", [&] { backEnd->Init(*this); });
    backEnd->SetLogEvents(IsLogged());
  }
}

void AnalyticsManager::Report(const Reports::Any& report) {
  for (const auto& backEnd : analytics) CatchAndLog("the analytics", [&] { backEnd->Report(report); });
}

void AnalyticsManager::GameAction_AgeGate(const std::string& playerID, int age) {
  const Reports::AgeAnswer answer{playerID, ToText(age)};
  // The limit lies above 12: age 13 reports Passed, age 12 reports NoPassed. Both carry the same
  // answer.
  if (IsAdultByAge(age))
    Report(Reports::GameAction_AgeGate_Passed{answer});
  else
    Report(Reports::GameAction_AgeGate_NoPassed{answer});
}

void AnalyticsManager::GameAction_Notification(const std::string& playerID, bool accepted) {
  Report(Reports::GameAction_Notification{playerID, accepted ? "Accept" : "Deny"});
}

void AnalyticsManager::UpdateUserAdcquisition(const std::string& referrerId) {
  if (analyticsPelmare) analyticsPelmare->UserAdcquisition(referrerId);
}

std::string AnalyticsManager::GetUserId() const {
  return analyticsPelmare ? analyticsPelmare->GetUserId() : "";
}

std::string AnalyticsManager::GetDifficultyString(int diff) {
  constexpr std::array NAMES{"easy", "medium", "hard"};
  // 0 gives easy and 2 gives hard; -1 and 3 give an empty string.
  return diff >= 0 && diff < std::ssize(NAMES) ? NAMES[diff] : "";
}

}  // namespace qv
