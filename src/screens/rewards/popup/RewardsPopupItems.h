#pragma once

#include "data/levels/Reward.h"
#include "screens/rewards/items/BaseReward.h"

namespace qv {

class Animator;
class CharacterReward;
class RewardChestController;
class SimpleReward;

// One reward in the popup, and what the player gets for it: the reward itself, or the contents of a chest.
struct RewardsObtained {
  std::string name;
  std::string family;
  bool wasAdded = false;  // false if the game doesn't know this reward
  std::vector<Reward> rewards;
};

// Base class for showing one kind of reward in the popup. Each step ends even if content is missing.
class AbstractRewardsPopupItem : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Ends when the reward can be tapped.
  virtual Routine Show(RewardsObtained entry) = 0;
  // Ends when everything revealed by the tap is visible.
  virtual Routine Tapped() { co_return; }
  // Ends when the next reward can be shown.
  virtual Routine Exit() { co_return; }

  static BaseReward::Cases CheckExitCase(const BaseReward& reward, bool fromChest);

  // Raised before rewards fly to the hub's window, which has to be visible for that.
  Event<> onTakeOff;

  Ref<DooberingEditConfig> configuration;
  // Template for items that have no "Game/Items/<item>_SimpleReward" of their own. A Localize in either
  // template shows the item's name.
  Ref<SimpleReward> plainItem;

 protected:
  SimpleReward& MakeItem(const Reward& reward, SceneObject& parent);
  RoutineRef Launch(BaseReward& reward, bool fromChest);
};

// Shows items side by side until all rewards have been shown.
class RewardsPopupSimple : public AbstractRewardsPopupItem {
 public:
  static void Describe(ClassDescription& is);

  // Reserves places, so that existing items don't have to move when another one is added.
  void PrepopulateSimpleRewards(int count);
  Routine Show(RewardsObtained entry) override;
  // Moves the items out of the way while a chest or a card is shown. They only return when another item is
  // added, or when they fly to their counters. If they returned earlier, the player might think that they are
  // granted again.
  void StepAside(bool aside);
  // Ends when the last item has arrived.
  Routine CloseAll();

  Ref<SceneObject> simpleRewardContainer;
  Ref<SceneObject> placeholder;  // template of the empty slot for an item
  Ref<Animator> animator;

 private:
  std::vector<Ref<SceneObject>> placeholders;
  std::vector<Ref<SimpleReward>> simpleRewards;
};

// Shows a chest that drops in, opens when it is tapped, and throws out its contents.
class RewardsPopupChest : public AbstractRewardsPopupItem {
 public:
  static constexpr const char* CHEST_EXIT_AUDIO = "UI_Rewards_chestTeleport";
  static void Describe(ClassDescription& is);

  Routine Show(RewardsObtained entry) override;
  Routine Tapped() override;
  Routine Exit() override;

  Ref<SceneObject> modelContainerTransform;
  Ref<SceneObject> rewardsTransform;  // the contents are spread over its width

 private:
  Routine PlayRewardsOutOfChest();

  RewardsObtained rewardsObtained;
  Ref<RewardChestController> chestController;
  std::vector<Ref<SimpleReward>> simpleRewards;
};

// Shows a character's card, which then flies into the album.
class RewardsPopupCharacter : public AbstractRewardsPopupItem {
 public:
  static void Describe(ClassDescription& is);

  Routine Show(RewardsObtained entry) override;
  Routine Exit() override;

  Ref<CharacterReward> card;  // template of the card

 private:
  Ref<CharacterReward> characterReward;
};

}  // namespace qv
