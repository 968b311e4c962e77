#pragma once

#include "analytics/backends/IAnalyticsEvents.h"
#include "platform/services/Marketing.h"

namespace qv {

// Speaks to the marketing service, whose reports are built on exactly these names and keys. Every value goes
// as text.
class AnalyticsPelmar : public IAnalyticsEvents {
 public:
  static constexpr const char* goName = "Analytics_Pelmar";

  // A later entry replaces an earlier one of the same key.
  struct Entry {
    template <class Value>
    Entry(std::string key, const Value& value) : key(std::move(key)), text(ToText(value)) {}

    std::string key;
    std::string text;
  };
  using Payload = std::vector<Entry>;

  void Init(AnalyticsManager& _manager) override;
  void Report(const Reports::Any& report) override;

  // Throws before Init.
  MarketingSdk& SDK() const;
  std::string GetUserId() const { return SDK().UserId(); }
  void UserAdcquisition(const std::string& referrerId) { UserUpdate({{"pelmar.referrer_id", referrerId}}); }

  void SendEvent(const std::string& eventName, const std::optional<Payload>& payload = {});
  void UserUpdate(const Payload& payload);

  // In steps of ten.
  static int GetPercentCompletedFormated(float fraction);

 private:
  struct Table;

  void Trace(const std::string& line) const;

  Ref<MarketingSdk> pelmar;
};

}  // namespace qv
