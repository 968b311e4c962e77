#pragma once

#include <optional>
#include <unordered_map>
#include <vector>

#include "core/Singleton.h"

namespace qv {

class ParticleSystem;

// Stands beside a particle system, and says how many particles it throws out in one burst.
class ParticleBurstQuantity : public Component {
 public:
  static void Describe(ClassDescription& is);

  int burstQuantity = 0;
};

// Keeps one copy of each particle effect that is needed again and again, and moves it to wherever it is to
// play.
class ParticleSystemManager : public Singleton<ParticleSystemManager> {
 public:
  static void Describe(ClassDescription& is);

  // Where an effect plays.
  struct Spot {
    vec3 position{0};
    std::optional<vec3> direction = {};  // that it looks along; otherwise it is turned like its template
  };

  Ref<SceneObject> debugParticle;  // a template that is shown in place of all others

  // Makes the copy, or takes the object itself for it. Null if it is known already.
  SceneObject* CacheParticleSystem(SceneObject& effect, bool isInstantiated = false);
  // Plays it from the end of this frame on. Without autoCache it must have been cached.
  void Play(SceneObject& effect, const Spot& spot, bool autoCache = true);
  // Each of its systems throws out this many particles at once; with 0, its own burst.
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
