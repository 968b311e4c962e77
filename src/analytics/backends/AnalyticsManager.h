#pragma once

#include <memory>

#include "analytics/backends/IAnalyticsEvents.h"
#include "platform/object/Component.h"

namespace qv {

class AnalyticsPelmar;

// Forwards each report to all enabled analytics services: first the marketing service, then the publisher's.
class AnalyticsManager : public Component {
 public:
  static constexpr const char* LOG_PARAM_ANALYTICS = "Analytics";

  static void Describe(ClassDescription& is);
  static bool IsLogged();

  // Creates the enabled back ends. Only the first call has an effect. A back end without settings counts as
  // disabled.
  void Init();

  // Sends the report to every back end. If one of them throws, the error is logged and the others still get
  // the report.
  void Report(const Reports::Any& report);
  void GameAction_AgeGate(const std::string& playerID, int age);
  void GameAction_Notification(const std::string& playerID, bool accepted);
  void UpdateUserAdcquisition(const std::string& referrerId);

  // Returns the marketing service's ID for the player, or an empty string if that service is disabled.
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
