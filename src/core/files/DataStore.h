#pragma once

#include <nlohmann/json.hpp>

#include "core/files/IOUtils.h"
#include "platform/content/ContentFolder.h"
#include "platform/describe/ParseJson.h"
#include "platform/describe/Value.h"

namespace qv {

// Keeps records that describe themselves as JSON files of the data folder.
struct DataStore {
  // The record of this file, or of the game's own text of this name; nothing if there is none or it is
  // damaged.
  template <Described T>
  static std::optional<T> Load(const std::string& path) {
    std::optional<std::string> text = IOUtils::ReadFile(path);
    if (!text) text = ReadContent(path);
    Reading reading(path, Strictness::LENIENT);
    Json json;
    if (!text || !ParseJson(*text, json, reading)) return std::nullopt;
    T record;
    ReadRecord(json, record, reading);
    return record;
  }

  template <Described T>
  static bool Save(const T& record, const std::string& path) {
    return Files::Data().Write(path, WriteRecord(record).dump());
  }
};

}  // namespace qv
