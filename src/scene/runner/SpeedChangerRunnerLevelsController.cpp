/*
 * Keeps a runner's animation and the speed of the passing scenery in step by switching both from
 * one table of states. When the actor loads, the entry marked as initial gives the current index,
 * and the actor's controller is looked up. After that, a change by name is resolved to an index,
 * and the change by index fires the trigger and starts the speed transition. The scenery's
 * transition also acts as a lock: until it ends, further changes are refused.
 */
#include "scene/runner/SpeedChangerRunnerLevelsController.h"

#include "platform/describe/Describe.h"
#include "scene/actors/AbstractIdleActorController.h"
#include "scene/actors/ActorLoader.h"
#include "scene/runner/TerrainMoverController.h"

namespace qv {

void SpeedChangerRunnerLevelsController::MovementState::Describe(ClassDescription& is) {
  is.Field("name", &MovementState::name);
  is.Field("transitionTimeToState", &MovementState::transitionTimeToState);
  is.Field("curveToState", &MovementState::curveToState);
  is.Field("environmentSpeed", &MovementState::environmentSpeed);
  is.Field("animationTrigger", &MovementState::animationTrigger);
  is.Field("initialState", &MovementState::initialState);
}

void SpeedChangerRunnerLevelsController::Describe(ClassDescription& is) {
  using Self = SpeedChangerRunnerLevelsController;
  is.Named("SpeedChangerRunnerLevelsController");
  is.Field("actorLoader", &Self::actorLoader);
  is.Field("environmentController", &Self::environmentController, is.FROM_OBJECT);
  is.Field("movementStates", &Self::movementStates);
  // The cast selects the overload that takes a name, since the method's address alone would be
  // ambiguous.
  is.Method("ChangeMovementState",
            static_cast<bool (Self::*)(const std::string&)>(&Self::ChangeMovementState));
}

void SpeedChangerRunnerLevelsController::WhenCreated() {
  if (actorLoader)
    actorLoader->OnLoadedActor.Subscribe(this, &SpeedChangerRunnerLevelsController::HandleOnActorLoaded);
}

void SpeedChangerRunnerLevelsController::HandleOnActorLoaded(SceneObject& actor) {
  // The first marked entry wins, and without one the index stays as it was. No trigger is fired
  // and no speed is set here, so the scenery's own environmentSpeed must already suit the initial
  // state.
  const auto initial = std::ranges::find_if(movementStates, &MovementState::initialState);
  if (initial != movementStates.end()) currentState = static_cast<int>(initial - movementStates.begin());
  actorController = actor.FindInTree<AbstractIdleActorController>();
}

bool SpeedChangerRunnerLevelsController::IsInTransition() const {
  // Without an environmentController there is no transition to wait for, so each change to a valid
  // index is accepted.
  return environmentController && environmentController->IsInTransition();
}

bool SpeedChangerRunnerLevelsController::ChangeMovementState(int index) {
  if (index < 0 || index >= std::ssize(movementStates)) {
    LogError("{} has no movement state {}", OwnerName(), index);
    return false;
  }
  // Tested before anything is stored or fired, so a refused change leaves the index, the animation
  // and the speed as they were.
  if (IsInTransition()) return false;
  currentState = index;
  const MovementState& state = movementStates[static_cast<std::size_t>(index)];
  if (actorController) actorController->Trigger(state.animationTrigger);
  if (environmentController)
    environmentController->ChangeEnvironmentSpeed(state.environmentSpeed, state.transitionTimeToState,
                                                  state.curveToState);
  return true;
}

bool SpeedChangerRunnerLevelsController::ChangeMovementState(const std::string& name) {
  // If several states share a name, the first is used. The change goes through the virtual index
  // version, so an override of that one applies here too.
  const auto found = std::ranges::find(movementStates, name, &MovementState::name);
  if (found != movementStates.end())
    return ChangeMovementState(static_cast<int>(found - movementStates.begin()));
  LogError("{} has no movement state \"{}\"", OwnerName(), name);
  return false;
}

}  // namespace qv
