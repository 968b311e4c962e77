/*
 * Spawns objects from templates, moves them with tweens and reports progress through callbacks. A
 * missing flight or shot template skips the animation but still runs the callback, so the caller's
 * sequence goes on. ShooterAnimator passes itself to both helpers in InitController; this must
 * come before the first flight, whose waiting routine runs on the animator.
 */
#include "characters/flights/AnimHelpers.h"

#include "core/AudioEventsBroadcaster.h"
#include "engine/flow/BoardSpace.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

void CallBack(const AnimHelper::Callback& callback) {
  if (callback) callback();
}

// The callback is taken by value because the routine outlives the call that started it.
Routine CallBackAfter(Routine wait, AnimHelper::Callback callback) {
  co_await std::move(wait);
  CallBack(callback);
}

}  // namespace

void TravelAnimHelper::Describe(ClassDescription& is) {
  is.Field("travellerTemplate", &TravelAnimHelper::travellerTemplate);
  is.Field("travelCoord", &TravelAnimHelper::travelCoord);
  is.Field("moveSpeed", &TravelAnimHelper::moveSpeed);
  is.Field("moveAnimCurve", &TravelAnimHelper::moveAnimCurve);
  is.Field("distanceToFinish", &TravelAnimHelper::distanceToFinish);
}

void TravelAnimHelper::DoTravelAnim(vec3 targetPiecePos, Callback onFinish) {
  if (!travellerTemplate) return CallBack(onFinish);
  // This position doesn't last: Fly immediately moves the object to the entry of its path.
  obj = SpawnAmongEffects(*travellerTemplate, targetPiecePos);
  Tween flight = travelCoord.Fly(*obj, targetPiecePos, moveSpeed, moveAnimCurve);
  // The lambda keeps its own reference, since obj may point to a later traveller when this flight
  // ends.
  flight.Then([traveller = obj] { traveller->Destroy(); });
  // ComeNear also returns if the flight ends or the traveller disappears, so onFinish still runs
  // if the target is missed.
  characterAnimator->Start(
      CallBackAfter(ComeNear(obj, flight, targetPiecePos, distanceToFinish), std::move(onFinish)));
}

void ShootAnimHelper::Describe(ClassDescription& is) {
  is.Field("shotTemplate", &ShootAnimHelper::shotTemplate);
  is.Field("shotAnimSpeed", &ShootAnimHelper::shotAnimSpeed);
  is.Field("shotAnimCurve", &ShootAnimHelper::shotAnimCurve);
  is.Field("shotPosOffset", &ShootAnimHelper::shotPosOffset);
  is.Field("shotDirectionScale", &ShootAnimHelper::shotDirectionScale);
  is.Field("shotAudioEvent", &ShootAnimHelper::shotAudioEvent);
  is.Field("targetEffectTemplate", &ShootAnimHelper::targetEffectTemplate);
  is.Field("targetAudioEvent", &ShootAnimHelper::targetAudioEvent);
  is.Field("impactEffectTemplate", &ShootAnimHelper::impactEffectTemplate);
  is.Field("impactAudioEvent", &ShootAnimHelper::impactAudioEvent);
}

void ShootAnimHelper::DoTargetAnim(vec3 piecePos, const Callback& onFinish) {
  // A new target replaces the old marker, so there is at most one.
  RemoveMark();
  if (targetEffectTemplate) {
    targetEffect = SpawnAmongEffects(*targetEffectTemplate, piecePos);
    AudioEventsBroadcaster::SendAudioEvent(targetAudioEvent);
  }
  CallBack(onFinish);
}

void ShootAnimHelper::DoShootAnim(vec3 shotStartPos, vec3 piecePos, Callback onFinish, TweenTime time) {
  if (!shotTemplate) {
    RemoveMark();
    return CallBack(onFinish);
  }
  const Ref<SceneObject> shot = SpawnAmongEffects(*shotTemplate, shotStartPos);
  AudioEventsBroadcaster::SendAudioEvent(shotAudioEvent);
  // The scale stretches the whole way: from x 0 to a target at x 4 without offset, 1.5 gives x 6.
  // The impact is shown there too.
  const vec3 destination = shotStartPos + shotDirectionScale * (piecePos + shotPosOffset - shotStartPos);
  MoveTo(shot, destination, time)
      .Ease(shotAnimCurve)
      .Then([this, owner = characterAnimator, shot, destination, onFinish = std::move(onFinish)] {
        // The shot is destroyed first, as it must go even if the model no longer exists. After
        // that, the owner is checked before any member is used, because a helper can be part of
        // its animator and disappear with it. In that case onFinish isn't called.
        shot->Destroy();
        if (!owner) return;
        SpawnImpactEffect(destination);
        RemoveMark();
        CallBack(onFinish);
      });
}

void ShootAnimHelper::SpawnImpactEffect(vec3 impactPosition) const {
  // The sound belongs to the effect: without a template, neither is played.
  if (!impactEffectTemplate) return;
  ShowOnBoard(impactEffectTemplate, impactPosition);
  AudioEventsBroadcaster::SendAudioEvent(impactAudioEvent);
}

void ShootAnimHelper::RemoveMark() {
  if (targetEffect) targetEffect->Destroy();
}

void ShooterAnimator::Describe(ClassDescription& is) {
  is.Extends<CharacterAnimator>();
  is.Named("ShooterAnimator");
  is.Field("travelAnim", &ShooterAnimator::travelAnim);
  is.Field("shootAnim", &ShooterAnimator::shootAnim);
}

void ShooterAnimator::InitController(Character* owner) {
  CharacterAnimator::InitController(owner);
  travelAnim.Init(*this);
  shootAnim.Init(*this);
}

}  // namespace qv
