/*
 * Plays the visible part of the worm's turn around the digging. LogicChain makes the worm dive and
 * hands over after a short delay, and DoActionAfterBehaviour later brings it up at the hole that
 * the digging behaviour names. The flag isHidden links these two halves, hasLost holds back a
 * dive, and hasWon replaces the return to play with a cheer. The trigger and the counter stay off
 * from the dive until the worm is up again. The derived stages change how the sound loop is
 * stopped, or let KR6 run in when the worm hides.
 */
#include "characters/creatures/worm/WormStages.h"

#include "board/goals/AbstractLoseCondition.h"
#include "characters/creatures/CreatureTools.h"
#include "characters/creatures/worm/TunnelThroughBoardBehaviour.h"
#include "characters/director/AbstractActionController.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/log/Debug.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/QVGame.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/touch/Contacts.h"

namespace qv {

void WormStage::Describe(ClassDescription& is) {
  is.Field("murKothObject", &WormStage::murKothObject);
  is.Field("sandPopOutParticlesTemplate", &WormStage::sandPopOutParticlesTemplate);
  is.Field("wormHideAndShowDelay", &WormStage::wormHideAndShowDelay);
  is.Field("wormStopLoopAudioEvent", &WormStage::wormStopLoopAudioEvent);
  is.Method("ShowMurKoth", &WormStage::ShowMurKoth);
  is.Method("SpawnSandPopParticles", &WormStage::SpawnSandPopParticles);
  is.Method("StopWormLoop", &WormStage::StopWormLoop);
}

void WormStage::WhenCreated() {
  AbstractAnimationBehaviour::WhenCreated();
  Match3Logic::OnFreeFall.Subscribe(this, &WormStage::HandleOnFreeFall);
  // Only a dive that hasn't begun is held back, because LogicChain tests the flag just once, at
  // its start.
  Match3Logic::OnLoseConditionReached.Subscribe(this, [this] { hasLost = true; });
  Match3Logic::OnLoseConditionReachedSolved.Subscribe(this, &WormStage::HandleLoseConditionReachedSolved);
  // The player can't buy moves any more, so the worm can complete its turn.
  Match3Logic::OnLoseGame.Subscribe(this, [this] { hasLost = false; });
}

// Places the worm at its first hole without firing a trigger on its animator.
void WormStage::InitComponent() { Start(SetMurKothPosition()); }

// ---- Diving and coming up ----

Routine WormStage::LogicChain() {
  while (hasLost) co_await NextFrame();
  SetTriggerAndCounterEnabled(false);
  isHidden = true;
  HideMurKoth();
  // Called before the first wait, while the worm's object is still at the old hole, so an override
  // can read its position there.
  WormHides();
  co_await Seconds(wormHideAndShowDelay);
  FinishAction();
}

// A character also reports that it is done when its board is removed. In that case, the worm isn't hidden and
// doesn't have to come up.
void WormStage::DoActionAfterBehaviour() {
  // The flag is cleared before the routine starts, so a second report can't bring the worm up
  // twice.
  if (std::exchange(isHidden, false)) Start(DelayedShowMurKoth());
}

Routine WormStage::DelayedShowMurKoth() {
  co_await SetMurKothPosition();
  ShowMurKoth();
  // The win may have come during the dig, when HandleOnFreeFall left the cheer to this place. The
  // trigger then stays off.
  if (hasWon)
    HideMurKothOnWin();
  else
    SetTriggerAndCounterEnabled(true);
}

Routine WormStage::SetMurKothPosition() {
  while (!QVGame::Instance()->worldMiddleGroundCamera) co_await NextFrame();
  // The hole is looked up on each call, because the behaviour may have chosen another one since
  // the last dive.
  SceneObject& hole = *Object().Find<TunnelThroughBoardBehaviour>()->toPopWormTransform;
  const vec3 eye = QVGame::Instance()->worldMiddleGroundCamera->Place().Position();
  // The ray runs from the camera through the hole, so the worm stands on the ground exactly where
  // the player sees the hole.
  const Ray sight{eye, glm::normalize(hole.Place().Position() - eye)};
  const Contacts::Hit ground = GetWorld().Get<Contacts>().Pick(sight, 1e6f, LayerMask({"Foreground"}));
  if (!ground) Debug::Log("Bad ray cast! Calculation of Worm position will suck", OwnerName(), Debug::Low);
  // Make the worm a child of its hole, so that it gets the hole's scale and rotation and follows it when the
  // window is resized.
  murKothObject->SetParent(&hole, false);
  // Set after SetParent, so that the change of parent can't shift the final position. If the ray
  // meets no ground, the worm takes the hole's own position.
  murKothObject->Place().SetPosition(ground ? sight.At(ground.distance) : hole.Place().Position());
  // The new place gets one frame before DelayedShowMurKoth fires its trigger.
  co_await NextFrame();
}

void WormStage::SetTriggerAndCounterEnabled(bool on) const {
  auto& worm = *Object().Find<TunnelThroughBoardBehaviour>();
  if (on) {
    // The trigger comes first, so a CollectTilesActionController has already added the tiles it
    // counted while it was off when the panel is unlocked.
    worm.actionController->Enable();
    worm.UnlockUIPanel();
  } else {
    worm.actionController->Disable();
    worm.BlockUIPanel();
  }
}

// ---- End of the level ----

void WormStage::HandleOnFreeFall() {
  hasWon = true;
  SetTriggerAndCounterEnabled(false);
  if (!isHidden) HideMurKothOnWin();  // a digging worm cheers when it has come up again
}

void WormStage::HandleLoseConditionReachedSolved() {
  // The lose condition is checked again, and while it still holds, the worm goes on waiting.
  if (!Match3Manager::Instance()->LoseCondition()->Check()) hasLost = false;
}

// ---- Animations and sounds ----

void WormStage::FireTrigger(std::string_view trigger) const {
  murKothObject->Find<Animator>()->Trigger(trigger);
}

void WormStage::SpawnSandPopParticles() { PlayEffectOn(sandPopOutParticlesTemplate, *murKothObject); }

// Also runs from WhenDestroyed, so that the loop doesn't outlive the worm.
void WormStage::StopWormLoop() {
  AudioEventsBroadcaster::SendAudioEvent(wormStopLoopAudioEvent, EventOption::STOP);
}

void MurKothAloneAnimationBehaviour::Describe(ClassDescription& is) {
  is.Extends<WormStage>();
  is.Named("MurKothAloneAnimationBehaviour");
}

void MurKothAloneAnimationBehaviour::StopWormLoop() {
  AudioEventsBroadcaster::SendAudioEvent(wormStopLoopAudioEvent);
}

// ---- KR6 ----

void KR6ScaresMurKothWormAnimationBehaviour::Describe(ClassDescription& is) {
  using Stage = KR6ScaresMurKothWormAnimationBehaviour;
  is.Extends<WormStage>();
  is.Named("KR6ScaresMurKothWormAnimationBehaviour");
  is.Field("kr6Object", &Stage::kr6Object);
  is.Field("KR6StopDistanceFromWorm", &Stage::KR6StopDistanceFromWorm);
  is.Field("kr6RunLoopStopAudioEvent", &Stage::kr6RunLoopStopAudioEvent);
  is.Method("OnExitKR6AnimatorState", &Stage::OnExitKR6AnimatorState);
  is.Method("OnRunToIdle", &Stage::OnRunToIdle);
  is.Method("StopKR6RunLoop", &Stage::StopKR6RunLoop);
}

void KR6ScaresMurKothWormAnimationBehaviour::WhenDestroyed() {
  WormStage::WhenDestroyed();
  StopKR6RunLoop();
}

void KR6ScaresMurKothWormAnimationBehaviour::WormHides() {
  // Remembered because SetKR6TransformOnRun is called later by a clip, when the worm may already
  // have moved to another hole.
  cachedWormPosBeforeHiding = murKothObject->Place().Position();
  const vec3 seen = QVGame::Instance()->worldMiddleGroundCamera->WorldToViewport(cachedWormPosBeforeHiding);
  // KR6 enters from the side away from the worm: a worm at 0.7 of the width makes it come from the
  // left. The exchange keeps the previous side for the comparison below.
  lastEnterLeft = std::exchange(enterLeft, seen.x >= 0.5f);
  const std::string run = enterLeft ? "RunLeft" : "RunRight";
  // Entering from the same side twice needs a turn first, which gives "TurnAndRunLeft" for two
  // runs from the left. As both flags begin as false, a first run from the right also includes the
  // turn.
  kr6Object->FindInTree<Animator>()->Trigger(enterLeft == lastEnterLeft ? "TurnAnd" + run : run);
}

void KR6ScaresMurKothWormAnimationBehaviour::SetKR6TransformOnRun() {
  Transform& robot = kr6Object->Place();
  // The absolute value removes the mirroring of an earlier run, so it can't be applied on top of
  // itself.
  const vec3 size = glm::abs(robot.LocalScale());
  robot.SetLocalScale(enterLeft ? size : size * vec3(-1, 1, 1));
  // KR6 stops on the side it came from. With the default distance and a worm at x = 10, it stands
  // at 7 when it enters from the left.
  const float beside = enterLeft ? -KR6StopDistanceFromWorm : KR6StopDistanceFromWorm;
  robot.SetPosition({cachedWormPosBeforeHiding.x + beside, robot.Position().y, cachedWormPosBeforeHiding.z});
}

void KR6ScaresMurKothWormAnimationBehaviour::StopKR6RunLoop() {
  AudioEventsBroadcaster::SendAudioEvent(kr6RunLoopStopAudioEvent, EventOption::STOP);
}

}  // namespace qv
