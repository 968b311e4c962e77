#include "core/utils/InputLock.h"

#include "core/LevelHolds.h"
#include "platform/object/Component.h"

namespace qv {

void InputLock::LockInput(bool lockEventSystem) {
  if (tileInput.IsHolding()) return;
  tileInput = Hold(LevelHolds::tileInput, &holder);
  reshuffle = Hold(LevelHolds::reshuffle, &holder);
  if (lockEventSystem) interfaceInput = Hold(LevelHolds::interfaceInput, &holder);
}

void InputLock::UnlockInput(bool unlockEventSystem) {
  if (!tileInput.IsHolding()) return;
  tileInput.GiveBack();
  reshuffle.GiveBack();
  if (unlockEventSystem) interfaceInput.GiveBack();
}

void InputLock::ReleaseInput() {
  tileInput.GiveBack();
  reshuffle.GiveBack();
  interfaceInput.GiveBack();
}

}  // namespace qv
