#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/describe/Value.h"

namespace qv {

// Finds classes by name. The common base of all registries (see ClassRegistry).
class ClassList {
 public:
  ClassList() = default;
  ClassList(const ClassList&) = delete;

  // Returns the class with this name, or null.
  const ClassInfo* Find(std::string_view name) const;

  // Returns the class for this type, or null.
  const ClassInfo* Find(std::type_index type) const;

  // Returns the names of all classes, without old names, in the order in which the classes were added.
  std::vector<std::string> Names() const;

 protected:
  struct Member {
    std::string name;
    const ClassInfo* info;
    void* (*create)();
    bool isOldName;
  };
  void AddMember(const ClassInfo& info, void* (*create)(), std::initializer_list<const char*> oldNames);
  const Member* FindMember(std::string_view name) const;

 private:
  void AddName(Member member);
  std::vector<Member> members;  // sorted by name
  std::vector<const ClassInfo*> inOrder;
};

// The subclasses of Base that JSON can create by name. Other classes are rejected.
//
//   ClassRegistry<Component>::All().Add<Bomb>();
//   ClassRegistry<Goal>::All().Add<CollectGoal>({"CollectTilesGoal"});   // a name that older files still use
//   std::unique_ptr<Goal> goal = ClassRegistry<Goal>::All().Create("CollectGoal");
//
// A field of type std::unique_ptr<Goal> is read from {"is": "CollectGoal", "count": 12}.
template <class Base>
class ClassRegistry : public ClassList {
 public:
  static ClassRegistry& All() {
    static ClassRegistry registry;
    return registry;
  }

  template <class T>
  ClassRegistry& Add(std::initializer_list<const char*> oldNames = {}) {
    static_assert(std::is_base_of_v<Base, T>);
    if constexpr (std::is_base_of_v<Component, Base>) {
      AddMember(InfoOf<T>(), nullptr, oldNames);  // components are created by their objects
    } else {
      AddMember(
          InfoOf<T>(), []() -> void* { return static_cast<Base*>(new T); }, oldNames);
    }
    return *this;
  }

  // Creates an object of the class with this name, or returns null.
  std::unique_ptr<Base> Create(std::string_view name) const requires(!std::is_base_of_v<Component, Base>) {
    const Member* member = FindMember(name);
    return std::unique_ptr<Base>(member ? static_cast<Base*>(member->create()) : nullptr);
  }
};

namespace detail {
bool NamesClass(const Json& json);
// Returns the class that {"is": "..."} names. Reports a problem and returns null if there is none.
const ClassInfo* ReadClass(const ClassList& registry, const Json& json, Reading& reading);
void WriteClass(const ClassInfo& info, const void* object, Json& json);
}  // namespace detail

template <class Base>
requires(std::is_polymorphic_v<Base> &&
         !std::is_base_of_v<Entity, Base>) struct Value<std::unique_ptr<Base>> {
  using Pointer = std::unique_ptr<Base>;

  static const ClassInfo* InfoOfObject(const Base& object) {
    return ClassRegistry<Base>::All().Find(typeid(object));
  }
  static void Read(void* value, const Json& json, Reading& reading) {
    auto& pointer = *static_cast<Pointer*>(value);
    if (detail::IsNull(json)) return pointer.reset();
    // A patch can change single fields of an existing object.
    const ClassInfo* info =
        reading.isPatch && pointer && !detail::NamesClass(json) ? InfoOfObject(*pointer) : nullptr;
    if (!info) {
      info = detail::ReadClass(ClassRegistry<Base>::All(), json, reading);
      if (!info) return;
      pointer = ClassRegistry<Base>::All().Create(info->name);
    }
    detail::ReadFields(*info, dynamic_cast<void*>(pointer.get()), json, reading, {"is"});
  }
  static void Write(const void* value, Json& json) {
    const auto& pointer = *static_cast<const Pointer*>(value);
    const ClassInfo* info = pointer ? InfoOfObject(*pointer) : nullptr;
    if (info)
      detail::WriteClass(*info, dynamic_cast<const void*>(pointer.get()), json);
    else
      detail::WriteNull(json);
  }
  static void Copy(void* to, const void* from, const Copying& copying) {
    auto& target = *static_cast<Pointer*>(to);
    const auto& source = *static_cast<const Pointer*>(from);
    target.reset();
    const ClassInfo* info = source ? InfoOfObject(*source) : nullptr;
    if (!info) return;
    target = ClassRegistry<Base>::All().Create(info->name);
    info->CopyFields(dynamic_cast<void*>(target.get()), dynamic_cast<const void*>(source.get()), copying);
  }
  static constexpr ValueKind KIND{"an object with \"is\"", Read, Write, Copy, true};
};

}  // namespace qv
