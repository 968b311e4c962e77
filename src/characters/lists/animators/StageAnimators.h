#pragma once

#include "characters/lists/CharacterAnimator.h"

namespace qv {

// Models of characters that stand beside the board.

class ParticleSystem;

// The power robot: rolls to its position, and charges up before it throws sparks.
class ThuddoBrivoAnimator : public CharacterAnimator {
 public:
  static void Describe(ClassDescription& is);

  std::vector<std::string_view> AnimatorMethods() const override {
    return {"TravelToDestination", "DoChargeAnim"};
  }

  // Finishes the action when the robot is within one unit of its destination.
  void TravelToDestination() { Start(Travel()); }
  void DoChargeAnim();

  std::string chargeTrigger = "Electrify";
  std::string walkTrigger = "Walk";
  Ref<SceneObject> chargeParticlesTemplate;
  Ref<SceneObject> walkDestination;
  float walkSpeed = 0.2f;  // units per second

 private:
  Routine Travel();
};

// The tortoise, a beast of burden: stamps its feet or shakes its garden.
class WumbraloAnimator : public CharacterAnimator {
 public:
  static void Describe(ClassDescription& is);

  std::vector<std::string_view> AnimatorMethods() const override { return {"DoShakeAnim", "DoStampAnim"}; }

  void DoShakeAnim();
  void DoStampAnim() { Trigger(stampTrigger); }

  std::string shakeTrigger = "Shake";
  std::string stampTrigger = "Stamp";
  Ref<ParticleSystem> shakeParticles;
};

// The model of the co-pilot, which has no animation methods.
class GrulkavonAnimator : public CharacterAnimator {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
