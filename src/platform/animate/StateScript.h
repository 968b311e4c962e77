#pragma once

namespace qv {

class Animator;
class ClassDescription;

// Work that an animator's file attaches to one of its states, such as a sound when it is entered. Each
// animator has its own copy. The classes are listed in Family<StateScript>.
class StateScript {
 public:
  virtual ~StateScript() = default;

  virtual void WhenEntered(Animator&, int /*layer*/) {}
  // Every frame in the state, after its time has passed on.
  virtual void EachUpdate(Animator&, int /*layer*/) {}
  virtual void WhenLeft(Animator&, int /*layer*/) {}
  // The animator ends; comes once, in whatever state it is.
  virtual void WhenDestroyed() {}
};

}  // namespace qv
