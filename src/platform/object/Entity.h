#pragma once

#include "platform/base/Owner.h"
#include "platform/object/Ref.h"

namespace qv {

enum class Life : unsigned char {
  ALIVE,
  DYING,  // still works until the next destruction point, but searches no longer find it
  DEAD    // destroyed; only its memory remains
};

// The base class of objects and components. References can check whether an entity is still alive, and
// everything that it owns ends with it.
class Entity : public Owner {
 public:
  Entity() : slot(LifeSlot::Take()) {}
  ~Entity() override;

  LifeSlot* GetLifeSlot() const { return slot; }
  Life GetLife() const { return life; }

  // True once its destruction has been requested.
  bool IsMarkedForDestruction() const { return life != Life::ALIVE; }
  bool HasEnded() const override { return life == Life::DEAD; }

 protected:
  friend class Copying;
  friend class Destruction;
  Life life = Life::ALIVE;
  bool isEnding = false;           // its last hooks are running or have run
  mutable Entity* twin = nullptr;  // its copy, while a tree is being copied

 private:
  LifeSlot* slot;
};

}  // namespace qv
