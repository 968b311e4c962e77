#include "platform/storage/Preferences.h"

#include <limits>
#include <nlohmann/json.hpp>

#include "platform/base/Log.h"
#include "platform/describe/ParseJson.h"

namespace qv {

Preferences::Preferences(const Files& files, std::string fileName)
    : files(files), fileName(std::move(fileName)) {}

Preferences& Preferences::All() {
  // Use the log before creating the preferences, so that it is destroyed after them: the last save may log
  // something.
  Log::StopListening(0);
  static Preferences preferences(Files::Data());
  return preferences;
}

bool Preferences::Exists(const std::string& key) const {
  Load();
  return values.contains(key);
}

void Preferences::Set(const std::string& key, Value value) {
  Load();
  const auto place = values.find(key);
  if (place != values.end() && place->second == value) return;
  values[key] = std::move(value);
  changed = true;
}

void Preferences::Delete(const std::string& key) {
  Load();
  if (values.erase(key) > 0) changed = true;
}

void Preferences::DeleteAll() {
  Load();
  values.clear();
  changed = true;
}

bool Preferences::Save() {
  if (!changed) return true;
  if (isUnreadable) {
    LogError("Cannot read \"{}\", so it will not be overwritten", fileName);
    return false;
  }
  Json json = Json::object();
  for (const auto& [key, value] : values)
    std::visit([&, &name = key](const auto& it) { json[name] = it; }, value);
  // Replace invalid UTF-8, because one such string must not prevent all others from being saved.
  if (!files.Write(fileName, json.dump(2, ' ', false, Json::error_handler_t::replace) + "\n")) return false;
  changed = false;
  return true;
}

void Preferences::Reload() {
  values.clear();
  loaded = changed = false;
}

void Preferences::Load() const {
  if (loaded) return;
  loaded = true;
  std::error_code error;
  auto content = files.Read(fileName, error);
  isUnreadable = error != std::error_code();
  // If the damaged file can't be renamed, treat it as unreadable, because the next save would overwrite it.
  if (content && !ReadValues(*content)) isUnreadable = !files.Quarantine(fileName);
}

bool Preferences::ReadValues(const std::string& content) const {
  Json json = ParseJsonOrNull(content);
  if (!json.is_object()) return false;
  for (const auto& [key, value] : json.items()) {
    using Limits = std::numeric_limits<int>;
    if (value.is_string())
      values[key] = value.get<std::string>();
    else if (value.is_number_float())
      values[key] = value.get<float>();
    else if (value.is_number_integer() && value >= Limits::min() && value <= Limits::max())
      values[key] = value.get<int>();
    else
      LogWarning("\"{}\": the value of \"{}\" has an unknown type", fileName, key);
  }
  return true;
}

}  // namespace qv
