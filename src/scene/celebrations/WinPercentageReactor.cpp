/*
 * Polls the progress towards the level's goals and fires each configured reaction once. The
 * scenery and the actor each run a Watch routine that goes through their list every half second
 * and hands a reaction to CustomReaction when Consume returns true. The scenery's subclass then
 * sets an animator parameter, the actor fires a trigger.
 */
#include "scene/celebrations/WinPercentageReactor.h"

#include "board/goals/AbstractWinCondition.h"
#include "engine/flow/Match3Manager.h"
#include "platform/animate/Animator.h"
#include "platform/base/ParseNumber.h"
#include "platform/describe/Describe.h"

namespace qv {

bool ProgressReaction::PercentageIsReached() const {
  // Without a manager or win conditions nothing counts as reached, so the reactions stay pending
  // and are checked again later.
  if (!Match3Manager::IsInstanceValid()) return false;
  const AbstractWinCondition* goals = Match3Manager::Instance()->WinConditions();
  return goals && normalizedPercentage <= goals->CalculateObjectiveProgress();
}

bool ProgressReaction::Consume() {
  if (consumed) return false;
  // Stores the result and returns it. While the fraction is not reached, consumed stays false and
  // the next call checks again.
  return consumed = PercentageIsReached();
}

void WinPercentageReactor::ReactionToPercentage::Describe(ClassDescription& is) {
  is.Field("normalizedPercentage", &ReactionToPercentage::normalizedPercentage);
  is.Field("parameterKey", &ReactionToPercentage::parameterKey);
  is.Field("parameterValue", &ReactionToPercentage::parameterValue);
}

void WinPercentageReactor::Describe(ClassDescription& is) {
  is.Named("WinPercentageReactor");
  is.Field("reactions", &WinPercentageReactor::reactions);
  is.Method("InitComponent", &WinPercentageReactor::InitComponent);
}

void WinPercentageReactor::InitComponent() {
  // A second call while the routine runs does not start another.
  if (!watching.IsRunning()) watching = Start(Watch());
}

Routine WinPercentageReactor::Watch() {
  while (true) {
    // Several reactions can fire in one pass, in list order: if progress jumps from 0.2 to 0.8,
    // those at 0.5 and 0.75 both do.
    for (ReactionToPercentage& reaction : reactions)
      if (reaction.Consume()) CustomReaction(reaction);
    co_await Seconds(ProgressReaction::WAIT_SECONDS);
  }
}

void VaskoriumArrivingWinPercentageReactor::Describe(ClassDescription& is) {
  is.Extends<WinPercentageReactor>();
  is.Named("VaskoriumArrivingWinPercentageReactor");
  is.Field("myAnimator", &VaskoriumArrivingWinPercentageReactor::myAnimator, is.FROM_OBJECT);
}

void VaskoriumArrivingWinPercentageReactor::CustomReaction(const ReactionToPercentage& reaction) {
  const std::string& text = reaction.parameterValue;
  int value = 0;
  // The reaction is already consumed here, so a text that is not an integer is logged once and not
  // tried again.
  if (!ParseNumber(text, value))
    return LogError("{} cannot set {} to \"{}\": not an integer", OwnerName(), reaction.parameterKey, text);
  if (myAnimator) myAnimator->Set(reaction.parameterKey, static_cast<float>(value));
}

void WinPercentageActorController::ReactionToPercentage::Describe(ClassDescription& is) {
  is.Field("normalizedPercentage", &ReactionToPercentage::normalizedPercentage);
  is.Field("animationTrigger", &ReactionToPercentage::animationTrigger);
}

void WinPercentageActorController::Describe(ClassDescription& is) {
  is.Extends<AbstractIdleActorController>();
  is.Named("WinPercentageActorController");
  is.Field("reactions", &WinPercentageActorController::reactions);
}

void WinPercentageActorController::InitComponent() {
  Subscribe();
  Start(Watch());
}

Routine WinPercentageActorController::Watch() {
  while (true) {
    for (ReactionToPercentage& reaction : reactions)
      if (reaction.Consume()) CustomReaction(reaction);
    co_await Seconds(ProgressReaction::WAIT_SECONDS);
  }
}

}  // namespace qv
