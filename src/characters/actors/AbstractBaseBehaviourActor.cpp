/*
 * Runs one action of a character's behaviour as a routine that can last many frames. DoAction
 * starts Work, which waits for a stable board if asked to, runs the LogicChain of the subclass and
 * then calls FinishAction. The subclasses here spawn an object or play an animation.
 */
#include "characters/actors/AbstractBaseBehaviourActor.h"

#include "characters/behaviours/CharacterBehaviour.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void AbstractBaseBehaviourActor::Describe(ClassDescription& is) {
  is.Field("waitForStableBoardToStart", &AbstractBaseBehaviourActor::waitForStableBoardToStart);
}

void AbstractBaseBehaviourActor::DoAction() {
  isDoingAction = true;
  Start(Work());
}

Routine AbstractBaseBehaviourActor::Work() {
  // Checked once per frame. If the board is already stable, the action goes on without losing a
  // frame.
  while (waitForStableBoardToStart && !Match3Manager::Instance()->logic->IsBoardStable())
    co_await NextFrame();
  co_await LogicChain();
  FinishAction();
}

void AbstractBaseBehaviourActor::EndTurn() {
  // A stopped routine never reaches FinishAction, so the flag has to be cleared here.
  StopRoutines();
  isDoingAction = false;
}

void SpawnGameObjectBaseBehaviourActor::Describe(ClassDescription& is) {
  is.Extends<AbstractBaseBehaviourActor>();
  is.Named("SpawnGameObjectBaseBehaviourActor");
  is.Field("gameObject", &SpawnGameObjectBaseBehaviourActor::gameObject);
  is.Field("timeToDestroy", &SpawnGameObjectBaseBehaviourActor::timeToDestroy);
}

Routine SpawnGameObjectBaseBehaviourActor::LogicChain() {
  SceneObject& copy =
      GetWorld().Instantiate(*gameObject, gameObject->Place().Position(), gameObject->Place().Rotation());
  // Activate the copy, because a template that is part of the character is inactive.
  copy.SetActive(true);
  // This only schedules the removal, so the action finishes without waiting for timeToDestroy.
  copy.DestroyAfter(timeToDestroy);
  co_return;
}

void DoAnimationBaseBehaviourActor::Describe(ClassDescription& is) {
  is.Extends<AbstractBaseBehaviourActor>();
  is.Named("DoAnimationBaseBehaviourActor");
  is.Field("clipEvent", &DoAnimationBaseBehaviourActor::clipEvent);
}

Routine DoAnimationBaseBehaviourActor::LogicChain() {
  baseBehaviour->MyCharacterBehaviour()->DoSound();
  baseBehaviour->DoAnimation();
  // Holds back FinishAction until the wait for the clip event is over.
  co_await ClipEvent(baseBehaviour->myAnimator, clipEvent);
}

}  // namespace qv
