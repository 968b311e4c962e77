/*
 * Keeps a list of permitted class names for each Base, and creates objects through ClassRegistry
 * only for names on that list. AutoRegister copies the names that the registry holds at that
 * moment, so classes added to the registry later are not included. The list is static and
 * therefore shared by all users of the same Base.
 */
#pragma once

#include <algorithm>

#include "core/log/Logger.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/TypeName.h"

namespace qv {

// Creates objects of the classes derived from Base, by class name. Only classes that have been registered
// here can be created.
template <class Base>
class RegisterHelper {
 public:
  // Returns the name of the class that Instantiate creates for a family.
  using GetRegisterName = std::function<std::string(const std::string& family)>;

  static void AutoRegister() {
    Logger::LogInfo(LogLevel::Info, "[RegisterHelper] - AutoRegister: Registering All types for: {}",
                    BaseName());
    for (const std::string& name : ClassRegistry<Base>::All().Names()) Register(name);
  }

  static void Register(const std::string& name) {
    if (IsRegistered(name))
      return Logger::LogError("[RegisterHelper] - Register: Already have type: {} ... Skiping!", name);
    Logger::LogInfo(LogLevel::Debug, "[RegisterHelper] - Register: Registering type: {}", name);
    // The name is not checked against ClassRegistry here, so a misspelt one is accepted until
    // Instantiate uses it.
    names.push_back(name);
  }

  static void UnRegister(const std::string& name) {
    if (std::erase(names, name) == 0)
      Logger::LogError("[RegisterHelper] - UnRegister: Can't find type {}", name);
  }

  // Throws if the list is empty, if the chosen name is not on it or if the registry returns null.
  // Without func, family is ignored and the name of Base itself is used.
  static std::unique_ptr<Base> Instantiate(const std::string& family, const GetRegisterName& func = {}) {
    if (names.empty())
      throw std::logic_error("[RegisterHelper] - Instantiate: Invalid parent type " + BaseName());
    std::string name = func ? func(family) : BaseName();
    std::unique_ptr<Base> made = IsRegistered(name) ? ClassRegistry<Base>::All().Create(name) : nullptr;
    if (!made) throw std::logic_error("[RegisterHelper] - Instantiate: Invalid child type " + name);
    return made;
  }

  static void Clean() { names.clear(); }

 private:
  static std::string BaseName() { return TypeName(typeid(Base)); }
  static bool IsRegistered(const std::string& name) { return std::ranges::count(names, name) > 0; }
  inline static std::vector<std::string> names;
};

}  // namespace qv
