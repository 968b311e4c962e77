#pragma once

#include "platform/object/Component.h"

namespace qv {

class Animator;
class ParticleSystem;

// A chest that drops in, waits, bursts open and is beamed away. Any of its effects may be null.
class RewardChestController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Ends when the chest has landed.
  Routine EnterChest();
  // Ends when the lid is open.
  Routine OpenChest();
  void Disappear();

  Ref<Animator> chestAnimator;
  Ref<SceneObject> floor;
  Ref<ParticleSystem> glowParticle;  // played while the chest waits to be opened
  Ref<ParticleSystem> introParticles;
  Ref<ParticleSystem> hitFloorParticles;
  Ref<ParticleSystem> idleParticles;
  Ref<ParticleSystem> openParticles;
  Ref<ParticleSystem> disappearParticle;

 private:
  // Called by the animation clips.
  void PlayIntroParticles();
  void PlayHitFloorParticles();
  void PlayIdleParticles();
};

}  // namespace qv
