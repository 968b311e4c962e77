#pragma once

#include "analytics/backends/IAnalyticsEvents.h"
#include "platform/services/Marketing.h"

namespace qv {

// Sends reports to the marketing service. Don't rename events or keys, because the service's own analyses
// depend on them. All values are sent as text.
class AnalyticsPelmar : public IAnalyticsEvents {
 public:
  static constexpr const char* goName = "Analytics_Pelmar";

  // One key-value pair of a payload. If a key occurs more than once, the last value wins.
  struct Entry {
    template <class Value>
    Entry(std::string key, const Value& value) : key(std::move(key)), text(ToText(value)) {}

    std::string key;
    std::string text;
  };
  using Payload = std::vector<Entry>;

  void Init(AnalyticsManager& _manager) override;
  void Report(const Reports::Any& report) override;

  // Throws std::logic_error if called before Init.
  MarketingSdk& SDK() const;
  std::string GetUserId() const { return SDK().UserId(); }
  void UserAdcquisition(const std::string& referrerId) { UserUpdate({{"pelmar.referrer_id", referrerId}}); }

  void SendEvent(const std::string& eventName, const std::optional<Payload>& payload = {});
  void UserUpdate(const Payload& payload);

  // Returns the percentage, rounded to a multiple of 10.
  static int GetPercentCompletedFormated(float fraction);

 private:
  struct Table;

  void Trace(const std::string& line) const;

  Ref<MarketingSdk> pelmar;
};

}  // namespace qv
