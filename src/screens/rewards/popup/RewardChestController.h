#pragma once

#include "platform/object/Component.h"

namespace qv {

class Animator;
class ParticleSystem;

// A chest as it is seen: it drops in, waits, bursts open and is beamed away. Each of its effects may be left
// out.
class RewardChestController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Over when it has landed.
  Routine EnterChest();
  // Over when the lid is up.
  Routine OpenChest();
  void Disappear();

  Ref<Animator> chestAnimator;
  Ref<SceneObject> floor;
  Ref<ParticleSystem> glowParticle;  // while it waits
  Ref<ParticleSystem> introParticles;
  Ref<ParticleSystem> hitFloorParticles;
  Ref<ParticleSystem> idleParticles;
  Ref<ParticleSystem> openParticles;
  Ref<ParticleSystem> disappearParticle;

 private:
  // For its clips.
  void PlayIntroParticles();
  void PlayHitFloorParticles();
  void PlayIdleParticles();
};

}  // namespace qv
