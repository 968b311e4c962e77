/*
 * Sets off the animations of the stage models through animator triggers and particles. Travel is
 * the one that spans several frames: it moves the robot itself and raises the finish at its end,
 * while the other animations start their effect and return at once.
 */
#include "characters/lists/animators/StageAnimators.h"

#include "engine/flow/BoardSpace.h"
#include "platform/describe/Describe.h"
#include "platform/particles/ParticleSystem.h"

namespace qv {

void ThuddoBrivoAnimator::Describe(ClassDescription& is) {
  is.Extends<CharacterAnimator>();
  is.Named("ThuddoBrivoAnimator");
  is.Field("chargeTrigger", &ThuddoBrivoAnimator::chargeTrigger);
  is.Field("walkTrigger", &ThuddoBrivoAnimator::walkTrigger);
  is.Field("chargeParticlesTemplate", &ThuddoBrivoAnimator::chargeParticlesTemplate);
  is.Field("walkDestination", &ThuddoBrivoAnimator::walkDestination);
  is.Field("walkSpeed", &ThuddoBrivoAnimator::walkSpeed);
  is.Method("TravelToDestination", &ThuddoBrivoAnimator::TravelToDestination);
  is.Method("DoChargeAnim", &ThuddoBrivoAnimator::DoChargeAnim);
}

Routine ThuddoBrivoAnimator::Travel() {
  Switch(walkTrigger, true);
  // Both references are checked and the way is measured again in each frame, so the robot follows
  // a destination that moves.
  while (walkDestination && characterTranform) {
    Transform& body = characterTranform->Place();
    const vec3 way = walkDestination->Place().Position() - body.Position();
    // This test also keeps a zero vector away from normalize, which would divide by zero. From 3
    // units away at 0.2 units per second, the robot rolls 2 units in about 10 seconds.
    if (glm::length(way) <= 1) break;
    body.SetPosition(body.Position() + glm::normalize(way) * walkSpeed * Object().FrameTime());
    co_await NextFrame();
  }
  // Also reached when there is no destination or no body, so the finish is raised either way.
  Switch(walkTrigger, false);
  RaiseManualFinish();
}

void ThuddoBrivoAnimator::DoChargeAnim() {
  Trigger(chargeTrigger);
  if (characterTranform) ShowOnBoard(chargeParticlesTemplate, characterTranform->Place().Position());
}

void WumbraloAnimator::Describe(ClassDescription& is) {
  is.Extends<CharacterAnimator>();
  is.Named("WumbraloAnimator");
  is.Field("shakeTrigger", &WumbraloAnimator::shakeTrigger);
  is.Field("stampTrigger", &WumbraloAnimator::stampTrigger);
  is.Field("shakeParticles", &WumbraloAnimator::shakeParticles);
  is.Method("DoShakeAnim", &WumbraloAnimator::DoShakeAnim);
  is.Method("DoStampAnim", &WumbraloAnimator::DoStampAnim);
}

void WumbraloAnimator::DoShakeAnim() {
  Trigger(shakeTrigger);
  if (shakeParticles) shakeParticles->Play();
}

void GrulkavonAnimator::Describe(ClassDescription& is) {
  is.Extends<CharacterAnimator>();
  is.Named("GrulkavonAnimator");
}

}  // namespace qv
