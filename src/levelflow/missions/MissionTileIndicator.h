#pragma once

#include <string>

#include "platform/animate/Tween.h"
#include "platform/object/Component.h"

namespace qv {

class Animator;
class Bar;
class Image;
class Label;
class MissionTileIndicatorAnimator;
class Sprite;

// The counter to which a mission's tiles fly. Shows the number of tiles collected in this level, and the
// mission's total progress.
class MissionTileIndicator : public Component {
 public:
  static void Describe(ClassDescription& is);

  Event<> OnSetCount;
  Event<> OnProgressbarUpdated;

  // Initialises the counter with the number of tiles collected before this level, and the number that the
  // mission requires.
  void Init(const Sprite* sprite, int before, int wanted);
  // Sets the number of tiles collected in this level.
  void SetCount(int count);
  // Updates the displayed numbers. If there is a MissionTileIndicatorAnimator, it does this instead, once the
  // counter is fully visible.
  void UpdateValues();
  void UpdateValuesNow();

  Ref<Image> image;
  Ref<Bar> barProgress;
  Ref<Label> label;
  float fillTime = 0.5f;
  Ref<MissionTileIndicatorAnimator> missiontileaIndicatorAnimator;

 private:
  int total = 0;
  int initCount = 0;
  int collectedInLevel = 0;
  Tween filling;
};

// Shows the counter when a tile arrives, and hides it some time after the last one.
class MissionTileIndicatorAnimator : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenEnabled() override;
  // Called by the animation clip when the counter is fully visible.
  void FullyShown();

  Ref<MissionTileIndicator> indicator;
  Ref<Animator> animator;  // needs a parameter "show"
  float waitTime = 2;
  std::string audioEventOnTap;

 private:
  Routine ShowForAWhile();

  RoutineRef showing;
  Subscription counting;
  bool fullyShown = false;
};

}  // namespace qv
