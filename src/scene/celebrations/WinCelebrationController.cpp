/*
 * Shows two robots and lets them leave after ten seconds. Their animations call the methods
 * registered in Describe, which make the robot visible and, for the win celebration, start and
 * stop its fire. That robot waits in a routine of its own before it destroys its object, while the
 * one of the objective panel leaves the wait to DestroyAfter.
 */
#include "scene/celebrations/WinCelebrationController.h"

#include "core/AudioEventsBroadcaster.h"
#include "data/BlackBoard.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/particles/ParticleSystem.h"

namespace qv {

namespace {

constexpr float SECONDS_ON_STAGE = 10;

}  // namespace

void WinCelebrationController::Describe(ClassDescription& is) {
  using Self = WinCelebrationController;
  is.Named("WinCelebrationController");
  is.Field("myAnimator", &Self::myAnimator, is.FROM_OBJECT);
  is.Field("difficultyParameter", &Self::difficultyParameter);
  is.Field("kr6Renderer", &Self::kr6Renderer);
  is.Field("fireParticle", &Self::fireParticle);
  is.Field("fireAudioEvent", &Self::fireAudioEvent);
  is.Method("EnableRender", &Self::EnableRender);
  is.Method("StartFire", &Self::StartFire);
  is.Method("StopFire", &Self::StopFire);
}

void WinCelebrationController::WhenCreated() {
  // Without an animator or a ready BlackBoard the parameter is not set, and the animator keeps the
  // value it has.
  if (myAnimator && BlackBoard::IsReady())
    myAnimator->Set(difficultyParameter, static_cast<float>(BlackBoard::Instance()->difficulty));
}

Routine WinCelebrationController::LeaveLater() {
  co_await RealSeconds(SECONDS_ON_STAGE);
  Object().Destroy();
}

void WinCelebrationController::EnableRender() {
  if (kr6Renderer) kr6Renderer->SetEnabled(true);
}

void WinCelebrationController::StartFire() {
  // The sound is sent even if no particle system is assigned.
  AudioEventsBroadcaster::Send3DAudioEvent(fireAudioEvent, &Object());
  if (fireParticle) fireParticle->Play();
}

void WinCelebrationController::StopFire() {
  // Stops the particles only; no audio event is sent for the end of the fire.
  if (fireParticle) fireParticle->Stop();
}

void ObjectivePanelAnimController::Describe(ClassDescription& is) {
  is.Named("ObjectivePanelAnimController");
  is.Field("kr6Renderer", &ObjectivePanelAnimController::kr6Renderer);
  is.Method("EnableRender", &ObjectivePanelAnimController::EnableRender);
}

void ObjectivePanelAnimController::WhenStarted() { Object().DestroyAfter(SECONDS_ON_STAGE); }

void ObjectivePanelAnimController::EnableRender() {
  if (kr6Renderer) kr6Renderer->SetEnabled(true);
}

}  // namespace qv
