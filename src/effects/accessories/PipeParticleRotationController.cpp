/*
 * Collects an effect's particle systems on creation and turns them upright when SetVertical is
 * called.
 */
#include "effects/accessories/PipeParticleRotationController.h"

#include "platform/describe/Describe.h"
#include "platform/particles/ParticleSystem.h"

namespace qv {

void PipeParticleRotationController::Describe(ClassDescription& is) {
  is.Named("PipeParticleRotationController");
  is.Field("particleSystems", &PipeParticleRotationController::particleSystems);
  is.Method("SetVertical", &PipeParticleRotationController::SetVertical);
}

void PipeParticleRotationController::WhenCreated() {
  // A list filled in by content is kept as it is.
  if (!particleSystems.empty()) return;
  for (ParticleSystem* system : Object().FindAllInTree<ParticleSystem>()) particleSystems.push_back(system);
}

void PipeParticleRotationController::SetVertical() {
  // Sets an absolute angle, so a second call doesn't turn the particles further.
  for (const Ref<ParticleSystem>& system : particleSystems)
    if (system) system->angle = 90;
}

}  // namespace qv
