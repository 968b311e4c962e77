#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "platform/describe/EnumNames.h"

namespace qv {

// The values of an enum by their names; see EnumNames.h for how it gets them.
template <class Enum>
struct EnumHelper {
  // All values, the lowest first.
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

  // The value of exactly this name.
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
