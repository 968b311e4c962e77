/*
 * Flies a bird to a blocker, removes the blocker and flies back, once per action. The number of
 * blockers is taken when the board is shown and falls by one per pecking; at zero the creature
 * dies. LogicChain runs the steps strictly in sequence, and currentTile carries the target from
 * the selection to the pecking.
 */
#include "characters/creatures/FerrulakBehaviour.h"

#include "board/AbstractTile.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/creatures/CreatureTools.h"
#include "characters/flights/TravelNodes.h"
#include "core/log/Debug.h"
#include "engine/flow/BoardSpace.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/animate/Animator.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"

namespace qv {

void FerrulakBehaviour::Describe(ClassDescription& is) {
  is.Extends<CreatureBehaviour>();
  is.Named("FerrulakBehaviour");
  is.Field("graphicTransform", &FerrulakBehaviour::graphicTransform);
  is.Field("flightDuration", &FerrulakBehaviour::flightDuration);
  is.Field("peckingDuration", &FerrulakBehaviour::peckingDuration);
  is.Field("crumbsPrefab", &FerrulakBehaviour::crumbsPrefab);
}

void FerrulakBehaviour::InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) {
  CreatureBehaviour::InitComponent(jsonData, boardNumber);
  Match3Logic::OnShowBoard.Subscribe(this, &FerrulakBehaviour::HandleOnShowBoard);
}

void FerrulakBehaviour::HandleOnShowBoard(float, float) {
  if (!characterBehaviour->IsOnActiveBoard()) return;
  const auto targets = FindCandidates();
  // No candidate list at all counts as zero blockers.
  inmortalBlockersCount = targets.empty() ? 0 : static_cast<int>(targets.front().size());
}

Routine FerrulakBehaviour::LogicChain() {
  SelectCandidateTile();
  // Act enables the trigger and counter again after the chain, also when no target was found.
  DisableTriggerAndCounter();
  if (currentTile) {
    FireTrigger("Fly");
    co_await FlyToTarget(currentTile->Object(), true);
    co_await PeckAndDestroyInmortalBlocker();
    FireTrigger("Return");
    co_await FlyToTarget(characterBehaviour->Object(), false);
  } else {
    Debug::Log("Current tile null", Color(1, 0, 0, 1), Debug::Important);
    // Without a target the count stays as it is, so a creature with blockers left remains alive
    // and can try again.
    co_await NextFrame();
  }
  // SeekTarget leaves currentTile untouched if it finds nothing, so an old target must not remain
  // for the next action.
  currentTile = nullptr;
  // The check comes after the return flight, so the bird is back before it dies.
  if (inmortalBlockersCount < 1) Die();
}

Routine FerrulakBehaviour::FlyToTarget(Ref<SceneObject> destination, bool convertToLayoutPos) {
  // The position is read once at the start, so the flight doesn't follow a destination that moves.
  vec3 goal = destination->Place().Position();
  if (convertToLayoutPos) {
    const vec3 eye = Match3Manager::Instance()->layoutCamera->Place().Position();
    // A tile lies in board space and has to be converted, using the bird's current distance from
    // the layout camera. The way back leads to an object that is already in the scenery, so it
    // skips this.
    goal = BoardToScenery(goal, glm::distance(graphicTransform->Place().Position(), eye));
  }
  // Fly in the parent's local space, so that the bird still lands on its perch if the window is resized
  // during the flight.
  goal = graphicTransform->Parent()->Place().ToLocal(goal);
  co_await MoveLocalTo(graphicTransform, goal, flightDuration).Ease(LINEAR);
}

Routine FerrulakBehaviour::PeckAndDestroyInmortalBlocker() {
  FireTrigger("Peck");
  co_await Seconds(peckingDuration);
  // Counted before the null check, because a blocker that vanished during the pecking is gone as
  // well. Otherwise the count would never reach zero.
  --inmortalBlockersCount;
  if (!currentTile) co_return;
  ShowOnBoard(crumbsPrefab, currentTile->Place().Position());
  currentTile->RemoveAtOnce();
  // Requested after the removal, so that the board deals with the gap.
  Match3Manager::Instance()->logic->AskForStableBoard();
}

void FerrulakBehaviour::FireTrigger(std::string_view trigger) const {
  if (myAnimator) myAnimator->Trigger(trigger);
}

}  // namespace qv
