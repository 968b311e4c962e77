#include "platform/storage/KeptRecord.h"

#include <nlohmann/json.hpp>

#include "platform/base/Log.h"
#include "platform/describe/ParseJson.h"
#include "platform/storage/Files.h"

namespace qv {

std::optional<Json> ReadKeptRecord(const Files& files, const std::string& name, const Json& missing) {
  std::error_code error;
  const std::optional<std::string> text = files.Read(name, error);
  if (error) {
    LogError("Cannot read \"{}\", so it will not be overwritten: {}", name, error.message());
    return std::nullopt;
  }
  if (!text) return std::optional(missing);
  Json record = ParseJsonOrNull(*text);
  if (record.type() == missing.type()) return record;
  // If the damaged file can't be renamed, return nothing, because the next write would overwrite it.
  return files.Quarantine(name) ? std::optional(missing) : std::nullopt;
}

}  // namespace qv
