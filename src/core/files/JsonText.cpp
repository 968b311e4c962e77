#include "core/files/JsonText.h"

#include <nlohmann/json.hpp>
#include <sstream>

namespace qv {

namespace {

std::string Quoted(const Json& text) {
  std::string quoted = text.dump(-1, ' ', false, Json::error_handler_t::replace);
  for (std::size_t at = 0; (at = quoted.find('/', at)) != quoted.npos; at += 2) quoted.insert(at, "\\");
  return quoted;
}

}  // namespace

std::string JsonGenerator::Generate(const Json& value) {
  if (value.is_string()) return Quoted(value);
  if (!value.is_structured()) return value.dump();
  std::string text;
  for (const auto& [name, element] : value.items())
    text += (text.empty() ? "" : ", ") + (value.is_object() ? Quoted(name) + ":" : "") + Generate(element);
  return value.is_object() ? "{" + text + "}" : "[" + text + "]";
}

Json JsonParser::Parse(const std::string& text) {
  Json value;
  if (text.empty()) return value;
  try {
    std::istringstream(text) >> value;
  } catch (const nlohmann::json::exception& error) {
    throw JsonDeserializationException(error.what());
  }
  return value;
}

}  // namespace qv
