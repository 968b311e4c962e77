#pragma once

#include "characters/lists/CharacterAnimator.h"

namespace qv {

// The tin frog, which jumps along a path of platforms. A marker shows where it will land next.
class PlometAnimator : public CharacterAnimator {
 public:
  static void Describe(ClassDescription& is);

  void InitController(Character* owner) override;
  std::vector<std::string_view> AnimatorMethods() const override {
    return {"CreatePlatforms", "WalkAnim", "JumpStartAnim", "JumpEndAnim", "IdleAnim"};
  }

  void CreatePlatforms();
  void WalkAnim();
  void JumpStartAnim();
  void JumpEndAnim();
  void IdleAnim() { Switch(walkTrigger, false); }
  // Called by the animation clips when the frog lands.
  void UpdateCrackEffect();

  std::string jumpShortTrigger = "jumpShort";
  std::string jumpLongTrigger = "jumpLong";
  std::string walkTrigger = "walk";
  std::string jumpAudioKey = "Plomet_Jump";
  std::string landAudioKey = "Plomet_Land";
  std::string plataformTemplateName = "PlometEffect";
  std::string targetEffetTemplateName = "Plomet_Target_Effect";
  std::string crackEffectTemplateName = "Plomet_Crack_Effect";
  std::string targetEffetFastKey = "fast";
  float timeToPlatformActive = 0.5f;  // seconds until a platform has opened

 private:
  vec2 CurrentCell() { return GetTemporalData(ActionKey::currentBoardPiece, NO_CELL); }
  vec2 NextCell() { return GetTemporalData(ActionKey::nextBoardPiece, NO_CELL); }
  void LayPlatforms();
  void UpdatePlatformEffects();
  void SetMarkerFast(bool isFast);
  void ScheduleMarkerMove();
  Routine MoveMarker();
  Routine ShowCrack();

  Ref<BoardEffect> targetEffect;
  Ref<BoardEffect> crackEffect;
  std::vector<Ref<BoardEffect>> platforms;
  Ref<BoardEffect> platformCurrent;
  Ref<BoardEffect> platformNext;
  RoutineRef marking;
  RoutineRef cracking;
  bool firstExecute = true;
};

}  // namespace qv
