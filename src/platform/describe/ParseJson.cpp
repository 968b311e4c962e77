#include "platform/describe/ParseJson.h"

#include <nlohmann/json.hpp>

#include "platform/describe/Reading.h"

namespace qv {

namespace {

// Whoever copies or prints a text goes as deep as its brackets, and no real one is as deep as this.
bool IsTooDeep(std::string_view text) {
  int depth = 0;
  for (char sign : text) {
    if (sign == '[' || sign == '{') ++depth;
    if (sign == ']' || sign == '}') --depth;
    if (depth > 500) return true;
  }
  return false;
}

}  // namespace

bool ParseJson(std::string_view text, Json& json, Reading& reading) {
  if (IsTooDeep(text)) return reading.Refuse("the brackets are nested too deeply"), false;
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
