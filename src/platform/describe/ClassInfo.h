#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeindex>
#include <vector>

#include "platform/describe/Json.h"
#include "platform/object/Ref.h"

namespace qv {

class ClassDescription;
class Component;
class Copying;
class Reading;
class SceneObject;

// How values of one type are read, written and copied. Every type of a described field has a ValueKind.
struct ValueKind {
  const char* name;  // for messages: "a number", "a string"
  void (*read)(void* value, const Json& json, Reading& reading);
  void (*write)(const void* value, Json& json);
  void (*copy)(void* to, const void* from, const Copying& copying);
  // True if null is a valid value of this type. For other types, a lenient reading skips null and keeps the
  // default.
  bool takesNull = false;
};

// One described field of a class.
struct FieldInfo {
  std::string name;
  std::size_t offset;
  const ValueKind* kind;
  std::type_index type;
  // Sets a reference that is missing in the content to a component of the same object or its descendants.
  // Null if the field doesn't use this.
  void (*fillFromObject)(void* value, SceneObject& object) = nullptr;

  void* In(void* object) const { return static_cast<char*>(object) + offset; }
  const void* In(const void* object) const { return static_cast<const char*>(object) + offset; }
};

// A value that a class exposes through a getter and a setter, so that it can react to a change. Like a field,
// it can be set in content files and by name. It is not copied like a field, because the class stores the
// value elsewhere.
struct PropertyInfo {
  std::string name;
  const ValueKind* kind;
  std::type_index type;
  // Gets the value, passes it to `change`, and sets it if `change` returns true.
  std::function<void(void* object, const std::function<bool(void* value)>& change)> change;
};

// The argument that a clip, a button or a message passes to the method that it calls by name. The type of the
// method's parameter determines which of these fields it receives.
struct CallArgument {
  double number = 0;
  std::string text;
  Ref<SceneObject> object;
};

// A method that content files can call by name.
struct MethodInfo {
  std::string name;
  std::function<void(void* object, const CallArgument& argument)> call;
};

// The component hooks that run in every frame or physics step. To save time, they are only called for classes
// that override them.
enum Hook : unsigned {
  HOOK_PHYSICS = 1,
  HOOK_FRAME = 2,
  HOOK_LATE = 4,
};

// Run-time information about a class: its name in content, its fields, and the methods that can be called by
// name. Each class provides it in a static function Describe; see Describe.h.
class ClassInfo {
 public:
  std::string name;
  std::type_index type = typeid(void);
  std::size_t number = 0;  // identifies a component class; used as an index by SceneObject::Find
  std::size_t size = 0;
  bool isComponent = false;
  unsigned hooks = 0;
  std::vector<FieldInfo> fields;
  std::vector<PropertyInfo> properties;
  std::vector<MethodInfo> methods;
  std::vector<std::string> needed;
  std::vector<std::function<void(void* object, Reading& reading)>> afterReading;
  Component* (*create)() = nullptr;  // null for plain records and for abstract classes

  const FieldInfo* Field(std::string_view fieldName) const;
  const PropertyInfo* Property(std::string_view propertyName) const;
  const MethodInfo* Method(std::string_view methodName) const;

  // Copies all described fields. References into a tree that is being copied are redirected to the copy.
  void CopyFields(void* to, const void* from, const Copying& copying) const;
};

std::size_t NextClassNumber();

// Fills in the info by calling the class's Describe function.
void Describe(ClassInfo& info, void (*describe)(ClassDescription&));

namespace detail {

// True if T overrides this hook of Component. A hook that isn't accessible from here counts as overridden.
#define QV_OVERRIDES(hook)                                               \
  ([] {                                                                  \
    if constexpr (requires { &T::hook; })                                \
      return !std::is_same_v<decltype(&T::hook), void (Component::*)()>; \
    else                                                                 \
      return true;                                                       \
  }())

// Throws unless Component is at the very start of T. Fields and methods are accessed from the component's
// address, which must also be the address of the whole object.
template <class T>
void CheckFirstBase() {
  alignas(T) static char space[sizeof(T)];
  Component* component = reinterpret_cast<T*>(space);
  if (reinterpret_cast<char*>(component) != space)
    throw std::logic_error(std::string(typeid(T).name()) + " must list its component base class first");
}

template <class T>
ClassInfo MakeClassInfo() {
  ClassInfo info;
  info.type = typeid(T);
  info.size = sizeof(T);
  if constexpr (std::is_base_of_v<Component, T>) {
    CheckFirstBase<T>();
    info.isComponent = true;
    info.number = NextClassNumber();
    info.hooks = (QV_OVERRIDES(EachPhysicsStep) ? HOOK_PHYSICS : 0u) |
                 (QV_OVERRIDES(EachFrame) ? HOOK_FRAME : 0u) | (QV_OVERRIDES(EachLateFrame) ? HOOK_LATE : 0u);
    if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>)
      info.create = []() -> Component* { return new T; };
  }
  if constexpr (requires(ClassDescription & is) { T::Describe(is); }) qv::Describe(info, &T::Describe);
  return info;
}

#undef QV_OVERRIDES

}  // namespace detail

template <class T>
const ClassInfo& InfoOf() {
  static const ClassInfo info = detail::MakeClassInfo<T>();
  return info;
}

}  // namespace qv
