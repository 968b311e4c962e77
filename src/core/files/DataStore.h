#pragma once

#include <nlohmann/json.hpp>

#include "core/files/IOUtils.h"
#include "platform/content/ContentFolder.h"
#include "platform/describe/ParseJson.h"
#include "platform/describe/Value.h"

namespace qv {

// Keeps records that describe themselves as JSON files of the data folder.
struct DataStore {
  // Stands for content/data: what lies there comes with the game, and can only be read.
  static constexpr const char* resourcesPath = "Assets/Data/Resources";

  // The record of this file; nothing if there is none or it is damaged.
  template <Described T>
  static std::optional<T> Load(const std::string& path) {
    const std::optional<std::string> text =
        IsBuiltIn(path) ? ReadContent("data/" + std::filesystem::path(path).stem().string() + ".json")
                        : IOUtils::ReadFile(path);
    Reading reading(path, Strictness::LENIENT);
    Json json;
    if (!text || !ParseJson(*text, json, reading)) return std::nullopt;
    T record;
    ReadRecord(json, record, reading);
    return reading.IsRefused() ? std::nullopt : std::optional(std::move(record));
  }

  template <Described T>
  static bool Save(const T& record, const std::string& path) {
    return !IsBuiltIn(path) && Files::Data().Write(path, WriteRecord(record).dump());
  }

 private:
  static bool IsBuiltIn(const std::string& path) { return IOUtils::GetDirectoryName(path) == resourcesPath; }
};

}  // namespace qv
