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
  float normalizedTime = 1;    // fraction of the model's clip at which the action finishes
  float timeToNextAction = 1;  // seconds after which the action finishes
};
const EnumNames& NamesOf(AnimationActionData::AnimationType);

// Calls a method of the model. Finishes when the model calls RaiseManualFinish, after a certain time, or at a
// certain point in the clip.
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
