#pragma once

namespace qv {

class Animator;
class ClassDescription;

// Code that an animator's file attaches to one of its states, for example to play a sound when it is entered.
// Each animator has its own copy. The classes are registered in ClassRegistry<StateScript>.
class StateScript {
 public:
  virtual ~StateScript() = default;

  virtual void WhenEntered(Animator&, int /*layer*/) {}
  // Called each frame in this state, after the state's time has advanced.
  virtual void EachUpdate(Animator&, int /*layer*/) {}
  virtual void WhenLeft(Animator&, int /*layer*/) {}
  // Called once when the animator is destroyed, regardless of its current state.
  virtual void WhenDestroyed() {}
};

}  // namespace qv
