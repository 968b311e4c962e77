#pragma once

#include <nlohmann/json.hpp>

#include "platform/services/Marketing.h"
#include "platform/services/Publisher.h"
#include "platform/storage/Files.h"

namespace qv {

// Returns the calls to the marketing service, one per line: "action.start map_ID=Drennos level_number=7".
inline std::vector<std::string> MarketingLines() {
  std::vector<std::string> lines;
  for (Json call : MarketingSdk::Written().Lines()) {
    if (call["call"] == "init") continue;
    std::string line = call.value("name", call["call"].get<std::string>());
    Json values = call.contains("payload") ? call["payload"] : call;
    for (const auto& [key, value] : values.items())
      if (key != "call" && key != "time")
        line += " " + key + "=" + (value.is_string() ? value.get<std::string>() : value.dump());
    lines.push_back(line);
  }
  return lines;
}

// Returns the publisher's events as JSON, with single quotes instead of double ones.
inline std::vector<std::string> PublisherLines() {
  std::vector<std::string> lines;
  for (const Json& call : AnalyticsPlugin::Written().Lines()) {
    if (call["call"] != "qelAnalyticsLogEventWithContext") continue;
    std::ranges::replace(lines.emplace_back(call["arguments"][1].get<std::string>()), '"', '\'');
  }
  return lines;
}

inline void ClearAnalyticsLogs() { Files::Data().Remove("Analytics"); }

}  // namespace qv
