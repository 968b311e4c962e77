/*
 * Turns destroyed tiles into short scenes between a runner and two worms by firing animator
 * triggers on the actors involved. Line tiles lead to ShowAction and bombs to an attack with the
 * second worm, and both ask the same pause first, so the two kinds of scene share one limit. A
 * separate component plays a sand effect at an offset from its own object.
 */
#include "scene/scripts/NightWorms.h"

#include "platform/describe/Describe.h"
#include "rendering/particles/ParticleSystemManager.h"
#include "scene/actors/Cues.h"

namespace qv {

void KR6AndWormAtNightController::Describe(ClassDescription& is) {
  using Self = KR6AndWormAtNightController;
  is.Named("KR6AndWormAtNightController");
  is.Field("worm1Loader", &Self::worm1Loader);
  is.Field("worm2Loader", &Self::worm2Loader);
  is.Field("actorLoader", &Self::actorLoader);
  is.Field("actorUpTrigger", &Self::actorUpTrigger);
  is.Field("actorAttackTrigger", &Self::actorAttackTrigger);
  is.Field("actorScareLeftTrigger", &Self::actorScareLeftTrigger);
  is.Field("actorScareRightTrigger", &Self::actorScareRightTrigger);
  is.Field("actionFlag", &Self::actionFlag);
  is.Method("HandleOnDirectionalDestroyed", &Self::HandleOnDirectionalDestroyed);
  is.Method("HandleOnBombDestroyed", &Self::HandleOnBombDestroyed);
  is.Method("HandleOnWin", &Self::HandleOnWin);
  is.Method("ShowAction", &Self::ShowAction);
  is.Method("ShowWorm1", &Self::ShowWorm1);
  is.Method("ShowWorm2", &Self::ShowWorm2);
  is.Method("AttackWorm2", &Self::AttackWorm2);
  is.Method("OnWormAnimationStarted", &Self::OnWormAnimationStarted);
  is.Method("OnWormAnimationEnded", &Self::OnWormAnimationEnded);
  is.Method("OnBrivoAnimationStarted", &Self::OnBrivoAnimationStarted);
  is.Method("OnBrivoAnimationEnded", &Self::OnBrivoAnimationEnded);
}

void KR6AndWormAtNightController::HandleOnDirectionalDestroyed(SceneObject* tile) {
  // The tile is tested first, so a tile of another kind doesn't restart the pause. If the pause
  // refuses, the reaction is dropped and not made up for later.
  if (IsLineTile(tile) && pause.TryRestart()) ShowAction();
}

void KR6AndWormAtNightController::HandleOnBombDestroyed(SceneObject* tile) {
  if (IsBombTile(tile) && pause.TryRestart()) AttackWorm2();
}

// The worm receives the up trigger and then the scare trigger, with no wait in between. The runner
// gets only the second, so both animators must know the same trigger name.
void KR6AndWormAtNightController::Scare(Ref<ActorLoader> worm, const std::string& trigger) {
  FireTrigger(worm, actorUpTrigger);
  FireTrigger(worm, trigger);
  FireTrigger(actorLoader, trigger);
}

// Unlike in Scare, the worm gets no up trigger here. The same attack trigger goes to both actors,
// which keeps their animations together.
void KR6AndWormAtNightController::AttackWorm2() {
  FireTrigger(worm2Loader, actorAttackTrigger);
  FireTrigger(actorLoader, actorAttackTrigger);
}

void MurKothController::Describe(ClassDescription& is) {
  using Self = MurKothController;
  is.Named("MurKothController");
  is.Field("particle", &Self::particle);
  is.Field("localPosition", &Self::localPosition);
  is.Method("LaunchParticleSand", &Self::LaunchParticleSand);
}

void MurKothController::LaunchParticleSand() {
  // The offset is added to the world position as it is, so the object's rotation and scale don't
  // affect it: an object at (2, 0, 0) with localPosition (0, 1, 0) plays the effect at (2, 1, 0).
  if (particle) ParticleSystemManager::Instance()->Play(*particle, {Place().Position() + localPosition});
}

}  // namespace qv
