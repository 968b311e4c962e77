#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <typeindex>
#include <vector>

#include "ui/windows/WindowId.h"

namespace qv {

// One value of any type that a caller hands to a window. Texts are always kept as std::string.
class WindowParameter {
 public:
  WindowParameter() = default;
  explicit WindowParameter(std::nullptr_t) {}
  explicit WindowParameter(const char* text) : WindowParameter(std::string(text)) {}
  template <class T>
  explicit WindowParameter(T given)
      : value(std::make_shared<const T>(std::move(given))), type(typeid(T)), areEqual(AreEqual<T>) {}

  // The value if it has exactly this type, else null: nothing is converted.
  template <class T>
  const T* As() const {
    return type == typeid(T) ? static_cast<const T*>(value.get()) : nullptr;
  }

  // Values that cannot be compared equal only themselves.
  bool operator==(const WindowParameter& other) const {
    return value == other.value || (type == other.type && areEqual(value.get(), other.value.get()));
  }

 private:
  // The library's containers claim to be comparable whatever they hold.
  template <class T>
  static constexpr bool IsComparable() {
    if constexpr (!std::equality_comparable<T>)
      return false;
    else if constexpr (requires { typename T::second_type; })
      return IsComparable<typename T::second_type>();
    else if constexpr (requires { typename T::allocator_type; })
      return std::is_same_v<T, typename T::value_type> || IsComparable<typename T::value_type>();
    else
      return true;
  }

  template <class T>
  static bool AreEqual(const void* a, const void* b) {
    if constexpr (IsComparable<T>()) return *static_cast<const T*>(a) == *static_cast<const T*>(b);
    return false;
  }

  std::shared_ptr<const void> value;
  std::type_index type = typeid(void);
  bool (*areEqual)(const void*, const void*) = nullptr;
};

// What a caller tells the popup that it opens: a variant, and values in the order that the popup's view
// names.
//
//   WindowViewConfiguration::With("no_space_title", "no_space_savegame")
//   WindowViewConfiguration::In(WindowContext::Dialog_ExitApp, "halvix_terms")
struct WindowViewConfiguration {
  template <class... Values>
  static WindowViewConfiguration In(WindowContext context, Values... values) {
    return {context, {WindowParameter(std::move(values))...}};
  }
  template <class... Values>
  static WindowViewConfiguration With(Values... values) {
    return In(WindowContext::None, std::move(values)...);
  }

  // The parameter at this place. One that is missing or of another type is null, and an error in the log.
  template <class T>
  const T* Get(std::size_t place) const {
    const T* found = Find<T>(place);
    if (!found) ReportMissing(place, typeid(T));
    return found;
  }
  // The same without the error, for a parameter that callers may leave out.
  template <class T>
  const T* Find(std::size_t place) const {
    return place < parameters.size() ? parameters[place].As<T>() : nullptr;
  }

  bool operator==(const WindowViewConfiguration&) const = default;

  WindowContext Context = WindowContext::None;
  std::vector<WindowParameter> parameters;

 private:
  void ReportMissing(std::size_t place, std::type_index wanted) const;
};

}  // namespace qv
