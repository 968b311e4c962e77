#pragma once

#include <memory>

#include "analytics/backends/IAnalyticsEvents.h"
#include "platform/object/Component.h"

namespace qv {

class AnalyticsPelmar;

// Hands each report to every service that is switched on: first the marketing's, then the publisher's.
class AnalyticsManager : public Component {
 public:
  static constexpr const char* LOG_PARAM_ANALYTICS = "Analytics";

  static void Describe(ClassDescription& is);
  static bool IsLogged();

  // Makes the back ends, once. One without settings counts as switched off.
  void Init();

  // A back end that fails is logged, and the next one is told all the same.
  void Report(const Reports::Any& report);
  void GameAction_AgeGate(const std::string& playerID, int age);
  void GameAction_Notification(const std::string& playerID, bool accepted);
  void UpdateUserAdcquisition(const std::string& referrerId);

  // The marketing service's name for the player; empty without it.
  std::string GetUserId() const;

  static bool IsAdultByAge(int age) { return age > 12; }
  static std::string GetDifficultyString(int diff);

  void WhenDestroyed() override { OnAnalyticsManagerDestroyed(); }
  inline static Event<> OnAnalyticsManagerDestroyed;

  AnalyticsPelmar* analyticsPelmare = nullptr;

 private:
  std::vector<std::unique_ptr<IAnalyticsEvents>> analytics;
  bool initialized = false;
};

}  // namespace qv
