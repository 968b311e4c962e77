#pragma once

#include "characters/lists/AbstractAction.h"

namespace qv {

struct AnimationActionData : AbstractActionData {
  enum class AnimationType { ManualFinish, AutoFinishByTime, AutoFinishByNormalizedTime };

  static void Describe(ClassDescription& is);
  void InitFlags() override { needAnimator = true; }
  void SetReadingDefaults() override { normalizedTime = timeToNextAction = 0; }

  AnimationType animType = AnimationType::ManualFinish;
  std::string methodToCall;
  float delayToStart = 0;      // seconds
  float normalizedTime = 1;    // the part of the model's clip at which it finishes
  float timeToNextAction = 1;  // or the seconds after which it does
};
const EnumNames& NamesOf(AnimationActionData::AnimationType);

// Asks the model for one of its moves, and finishes when the model says so, after a time, or at a point of
// the clip.
class AnimationAction : public ActionWith<AnimationActionData> {
 public:
  static void Describe(ClassDescription& is);

  void OnEnter() override;
  void OnUpdate() override;
  void OnExit() override { starting.Stop(); }
  std::string GetName() const override;
  virtual void FinishAnimation() { RaiseOnFinishAction(); }

  bool AnimationInitiated() const { return hasBegun; }

 private:
  Routine Begin();
  bool IsOver();

  RoutineRef starting;
  float timer = 0;
  std::uint64_t begunInFrame = 0;
  bool hasBegun = false;
};

}  // namespace qv
