#pragma once

#include <nlohmann/json.hpp>

#include "core/files/IOUtils.h"
#include "platform/content/ContentFolder.h"
#include "platform/describe/ParseJson.h"
#include "platform/describe/Value.h"

namespace qv {

// Loads and saves records as JSON files in the player's data folder. The record's class needs a Describe
// function.
struct DataStore {
  // Paths in this folder are read from content/data, which is part of the game and read-only.
  static constexpr const char* resourcesPath = "Assets/Data/Resources";

  // Returns the record in this file, or nothing if the file is missing or damaged.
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
