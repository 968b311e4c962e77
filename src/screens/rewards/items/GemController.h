#pragma once

#include <vector>

#include "platform/animate/Curve.h"
#include "platform/object/Component.h"

namespace qv {

class Animator;
class ParticleSystem;

// A gift shown on a tutorial panel. It flies off when the panel is hidden.
class RewardUIController : public Component {
 public:
  static void Describe(ClassDescription& is);

  virtual void MoveItemToDestination() {}
  Routine DestroyThis(float destroyTime);
};

// A handful of gems that fly to their counter one by one. The rewards in the inbox are granted as soon as the
// last gem is on its way.
class GemController : public RewardUIController {
 public:
  static void Describe(ClassDescription& is);

  void MoveItemToDestination() override;

  std::vector<Ref<SceneObject>> gems;
  std::vector<Ref<ParticleSystem>> gemsExitParticles;  // one per gem; there may be fewer
  Ref<ParticleSystem> memoryShardParticle;             // played at the counter for each gem
  Ref<Animator> gemsAnimator;                          // animates the gems until they fly off
  float duration = 0.9f;
  float durationBetweenGems = 0.2f;
  float destroyTime = 1;
  vec3 finalScale{0, 0, 0};
  Easing movementCurve = IN_CUBIC;
  Easing scaleCurve = IN_CUBIC;

 private:
  Routine MoveGems();
  void Launch(std::size_t index, vec3 destination);
};

}  // namespace qv
