#pragma once

#include <string_view>

#include "platform/content/ContentFolder.h"
#include "platform/describe/ParseJson.h"

namespace qv {

// Parses a file of the content. False if there is none, or if it is damaged; the reading then knows where.
inline bool ReadContentJson(std::string_view path, Json& json, Reading& reading) {
  const auto text = ReadContent(path);
  return text && ParseJson(*text, json, reading);
}

}  // namespace qv
