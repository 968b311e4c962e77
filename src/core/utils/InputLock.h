#pragma once

#include "platform/base/Hold.h"

namespace qv {

class Component;

// Keeps the player out of the board, and if wanted out of the interface, while something plays that must not
// be disturbed. It is one lock, however often it is taken, and ends with the scene.
class InputLock {
 public:
  explicit InputLock(Component& holder) : holder(holder) {}

  void LockInput(bool lockEventSystem);
  void UnlockInput(bool unlockEventSystem);

 protected:
  // Unlocks all of it, also an interface that was left locked.
  void ReleaseInput();

 private:
  Component& holder;
  Hold tileInput;
  Hold reshuffle;
  Hold interfaceInput;
};

// From now on no finger reaches the interface while somebody holds LevelHolds::interfaceInput.
void ObeyInterfaceHold();

}  // namespace qv
