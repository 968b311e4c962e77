#pragma once

#include "platform/base/Hold.h"

namespace qv {

class Component;

// Blocks input to the board, and optionally to the UI, during sequences that must not be interrupted. The
// lock is not counted, so a single unlock releases it. It is also released when the scene changes.
class InputLock {
 public:
  explicit InputLock(Component& holder) : holder(holder) {}

  void LockInput(bool lockEventSystem);
  void UnlockInput(bool unlockEventSystem);

 protected:
  // Releases all locks, including a UI lock that UnlockInput was told to keep.
  void ReleaseInput();

 private:
  Component& holder;
  Hold tileInput;
  Hold reshuffle;
  Hold interfaceInput;
};

// Makes the UI ignore touches while LevelHolds::interfaceInput is held.
void DisableTouchesDuringInterfaceHold();

}  // namespace qv
