#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "platform/describe/EnumNames.h"

namespace qv {

// Converts between the values and names of an enum. See EnumNames.h for how the names are defined.
template <class Enum>
struct EnumHelper {
  // Returns all values in ascending order.
  static std::vector<Enum> GetEnumAsList() {
    std::vector<Enum> values;
    for (const auto& [name, value] : NamesOf(Enum()).all) values.push_back(static_cast<Enum>(value));
    std::ranges::stable_sort(values);
    return values;
  }

  static std::size_t GetEnumLength() { return NamesOf(Enum()).all.size(); }

  static std::vector<std::string> GetEnumAsStringArray() {
    return GetEnumArrayAsStringArray(GetEnumAsList());
  }

  static std::vector<std::string> GetEnumArrayAsStringArray(const std::vector<Enum>& values) {
    std::vector<std::string> names;
    for (Enum value : values) names.push_back(NameOf(value));
    return names;
  }

  // Returns the value with exactly this name, or the default.
  static Enum GetEnumValFromString(std::string_view name, Enum defaultValue = Enum()) {
    return EnumNamed<Enum>(name).value_or(defaultValue);
  }

  static std::vector<Enum> GetStringArrayAsEnumArray(const std::vector<std::string>& names) {
    std::vector<Enum> values;
    for (const std::string& name : names) values.push_back(GetEnumValFromString(name));
    return values;
  }
};

}  // namespace qv
