/*
 * Moves a figure in the direction from origin to end. Step either starts the Walk routine or,
 * during a walk, lengthens it through queuedSteps, which the routine rereads in each frame.
 */
#include "scene/actors/StepWalk.h"

#include "platform/animate/Animator.h"
#include "scene/actors/Cues.h"

namespace qv {

namespace {

vec3 ToParentSpace(const SceneObject& figure, const SceneObject& mark) {
  const vec3 place = mark.Place().Position();
  return figure.Parent() ? figure.Parent()->Place().ToLocal(place) : place;
}

bool IsClose(const StepWalk::Way& way) {
  const vec3 left = ToParentSpace(*way.figure, *way.end) - way.figure->Place().LocalPosition();
  // Compares the squared distance, so close means less than about 0.71 units.
  return glm::dot(left, left) < 0.5f;
}

}  // namespace

void StepWalk::Step(Component& host, const Way& way) {
  if (IsWalking())
    ++queuedSteps;
  else if (way.figure && way.origin && way.end && way.secondsOfStep > 0 && !IsClose(way))
    walking = host.Start(Walk(way));
}

Routine StepWalk::Walk(Way way) {
  const vec3 direction =
      glm::normalize(ToParentSpace(*way.figure, *way.end) - ToParentSpace(*way.figure, *way.origin));
  SetParameter(way.animator, "Walk", true);
  queuedSteps = 0;
  // The variable step counts in whole steps: with one step queued, the walk lasts until 2, and at
  // 1.25 the pace is read at 0.25. Coming close to the end stops it sooner.
  for (float step = 0; step < static_cast<float>(1 + queuedSteps) && !IsClose(way);) {
    const float seconds = way.figure->FrameTime();
    Transform& place = way.figure->Place();
    place.SetLocalPosition(place.LocalPosition() +
                           direction * (way.pace.At(glm::fract(step)) * way.speed * seconds));
    step += seconds / way.secondsOfStep;
    co_await NextFrame();
  }
  SetParameter(way.animator, "Walk", false);
}

}  // namespace qv
