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

// How one type of value is read, written and copied. There is one for every type that a described field has.
struct ValueKind {
  const char* name;  // for messages: "a number", "a text"
  void (*read)(void* value, const Json& json, Reading& reading);
  void (*write)(const void* value, Json& json);
  void (*copy)(void* to, const void* from, const Copying& copying);
  bool takesNull = false;  // null is a value of its own; otherwise, where it is allowed, it means the default
};

// One described field of a class.
struct FieldInfo {
  std::string name;
  std::size_t offset;
  const ValueKind* kind;
  std::type_index type;
  // Sets a reference that content left out to a component of the same object, if the class wants that.
  void (*fillFromObject)(void* value, SceneObject& object) = nullptr;

  void* In(void* object) const { return static_cast<char*>(object) + offset; }
  const void* In(const void* object) const { return static_cast<const char*>(object) + offset; }
};

// A value that a class hands out and takes through its own methods, so that it can act on a change. Content
// and names reach it like a field; copies don't, since it stands for something that the class keeps
// elsewhere.
struct PropertyInfo {
  std::string name;
  const ValueKind* kind;
  std::type_index type;
  // Gets the value, lets it be changed, and sets it if the change answers true.
  std::function<void(void* object, const std::function<bool(void* value)>& change)> change;
};

// What a clip, a button or a message hands to the method that it names. A method takes what it needs of it.
struct CallArgument {
  double number = 0;
  std::string text;
  Ref<SceneObject> object;
};

// One method that content may call by its name.
struct MethodInfo {
  std::string name;
  std::function<void(void* object, const CallArgument& argument)> call;
};

// The hooks of a component that cost something every frame; only classes that override one are called.
enum Hook : unsigned {
  HOOK_PHYSICS = 1,
  HOOK_FRAME = 2,
  HOOK_LATE = 4,
};

// What the game knows of a class at run time: its name in content, its fields, the methods that may be called
// by name. A class says so itself, once, in a static function Describe; see Describe.h.
class ClassInfo {
 public:
  std::string name;
  std::type_index type = typeid(void);
  std::size_t number = 0;  // counts the component classes, for tables of them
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

  // Copies all described fields; references into a tree that is being copied are turned to the copy.
  void CopyFields(void* to, const void* from, const Copying& copying) const;
};

std::size_t NextClassNumber();

// Runs the class's own description.
void Describe(ClassInfo& info, void (*describe)(ClassDescription&));

namespace detail {

// True unless T leaves the hook as Component has it. A hook that cannot be named from here counts as
// overridden.
#define QV_OVERRIDES(hook)                                               \
  ([] {                                                                  \
    if constexpr (requires { &T::hook; })                                \
      return !std::is_same_v<decltype(&T::hook), void (Component::*)()>; \
    else                                                                 \
      return true;                                                       \
  }())

// Fields and methods are reached from the component's address, which must be that of the whole object.
template <class T>
void CheckFirstBase() {
  alignas(T) static char space[sizeof(T)];
  Component* component = reinterpret_cast<T*>(space);
  if (reinterpret_cast<char*>(component) != space)
    throw std::logic_error(std::string(typeid(T).name()) + " must name its component base first");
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
