#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <typeindex>
#include <vector>

#include "ui/windows/WindowId.h"

namespace qv {

// A value of any type that is passed to a window. Texts are always stored as std::string.
class WindowParameter {
 public:
  WindowParameter() = default;
  explicit WindowParameter(std::nullptr_t) {}
  explicit WindowParameter(const char* text) : WindowParameter(std::string(text)) {}
  template <class T>
  explicit WindowParameter(T given)
      : value(std::make_shared<const T>(std::move(given))), type(typeid(T)), areEqual(AreEqual<T>) {}

  // Returns the value if it has exactly this type, otherwise null. Nothing is converted.
  template <class T>
  const T* As() const {
    return type == typeid(T) ? static_cast<const T*>(value.get()) : nullptr;
  }

  // Values that can't be compared are only equal to themselves.
  bool operator==(const WindowParameter& other) const {
    return value == other.value || (type == other.type && areEqual(value.get(), other.value.get()));
  }

 private:
  // Standard containers are formally comparable even if their elements aren't, so check the elements.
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

// The configuration passed to a popup when it is opened: a variant of its content, and parameters in the
// order documented by the popup's view.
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

  // Returns the parameter at this index. Logs an error and returns null if it is missing or has another type.
  template <class T>
  const T* Get(std::size_t place) const {
    const T* found = Find<T>(place);
    if (!found) ReportMissing(place, typeid(T));
    return found;
  }
  // Like Get, but without the error. Use it for optional parameters.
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
