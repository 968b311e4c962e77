#pragma once

#include "data/levels/Reward.h"
#include "screens/rewards/items/BaseReward.h"

namespace qv {

class Animator;
class CharacterReward;
class RewardChestController;
class SimpleReward;

// One reward of the popup, and what the player gets by it: itself, or what the chest holds.
struct RewardsObtained {
  std::string name;
  std::string family;
  bool wasAdded = false;  // it is known what that is
  std::vector<Reward> rewards;
};

// The popup's way to present one family of rewards. Each step ends, whatever content is missing.
class AbstractRewardsPopupItem : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Over when it may be tapped.
  virtual Routine Show(RewardsObtained entry) = 0;
  // Over when what the tap reveals can be seen.
  virtual Routine Tapped() { co_return; }
  // Over when the next reward may come.
  virtual Routine Exit() { co_return; }

  static BaseReward::Cases CheckExitCase(const BaseReward& reward, bool fromChest);

  // Things are about to fly to the hub's window, which must be seen for that.
  Event<> onTakeOff;

  Ref<DooberingEditConfig> configuration;
  // For items without a template "Game/Items/<item>_SimpleReward". A Localize in either says the item's name.
  Ref<SimpleReward> plainItem;

 protected:
  SimpleReward& MakeItem(const Reward& reward, SceneObject& parent);
  RoutineRef Launch(BaseReward& reward, bool fromChest);
};

// Items line up side by side, and stay until all rewards have been shown.
class RewardsPopupSimple : public AbstractRewardsPopupItem {
 public:
  static void Describe(ClassDescription& is);

  // Keeps places free, so that no item has to move for the next.
  void PrepopulateSimpleRewards(int count);
  Routine Show(RewardsObtained entry) override;
  // Leaves the screen to a chest or a card until all fly off: twice seen, they would seem to be given twice.
  void StepAside(bool aside);
  // Over when the last has landed.
  Routine CloseAll();

  Ref<SceneObject> simpleRewardContainer;
  Ref<SceneObject> placeholder;  // a template
  Ref<Animator> animator;

 private:
  std::vector<Ref<SceneObject>> placeholders;
  std::vector<Ref<SimpleReward>> simpleRewards;
};

// A chest drops in, opens at a tap and throws out what it holds.
class RewardsPopupChest : public AbstractRewardsPopupItem {
 public:
  static constexpr const char* CHEST_EXIT_AUDIO = "UI_Rewards_chestTeleport";
  static void Describe(ClassDescription& is);

  Routine Show(RewardsObtained entry) override;
  Routine Tapped() override;
  Routine Exit() override;

  Ref<SceneObject> modelContainerTransform;
  Ref<SceneObject> rewardsTransform;  // the contents share its width

 private:
  Routine PlayRewardsOutOfChest();

  RewardsObtained rewardsObtained;
  Ref<RewardChestController> chestController;
  std::vector<Ref<SimpleReward>> simpleRewards;
};

// A character's card turns up, and flies into the album.
class RewardsPopupCharacter : public AbstractRewardsPopupItem {
 public:
  static void Describe(ClassDescription& is);

  Routine Show(RewardsObtained entry) override;
  Routine Exit() override;

  Ref<CharacterReward> card;  // a template

 private:
  Ref<CharacterReward> characterReward;
};

}  // namespace qv
