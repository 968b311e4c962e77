#pragma once

#include <memory>
#include <utility>

namespace qv {

class Owner;

// Something that ends together with its owner: a subscription, a hold, a tween, a routine.
class Owned {
 public:
  Owned() = default;
  Owned(const Owned&) = delete;
  Owned& operator=(const Owned&) = delete;
  virtual ~Owned() { LeaveOwner(); }

  // Called once when the owner ends; the link to it is already cut. May delete this.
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

// Whoever listens, holds or moves things. Every object and component is one. A plain class that wants to
// listen to events keeps one as a member, and so does a component for what may end before itself; that one
// ends with the component at the latest.
class Owner {
 public:
  Owner();
  Owner(const Owner&) = delete;
  Owner& operator=(const Owner&) = delete;
  virtual ~Owner() { EndAllOwned(); }

  // Ends everything that is owned, the oldest first.
  void EndAllOwned();

  bool OwnsNothing() const { return first == nullptr; }

  // True for what has been destroyed, although it can still be read: nothing that it asks for now would ever
  // end, so it gets no more subscriptions, holds or tweens.
  virtual bool HasEnded() const { return hasEnded; }

  // How the log and the lists of holds name this owner.
  virtual const char* OwnerName() const { return "somebody"; }

  // Lives while a component is made. From Begin on, which that calls first, each new owner is a part of it.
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
  std::unique_ptr<Owned> part;  // ties it to the component that it is a part of
  bool hasEnded = false;
};

}  // namespace qv
