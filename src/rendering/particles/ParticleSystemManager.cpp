/*
 * Plays particle effects by moving one cached instance per template instead of creating a copy
 * each time. Play and Emit both go through Prepare, which caches the effect if allowed, places the
 * instance and activates it. Since there is only one instance, a second call for the same effect
 * moves the one that may still be playing.
 */
#include "rendering/particles/ParticleSystemManager.h"

#include "engine/flow/BoardSpace.h"
#include "platform/describe/Describe.h"
#include "platform/particles/ParticleSystem.h"

namespace qv {

void ParticleBurstQuantity::Describe(ClassDescription& is) {
  is.Named("ParticleBurstQuantity");
  is.Field("burstQuantity", &ParticleBurstQuantity::burstQuantity);
}

void ParticleSystemManager::Describe(ClassDescription& is) {
  is.Named("ParticleSystemManager");
  is.Field("debugParticle", &ParticleSystemManager::debugParticle);
}

SceneObject* ParticleSystemManager::CacheParticleSystem(SceneObject& effect, bool isInstantiated) {
  // Adds an empty entry on first use. The key is the effect that was passed in, even if
  // debugParticle supplies the instance.
  ParticleCacheData& cached = particleObjectReferences[effect];
  // The instance is destroyed with its level. After that, this reference is null, so the next level creates a
  // new one.
  if (cached.instance) return nullptr;
  SceneObject& instance =
      isInstantiated ? effect : GetWorld().Instantiate(debugParticle ? *debugParticle : effect);
  instance.SetParent(EffectsPool());
  // Replaces the whole entry, which also drops the lists left from a destroyed instance. The
  // rotation is read after the change of parent, and Prepare restores it.
  cached = {instance, {}, {}, instance.Place().Rotation()};
  for (ParticleSystem* particles : instance.FindAllInTree<ParticleSystem>(Search::ALL))
    cached.cachedParticleSystem.push_back(particles);
  for (const auto* burst : instance.FindAllInTree<ParticleBurstQuantity>(Search::ALL))
    cached.burstQuantity.push_back(burst->burstQuantity);
  // Only the counts are compared. With three systems and two quantities, this warns, and Emit will
  // also start the effect.
  if (cached.burstQuantity.size() != cached.cachedParticleSystem.size())
    LogWarning(
        "You have forgot to add the ParticleBurstQuantity script on the particleSystem: {} you should only "
        "use "
        "Emit",
        instance.name);
  // The instance stays inactive until Prepare has put it in place.
  instance.SetActive(false);
  return &instance;
}

const ParticleSystemManager::ParticleCacheData* ParticleSystemManager::Prepare(SceneObject& effect,
                                                                               const Spot& spot,
                                                                               bool autoCache) {
  if (autoCache) CacheParticleSystem(effect);
  const auto known = particleObjectReferences.find(effect);
  // An entry can outlive its instance, so finding the key is not enough.
  if (known == particleObjectReferences.end() || !known->second.instance) {
    LogError("You are trying to emit from {0} without having caching it before", effect.name);
    return nullptr;
  }
  const ParticleCacheData& cached = known->second;
  Transform& place = cached.instance->Place();
  place.SetPosition(spot.position);
  // An earlier call may have turned the instance with LookAt, so go back to the template's
  // rotation first.
  place.SetRotation(cached.originalRotation);
  // LookAt takes a point, not a direction: position (1, 2, 0) with direction (0, 1, 0) looks at
  // (1, 3, 0).
  if (spot.direction) place.LookAt(spot.position + *spot.direction);
  cached.instance->SetActive(true);
  return &cached;
}

void ParticleSystemManager::Play(SceneObject& effect, const Spot& spot, bool autoCache) {
  const ParticleCacheData* cached = Prepare(effect, spot, autoCache);
  // Only the first system found is started. The routine gets its own reference, because the system
  // may be destroyed before the frame ends.
  if (cached && !cached->cachedParticleSystem.empty())
    Start(PlayAtEndOfFrame(cached->cachedParticleSystem.front()));
}

Routine ParticleSystemManager::PlayAtEndOfFrame(Ref<ParticleSystem> particles) {
  co_await EndOfFrame();
  if (particles) particles->Play();
}

void ParticleSystemManager::Emit(SceneObject& effect, const Spot& spot, int quantity, bool autoCache) {
  const ParticleCacheData* cached = Prepare(effect, spot, autoCache);
  if (!cached) return;
  const auto& [instance, systems, bursts, rotation] = *cached;
  // Prepare has just found the instance, so caching isn't needed again.
  if (bursts.size() != systems.size()) Play(effect, spot, false);
  // Quantities are matched to systems by their order in the lists. With quantity 0, bursts {5, 8}
  // and three systems, the systems emit 5, 8 and 0.
  for (std::size_t i = 0; i < systems.size(); ++i)
    if (systems[i]) systems[i]->Emit(quantity != 0 ? quantity : i < bursts.size() ? bursts[i] : 0);
}

}  // namespace qv
