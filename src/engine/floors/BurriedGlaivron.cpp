/*
 * Replaces the symbol's plain rise with a staged exit: the key swaps its look in the board for
 * another one, glides to the middle of the screen, waits there, and leaves while both animators
 * play. The base class still places it, tracks the floors above it and blocks swaps and losing.
 * Release starts that block through BeginRelease, and FlyAwayGlaivRonToUI has to finish with
 * EndFlyAwayAndResumeGame to lift it.
 */
#include "engine/floors/BurriedGlaivron.h"

#include "core/log/Debug.h"
#include "engine/flow/Match3Manager.h"
#include "platform/animate/Animator.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"

namespace qv {

void BurriedGlaivron::Describe(ClassDescription& is) {
  is.Extends<BurriedSymbol>();
  is.Named("BurriedGlaivron");
  is.Field("glaivRonOrto", &BurriedGlaivron::glaivRonOrto);
  is.Field("glaivRonPers", &BurriedGlaivron::glaivRonPers);
  is.Field("glaivRonParticles", &BurriedGlaivron::glaivRonParticles);
  is.Field("boardAnimator", &BurriedGlaivron::boardAnimator);
  is.Field("overBoardAnimator", &BurriedGlaivron::overBoardAnimator);
  is.Field("gotoUIAnimation", &BurriedGlaivron::gotoUIAnimation);
  is.Field("timeTravelToCenter", &BurriedGlaivron::timeTravelToCenter);
  is.Field("timeInCenter", &BurriedGlaivron::timeInCenter);
  is.Field("glaivRonAudioOnRelease", &BurriedGlaivron::glaivRonAudioOnRelease);
  is.Field("delayToPlayGlaivronReleaseAudio", &BurriedGlaivron::delayToPlayGlaivronReleaseAudio);
}

void BurriedGlaivron::WhenCreated() {
  BurriedSymbol::WhenCreated();
  // The animated visuals stay hidden until SetSymbol has placed the key.
  ShowDrawings(false);
}

void BurriedGlaivron::SetSymbol() {
  BurriedSymbol::SetSymbol();
  ShowDrawings(true);
}

void BurriedGlaivron::ShowDrawings(bool on) {
  boardAnimator->Object().SetActive(on);
  overBoardAnimator->Object().SetActive(on);
}

void BurriedGlaivron::Release() {
  Debug::Log("ReleaseGlaivRon");
  BeginRelease(glaivRonAudioOnRelease, delayToPlayGlaivronReleaseAudio);
  glaivRonOrto->SetActive(false);
  glaivRonPers->SetActive(true);
  glaivRonParticles->SetActive(true);
  Start(FlyAwayGlaivRonToUI());
}

Routine BurriedGlaivron::FlyAwayGlaivRonToUI() {
  const Ref<Camera> camera = Match3Manager::Instance()->gameCamera;
  // Without a camera the key stays where it is, but the time for the trip still passes.
  const vec3 middle =
      camera ? vec3(vec2(camera->ViewportToWorld({0.5f, 0.5f, 1})), 0) : pivot->Place().Position();
  co_await MoveTo(pivot, middle, timeTravelToCenter).Ease(IN_OUT_QUAD);
  Debug::Log("FlyAwayGlaivRonToUI TIME IN CENTER");
  co_await Seconds(timeInCenter);
  Debug::Log("FlyAwayGlaivRonToUI GO OUT");
  boardAnimator->Trigger("show");
  overBoardAnimator->Trigger("show");
  MoveTo(pivot, FinishPosition(), moveToUI.time).Ease(moveToUI.curve).Delay(moveToUI.delay);
  // The flight above is not awaited; the end of this animator state decides when play resumes.
  co_await overBoardAnimator->StateEnded(gotoUIAnimation);
  Debug::Log("EndFlyAwayAndResumeGame");
  EndFlyAwayAndResumeGame();
}

}  // namespace qv
