#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <type_traits>

namespace qv {

class Entity;

// Tells whether one object or component still lives. Slots are reused, with another generation.
struct LifeSlot {
  std::uint32_t generation = 0;
  bool alive = false;

  static LifeSlot* Take();
  static void GiveBack(LifeSlot* slot);
};

// Thrown by a reference that is used after its object has been destroyed.
class DeadReference : public std::logic_error {
 public:
  DeadReference();
};

namespace detail {

template <class>
struct EntityFor {
  using Type = Entity;  // by way of a template, since it is not known yet here
};

// An interface has no life of its own, but the component that fulfils it has.
template <class T>
LifeSlot* LifeSlotOf(T& target) {
  if constexpr (requires { target.GetLifeSlot(); })
    return target.GetLifeSlot();
  else
    return dynamic_cast<const typename EntityFor<T>::Type&>(target).GetLifeSlot();
}

}  // namespace detail

// The one way to keep hold of an object or a component from one call to the next. It reads as nothing once
// its object is destroyed, and never dangles.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}

  template <class U>
  requires std::is_convertible_v<U*, T*> Ref(U* target) : pointer(target) {
    if (!target) return;
    slot = detail::LifeSlotOf(*target);
    generation = slot->generation;
  }

  template <class U>
  requires std::is_convertible_v<U*, T*> Ref(U& target) : Ref(&target) {}

  template <class U>
  requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>) Ref(const Ref<U>& other)
      : pointer(other.pointer), slot(other.slot), generation(other.generation) {}

  // True while the object lives, up to the point of the frame where it is really destroyed.
  explicit operator bool() const { return slot && slot->generation == generation && slot->alive; }

  // The living object, or null.
  T* Get() const { return *this ? pointer : nullptr; }

  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!*this) throw DeadReference();
    return *pointer;
  }

  // The object even when it is destroyed, to read what is left of it: its fields stay until its scene has
  // been closed. Null after that.
  T* Remains() const { return slot && slot->generation == generation ? pointer : nullptr; }

  // True if this was never set, or set to nothing.
  bool IsUnset() const { return slot == nullptr; }

  // The same object, dead or alive.
  template <class U>
  bool operator==(const Ref<U>& other) const {
    return slot == other.slot && generation == other.generation;
  }
  bool operator==(const T* other) const { return other ? *this == Ref<const T>(other) : !*this; }

  std::size_t Hash() const { return std::hash<const void*>()(slot) * 31 + generation; }

 private:
  template <class U>
  friend class Ref;

  T* pointer = nullptr;
  LifeSlot* slot = nullptr;
  std::uint32_t generation = 0;
};

}  // namespace qv

template <class T>
struct std::hash<qv::Ref<T>> {
  std::size_t operator()(const qv::Ref<T>& ref) const { return ref.Hash(); }
};
