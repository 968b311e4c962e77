#pragma once

#include <array>
#include <vector>

#include "data/levels/Reward.h"
#include "platform/draw/Material.h"
#include "platform/object/Component.h"

namespace qv {

class Animator;
class LevelInfoRewardState;

// The box in which a level's popup shows what one star brings.
class LevelInfoRewardContainer : public Component {
 public:
  enum class TierState { Locked, Unlocked, Done };

  static void Describe(ClassDescription& is);

  void Configure(TierState newState, const std::vector<Reward>& tier);
  void Exit();

  Ref<SceneObject> baseBackground;
  Ref<SceneObject> lockedBackground;
  Ref<SceneObject> doneBackground;
  Ref<LevelInfoRewardState> rewards;
};

// The rewards within that box: one in the middle, or two or three side by side. Each has a large picture, and
// below it a small one with its number.
class LevelInfoRewardState : public Component {
 public:
  using TierState = LevelInfoRewardContainer::TierState;

  static void Describe(ClassDescription& is);

  void Configure(TierState state, const std::vector<Reward>& tier);
  void WhenEnabled() override;
  // The large pictures leave.
  void Exit();

  Ref<SceneObject> separator;
  Ref<SceneObject> left_Reward_Rect;
  Ref<SceneObject> right_Reward_Rect;
  Ref<SceneObject> left_big_reward_icon;
  Ref<SceneObject> right_big_reward_icon;
  // For a third one; the right one stands in the middle then.
  Ref<SceneObject> third_Reward_Rect;
  Ref<SceneObject> third_big_reward_icon;

  // Where two stand, from the middle.
  std::array<float, 2> rewardsDetailedPositions{-34.22f, 34.22f};
  std::array<float, 2> rewardsIconsPositions{-27, 27};
  float distanceOfThree = 36;  // between neighbours
  float sizeOfThree = 1;       // of their large pictures

  Ref<SceneObject> plainPicture;  // the template for an item that has no large picture of its own
  MaterialLink lockedMaterial;    // for an icon that has no grey form of its own

 private:
  void ShowDetail(SceneObject& slot, const Reward& reward) const;
  void ShowPicture(SceneObject& parent, const Reward& reward);

  TierState shownState = TierState::Locked;
  std::vector<Ref<Animator>> animators;
};

}  // namespace qv
