#pragma once

#include <array>
#include <vector>

#include "data/levels/Reward.h"
#include "platform/draw/Material.h"
#include "platform/object/Component.h"

namespace qv {

class Animator;
class LevelInfoRewardState;

// The box that shows the rewards for one star in a level's popup.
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

// The rewards inside a LevelInfoRewardContainer: one in the centre, or two or three side by side. Each has a
// large picture, with a small icon and the quantity below it.
class LevelInfoRewardState : public Component {
 public:
  using TierState = LevelInfoRewardContainer::TierState;

  static void Describe(ClassDescription& is);

  void Configure(TierState state, const std::vector<Reward>& tier);
  void WhenEnabled() override;
  // Plays the exit animation of the large pictures.
  void Exit();

  Ref<SceneObject> separator;
  Ref<SceneObject> left_Reward_Rect;
  Ref<SceneObject> right_Reward_Rect;
  Ref<SceneObject> left_big_reward_icon;
  Ref<SceneObject> right_big_reward_icon;
  // For a third reward. In this case, the "right" reward is in the middle.
  Ref<SceneObject> third_Reward_Rect;
  Ref<SceneObject> third_big_reward_icon;

  // Horizontal offsets from the centre if there are two rewards.
  std::array<float, 2> rewardsDetailedPositions{-34.22f, 34.22f};
  std::array<float, 2> rewardsIconsPositions{-27, 27};
  float distanceOfThree = 36;  // distance between neighbours if there are three rewards
  float sizeOfThree = 1;       // scale of the large pictures if there are three rewards

  Ref<SceneObject> plainPicture;  // template for items without a large picture of their own
  MaterialLink lockedMaterial;    // for icons without a grey version

 private:
  void ShowDetail(SceneObject& slot, const Reward& reward) const;
  void ShowPicture(SceneObject& parent, const Reward& reward);

  TierState shownState = TierState::Locked;
  std::vector<Ref<Animator>> animators;
};

}  // namespace qv
