#pragma once

#include "characters/lists/CharacterAnimator.h"

namespace qv {

// The models of those who work on the board from beside it.

class ParticleSystem;

// The power robot: rolls to its place, and charges up before it throws its sparks.
class ThuddoBrivoAnimator : public CharacterAnimator {
 public:
  static void Describe(ClassDescription& is);

  std::vector<std::string_view> AnimatorMethods() const override {
    return {"TravelToDestination", "DoChargeAnim"};
  }

  // Finishes the action when it is within one unit of its destination.
  void TravelToDestination() { Start(Travel()); }
  void DoChargeAnim();

  std::string chargeTrigger = "Electrify";
  std::string walkTrigger = "Walk";
  Ref<SceneObject> chargeParticlesTemplate;
  Ref<SceneObject> walkDestination;
  float walkSpeed = 0.2f;  // units a second

 private:
  Routine Travel();
};

// The tortoise, a beast of burden: stamps, or shakes its garden.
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

// The co-pilot has no moves.
class GrulkavonAnimator : public CharacterAnimator {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
