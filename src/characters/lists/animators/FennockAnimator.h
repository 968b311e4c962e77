#pragma once

#include "characters/lists/CharacterAnimator.h"
#include "platform/base/Hold.h"

namespace qv {

class MatchesListenerAction;
class UICounterFennock;

// The lantern bird, which nests on the board until matches beside it drive it on. The arrow on its counter
// points to its next cell.
class FennockAnimator : public CharacterAnimator {
 public:
  static void Describe(ClassDescription& is);

  void InitController(Character* owner) override;
  void DestroyController() override;
  std::vector<std::string_view> AnimatorMethods() const override {
    return {"JumpStartAnim", "JumpEndAnim", "AttackAnim"};
  }

  // These methods wait until any running reshuffle is over. No reshuffle starts between a jump and the attack
  // after it.
  void JumpStartAnim() { Start(AfterReshuffle(&FennockAnimator::TakeOff)); }
  void JumpEndAnim() { Start(AfterReshuffle(&FennockAnimator::Land)); }
  void AttackAnim() { Start(AfterReshuffle(&FennockAnimator::Smash)); }

  std::string jumpTrigger = "jumpShort";
  std::string jumpAudioKey = "STRIDERJUMP";
  std::string receiveHitAudioKey = "STRIDERHIT";
  std::string landAudioKey = "STRIDERLAND";
  Ref<SceneObject> smashEffect;

 private:
  Routine AfterReshuffle(void (FennockAnimator::*step)());
  void TakeOff();
  void Land();
  void Smash();
  void HandleOnMatchReceived();
  void SetInitialArrowRotation();
  void PointArrowAt(vec2 nextPos);
  UICounterFennock* UiCounterFennock() const;

  Ref<MatchesListenerAction> matchesListenerAction;
  Hold noReshuffle;
};

}  // namespace qv
