#pragma once

#include <vector>

#include "platform/animate/Curve.h"
#include "platform/object/Component.h"

namespace qv {

class Animator;
class ParticleSystem;

// A gift that a lesson's panel holds out, and lets go when it hides.
class RewardUIController : public Component {
 public:
  static void Describe(ClassDescription& is);

  virtual void MoveItemToDestination() {}
  Routine DestroyThis(float destroyTime);
};

// A handful of gems that fly into their counter one by one. What waits in the inbox is granted as soon as
// the last is on its way.
class GemController : public RewardUIController {
 public:
  static void Describe(ClassDescription& is);

  void MoveItemToDestination() override;

  std::vector<Ref<SceneObject>> gems;
  std::vector<Ref<ParticleSystem>> gemsExitParticles;  // by the gems' order; may be fewer
  Ref<ParticleSystem> memoryShardParticle;             // at the counter, for each gem
  Ref<Animator> gemsAnimator;                          // moves them while they wait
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
