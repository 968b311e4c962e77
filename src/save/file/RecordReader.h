/*
 * Fills records from JSON, with the layout in control. ReadRecord makes a reader for one JSON
 * value and passes it to Layout::Fields, which calls Required, Optional and the like with its
 * keys. These convert values with Take, which goes back to ReadRecord for nested records, so the
 * recursion follows the JSON. A failed Take only returns false; Read then uses the field's
 * tolerance to decide between an empty value and an exception. The place grows on the way down, as
 * in save.health.lives, for the messages.
 */
#pragma once

#include <cfloat>
#include <stdexcept>

#include "core/files/TryGetValue.h"
#include "platform/base/ParseNumber.h"
#include "platform/describe/JsonShape.h"
#include "save/file/SaveLayout.h"

// Include this file only in source files, since it includes the JSON library.

namespace qv::SaveGame {

// Thrown if a string is not a valid save. The message says where the error is.
struct UnreadableSave : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Reads a record from parsed JSON, using a layout such as SaveLayout. Throws UnreadableSave if the data is
// invalid.
template <class Layout>
class RecordReader {
 public:
  // The record should be newly made, since missing optional keys leave its members as they are,
  // and lists and maps are appended to.
  static void ReadWhole(const Json& json, auto& record) { Read(json, record, "save", Tolerate::NOTHING); }

  void Required(const char* key, auto& value, Tolerate tolerated = Tolerate::NOTHING) {
    // Only an object must have the key. A tolerated wrong value, such as 5 in place of a record,
    // also gets here and must not throw.
    if (object.is_object() && !object.contains(key))
      throw UnreadableSave(Format("{} is missing \"{}\"", place, key));
    Optional(key, value, tolerated);
  }

  void Optional(const char* key, auto& value, Tolerate tolerated = Tolerate::NOTHING) {
    if (auto entry = object.find(key); entry != object.end())
      Read(*entry, value, place + "." + key, tolerated);
  }

  void Defaulted(const char* key, auto& value, const auto& defaultValue) {
    value = defaultValue;
    auto entry = object.find(key);
    // A key missing from an object silently gives the default. A wrong type, or a record that is
    // not an object, is logged as well. The default is assigned again because a failed conversion
    // may have changed the value: a string is emptied, for example.
    if (entry == object.end() ? object.is_object() : Take(*entry, value, place)) return;
    value = defaultValue;
    std::string shown;
    if constexpr (requires { ToText(defaultValue); }) shown = ToText(defaultValue);
    LogError("Error Loading {} from Levels, returning default value: {}\nwrong type in {}", key, shown,
             place);
  }

  void WrittenOnly(const char*, auto&) {}

  // Removes the current record from its list if the condition is true. Returns the condition.
  bool SkipIf(bool condition) { return isDropped = condition; }

 private:
  RecordReader(const Json& object, std::string place) : object(object), place(std::move(place)) {}

  // A struct with its own constructor is not an aggregate and would not count as a record, so
  // SkipIf could no longer remove it from a list.
  template <class T>
  static constexpr bool IS_RECORD = std::is_aggregate_v<T>;

  template <class T>
  static void Read(const Json& json, T& value, const std::string& place, Tolerate tolerated) {
    if (Take(json, value, place)) return;
    // Null needs NULL_ONLY and other wrong values need ALL_BUT_NULL, so 5 under NULL_ONLY throws.
    const Tolerate enough = json.is_null() ? Tolerate::NULL_ONLY : Tolerate::ALL_BUT_NULL;
    if (tolerated != enough && tolerated != Tolerate::ANYTHING)
      throw UnreadableSave(Format("{} has the wrong type {}", place, json.type_name()));
    if constexpr (IS_RECORD<T>)
      ReadRecord(json, value, place);  // fills the record with its defaults
    else
      value = T();
  }

  // Returns false if the record should be removed from its list.
  static bool ReadRecord(const Json& json, auto& record, const std::string& place) {
    RecordReader reader(json, place);
    Layout::Fields(reader, record);
    return !reader.isDropped;
  }

  // ---- Conversions, which return false if the JSON value has the wrong type ----

  static bool Take(const Json& json, bool& value, const std::string&) {
    // The comma makes the result true even if the value read is false.
    return json.is_boolean() && (value = json.get<bool>(), true);
  }
  static bool Take(const Json& json, int& value, const std::string&) {
    return json.is_number_integer() && detail::FitWhole(json, value);
  }
  static bool Take(const Json& json, float& value, const std::string&) {
    // Clamping turns 1e300 into FLT_MAX, and adding 0 turns -0 into 0.
    if (json.is_number())
      value = static_cast<float>(std::clamp<double>(json.get<double>(), -FLT_MAX, FLT_MAX)) + 0;
    return json.is_number();
  }
  static bool Take(const Json& json, std::string& value, const std::string&) {
    // Null counts as a valid empty string, so neither tolerance nor a default applies to it.
    value = json.is_string() ? detail::TextOf(json) : "";
    return json.is_string() || json.is_null();
  }
  static bool Take(const Json& json, UtcTime& value, const std::string&) {
    const auto moment = json.is_string() ? ParseTime(detail::TextOf(json)) : std::nullopt;
    return moment && (value = *moment, true);
  }

  template <class T>
  static bool Take(const Json& json, T& value, const std::string& place) {
    if constexpr (Nullable<T>) {
      value.reset();
      return json.is_null() || Take(json, value.emplace(), place);
    } else if constexpr (Map<T>) {
      return json.is_object() && (TakeMap(json, value, place), true);
    } else if constexpr (List<T>) {
      return json.is_array() && TakeList(json, value, place);
    } else {
      return json.is_object() && (ReadRecord(json, value, place), true);
    }
  }

  template <class Key, class Mapped>
  static void TakeMap(const Json& json, OrderedMap<Key, Mapped>& map, const std::string& place) {
    for (const auto& [name, entry] : json.items()) {
      auto& [key, value] = map.emplace_back();
      if constexpr (std::is_same_v<Key, std::string>)
        key = name;
      else if (!ParseNumber(name, key))
        throw UnreadableSave(Format("{} has a key that is not a number", place));
      // The map's own tolerance does not extend to its entries.
      Read(entry, value, place + "." + name, Tolerate::NOTHING);
    }
  }

  template <class T>
  static bool TakeList(const Json& json, T& list, const std::string& place) {
    using Element = typename T::value_type;
    // A single element that is not an object rejects the list, because ReadRecord would accept it
    // and fill in defaults.
    if (IS_RECORD<Element> && !std::ranges::all_of(json, &Json::is_object)) return false;
    for (const Json& entry : json) {
      Element element{};
      if constexpr (IS_RECORD<Element>) {
        if (!ReadRecord(entry, element, place)) continue;
      } else if (!Take(entry, element, place)) {
        // Earlier elements are still in the list here. Read discards them or throws, so ["a", 5]
        // never yields just "a" for a list of strings.
        return false;
      }
      list.push_back(std::move(element));
    }
    return true;
  }

  const Json& object;
  const std::string place;
  bool isDropped = false;
};

}  // namespace qv::SaveGame
