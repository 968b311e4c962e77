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

// The counter to which a mission's tiles fly: what this level has brought, and how far the mission is with
// it.
class MissionTileIndicator : public Component {
 public:
  static void Describe(ClassDescription& is);

  Event<> OnSetCount;
  Event<> OnProgressbarUpdated;

  // With what the mission had before this level, and what it asks for.
  void Init(const Sprite* sprite, int before, int wanted);
  // The tiles of this level.
  void SetCount(int count);
  // Shows the numbers, unless its animator chooses the moment.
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

// Lets the counter pop in when a tile arrives, and go again after the last.
class MissionTileIndicatorAnimator : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenEnabled() override;
  // Called by the clip.
  void FullyShown();

  Ref<MissionTileIndicator> indicator;
  Ref<Animator> animator;  // with the switch "show"
  float waitTime = 2;
  std::string audioEventOnTap;

 private:
  Routine ShowForAWhile();

  RoutineRef showing;
  Subscription counting;
  bool fullyShown = false;
};

}  // namespace qv
