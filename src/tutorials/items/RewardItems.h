#pragma once

#include "data/config/Items.h"
#include "screens/store/PowerUpPopups.h"
#include "tutorials/items/AbstractTutorialItem.h"

// Items that give the player something, or show it. Those that open or start something do not wait for it.

namespace qv {

// Grants at once, with nothing to see.
class GiftRewardTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  std::string rewardName;
  int quantity = 0;
  FamilyRewards family = FamilyRewards::Currency;

 protected:
  void Begin() override;
};

// Collects a mission as if the player had.
class ExecuteRewardsMissionTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  std::string missionId;
  bool showMissionsPopupOnFinish = false;

 protected:
  void Begin() override;
};

// A memory disc flies to the next gate. Its template says what follows: the gate's popup, or the way back.
class SpawnSoftCoinTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> softCoinReward;

 protected:
  void Begin() override;
};

// The counter of memory discs stands still.
class DisableUpdateSoftCoins : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override;
};

// The counter of memory discs follows the balance again.
class EnableUpdateSoftCoins : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override;
};

// The rewards that the inbox hands out next are granted without their shows.
class DisableRewardAnimationTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override;
};

// Announces boosters that were earned.
class UIAchievePowerUpTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  PowerUpAchieveInfo popUpInfo;

 protected:
  void Begin() override;
};

// Announces a new kind of booster.
class UIUnlockPowerUpTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  PowerUpUnlockedInfo popUpInfo;

 protected:
  void Begin() override;
};

// Only a mark on an object; it is no item.
class UIUnlockedPowerUpTutorialItem : public Component {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
