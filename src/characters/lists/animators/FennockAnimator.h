#pragma once

#include "characters/lists/CharacterAnimator.h"
#include "platform/base/Hold.h"

namespace qv {

class MatchesListenerAction;
class UICounterFennock;

// The lantern bird that nests on the board until matches beside it shoo it on. The arrow on its counter says
// where to.
class FennockAnimator : public CharacterAnimator {
 public:
  static void Describe(ClassDescription& is);

  void InitController(Character* owner) override;
  void DestroyController() override;
  std::vector<std::string_view> AnimatorMethods() const override {
    return {"JumpStartAnim", "JumpEndAnim", "AttackAnim"};
  }

  // Each waits for a reshuffle to end; none begins between a jump and the attack after it.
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
