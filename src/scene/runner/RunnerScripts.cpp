/*
 * Adds a finish line and a cycle of sleeping and running to the runner scenes. The finish line
 * combines a change of movement state with a pass of one moving group. The sleep cycle is driven
 * by a timer: it starts when the actor loads and after each successful wake-up, and an attempt to
 * sleep that fails starts it again.
 */
#include "scene/runner/RunnerScripts.h"

#include "platform/describe/Describe.h"
#include "scene/actors/Cues.h"

namespace qv {

void DrennosRunningKR6Controller::Describe(ClassDescription& is) {
  is.Extends<TerrainMoverController>();
  is.Named("DrennosRunningKR6Controller");
}

void FinishLineRunnerLevelsController::Describe(ClassDescription& is) {
  using Self = FinishLineRunnerLevelsController;
  is.Named("FinishLineRunnerLevelsController");
  is.Field("finishLineMovingGroupName", &Self::finishLineMovingGroupName);
  is.Field("transitionKey", &Self::transitionKey);
  is.Field("speedController", &Self::speedController, is.FROM_OBJECT);
  is.Field("terrainMover", &Self::terrainMover, is.FROM_OBJECT);
  is.Method("EnterFinishLine", &Self::EnterFinishLine);
}

void FinishLineRunnerLevelsController::EnterFinishLine() {
  // The change of state may be refused during a transition, but the finish line passes in either
  // case.
  if (speedController) speedController->ChangeMovementState(transitionKey);
  if (terrainMover) terrainMover->TriggerMovingGroup(finishLineMovingGroupName);
}

void DrennosSleepyKR6Controller::Describe(ClassDescription& is) {
  using Self = DrennosSleepyKR6Controller;
  is.Extends<SpeedChangerRunnerLevelsController>();
  is.Named("DrennosSleepyKR6Controller");
  is.Field("timeToFallAsleep", &Self::timeToFallAsleep);
  is.Method("HandleOnAnyTileDestroyed", &Self::HandleOnAnyTileDestroyed);
  is.Method("WakeUp", &Self::WakeUp);
  is.Method("FallAsleep", &Self::FallAsleep);
}

void DrennosSleepyKR6Controller::HandleOnActorLoaded(SceneObject& actor) {
  // Must come first, because it sets the initial state and finds the actor that later changes of
  // state act on.
  SpeedChangerRunnerLevelsController::HandleOnActorLoaded(actor);
  Start(FallAsleepLater());
}

void DrennosSleepyKR6Controller::HandleOnAnyTileDestroyed() {
  if (CurrentState() == ASLEEP) WakeUp();
}

void DrennosSleepyKR6Controller::WakeUp() {
  // The timer starts only if the change was accepted. After a refusal during a transition, the
  // runner stays in its state until the next call.
  if (CurrentState() != RUNNING && ChangeMovementState(RUNNING)) Start(FallAsleepLater());
}

void DrennosSleepyKR6Controller::FallAsleep() {
  // Measured from the moment of falling asleep, not of waking up. With timeToFallAsleep 3, a
  // runner that fell asleep at 10 and woke at 11 is tested at 14, and 4 >= 3 lets it sleep. An
  // attempt that is too early or refused is repeated after another timeToFallAsleep.
  const bool isTired = LevelTime() - timeLastTimeAsleep >= timeToFallAsleep;
  if (isTired && CurrentState() != ASLEEP && ChangeMovementState(ASLEEP))
    timeLastTimeAsleep = LevelTime();
  else
    Start(FallAsleepLater());
}

Routine DrennosSleepyKR6Controller::FallAsleepLater() {
  co_await Seconds(timeToFallAsleep);
  FallAsleep();
}

}  // namespace qv
