#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

// Emits steam, flying trash and sparks at each step of the press.
class SteamParticlesController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void LaunchParticles();

  // Objects with a particle system.
  std::vector<Ref<SceneObject>> SteamParticleEmisors, trashParticleEmisors;
  // Markers for the positions where copies of sparksParticleEmisor are created.
  std::vector<Ref<SceneObject>> leftSparksParticleEmisors, rightSparksParticleEmisors;
  Ref<SceneObject> sparksParticleEmisor;
  float maximumDelayForSparks = 0;  // in seconds, also for steam; each emitter has its own random delay

 private:
  Routine PuffSoon(Ref<SceneObject> emitter);
  Routine SparkSoon(Ref<SceneObject> marker, bool isBehind);
};

}  // namespace qv
