#pragma once

#include <memory>
#include <utility>

namespace qv {

class Owner;

// Something that ends together with its owner: a subscription, a hold, a tween or a routine.
class Owned {
 public:
  Owned() = default;
  Owned(const Owned&) = delete;
  Owned& operator=(const Owned&) = delete;
  virtual ~Owned() { LeaveOwner(); }

  // Called once when the owner ends, after the link to it has been removed. May delete this object.
  virtual void EndWithOwner() = 0;

  void JoinOwner(Owner& owner);
  void LeaveOwner();
  Owner* GetOwner() const { return owner; }

 private:
  friend class Owner;
  Owner* owner = nullptr;
  Owned* previous = nullptr;
  Owned* next = nullptr;
};

// An owner of subscriptions, holds, tweens and routines, which end when it ends. Every object and component
// is an Owner. A plain class that listens to events needs an Owner as a member. A component can have
// additional Owners for things that may end earlier; they end with the component at the latest.
class Owner {
 public:
  Owner();
  Owner(const Owner&) = delete;
  Owner& operator=(const Owner&) = delete;
  virtual ~Owner() { EndAllOwned(); }

  // Ends everything that this owner owns, oldest first.
  void EndAllOwned();

  bool OwnsNothing() const { return first == nullptr; }

  // True once this owner has ended, even if its memory is still valid. It then accepts no new subscriptions,
  // holds or tweens, because nothing would ever end them.
  virtual bool HasEnded() const { return hasEnded; }

  // The name of this owner in the log and in lists of holds.
  virtual const char* OwnerName() const { return "somebody"; }

  // Guard object that exists while a component is being constructed. The component's constructor first calls
  // Begin; each Owner that is constructed after that belongs to the component and ends with it.
  class Making {
   public:
    Making() : outer(std::exchange(current, this)) {}
    ~Making() { current = outer; }
    static void Begin(Owner& component) {
      if (current) current->component = &component;
    }

   private:
    friend class Owner;
    static inline Making* current = nullptr;
    Making* outer;
    Owner* component = nullptr;
  };

 private:
  friend class Owned;
  class Part;

  Owned* first = nullptr;
  Owned* last = nullptr;
  std::unique_ptr<Owned> part;  // links this owner to the component that contains it
  bool hasEnded = false;
};

}  // namespace qv
