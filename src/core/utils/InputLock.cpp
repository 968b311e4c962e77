/*
 * Takes and releases holds on the board's input, reshuffling and optionally the UI, with tileInput
 * showing whether the lock is set. A separate listener passes changes of the UI hold on to
 * Pointers.
 */
#include "core/utils/InputLock.h"

#include "core/LevelHolds.h"
#include "platform/interface/Pointers.h"
#include "platform/object/Component.h"

namespace qv {

void DisableTouchesDuringInterfaceHold() {
  // Being static, the owner keeps its subscription between calls, so later calls return early.
  static Owner listener;
  if (!listener.OwnsNothing()) return;
  LevelHolds::interfaceInput.onChanged.Subscribe(&listener, [](bool isHeld) {
    // A hold may also change while the world is ending or gone.
    if (World::Exists() && !World::Current().IsEnding()) World::Current().Get<Pointers>().SetEnabled(!isHeld);
  });
}

void InputLock::LockInput(bool lockEventSystem) {
  if (tileInput.IsHolding()) return;
  tileInput = Hold(LevelHolds::tileInput, &holder);
  reshuffle = Hold(LevelHolds::reshuffle, &holder);
  if (lockEventSystem) interfaceInput = Hold(LevelHolds::interfaceInput, &holder);
}

void InputLock::UnlockInput(bool unlockEventSystem) {
  if (!tileInput.IsHolding()) return;
  tileInput.Release();
  reshuffle.Release();
  if (unlockEventSystem) interfaceInput.Release();
}

void InputLock::ReleaseInput() {
  tileInput.Release();
  reshuffle.Release();
  interfaceInput.Release();
}

}  // namespace qv
