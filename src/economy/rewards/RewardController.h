#pragma once

#include <vector>

#include "economy/rewards/RewardBehaviour.h"

namespace qv {

class DataConf;

// Grants rewards to the player. A level's rewards wait in the inbox of its planet until the map grants them,
// each with an animation. All other rewards are granted immediately. If the game is killed, each reward is
// either still in the inbox or already granted.
class RewardController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent();

  // ---- The inbox ----

  // Adds a reward to the inbox. Doesn't save the game; the caller must do so.
  void SendRewardToInbox(const Reward& reward, const std::string& location);
  // Grants the rewards that are waiting at a location, one animation after the other. Rewards without an
  // animation stay in the inbox.
  void CheckRewards(const std::string& location) { Start(SpawnRewards(location)); }
  // Grants all waiting rewards, or all of one family, without animations, and saves. Unknown rewards stay in
  // the inbox until an update supports them.
  void CheckRewardsQuietly(const std::string& onlyFamily = "");
  // Grants a reward from the inbox without an animation. An unknown reward stays in the inbox.
  void LoadHiddenReward(Reward reward, std::string location);

  // ---- Single rewards ----

  // Grants a reward according to its family. The contents of a chest are granted by the listeners to
  // OnChestOpened, or here if there are none. Unknown rewards are put into the inbox.
  void GiveReward(const Reward& reward);
  bool IsKnown(const Reward& reward) const;
  static bool IsKnown(const Reward& reward, const DataConf& configuration);

  // ---- Animations ----

  // Creates a new instance of an item's animation. Returns null if it has none.
  RewardBehaviour* LoadRewardVisualBehaviour(const std::string& name);
  void AllVisualBehavioursWasCompleted() { OnRewardsCompleted(); }

  // ---- Events ----

  inline static Event<int> OnRewardsBegin;  // number of rewards
  inline static Event<RewardBehaviour&> OnBeforeExecute;
  inline static Event<> OnRewardsCompleted;
  inline static Event<const std::string&, const std::vector<Reward>&> OnChestOpened;
  // Raised with a character and a planet when the character joins the player there. The character's missions
  // on that planet become available.
  inline static Event<const std::string&, const std::string&> OnCharacterGiven;

 private:
  Routine SpawnRewards(std::string location);
  Ref<RewardBehaviour> BeginShow(const std::string& location, const std::string& name);
  void HandleFinishAsyncExecution() { canLoadNextReward = true; }

  void Keep(const Reward& reward);
  void GrantWithoutAnimation(const Reward& reward, int chestsAround = 0);
  void GiveCurrency(const Reward& reward);
  void GiveConsumible(const Reward& reward);
  void GiveChest(const Reward& reward);
  std::vector<Reward> OpenChest(const std::string& name);

  bool canLoadNextReward = false;
};

}  // namespace qv
