#pragma once

// Include this in the source file of a class that describes itself. Its header only declares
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

// What a class says of itself.
class ClassDescription {
 public:
  explicit ClassDescription(ClassInfo& info) : info(info) {}

  // Takes over everything that the base class describes. Comes first.
  template <class Base>
  void Extends() {
    Base::Describe(*this);
  }

  // The name by which content knows the class.
  void Named(std::string name) { info.name = std::move(name); }

  // A field that content sets and that copies take over. Describing it again replaces what a base class said.
  template <class Class, class Type>
  void Field(std::string name, Type Class::*member) {
    Add({std::move(name), OffsetOf(member), &Value<Type>::KIND, typeid(Type)},
        std::is_base_of_v<Component, Class>);
  }

  // Fields that every text must give. A reading that misses one is refused.
  void Needs(std::initializer_list<const char*> names) {
    info.needed.insert(info.needed.end(), names.begin(), names.end());
  }

  // A reference to a component. What content leaves out, loading fills with the first such component of the
  // same object, or, with FROM_TREE, of the same object or the first below it that has one.
  enum Filling { FROM_OBJECT, FROM_TREE };
  template <class Class, class Type>
  void Field(std::string name, Ref<Type> Class::*member, Filling filling) {
    FieldInfo field{std::move(name), OffsetOf(member), &Value<Ref<Type>>::KIND, typeid(Ref<Type>)};
    field.fillFromObject = filling == FROM_OBJECT ? Fill<Type, false> : Fill<Type, true>;
    Add(std::move(field), std::is_base_of_v<Component, Class>);
  }

  // A value that content and names reach through two methods, so that the class can act on a change.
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

  // A method that clips, buttons and messages may call by name. It takes nothing, a number, a text or an
  // object.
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

  // A method that is called whenever fields were read: to check what they name, or to prepare what follows
  // from them.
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
    // Any address serves to measure the distance; nothing is read there.
    alignas(Class) static char space[sizeof(Class)];
    auto* object = reinterpret_cast<Class*>(space);
    return static_cast<std::size_t>(reinterpret_cast<char*>(&(object->*member)) - space);
  }

  ClassInfo& info;
};

}  // namespace qv
