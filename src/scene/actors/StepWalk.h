#pragma once

#include "platform/animate/Curve.h"
#include "platform/object/Component.h"

namespace qv {

class Animator;

// A way that somebody goes in single steps, each one round of the walk's clip. Steps earned on the way make
// the walk longer; close to the end it is over for good. It is measured in the units of the figure's parent,
// so it is the same wherever the window's shape puts the group.
class StepWalk {
 public:
  struct Way {
    Ref<SceneObject> figure;
    Ref<Animator> animator;  // its switch "Walk" is on meanwhile
    Ref<SceneObject> origin, end;
    float secondsOfStep = 0;
    float speed = 0;
    Curve pace{1};  // the part of the speed, over one step
  };

  void Step(Component& host, const Way& way);
  bool IsWalking() const { return walking.IsRunning(); }

 private:
  Routine Walk(Way way);

  RoutineRef walking;
  int queuedSteps = 0;
};

}  // namespace qv
