/*
 * Plays one blaster shot as a timed routine: aim, wait, shoot, wait again, finish.
 * InitAndLaunchEffect sets one of two targets, either an owner tile or, without one, the tapped
 * cell with the detector found on it. TakeAim locks the owner tile and Shoot releases it, so the
 * two have to stay paired.
 */
#include "effects/boosters/BlasterDestroy.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"
#include "core/CameraShake.h"
#include "core/objects/FollowTargetTransform.h"
#include "effects/base/DestroyEffectDetector.h"
#include "engine/flow/Match3Manager.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"

namespace qv {

void BlasterDestroy::Describe(ClassDescription& is) {
  is.Extends<QVDestroyEffect>();
  is.Named("BlasterDestroy");
  is.Field("blasterAimObject", &BlasterDestroy::blasterAimObject);
  is.Field("animDuration", &BlasterDestroy::animDuration);
  is.Field("postShotWait", &BlasterDestroy::postShotWait);
  is.Field("cameraShakeDuration", &BlasterDestroy::cameraShakeDuration);
}

void BlasterDestroy::InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) {
  if (owner) {
    SetOwner(*owner, owner->Place().Position());
  } else if (parameters.tappedPiece) {
    targetPiece = parameters.tappedPiece;
    detector = targetPiece->Object().Find<DestroyEffectDetector>();
    StandAt(detector ? detector->DestroyEffectPosition : targetPiece->Place().Position());
  }
  Launch();
}

Routine BlasterDestroy::LogicChain() {
  TakeAim();
  RequestSFX(0);
  // With the default times, the shot falls 3 seconds after the launch and the booster finishes
  // after 4.
  co_await Seconds(animDuration);
  Shoot();
  RequestSFX(1);
  co_await Seconds(postShotWait);
  FinishBooster();
}

void BlasterDestroy::TakeAim() {
  if (ownerTile) freeze.Lock(*ownerTile, {TileAbility::BE_TARGETED, TileAbility::BE_MOVED});
  if (!blasterAimObject) return;
  blasterAimObject->SetActive(true);
  blasterAimObject->SetParent(EffectsPool());
  blasterAimObject->DestroyAfter(GRAPHIC_LIFETIME);
  if (!ownerTile) return;
  auto& follower = blasterAimObject->Add<FollowTargetTransform>();
  follower.isInmuneToRotations = true;
  follower.ManualInitComponent(ownerTile->Object());
}

void BlasterDestroy::Shoot() {
  const Camera* camera = Match3Manager::Instance()->gameCamera.Get();
  // A stronger shake that is already set is kept: 0.8 stays 0.8, while 0.2 is raised to the
  // default 0.5.
  if (auto* cameraShake = camera ? camera->Object().FindInParents<CameraShake>() : nullptr)
    cameraShake->shake = std::max(cameraShake->shake, cameraShakeDuration);
  // The locks from TakeAim are given up first, so that DestroyTile doesn't meet a tile that this
  // effect still holds.
  freeze.ReleaseTiles();
  // Skip a broken tile, because it is about to be destroyed anyway.
  if (ownerTile && !ownerTile->IsDestroying() && !ownerTile->IsBroken())
    DestroyTile(*ownerTile);
  else if (auto* cell = dynamic_cast<Match3BoardPiece*>(targetPiece.Get()))
    HitPiece(*cell);
  // The detector is only looked up when there is no owner tile. It is told about the shot even if
  // no cell was hit above.
  if (!detector) return;
  hasHit = true;
  detector->OnDestroyEffectEnter(*this);
}

}  // namespace qv
