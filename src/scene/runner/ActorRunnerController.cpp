/*
 * Moves a running actor between the phases out, idle, hard time and win, and plays its reactions.
 * Stable boards choose between idle and hard time by the moves left, and a win is final for them.
 * A phase change goes through EnterPhase, which first ends the routines and loop sound of the old
 * phase. Phases and the zigzag only set targets: EachFrame blends the shown state towards
 * clonedAnimState and then writes it to the animator and transform. Cheers come from score
 * quarters, collected goal tiles or destroyed special tiles.
 */
#include "scene/runner/ActorRunnerController.h"

#include "board/goals/AbstractLoseCondition.h"
#include "core/AudioEventsBroadcaster.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/counters/SendSpecificTileToUI.h"
#include "levelflow/goals/WinScore.h"
#include "levelflow/score/ScoreSystem.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "scene/actors/Cues.h"
#include "scene/runner/TerrainMoverController.h"

namespace qv {

namespace {

constexpr int MOVES_OF_HARD_TIME = 10;

// Returns how far the actor has fallen back, as a fraction of the distance between its idle position and its
// hard time position. Only called when the hard time has begun, so the fraction is at least 0.5.
float FractionFallenBack(int movesLeft) {
  // With 10 or 9 moves left the result is 0.5, with 8 it is 0.6, with 6 it is 0.8, and from 5 on
  // it jumps to 1.
  if (movesLeft <= 5) return 1;
  return 0.5f + 0.1f * static_cast<float>(std::max(0, 9 - movesLeft));
}

}  // namespace

void ActorRunnerController::RunningState::Describe(ClassDescription& is) {
  using Self = RunningState;
  is.Field("position", &Self::position);
  is.Field("depth", &Self::depth);
  is.Field("tilt", &Self::tilt);
}

void ActorRunnerController::Describe(ClassDescription& is) {
  using Self = ActorRunnerController;
  is.Extends<AbstractIdleActorController>();
  is.Named("ActorRunnerController");
  is.Field("myTransform", &Self::myTransform);
  is.Field("leftCorner", &Self::leftCorner);
  is.Field("rightCorner", &Self::rightCorner);
  is.Field("frontCorner", &Self::frontCorner);
  is.Field("backCorner", &Self::backCorner);
  is.Field("animOutState", &Self::animOutState);
  is.Field("animIdleState", &Self::animIdleState);
  is.Field("animHardTimeState", &Self::animHardTimeState);
  is.Field("animWinState", &Self::animWinState);
  is.Field("autoBounces", &Self::autoBounces);
  is.Field("bounceFrequency", &Self::bounceFrequency);
  is.Field("doZigZag", &Self::doZigZag);
  is.Field("zigZagWaitTime", &Self::zigZagWaitTime);
  is.Field("zigZagTime", &Self::zigZagTime);
  is.Field("zigZagDepth", &Self::zigZagDepth);
  is.Field("tiltByDepthChangeMultiplier", &Self::tiltByDepthChangeMultiplier);
  is.Field("bounceAnimEvent", &Self::bounceAnimEvent);
  is.Field("bounceAltAnimEvent", &Self::bounceAltAnimEvent);
  is.Field("happyAnimEvent", &Self::happyAnimEvent);
  is.Field("worriedAnimEvent", &Self::worriedAnimEvent);
  is.Field("happyVariations", &Self::happyVariations);
  is.Field("xTiltAnimParam", &Self::xTiltAnimParam);
  is.Field("zTiltAnimParam", &Self::zTiltAnimParam);
  is.Field("goToIdleAudioEvent", &Self::goToIdleAudioEvent);
  is.Field("acelerateAudioEvent", &Self::acelerateAudioEvent);
  is.Field("decelerateAudioEvent", &Self::decelerateAudioEvent);
  is.Field("idleloopAudioEvent", &Self::idleloopAudioEvent);
  is.Field("happyAudioEvents", &Self::happyAudioEvents);
  is.Field("worriedAudioEvents", &Self::worriedAudioEvents);
  is.Field("goToWinAudioEvents", &Self::goToWinAudioEvents);
  is.Method("ChangeStateToOut", &Self::ChangeStateToOut);
  is.Method("ChangeStateToIdle", &Self::ChangeStateToIdle);
  is.Method("ChangeStateToHardTime", &Self::ChangeStateToHardTime);
  is.Method("ChangeStateToWin", &Self::ChangeStateToWin);
  is.Method("StartZigZag", &Self::StartZigZag);
  is.Method("StopZigZag", &Self::StopZigZag);
  is.Method("HandleOnDirectionalDestroyed", &Self::HandleOnDirectionalDestroyed);
  is.Method("HandleOnBombDestroyed", &Self::HandleOnBombDestroyed);
}

void ActorRunnerController::WhenCreated() {
  ChangeStateToOut();
  AbstractIdleActorController::WhenCreated();
}

void ActorRunnerController::InitComponent() {
  Subscribe();
  if (autoBounces) Start(DoBounce());
  Match3Logic::OnWinGame.Subscribe(this, &ActorRunnerController::ChangeStateToWin);
  Match3Logic::OnStableBoard.Subscribe(this, &ActorRunnerController::HandleOnStableBoard);
  Start(CheckWinCondition());
}

// ---- Phases ----

void ActorRunnerController::HandleOnStableBoard() {
  const AbstractLoseCondition* limit = Match3Manager::Instance()->LoseCondition();
  // Without a move limit, a stable board doesn't change the phase.
  if (!limit || !limit->CountsMoves() || phase == Phase::WIN) return;
  const int movesLeft = limit->RemainingMoves();
  // This also brings the actor back from hard time if the moves rise above 10 again.
  if (movesLeft > MOVES_OF_HARD_TIME) return ChangeStateToIdle();
  ChangeStateToHardTime();
  // Recomputed on every stable board, even if the phase stays the same, so the actor falls back
  // move by move. With an idle position of 0.8, a hard time position of 0.2 and 8 moves left, the
  // target is 0.44. It comes after the phase change because EnterPhase passes on the full hard
  // time state.
  clonedAnimState.position =
      glm::mix(animIdleState.position, animHardTimeState.position, FractionFallenBack(movesLeft));
}

void ActorRunnerController::ChangeStateToOut() {
  EnterPhase(Phase::OUT, animOutState);
  // Skips the blend, so that the actor is already out in the first frame.
  shown = animOutState;
}

void ActorRunnerController::ChangeStateToIdle() {
  // Stable boards call this repeatedly. Without the guard, each call would restart the zigzag and
  // the sounds.
  if (phase == Phase::IDLE) return;
  EnterPhase(Phase::IDLE, animIdleState);
  // Started after EnterPhase, because LeavePhase stops any zigzag.
  if (doZigZag) StartZigZag();
  AudioEventsBroadcaster::SendAudioEvent(goToIdleAudioEvent);
  AudioEventsBroadcaster::SendAudioEvent(acelerateAudioEvent);
}

void ActorRunnerController::ChangeStateToHardTime() {
  if (phase == Phase::HARD_TIME) return;
  EnterPhase(Phase::HARD_TIME, animHardTimeState);
  // Kept in worrying so that LeavePhase can end the endless routine.
  worrying = Start(RepeatWorriedReaction());
  AudioEventsBroadcaster::SendAudioEvent(decelerateAudioEvent);
}

void ActorRunnerController::ChangeStateToWin() {
  if (phase == Phase::WIN) return;
  EnterPhase(Phase::WIN, animWinState);
  PlayRandomSound(goToWinAudioEvents);
}

void ActorRunnerController::EnterPhase(Phase next, const RunningState& state) {
  LeavePhase();
  phase = next;
  ChangeCurrentAnimState(state);
  if (IsRunning()) AudioEventsBroadcaster::SendAudioEvent(idleloopAudioEvent);
}

void ActorRunnerController::LeavePhase() {
  StopZigZag();
  worrying.Stop();
  if (IsRunning()) AudioEventsBroadcaster::SendAudioEvent(idleloopAudioEvent, EventOption::STOP);
}

// ---- Position ----

void ActorRunnerController::EachFrame() {
  BlendToAnimationState(clonedAnimState);
  ApplyParams();
}

void ActorRunnerController::BlendToAnimationState(RunningState& target) {
  // The blend covers a share of the gap equal to the frame time: at 0.02 s, 2% per frame. It slows
  // down near the target and stops once the difference is 0.01 or less. The cap keeps a long frame
  // from overshooting.
  const float part = std::min(Object().FrameTime(), 1.0f);
  const auto differ = [](float a, float b) { return std::abs(a - b) > 0.01f; };
  if (differ(shown.position, target.position))
    shown.position = glm::mix(shown.position, target.position, part);
  if (differ(shown.depth, target.depth)) shown.depth = glm::mix(shown.depth, target.depth, part);
  if (differ(glm::dot(shown.tilt, shown.tilt), glm::dot(target.tilt, target.tilt)))
    shown.tilt = glm::mix(shown.tilt, target.tilt, part);
  // The actor leans while its depth changes, and straightens up when it arrives.
  target.tilt.y = tiltByDepthChangeMultiplier * (target.depth - shown.depth);
}

void ActorRunnerController::ApplyParams() const {
  SetParameter(myAnimator, xTiltAnimParam, shown.tilt.x);
  SetParameter(myAnimator, zTiltAnimParam, shown.tilt.y);
  // The corners are only needed for placement, so the tilt parameters above are set even without
  // them.
  if (!myTransform || !leftCorner || !rightCorner || !frontCorner || !backCorner) return;
  const auto between = [](Ref<SceneObject> from, Ref<SceneObject> to, float fraction) {
    return glm::mix(from->Place().Position(), to->Place().Position(), std::clamp(fraction, 0.0f, 1.0f));
  };
  Transform& place = myTransform->Place();
  // Left and right corners give x, front and back corners give z, and the height stays as it is.
  place.SetPosition({between(leftCorner, rightCorner, shown.position).x, place.Position().y,
                     between(frontCorner, backCorner, shown.depth).z});
  // The actor shrinks with depth, from full size at 0 through 0.75 at 0.5 to half size at 1.
  place.SetLocalScale(vec3(glm::mix(1.0f, 0.5f, std::clamp(shown.depth, 0.0f, 1.0f))));
}

// ---- Idle behaviour ----

Routine ActorRunnerController::DoBounce() {
  for (int bounce = 1;; ++bounce) {
    co_await Seconds(RandomSeconds(bounceFrequency));
    Random& dice = GetWorld().looks;
    // Bounces 4, 8, 12 and so on draw from a separate range, so those variations appear at a fixed
    // rhythm.
    const int variation = bounce % 4 == 0 ? dice.Range(3, 5) : dice.Range(0, 3);
    SetParameter(myAnimator, bounceAltAnimEvent, static_cast<float>(variation));
    Trigger(bounceAnimEvent);
  }
}

TerrainMoverController* ActorRunnerController::RunningController() const {
  return Object().FindInParents<TerrainMoverController>();
}

void ActorRunnerController::StartZigZag() {
  // Ensures that one zigzag at most is running. Two would overwrite each other's depth.
  StopZigZag();
  zigzagRoutine = Start(DoZigZag());
}

Routine ActorRunnerController::DoZigZag() {
  while (true) {
    // If the target is away from the phase's own depth, stay there for zigZagTime and then return.
    // This also handles a routine that starts while the actor is still displaced. Only the target
    // jumps, and the blend makes the movement gradual.
    if (clonedAnimState.depth != currentAnimState.depth) {
      co_await Seconds(RandomSeconds(zigZagTime));
      clonedAnimState.depth = currentAnimState.depth;
    }
    co_await Seconds(RandomSeconds(zigZagWaitTime));
    clonedAnimState.depth = GetWorld().looks.Range(zigZagDepth.x, zigZagDepth.y);
    if (TerrainMoverController* terrain = RunningController()) terrain->TriggerMovingGroup("BigRock");
  }
}

// ---- Happy and worried reactions ----

Routine ActorRunnerController::RepeatWorriedReaction() {
  co_await Seconds(2);
  while (true) {
    SetParameter(myAnimator, "Match Variation", 0);
    Trigger(worriedAnimEvent);
    PlayRandomSound(worriedAudioEvents);
    co_await Seconds(3);
  }
}

Routine ActorRunnerController::CheckWinCondition() {
  const auto goals = [] {
    return Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->WinConditions() : nullptr;
  };
  // The match manager may not be ready yet, so it gets one more frame. If there are still no
  // goals, the list is empty and the tile branch below is used.
  if (!goals()) co_await NextFrame();
  const auto all = goals() ? goals()->GetWinConditions() : std::vector<AbstractWinCondition*>();
  // Only the first goal decides. A score goal brings cheers by score, and anything else brings
  // cheers for tiles that reach the first goal.
  if (const auto* scoreGoal = all.empty() ? nullptr : dynamic_cast<const QVWinScore*>(all.front())) {
    targetScore = scoreGoal->targetScore;
    ScoreSystem::OnScoreUpdated.Subscribe(this, &ActorRunnerController::CheckScore);
  } else {
    SendSpecificTileToUI::OnSpecificTileReachedUI.Subscribe(
        this, [this](SendSpecificTileToUI& sender, AbstractTile&) {
          if (sender.placeAmongGoals == 0) DoLookAtCameraHappy();
        });
  }
}

void ActorRunnerController::CheckScore() {
  if (targetScore <= 0 || quartersCheered == 4) return;
  // For a target of 1000, the cheers come above 250, 500, 750 and 1000. An update gives one cheer
  // at most, so a jump from 200 to 800 cheers once and later updates catch up.
  if (Match3Manager::Instance()->scoreSystem->Score() <= targetScore * 0.25 * (quartersCheered + 1)) return;
  ++quartersCheered;
  DoLookAtCameraHappy();
}

void ActorRunnerController::HandleOnDirectionalDestroyed(SceneObject* tile) {
  if (IsLineTile(tile)) DoLookAtCameraHappy();
}

void ActorRunnerController::HandleOnBombDestroyed(SceneObject* tile) {
  if (IsBombTile(tile)) DoLookAtCameraHappy();
}

void ActorRunnerController::DoLookAtCameraHappy() {
  // The variation is set before the trigger, so that it is in place when the reaction starts.
  SetParameter(myAnimator, happyVariations, static_cast<float>(GetWorld().looks.Range(0, 3)));
  Trigger(happyAnimEvent);
  PlayRandomSound(happyAudioEvents);
}

}  // namespace qv
