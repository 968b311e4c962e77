#pragma once

#include <map>
#include <string>
#include <variant>

#include "platform/storage/Files.h"

namespace qv {

// Small values that the game remembers between runs, such as switches, counters and the last language. Each
// value has a key and is an integer, a float or a string. Reading a value as another type returns the
// fallback. Save writes the changes to the file. The destructor also calls Save.
class Preferences {
 public:
  explicit Preferences(const Files& files, std::string fileName = "preferences.json");
  Preferences(const Preferences&) = delete;
  Preferences& operator=(const Preferences&) = delete;
  ~Preferences() { Save(); }

  // The player's preferences, in the data folder.
  static Preferences& All();

  int GetInt(const std::string& key, int fallback = 0) const { return Get(key, fallback); }
  float GetFloat(const std::string& key, float fallback = 0) const { return Get(key, fallback); }
  std::string GetText(const std::string& key, const std::string& fallback = "") const {
    return Get(key, fallback);
  }

  void SetInt(const std::string& key, int value) { Set(key, value); }
  void SetFloat(const std::string& key, float value) { Set(key, value); }
  void SetText(const std::string& key, const std::string& value) { Set(key, value); }

  bool Exists(const std::string& key) const;
  void Delete(const std::string& key);
  void DeleteAll();

  // Writes the file if anything has changed. If that fails, this returns false and keeps the changes for the
  // next call. A file that could not be read may be intact, and is never replaced.
  bool Save();
  bool CanBeRead() const {
    Load();
    return !isUnreadable;
  }

  // Discards the values in memory, and reads the file again when they are next used.
  void Reload();

 private:
  using Value = std::variant<int, float, std::string>;

  template <class T>
  T Get(const std::string& key, const T& fallback) const {
    Load();
    auto place = values.find(key);
    const T* value = place == values.end() ? nullptr : std::get_if<T>(&place->second);
    return value ? *value : fallback;
  }
  void Set(const std::string& key, Value value);
  void Load() const;
  bool ReadValues(const std::string& content) const;

  const Files& files;
  std::string fileName;
  mutable std::map<std::string, Value> values;
  mutable bool loaded = false;
  mutable bool isUnreadable = false;
  bool changed = false;
};

}  // namespace qv
