/*
 * Ties a coroutine and a swap lock to the current state, so that leaving it stops one and releases
 * the other.
 */
#include "engine/flow/states/EngineState.h"

#include "core/LevelHolds.h"

namespace qv {

void EngineState::Exit(FSMState* nextState) {
  running.Stop();
  noSwaps.Release();
  FSMState::Exit(nextState);
}

void EngineState::Begin(Routine work) { running = Engine().Start(std::move(work)); }

void EngineState::LockSwaps() { noSwaps = Hold(LevelHolds::tileInput, &Engine()); }

}  // namespace qv
