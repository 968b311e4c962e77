/*
 * Fires decorative shots from two kinds of guns. Shooter creates a new object for each shot, and
 * that shot then flies by its own routine, explodes and destroys itself. ShooterController picks a
 * cannon, takes a shot from the pool, moves it with a tween and deactivates it at the end of its
 * path.
 */
#include "characters/shooters/SceneShooters.h"

#include "core/AudioEventsBroadcaster.h"
#include "core/objects/Hierarchy.h"
#include "core/pools/PoolManager.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/particles/ParticleSystem.h"

namespace qv {

// ---- Shots ----

void ShotController::Describe(ClassDescription& is) {
  is.Named("ShotController");
  is.Field("particle", &ShotController::particle);
}

// Stops the particles but keeps the object for SECONDS_TO_FADE, so that the trail isn't cut off.
void ShotController::Destroy() {
  if (!particle) particle = Object().FindInTree<ParticleSystem>();
  if (particle) particle->Stop();
  Object().DestroyAfter(SECONDS_TO_FADE);
}

void SelfMoveShotController::Describe(ClassDescription& is) {
  is.Extends<ShotController>();
  is.Named("SelfMoveShotController");
  is.Field("speedCurve", &SelfMoveShotController::speedCurve);
  is.Field("explosionTemplate", &SelfMoveShotController::explosionTemplate);
}

void SelfMoveShotController::StartMovingToTarget(const SceneObject& origin, const SceneObject& target,
                                                 float speed) {
  // Passes the positions as values, so the path is fixed at launch, and the routine doesn't depend
  // on either object afterwards.
  Start(Move(origin.Place().Position(), target.Place().Position(), speed));
}

Routine SelfMoveShotController::Move(vec3 origin, vec3 target, float speed) {
  constexpr float CRAWL = 0.01f;  // keeps the shot from stalling
  // Progress is the fraction of the path covered. With a speed of 0.5 and a factor of 1, it grows
  // by 0.5 per second, so the flight takes 2 seconds.
  for (float progress = 0; progress < 1;) {
    const float factor = speedCurve.At(progress);
    // A curve that starts at 0 would keep progress at 0 forever, because the factor is read at the
    // current progress. CRAWL replaces such a factor.
    progress += speed * (factor == 0 ? CRAWL : factor) * GetWorld().clock.frameTime;
    // The last step can exceed 1, such as 0.98 + 0.05 = 1.03. The clamp puts the shot exactly on
    // the target.
    Place().SetPosition(glm::mix(origin, target, std::min(progress, 1.0f)));
    co_await NextFrame();
  }
  if (explosionTemplate) GetWorld().Instantiate(*explosionTemplate, Place().Position(), {1, 0, 0, 0});
  Object().Destroy();
}

// ---- Guns ----

void Shooter::Describe(ClassDescription& is) {
  is.Named("Shooter");
  is.Field("shotTemplate", &Shooter::shotTemplate);
  is.Field("speed", &Shooter::speed);
  is.Field("cannon", &Shooter::cannon);
  is.Field("target", &Shooter::target);
  is.Method("Shoot", &Shooter::Shoot);
}

void Shooter::Shoot() {
  if (!shotTemplate || !cannon || !target) return;
  SceneObject& shot =
      GetWorld().Instantiate(shotTemplate->Object(), cannon->Place().Position(), {1, 0, 0, 0});
  shot.Find<SelfMoveShotController>()->StartMovingToTarget(*cannon, *target, speed);
}

const EnumNames& NamesOf(ShooterController::NextCannonMethod) {
  // The order must match the enumerators of NextCannonMethod.
  static const EnumNames names{"None", "Random", "Lineal"};
  return names;
}

void ShooterController::Describe(ClassDescription& is) {
  is.Named("ShooterController");
  is.Field("canShot", &ShooterController::canShot);
  is.Field("shotTemplate", &ShooterController::shotTemplate);
  is.Field("cannons", &ShooterController::cannons);
  is.Field("currentCannonIndex", &ShooterController::currentCannonIndex);
  is.Field("shotSpeed", &ShooterController::shotSpeed);
  is.Field("shotDistance", &ShooterController::shotDistance);
  is.Field("nextCannonMethod", &ShooterController::nextCannonMethod);
  is.Field("shotSound", &ShooterController::shotSound);
  is.Field("sound3D", &ShooterController::sound3D);
  is.Method("Shoot", &ShooterController::Shoot);
}

SceneObject* ShooterController::GetNextCannon(NextCannonMethod method) {
  const int count = static_cast<int>(cannons.size());
  if (count == 0) return nullptr;
  if (method == NextCannonMethod::Random) currentCannonIndex = GetWorld().looks.Range(0, count);
  // Steps before firing: with three cannons and a starting index of 0, the shots come from 1, 2,
  // 0, 1. None leaves the index alone.
  if (method == NextCannonMethod::Lineal) ++currentCannonIndex;
  // Wraps Lineal round and also catches an unsuitable index set from outside, or one left over
  // after the list has shrunk.
  if (currentCannonIndex < 0 || currentCannonIndex >= count) currentCannonIndex = 0;
  return cannons[static_cast<std::size_t>(currentCannonIndex)].Get();
}

void ShooterController::Shoot() {
  if (!canShot) return;
  // Checked before a cannon is chosen, so a gun without a template doesn't advance the index.
  if (!shotTemplate) return LogError("SHOT NOT DEFINED FOR {}", Object().name);
  SceneObject* muzzle = GetNextCannon(nextCannonMethod);
  if (!muzzle) return;
  const vec3 start = muzzle->Place().Position();
  const Ref<SceneObject> shot = PoolManager::Instance()->Instantiate(*shotTemplate, start);
  if (!shot) return;
  // Set for each shot, because a reused one may still have the layer of another gun.
  SetLayerRecursively(*shot, Object().layer);
  MoveTo(shot, start + muzzle->Place().Forward() * shotDistance, AtSpeed(shotSpeed))
      .Ease(LINEAR)
      .Then([shot] { shot->SetActive(false); });
  if (sound3D)
    AudioEventsBroadcaster::Send3DAudioEvent(shotSound, muzzle);
  else
    AudioEventsBroadcaster::SendAudioEvent(shotSound);
}

}  // namespace qv
