/*
 * Turns game events into animator cues. Long matches, shuffles and the win go through React, which
 * adds the actor's delay, while the defeat is triggered at once. CountMoves runs on each stable
 * board and when moves are added, and sets the Worried parameter from the current count.
 */
#include "scene/actors/Onlooker.h"

#include "board/goals/AbstractLoseCondition.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/reshuffle/BoardShuffleController.h"
#include "levelflow/ILevelInterface.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"

namespace qv {

void Onlooker::Describe(ClassDescription& is) {
  is.Extends<WinPercentageActorController>();
  is.Named("Onlooker");
  is.Field("longMatch", &Onlooker::longMatch);
  is.Field("lastMoves", &Onlooker::lastMoves);
  is.Field("slowness", &Onlooker::slowness);
}

void Onlooker::InitComponent() {
  WinPercentageActorController::InitComponent();
  Match3Logic::OnDestroyMatch.Subscribe(this, [this](const MatchesFinder::Group& match) {
    if (!isOver && std::ssize(match) >= longMatch) Start(React("Hop"));
  });
  BoardShuffleController::OnBoardShuffleRequired.Subscribe(this, [this] { Start(React("Flinch")); });
  Match3Logic::OnLoseGame.Subscribe(this, [this] { Trigger("Lose"); });
  Match3Logic::OnStableBoard.Subscribe(this, &Onlooker::CountMoves);
  ILevelInterface::OnMoreMoves.Subscribe(this, &Onlooker::CountMoves);
}

void Onlooker::Handle_OnWinGame() {
  // exchange returns the former value, so the win reaction starts only once. From then on, long
  // matches no longer cause a hop.
  if (!std::exchange(isOver, true)) Start(React(onWinTrigger));
}

Routine Onlooker::React(std::string trigger) {
  if (slowness > 0) co_await Seconds(slowness);
  Trigger(trigger);
}

void Onlooker::CountMoves() {
  const AbstractLoseCondition* limit = Match3Manager::Instance()->LoseCondition();
  // The parameter is set both ways, so extra moves end the worry: with lastMoves at 3, 3 remaining
  // moves give true and 8 give false.
  if (myAnimator && limit)
    myAnimator->Set("Worried", limit->CountsMoves() && limit->RemainingMoves() <= lastMoves);
}

}  // namespace qv
