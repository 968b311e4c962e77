#pragma once

#include <functional>
#include <stdexcept>
#include <vector>

namespace qv {

// A service locator for services that are not components. Holds one instance per type; the caller of Set
// keeps ownership of it.
class Service {
 public:
  template <class T>
  static void Set(T* service) {
    if (instance<T>) throw std::logic_error("An instance of this service class has already been set!");
    instance<T> = service;
    registered.push_back([] { instance<T> = nullptr; });
  }

  template <class T>
  static T* Get() {
    return instance<T>;
  }

  template <class T>
  static bool IsSet() {
    return instance<T> != nullptr;
  }

  template <class T>
  static void Unset() {
    instance<T> = nullptr;
  }

  static void ResetAll() {
    for (; !registered.empty(); registered.pop_back()) registered.back()();
  }

 private:
  template <class T>
  inline static T* instance = nullptr;
  inline static std::vector<std::function<void()>> registered;
};

}  // namespace qv
