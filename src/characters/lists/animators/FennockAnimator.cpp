/*
 * Plays the bird's jumps, hits and landings, and keeps its counter up to date. The animation
 * methods each start a routine that waits for a running reshuffle and then performs one step.
 * TakeOff and Smash share the noReshuffle hold: the first takes it and the second gives it back.
 * The arrow is set once the tiles are on the board and again at each landing, from the cells in
 * the character's temporal data.
 */
#include "characters/lists/animators/FennockAnimator.h"

#include "characters/lists/actions/MatchesListenerAction.h"
#include "characters/lists/actions/PlacementActions.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/LevelHolds.h"
#include "engine/flow/Match3Logic.h"
#include "engine/reshuffle/BoardShuffleController.h"
#include "levelflow/QVGame.h"
#include "levelflow/flow/GameFlowLogic.h"
#include "platform/describe/Describe.h"
#include "ui/widgets/UICounter.h"

namespace qv {

void FennockAnimator::Describe(ClassDescription& is) {
  is.Extends<CharacterAnimator>();
  is.Named("FennockAnimator");
  is.Field("jumpTrigger", &FennockAnimator::jumpTrigger);
  is.Field("jumpAudioKey", &FennockAnimator::jumpAudioKey);
  is.Field("receiveHitAudioKey", &FennockAnimator::receiveHitAudioKey);
  is.Field("landAudioKey", &FennockAnimator::landAudioKey);
  is.Field("smashEffect", &FennockAnimator::smashEffect);
  is.Method("JumpStartAnim", &FennockAnimator::JumpStartAnim);
  is.Method("JumpEndAnim", &FennockAnimator::JumpEndAnim);
  is.Method("AttackAnim", &FennockAnimator::AttackAnim);
}

void FennockAnimator::InitController(Character* owner) {
  CharacterAnimator::InitController(owner);
  // Stays null without a list of actions or a listener in it. UiCounterFennock then returns null,
  // and the counter updates are skipped.
  matchesListenerAction = Actions() ? Actions()->Object().FindInTree<MatchesListenerAction>() : nullptr;
  if (matchesListenerAction) {
    matchesListenerAction->OnMatchReceived.Subscribe(this, &FennockAnimator::HandleOnMatchReceived);
    matchesListenerAction->OnMatchesCompleted.Subscribe(this, [this] {
      if (UICounterFennock* counter = UiCounterFennock()) counter->Pulsate();
    });
  }
  // The list of actions ends with the level, perhaps in the middle of a jump. Tiles then fall into the bird's
  // cells, so make it leave.
  for (Event<>* end : {&Match3Logic::OnWinGame, &Match3Logic::OnLoseGame})
    end->Subscribe(this, [this] {
      // Stop the waiting steps before leaving, or a delayed TakeOff could still start a jump and
      // take the hold again.
      DestroyController();
      Trigger("Leave");
    });
  if (!QVGame::IsInstanceValid()) return;
  QVGame::Instance()->Logic->AddActionSpecified(ActionMoments::AfterTheTilesAreOnTheBoard,
                                                [self = Ref<FennockAnimator>(this)] {
                                                  // The registered function can outlive this animator,
                                                  // so it holds a Ref and checks it.
                                                  if (self) self->SetInitialArrowRotation();
                                                  return true;
                                                });
}

// Releases the hold too, because a jump that is cut off never reaches Smash, and reshuffles would
// stay blocked.
void FennockAnimator::DestroyController() {
  StopRoutines();
  noReshuffle.Release();
}

// Checks once per frame, and doesn't wait at all if no reshuffle is running. Nothing suspends the
// routine between the last check and the step, so TakeOff can take its hold before another
// reshuffle begins.
Routine FennockAnimator::AfterReshuffle(void (FennockAnimator::*step)()) {
  while (BoardShuffleController::IsBoardReshuffling()) co_await NextFrame();
  (this->*step)();
}

void FennockAnimator::TakeOff() {
  if (!Actions()) return;
  noReshuffle = Hold(LevelHolds::reshuffle, this);
  AudioEventsBroadcaster::SendAudioEvent(jumpAudioKey);
  Trigger(jumpTrigger);
  // Switch the effect off here, so that Smash can switch it on anew after the jump.
  if (smashEffect) smashEffect->SetActive(false);
}

void FennockAnimator::Land() {
  AudioEventsBroadcaster::SendAudioEvent(landAudioKey, 0.4f);
  if (UICounterFennock* counter = UiCounterFennock()) counter->Idle();
  PointArrowAt(GetTemporalData(ActionKey::nextBoardPiece, NO_CELL));
}

void FennockAnimator::Smash() {
  noReshuffle.Release();
  if (smashEffect) smashEffect->SetActive(true);
}

void FennockAnimator::HandleOnMatchReceived() {
  Trigger("hit");
  AudioEventsBroadcaster::SendAudioEvent(receiveHitAudioKey);
}

// Aims at the first cell of the path itself, whereas Land uses the stored next cell.
void FennockAnimator::SetInitialArrowRotation() {
  if (const auto* path = Actions() ? Actions()->Object().FindInTree<SelectBoardPieceAction>() : nullptr)
    PointArrowAt(path->GetBoardPieceInList(0));
}

void FennockAnimator::PointArrowAt(vec2 nextPos) {
  const vec2 currentPos = GetTemporalData(ActionKey::currentBoardPiece, NO_CELL);
  // Rows are numbered from top to bottom, so negate the vertical difference.
  if (UICounterFennock* counter = UiCounterFennock())
    counter->SetArrowRotation(glm::degrees(std::atan2(currentPos.y - nextPos.y, nextPos.x - currentPos.x)));
}

UICounterFennock* FennockAnimator::UiCounterFennock() const {
  // Also null if the listener's counter is of another type, so callers have to check.
  return matchesListenerAction ? dynamic_cast<UICounterFennock*>(matchesListenerAction->GetUICounter())
                               : nullptr;
}

}  // namespace qv
