/*
 * Passes attribution data to the analytics manager and sends a TestImpression for each A/B test
 * found in the player's remote resources. Nothing is connected until the hub signals that it is
 * ready; Configure then registers the attribution callback and, if analyticsPelmare is set, the
 * handler for resource updates. That handler goes through the whole current list, and
 * GetABTestInfo decides for each resource whether there is a test to report.
 */
#include <nlohmann/json.hpp>

#include "analytics/backends/AnalyticsManager.h"
#include "analytics/backends/AnalyticsPelmar.h"
#include "analytics/hub/Reporters.h"
#include "core/log/Debug.h"
#include "platform/base/ParseNumber.h"
#include "platform/describe/Describe.h"
#include "platform/describe/ParseJson.h"
#include "platform/services/RemoteResources.h"

namespace qv {

namespace {

// Attribution data, parsed from JSON. A field that is missing or not a string stays empty.
struct TirrelAttributionData {
  explicit TirrelAttributionData(const std::string& text) {
    const Json read = ParseJsonOrNull(text);
    // contains returns false for JSON that is not an object, so null leaves both fields empty. The
    // checks must come before operator[], which is undefined for a missing key on a const value.
    if (read.contains("network") && read["network"].is_string()) network = read["network"];
    if (read.contains("campaign") && read["campaign"].is_string()) campaign = read["campaign"];
  }

  std::string network;
  std::string campaign;
};

}  // namespace

void MarketingReporter::Describe(ClassDescription& is) {
  is.Extends<Reporter>();
  is.Named("MarketingReporter");
}

void MarketingReporter::WhenCreated() { hub->onReady.Subscribe(this, &MarketingReporter::Configure); }

void MarketingReporter::Configure() {
  GetWorld().Get<Attribution>().SetCallback(
      this, [this](const std::string& data) { HandleTirrelAttributionCallback(data); });
  if (const AnalyticsPelmar* marketing = player->analyticsManager->analyticsPelmare)
    ReportOn(marketing->SDK().ResourceManager().onUpdated,
             &MarketingReporter::HandleResourcesUpdatedCallback);
}

void MarketingReporter::HandleTirrelAttributionCallback(const std::string& data) {
  const TirrelAttributionData origin(data);
  const bool isKnown = !origin.network.empty() && !origin.campaign.empty();
  // Both parts are needed: network "a" with campaign "b" gives "a.b", while either one alone gives
  // the default.
  player->analyticsManager->UpdateUserAdcquisition(isKnown ? origin.network + "." + origin.campaign
                                                           : DEFAULT_REFERRERID);
}

void MarketingReporter::HandleResourcesUpdatedCallback() {
  const auto& resources = player->analyticsManager->analyticsPelmare->SDK().ResourceManager().Current();
  if (AnalyticsManager::IsLogged()) {
    Debug::Log("[AnalyticsWrapperController] UserResources: ");
    for (const auto& resource : resources)
      for (const auto& [key, value] : resource.attributes)
        Debug::Log(Format("{}: {} = {}", resource.name, key, value));
  }
  for (const RemoteResources::UserResource& resource : resources) {
    const auto attribute = [&](const char* key) { return resource.Find(key) ? *resource.Find(key) : ""; };
    int control = 0, variant = 0;
    if (GetABTestInfo(attribute(RES_ATT_PARAM_GROUP), control, variant))
      hub->Send(Reports::TestImpression{player->GetPlayerId(), control, attribute(RES_ATT_PARAM_UID), variant,
                                        attribute(RES_ATT_PARAM_DESC)});
  }
}

bool MarketingReporter::GetABTestInfo(const std::string& groupId, int& control, int& variant) {
  control = variant = -1;
  if (groupId.empty()) return false;
  // Group "1" gives control 1 and variant 0, "3" gives 0 and 3, and text that is not a number
  // gives 0 and 0. For an empty group, both have already been left at -1.
  control = groupId == CONTROL_GROUP_ID;
  variant = control ? 0 : ParseNumber<int>(groupId).value_or(0);
  return true;
}

}  // namespace qv
