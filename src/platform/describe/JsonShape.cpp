/*
 * Unpacks lists and objects that were written as strings, and reports values of the wrong type
 * with an excerpt of at most 40 bytes plus dots.
 */
#include "platform/describe/JsonShape.h"

#include "platform/describe/ParseJson.h"

namespace qv::detail {

Json Unpacked(const Json& text) {
  Json parsed;
  Reading silent("", Strictness::LENIENT);
  silent.isSilent = true;
  return ParseJson(TextOf(text), parsed, silent) && parsed.is_structured() ? parsed : Json();
}

void ReportWrongType(const char* wanted, const Json& json, Reading& reading) {
  // Invalid UTF-8 is replaced here, because dump() would otherwise throw while reporting.
  std::string found = json.dump(-1, ' ', false, Json::error_handler_t::replace);
  if (found.size() > 40) found = found.substr(0, 40) + "...";
  reading.ReportProblem("expected {}, got {}", wanted, found);
}

}  // namespace qv::detail
