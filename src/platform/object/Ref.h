#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <type_traits>

namespace qv {

class Entity;

// Stores whether an object or component is still alive. Slots are reused with a new generation.
struct LifeSlot {
  std::uint32_t generation = 0;
  bool alive = false;

  static LifeSlot* Take();
  static void Release(LifeSlot* slot);
};

// Thrown when a reference is used that was never set or whose target has been destroyed.
class DeadReference : public std::logic_error {
 public:
  DeadReference();
};

namespace detail {

template <class>
struct EntityFor {
  using Type = Entity;  // a template, because Entity is still an incomplete type here
};

// Returns the target's slot. If T is an interface that isn't derived from Entity, this is the slot of the
// component that implements it.
template <class T>
LifeSlot* LifeSlotOf(T& target) {
  if constexpr (requires { target.GetLifeSlot(); })
    return target.GetLifeSlot();
  else
    return dynamic_cast<const typename EntityFor<T>::Type&>(target).GetLifeSlot();
}

}  // namespace detail

// A weak reference to an object or component. Use it instead of a pointer wherever you store one: it becomes
// null when its target is destroyed, so it never dangles.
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

  // Whether the target is alive. After Destroy, it stays alive until the next destruction point.
  explicit operator bool() const { return slot && slot->generation == generation && slot->alive; }

  // Returns the target, or null if it isn't alive.
  T* Get() const { return *this ? pointer : nullptr; }

  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!*this) throw DeadReference();
    return *pointer;
  }

  // Returns the target even if it has been destroyed, to read its fields. They remain readable until its
  // scene has been closed; after that, this returns null.
  T* GetEvenIfDestroyed() const { return slot && slot->generation == generation ? pointer : nullptr; }

  // Whether this was never set, or set to null.
  bool IsUnset() const { return slot == nullptr; }

  // Compares the targets, even if they have been destroyed.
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
