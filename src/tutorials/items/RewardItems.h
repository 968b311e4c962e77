#pragma once

#include "data/config/Items.h"
#include "screens/store/PowerUpPopups.h"
#include "tutorials/items/AbstractTutorialItem.h"

// Tutorial items that give or announce rewards. Except for DisableRewardAnimationTutorialItem, they finish
// immediately, even if a popup or an animation has just started.

namespace qv {

// Grants a reward immediately, without an animation.
class GiftRewardTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  std::string rewardName;
  int quantity = 0;
  FamilyRewards family = FamilyRewards::Currency;

 protected:
  void Begin() override;
};

// Collects a mission's reward, as if the player had done it.
class ExecuteRewardsMissionTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  std::string missionId;
  bool showMissionsPopupOnFinish = false;

 protected:
  void Begin() override;
};

// Shows a memory disc that flies to the next gate. Its template decides what follows: the gate's popup opens,
// or the camera moves back.
class SpawnSoftCoinTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> softCoinReward;

 protected:
  void Begin() override;
};

// Stops updating the counter of memory discs.
class DisableUpdateSoftCoins : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override;
};

// Resumes updating the counter of memory discs.
class EnableUpdateSoftCoins : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override;
};

// Grants the next rewards from the inbox without their animations.
class DisableRewardAnimationTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override;
};

// Opens the popup for boosters that the player has earned.
class UIAchievePowerUpTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  PowerUpAchieveInfo popUpInfo;

 protected:
  void Begin() override;
};

// Opens the popup for a new type of booster.
class UIUnlockPowerUpTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  PowerUpUnlockedInfo popUpInfo;

 protected:
  void Begin() override;
};

// A marker without any behaviour. It is not a tutorial item.
class UIUnlockedPowerUpTutorialItem : public Component {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
