#pragma once

#include <string>
#include <vector>

#include "platform/animate/Curve.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractIdleActorController;
class ActorLoader;
class TerrainMoverController;

// Switches a runner between several movement states. Each state has an animator trigger for the actor and a
// speed for the passing scenery.
class SpeedChangerRunnerLevelsController : public Component {
 public:
  static void Describe(ClassDescription& is);

  struct MovementState {
    static void Describe(ClassDescription& is);

    std::string name;
    float transitionTimeToState = 0;
    Curve curveToState;
    float environmentSpeed = 0;
    std::string animationTrigger;
    bool initialState = false;  // the actor starts in this state, without a transition
  };

  void WhenCreated() override;

  // Returns false and does nothing if the speed is still changing or there is no such state.
  virtual bool ChangeMovementState(int index);
  virtual bool ChangeMovementState(const std::string& name);
  bool IsInTransition() const;
  // Returns the index of the current state, or -1.
  int CurrentState() const { return currentState; }

  Ref<ActorLoader> actorLoader;
  Ref<TerrainMoverController> environmentController;
  std::vector<MovementState> movementStates;

 protected:
  virtual void HandleOnActorLoaded(SceneObject& actor);

  Ref<AbstractIdleActorController> actorController;

 private:
  int currentState = -1;
};

}  // namespace qv
