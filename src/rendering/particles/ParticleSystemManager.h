#pragma once

#include <optional>
#include <unordered_map>
#include <vector>

#include "core/Singleton.h"

namespace qv {

class ParticleSystem;

// Defines how many particles the particle system on the same object emits per burst.
class ParticleBurstQuantity : public Component {
 public:
  static void Describe(ClassDescription& is);

  int burstQuantity = 0;
};

// Caches one instance of each frequently used particle effect, and moves it to where the effect should play.
class ParticleSystemManager : public Singleton<ParticleSystemManager> {
 public:
  static void Describe(ClassDescription& is);

  // Position and direction of an effect.
  struct Spot {
    vec3 position{0};
    // The direction that the effect faces. If not set, the effect keeps the template's rotation.
    std::optional<vec3> direction = {};
  };

  Ref<SceneObject> debugParticle;  // if set, this template replaces all others

  // Creates and returns the cached instance of an effect. If isInstantiated is true, `effect` itself becomes
  // the cached instance. Returns null if the effect has already been cached.
  SceneObject* CacheParticleSystem(SceneObject& effect, bool isInstantiated = false);
  // Starts the effect at the end of the current frame. If autoCache is false, the effect must have been
  // cached before.
  void Play(SceneObject& effect, const Spot& spot, bool autoCache = true);
  // Emits this many particles at once from each particle system of the effect. If the quantity is 0, each
  // system emits its own burst quantity. If any system has no ParticleBurstQuantity, the effect is also
  // started as in Play.
  void Emit(SceneObject& effect, const Spot& spot, int quantity = 0, bool autoCache = true);

 private:
  struct ParticleCacheData {
    Ref<SceneObject> instance;
    std::vector<Ref<ParticleSystem>> cachedParticleSystem;
    std::vector<int> burstQuantity;
    quat originalRotation{1, 0, 0, 0};
  };

  const ParticleCacheData* Prepare(SceneObject& effect, const Spot& spot, bool autoCache);
  static Routine PlayAtEndOfFrame(Ref<ParticleSystem> particles);

  std::unordered_map<Ref<SceneObject>, ParticleCacheData> particleObjectReferences;
};

}  // namespace qv
