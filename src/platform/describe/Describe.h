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

  // A field that content sets and that copies take over.
  template <class Class, class Type>
  void Field(std::string name, Type Class::*member) {
    info.fields.push_back({std::move(name), OffsetOf(member), &Value<Type>::KIND, typeid(Type)});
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

 private:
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
