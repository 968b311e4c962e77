#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace qv {

// The names of an enum's values in JSON. A function next to the enum returns them:
//
//   enum class Mood { CALM, ANGRY, ASLEEP = 10 };
//   const EnumNames& NamesOf(Mood);                       // in the header
//
//   const EnumNames& NamesOf(Mood) {                      // in the source file
//     static const EnumNames names{"Calm", "Angry", {"Asleep", Mood::ASLEEP}};
//     return names;
//   }
//
// As in a C++ enum, a name without a value gets the previous value plus 1. A value can have several names;
// the first one is used for writing.
class EnumNames {
 public:
  struct Entry {
    Entry(const char* name) : name(name) {}
    template <class Number>
    Entry(const char* name, Number value) : name(name), value(static_cast<long long>(value)) {}
    std::string_view name;
    std::optional<long long> value;
  };

  EnumNames(std::initializer_list<Entry> entries) {
    long long next = 0;
    for (const Entry& entry : entries) {
      all.emplace_back(entry.name, entry.value.value_or(next));
      next = all.back().second + 1;
    }
  }

  const std::string_view* Name(long long value) const {
    for (const auto& entry : all)
      if (entry.second == value) return &entry.first;
    return nullptr;
  }
  const long long* Number(std::string_view name) const {
    for (const auto& entry : all)
      if (entry.first == name) return &entry.second;
    return nullptr;
  }

  std::vector<std::pair<std::string_view, long long>> all;
};

// Returns the name of an enum's value, or its number as text if it has no name.
template <class Enum>
std::string NameOf(Enum value) {
  const std::string_view* name = NamesOf(value).Name(static_cast<long long>(value));
  return name ? std::string(*name) : std::to_string(static_cast<long long>(value));
}

// Returns the value with this name, if there is one: EnumNamed<Mood>("Angry").
template <class Enum>
std::optional<Enum> EnumNamed(std::string_view name) {
  const long long* number = NamesOf(Enum()).Number(name);
  return number ? std::optional(static_cast<Enum>(*number)) : std::nullopt;
}

}  // namespace qv
