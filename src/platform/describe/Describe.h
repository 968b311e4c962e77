#pragma once

// Include this in the source file of a class that describes itself. The class's header only declares
//
//   static void Describe(ClassDescription& is);
//
// and the source file defines it:
//
//   void Bomb::Describe(ClassDescription& is) {
//     is.Extends<Tile>();
//     is.Named("Bomb");
//     is.Field("radius", &Bomb::radius);
//     is.Method("OnFuseBurned", &Bomb::OnFuseBurned);
//   }

#include <cstddef>
#include <string>

#include "platform/describe/ClassInfo.h"
#include "platform/describe/Value.h"

namespace qv {

// Collects what a class's Describe function states about the class.
class ClassDescription {
 public:
  explicit ClassDescription(ClassInfo& info) : info(info) {}

  // Adds everything that the base class describes. Must come first.
  template <class Base>
  void Extends() {
    Base::Describe(*this);
  }

  // Sets the name of the class in content files.
  void Named(std::string name) { info.name = std::move(name); }

  // Adds a field that content files can set and that copies include. Replaces a field with the same name from
  // a base class.
  template <class Class, class Type>
  void Field(std::string name, Type Class::*member) {
    Add({std::move(name), OffsetOf(member), &Value<Type>::KIND, typeid(Type)},
        std::is_base_of_v<Component, Class>);
  }

  // Declares required fields. If one is missing, the whole text is rejected. A lenient reading also rejects
  // the text if the value of a required field is invalid. If the name in this list ends with "?", the field
  // keeps its default instead.
  void Needs(std::initializer_list<const char*> names) {
    info.needed.insert(info.needed.end(), names.begin(), names.end());
  }

  // Adds a reference to a component. If it is missing in the content, loading fills it with the first such
  // component of the same object or, with FROM_TREE, of the object and its descendants.
  enum Filling { FROM_OBJECT, FROM_TREE };
  template <class Class, class Type>
  void Field(std::string name, Ref<Type> Class::*member, Filling filling) {
    FieldInfo field{std::move(name), OffsetOf(member), &Value<Ref<Type>>::KIND, typeid(Ref<Type>)};
    field.fillFromObject = filling == FROM_OBJECT ? Fill<Type, false> : Fill<Type, true>;
    Add(std::move(field), std::is_base_of_v<Component, Class>);
  }

  // Adds a value with a getter and a setter, so that the class can react to a change.
  template <class Class, class Type, class Given>
  void Property(std::string name, Type (Class::*get)() const, void (Class::*set)(Given)) {
    using Plain = std::decay_t<Type>;
    info.properties.push_back({std::move(name), &Value<Plain>::KIND, typeid(Plain),
                               [get, set](void* object, const std::function<bool(void*)>& change) {
                                 auto* target = static_cast<Class*>(object);
                                 Plain value = (target->*get)();
                                 if (change(&value)) (target->*set)(value);
                               }});
  }

  // Adds a method that clips, buttons and messages can call by name. It takes at most one argument.
  template <class Class, class Result>
  void Method(std::string name, Result (Class::*method)()) {
    info.methods.push_back({std::move(name), [method](void* object, const CallArgument&) {
                              (static_cast<Class*>(object)->*method)();
                            }});
  }

  template <class Class, class Result, class Argument>
  void Method(std::string name, Result (Class::*method)(Argument)) {
    info.methods.push_back({std::move(name), [method](void* object, const CallArgument& argument) {
                              (static_cast<Class*>(object)->*method)(
                                  ArgumentAs<std::decay_t<Argument>>(argument));
                            }});
  }

  // Adds a method that is called whenever fields have been read, to check or convert them.
  template <class Class>
  void AfterReading(void (Class::*method)(Reading&)) {
    info.afterReading.push_back(
        [method](void* object, Reading& reading) { (static_cast<Class*>(object)->*method)(reading); });
  }

 private:
  void Add(FieldInfo field, bool isComponents);

  template <class Type, bool IN_TREE>
  static void Fill(void* value, SceneObject& object) {
    auto& reference = *static_cast<Ref<Type>*>(value);
    if (!reference) reference = IN_TREE ? object.FindInTree<Type>(Search::ALL) : object.Find<Type>();
  }

  template <class Class, class Type>
  static std::size_t OffsetOf(Type Class::*member) {
    // Calculate the offset from a dummy address, which is never read.
    alignas(Class) static char space[sizeof(Class)];
    auto* object = reinterpret_cast<Class*>(space);
    return static_cast<std::size_t>(reinterpret_cast<char*>(&(object->*member)) - space);
  }

  ClassInfo& info;
};

}  // namespace qv
