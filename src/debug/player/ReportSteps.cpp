/*
 * Checks the analytics events that the game has sent, using the calls recorded by the marketing
 * and publisher services. The step "reported" reads these records anew on each attempt, so it
 * waits until the expected events have arrived. For "marketing" and "publisher" it looks for names
 * in order, while "funnel" compares both records with the configured funnel steps.
 */
#include "debug/player/ReportSteps.h"

#include <iterator>
#include <nlohmann/json.hpp>

#include "analytics/hub/AnalyticsWrapperController.h"
#include "app/QVManager.h"
#include "data/config/DataConf.h"
#include "platform/describe/ParseJson.h"
#include "platform/program/PlayerSteps.h"
#include "platform/services/Marketing.h"
#include "platform/services/Publisher.h"

namespace qv {

namespace {

using Events = std::vector<std::string>;

Events MarketingEvents() {
  Events names;
  // A call without a name is listed under its "call" value instead.
  for (const Json& call : MarketingSdk::Written().Lines())
    names.push_back(call.value("name", call.value("call", "")));
  return names;
}

// Returns the names of the events. Funnel steps include their number, as in "ftue.007_LOGOS".
Events PublisherEvents() {
  Events names;
  for (const Json& call : AnalyticsPlugin::Written().Lines()) {
    // Only this call is unpacked: its second argument is a string that itself contains the event
    // as JSON.
    if (call.value("call", "") != "qelAnalyticsLogEventWithContext") continue;
    const Json event = ParseJsonOrNull(call["arguments"][1].get<std::string>());
    const std::string name = event.value("action", event.value("method", ""));
    names.push_back(name == "ftue" ? "ftue." + event.value("type", "") : name);
  }
  return names;
}

// Other events may come in between: a, b, c contains a, c but not c, a. A name wanted twice must
// occur twice, and an empty list is always fulfilled.
bool HasInOrder(const Events& told, const Events& wanted) {
  auto next = wanted.begin();
  for (const std::string& name : told)
    if (next != wanted.end() && name == *next) ++next;
  return next == wanted.end();
}

// Whether the events with this prefix are exactly the first steps of the funnel, in the right order.
bool HasEachStepOnce(Events told, const std::string& beginning, std::size_t count) {
  // The "0" keeps numbered steps such as "funnel.ftue.007" and drops "funnel.ftue.start" and
  // "funnel.ftue.end". It relies on step numbers with a leading zero.
  std::erase_if(told, [&](const std::string& name) { return !name.starts_with(beginning + "0"); });
  // The number must match the position, so a repeated, skipped or swapped step fails here. Missing
  // steps at the end are only noticed by the count below.
  for (int step = 0; step < std::ssize(told); ++step)
    if (!told[step].starts_with(beginning + AnalyticsWrapperController::GetStepNumber(step))) return false;
  return told.size() == count;
}

// Whether the funnel has been reported up to the given step, or completely if none is given.
bool HasFunnel(const Events& last) {
  const Events& steps = QVManager::Configuration().analytics.ftueConfig.ftueSteps;
  // The given step is included: if it is at index 6, seven steps are expected.
  const std::size_t count =
      last.empty() ? steps.size() : std::ranges::find(steps, last[0]) - steps.begin() + 1;
  const Events marketing = MarketingEvents();
  // The end must be reported once for a complete funnel, and not at all for a partial one.
  return std::ranges::count(marketing, "funnel.ftue.start") == 1 &&
         std::ranges::count(marketing, "funnel.ftue.end") == (count == steps.size() ? 1 : 0) &&
         HasEachStepOnce(marketing, "funnel.ftue.", count) &&
         HasEachStepOnce(PublisherEvents(), "ftue.", count);
}

}  // namespace

void RegisterReportSteps() {
  PlayerSteps::All().Add("reported", [](std::istream& words) -> PlayerSteps::Attempt {
    std::string what;
    words >> what;
    // The remaining words are event names, except that "funnel" uses just the first, as the last
    // step expected.
    const Events wanted(std::istream_iterator<std::string>(words), {});
    if (what == "funnel") return [wanted](TouchScript&) { return HasFunnel(wanted); };
    if (what == "marketing") return [wanted](TouchScript&) { return HasInOrder(MarketingEvents(), wanted); };
    if (what == "publisher") return [wanted](TouchScript&) { return HasInOrder(PublisherEvents(), wanted); };
    return nullptr;
  });
}

}  // namespace qv
