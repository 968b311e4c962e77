#pragma once

#include "platform/animate/Curve.h"
#include "platform/object/Component.h"

namespace qv {

class Animator;

// Moves a figure towards a destination in single steps, each as long as one loop of the walk animation. Steps
// that are added while the figure is walking extend the current walk. Once the figure is close to the
// destination, it stays there. Distances are measured in the local space of the figure's parent, so that they
// don't depend on the window's aspect ratio.
class StepWalk {
 public:
  struct Way {
    Ref<SceneObject> figure;
    Ref<Animator> animator;  // its parameter "Walk" is set during the walk
    Ref<SceneObject> origin, end;
    float secondsOfStep = 0;
    float speed = 0;
    Curve pace{1};  // multiplier for the speed over the course of one step
  };

  void Step(Component& host, const Way& way);
  bool IsWalking() const { return walking.IsRunning(); }

 private:
  Routine Walk(Way way);

  RoutineRef walking;
  int queuedSteps = 0;
};

}  // namespace qv
