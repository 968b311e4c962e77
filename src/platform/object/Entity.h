#pragma once

#include "platform/base/Owner.h"
#include "platform/object/Ref.h"

namespace qv {

enum class Life : unsigned char {
  ALIVE,
  DOOMED,  // works in full until the frame's destruction point, but is no longer found from outside
  DEAD     // only its remains are left
};

// What objects and components have in common: a life that references can check, and things that end with it.
class Entity : public Owner {
 public:
  Entity() : slot(LifeSlot::Take()) {}
  ~Entity() override;

  LifeSlot* GetLifeSlot() const { return slot; }
  Life GetLife() const { return life; }

  // True from the request to destroy it on.
  bool IsDoomed() const { return life != Life::ALIVE; }
  bool HasEnded() const override { return life == Life::DEAD; }

 protected:
  friend class Copying;
  friend class Destruction;
  Life life = Life::ALIVE;
  bool isEnding = false;           // its last hooks are running
  mutable Entity* twin = nullptr;  // its copy, while a tree is being copied

 private:
  LifeSlot* slot;
};

}  // namespace qv
