/*
 * Answers each wall step of the press with three kinds of effects. LaunchParticles is subscribed
 * to the step event and can also be called by name. Trash plays at once, while each steam emitter
 * and each spark marker gets its own routine with its own random wait, so that they don't all go
 * off together. Steam and trash reuse existing particle systems, but sparks are temporary copies
 * of one object.
 */
#include "scene/press/SteamParticlesController.h"

#include "core/objects/Hierarchy.h"
#include "levelflow/WallPressSteps.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/particles/ParticleSystem.h"
#include "scene/actors/Cues.h"

namespace qv {

void SteamParticlesController::Describe(ClassDescription& is) {
  using Self = SteamParticlesController;
  is.Named("SteamParticlesController");
  is.Field("SteamParticleEmisors", &Self::SteamParticleEmisors);
  is.Field("trashParticleEmisors", &Self::trashParticleEmisors);
  is.Field("leftSparksParticleEmisors", &Self::leftSparksParticleEmisors);
  is.Field("rightSparksParticleEmisors", &Self::rightSparksParticleEmisors);
  is.Field("sparksParticleEmisor", &Self::sparksParticleEmisor);
  is.Field("maximumDelayForSparks", &Self::maximumDelayForSparks);
  is.Method("LaunchParticles", &Self::LaunchParticles);
}

void SteamParticlesController::WhenCreated() {
  // The markers only supply a position, rotation, parent and layer for sparks, so they are hidden
  // from the start.
  for (const Ref<SceneObject>& marker : leftSparksParticleEmisors) ShowProp(marker, false);
  for (const Ref<SceneObject>& marker : rightSparksParticleEmisors) ShowProp(marker, false);
  WallPressSteps::OnWallShouldMove.Subscribe(this, [this](int) { LaunchParticles(); });
}

void SteamParticlesController::LaunchParticles() {
  for (const Ref<SceneObject>& emitter : SteamParticleEmisors) Start(PuffSoon(emitter));
  for (const Ref<SceneObject>& emitter : trashParticleEmisors)
    if (emitter) PlayParticles(emitter->Find<ParticleSystem>());
  for (const Ref<SceneObject>& marker : leftSparksParticleEmisors) Start(SparkSoon(marker, false));
  // An index is needed here because the second right marker, and no other, puts its sparks behind.
  for (std::size_t i = 0; i < rightSparksParticleEmisors.size(); ++i)
    Start(SparkSoon(rightSparksParticleEmisors[i], i == 1));
}

Routine SteamParticlesController::PuffSoon(Ref<SceneObject> emitter) {
  co_await Seconds(RandomSeconds(vec2(0, maximumDelayForSparks)));
  if (emitter) PlayParticles(emitter->Find<ParticleSystem>());
}

Routine SteamParticlesController::SparkSoon(Ref<SceneObject> marker, bool isBehind) {
  co_await Seconds(RandomSeconds(vec2(0, maximumDelayForSparks)));
  // Checked after the wait, because either object may have gone in the meantime.
  if (!marker || !sparksParticleEmisor) co_return;
  SceneObject& sparks =
      GetWorld().Instantiate(*sparksParticleEmisor, marker->Place().Position(), marker->Place().Rotation());
  sparks.SetParent(marker->Parent());
  SetLayerRecursively(sparks, marker->layer);
  // Each launch creates new copies, so they would pile up without this.
  sparks.DestroyAfter(5);
  if (isBehind)
    for (Renderer* renderer : sparks.FindAllInTree<Renderer>()) renderer->order = -1;
}

}  // namespace qv
