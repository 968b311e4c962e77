#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

// Steam, flying trash and sparks, at each step of the press.
class SteamParticlesController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void LaunchParticles();

  // Each has a particle system.
  std::vector<Ref<SceneObject>> SteamParticleEmisors, trashParticleEmisors;
  // These only mark where copies of the template appear.
  std::vector<Ref<SceneObject>> leftSparksParticleEmisors, rightSparksParticleEmisors;
  Ref<SceneObject> sparksParticleEmisor;
  float maximumDelayForSparks = 0;  // and for steam; each waits a time of its own

 private:
  Routine PuffSoon(Ref<SceneObject> emitter);
  Routine SparkSoon(Ref<SceneObject> marker, bool isBehind);
};

}  // namespace qv
