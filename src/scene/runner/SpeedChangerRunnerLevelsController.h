#pragma once

#include <string>
#include <vector>

#include "platform/animate/Curve.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractIdleActorController;
class ActorLoader;
class TerrainMoverController;

// The gaits of a runner: each is a trigger for the actor and a pace for the world that passes it.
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
    bool initialState = false;  // the scene is set up for it; nothing is done to enter it
  };

  void WhenCreated() override;

  // False, and forgotten, while the pace is still changing, or if there is no such state.
  virtual bool ChangeMovementState(int index);
  virtual bool ChangeMovementState(const std::string& name);
  bool IsInTransition() const;
  // The place in the list of the state that was last entered, or -1.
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
