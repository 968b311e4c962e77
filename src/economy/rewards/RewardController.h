#pragma once

#include <vector>

#include "economy/rewards/RewardBehaviour.h"

namespace qv {

class DataConf;

// Gives the player what was earned. The rewards of a level wait in the inbox of its chapter until the map
// hands them out, each with its show; all others are given at once. Whenever the game is killed, a reward is
// either still in the inbox or granted.
class RewardController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent();

  // ---- The inbox ----

  // Leaves the saving to the caller.
  void SendRewardToInbox(const Reward& reward, const std::string& location);
  // Hands out what waits at a location, one show after the other. What has no show stays.
  void CheckRewards(const std::string& location) { Start(SpawnRewards(location)); }
  // Grants all that waits anywhere, or all of one family, without a show, and saves. What is not known stays
  // until an update knows it.
  void CheckRewardsQuietly(const std::string& onlyFamily = "");
  // The same for one reward.
  void LoadHiddenReward(Reward reward, std::string location);

  // ---- Single rewards ----

  // Grants by the reward's family. What a chest holds is granted by whoever listens to OnChestOpened; with
  // nobody, here. What is not known goes into the inbox.
  void GiveReward(const Reward& reward);
  bool IsKnown(const Reward& reward) const;
  static bool IsKnown(const Reward& reward, const DataConf& configuration);

  // ---- Shows ----

  // A new copy of an item's show; null if it has none.
  RewardBehaviour* LoadRewardVisualBehaviour(const std::string& name);
  void AllVisualBehavioursWasCompleted() { OnRewardsCompleted(); }

  // ---- Events ----

  inline static Event<int> OnRewardsBegin;  // with how many there are
  inline static Event<RewardBehaviour&> OnBeforeExecute;
  inline static Event<> OnRewardsCompleted;
  inline static Event<const std::string&, const std::vector<Reward>&> OnChestOpened;
  // A character joins the player in a chapter, and its missions there begin.
  inline static Event<const std::string&, const std::string&> OnCharacterGiven;

 private:
  Routine SpawnRewards(std::string location);
  Ref<RewardBehaviour> BeginShow(const std::string& location, const std::string& name);
  void HandleFinishAsyncExecution() { canLoadNextReward = true; }

  void Keep(const Reward& reward);
  void GiveUnseen(const Reward& reward, int chestsAround = 0);
  void GiveCurrency(const Reward& reward);
  void GiveConsumible(const Reward& reward);
  void GiveChest(const Reward& reward);
  std::vector<Reward> OpenChest(const std::string& name);

  bool canLoadNextReward = false;
};

}  // namespace qv
