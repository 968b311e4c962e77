#pragma once

#include <string_view>

#include "platform/content/ContentFolder.h"
#include "platform/describe/ParseJson.h"

namespace qv {

// Parses a content file. Returns false if it is missing or invalid. Reports an invalid file to `reading`.
inline bool ReadContentJson(std::string_view path, Json& json, Reading& reading) {
  const auto text = ReadContent(path);
  return text && ParseJson(*text, json, reading);
}

}  // namespace qv
