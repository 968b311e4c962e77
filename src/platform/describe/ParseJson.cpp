#include "platform/describe/ParseJson.h"

#include <nlohmann/json.hpp>

#include "platform/describe/Reading.h"

namespace qv {

bool ParseJson(std::string_view text, Json& json, Reading& reading) {
  try {
    json = Json::parse(text, nullptr, true, true);
    return true;
  } catch (const Json::exception& error) {
    std::string reason = error.what();
    // The library's own number of the error says nothing to a reader.
    reading.Refuse("{}", reason.substr(std::min(reason.find("] ") + 2, reason.size())));
    return false;
  }
}

}  // namespace qv
