/*
 * Checks how rewards travel from a chapter's inbox into the balances, either silently through
 * CheckRewardsQuietly or one after another, each with its own object, through CheckRewards. Chests
 * are drawn from small tables set up by the fixture, and their contents are granted directly or
 * handed to a listener of OnChestOpened. Several tests read the save on disk, where a reward must
 * count once, in the inbox or in a balance. The last test plays a level and follows lives, moves
 * and rewards through a restart.
 */
#include "board/goals/AbstractLoseCondition.h"
#include "data/BlackBoard.h"
#include "economy/EconomyTest.h"
#include "economy/rewards/Chest.h"
#include "levelflow/loading/LevelLayouts.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "support/LevelPlayer.h"

namespace qv {
namespace {

// Grants its reward and delays the next one, like the animations on the map.
class SlowReward : public RewardBehaviour {
 public:
  static void Describe(ClassDescription& is) { is.Named("SlowReward"); }
  // Returning false tells the controller that the show goes on; the next reward waits until
  // LaunchFinishAsyncExecution is called or the object is destroyed. Granting and removing are two
  // changes, and a save between them would count the reward twice.
  bool Execute(const std::string& location, const Reward& reward) override {
    QVManager::Instance()->rewardController->GiveReward(reward);
    PlayerSave::Card().inbox.RemoveReward(location, reward.name);
    return false;
  }
};

class RewardsTest : public EconomyTest {
 protected:
  RewardsTest() {
    // Each variant gives one draw, and a single entry is drawn whatever its percent. Ray is not a
    // known power-up, so the entry turns into its worth of 9 Gems, not 18 for the quantity of 2.
    // Box therefore gives 30 discs, 2 Blaster and 9 Gems, with nothing from its empty variant, and
    // Hoard gives 5 + 9 = 14 Gems. Doll contains itself, so opening nested chests without a limit
    // would never end.
    DataConf::active.items = DataConf::Read(R"({"itemsData": {
      "itemRewards": [{"name": "Ray", "valueInHardCoins": 9}],
      "boxes": [
        {"name": "Box", "boxVariant": [
          {"BoxPossibleRewards": [{"itemRewards": "MemoryDiscs", "quantity": 30, "percent": 1}]},
          {"BoxPossibleRewards": []},
          {"BoxPossibleRewards": [{"itemRewards": "Blaster", "family": "PowerUp", "quantity": 2, "percent": 100}]},
          {"BoxPossibleRewards": [{"itemRewards": "Ray", "family": "PowerUp", "quantity": 2, "percent": 2147483647}]}]},
        {"name": "Hoard", "boxVariant": [
          {"BoxPossibleRewards": [{"itemRewards": "Gems", "quantity": 5, "percent": 1}]},
          {"BoxPossibleRewards": [{"itemRewards": "Ray", "family": "PowerUp", "quantity": 2, "percent": 1}]}]},
        {"name": "Doll", "boxVariant": [
          {"BoxPossibleRewards": [{"itemRewards": "Doll", "family": "Chest", "quantity": 1, "percent": 1}]}]}]}})",
                                            "test")
                                 ->items;
  }

  void AddSlowReward(const std::string& item) {
    auto root = std::make_unique<SceneObject>();
    root->Add<SlowReward>();
    // The controller finds the object by the reward's name, for example
    // templates/Game/Items/Gems_Reward.
    Resources::All().Add("templates/Game/Items/" + item + "_Reward",
                         std::make_unique<Template>(std::move(root)));
  }

  // Checks in every save from now on that the player's gems and discs, together with those in the inbox, add
  // up to this amount.
  void ExpectOnEverySave(int worth) {
    Card().OnSaved.Subscribe(&listener, [worth] {
      const Json saved = OnDisk();
      int sum = saved["currencies"]["hardCoins"].get<int>() + saved["currencies"]["softCoins"].get<int>();
      // A waiting Box counts as the 30 discs and 9 gems that it will give; its 2 Blaster are no
      // currency and stay out of the sum.
      for (const Json& location : saved["inbox"])
        for (const Json& reward : location["rewards"])
          sum += reward["name"] == "Box" ? 39 : reward["quantity"].get<int>();
      EXPECT_EQ(sum, worth);
    });
  }
};

TEST_F(RewardsTest, QuietGrantOpensChestsInOneWrite) {
  const int& chestsShown = Count(RewardController::OnChestOpened);
  const int& saves = Count(Card().OnSaved);
  Rewards().SendRewardToInbox({"Gems", 3, "Currency"}, "Drennos");
  Rewards().SendRewardToInbox({"Box", 1, "Chest"}, "Drennos");
  Rewards().SendRewardToInbox({"Doll", 1, "Chest"}, "Vellumor");
  // The sum has no place for Doll, which would add 1 if it were still in the inbox at the save.
  ExpectOnEverySave(500 + 3 + 39);
  Rewards().CheckRewardsQuietly();
  EXPECT_EQ(saves, 1);
  EXPECT_EQ(chestsShown, 0);
  EXPECT_EQ(Currencies().HardCoins(), 3 + 9);
  EXPECT_EQ(Items().GetPowerUpUsesLeft("Blaster"), 5);
  EXPECT_TRUE(Card().inbox.GetRewardsFromLocation("Drennos")->empty());
}

TEST_F(RewardsTest, OpensBothChestsWithSameName) {
  Rewards().SendRewardToInbox({"Box", 1, "Chest"}, "Drennos");
  Rewards().SendRewardToInbox({"Box", 1, "Chest"}, "Drennos");
  Rewards().CheckRewardsQuietly();
  EXPECT_EQ(Currencies().SoftCoins(), 500 + 2 * 30);
}

TEST_F(RewardsTest, UnknownRewardsWaitInInboxUntilSupported) {
  Rewards().SendRewardToInbox({"Crate", 1, "Chest"}, "Drennos");
  Rewards().SendRewardToInbox({"Sparks", 2, "Currency"}, "Drennos");
  Rewards().SendRewardToInbox({"Gems", 3, "Currency"}, "Drennos");
  ExpectError("Problema con los cofres");
  // With a location given, a chest that cannot be opened goes back to that inbox and joins the one
  // already sent, hence "2 Crate" below.
  Rewards().GiveReward({"Crate", 1, "Chest", "Drennos"});
  const auto waiting = [] {
    const Json saved = OnDisk();
    std::vector<std::string> names;
    for (const Json& reward : saved["inbox"][0]["rewards"])
      names.push_back(Format("{} {}", reward["quantity"].get<int>(), reward["name"].get<std::string>()));
    return names;
  };
  for (int visit = 0; visit < 2; ++visit) {
    Rewards().CheckRewardsQuietly();
    EXPECT_EQ(Currencies().HardCoins(), 3);
    EXPECT_THAT(waiting(), testing::ElementsAre("2 Crate", "2 Sparks"));
  }

  // This must be a copy, since push_back may move the boxes that GetBox points into. Once Crate is
  // known, both waiting ones open for 14 Gems each.
  BoxesJson crate = *Items().GetBox("Hoard");
  crate.name = "Crate";
  DataConf::active.items.boxes.push_back(crate);
  for (int visit = 0; visit < 2; ++visit) {
    Rewards().CheckRewardsQuietly();
    EXPECT_EQ(Currencies().HardCoins(), 3 + 2 * 14);
    EXPECT_THAT(waiting(), testing::ElementsAre("2 Sparks"));
  }
}

TEST_F(RewardsTest, ChestIsGrantedByListenerOrImmediately) {
  Rewards().GiveReward({"Box", 1, "Chest"});
  EXPECT_EQ(Currencies().SoftCoins(), 530);
  std::vector<std::string> shown;
  // With a listener present the controller only hands over the contents. This listener grants
  // nothing, so the balance stays at 530.
  RewardController::OnChestOpened.Subscribe(&listener, [&](auto&, auto& contents) {
    for (const Reward& content : contents) shown.push_back(Format("{} {}", content.quantity, content.name));
  });
  Rewards().GiveReward({"Box", 1, "Chest"});
  EXPECT_THAT(shown, testing::UnorderedElementsAre("30 MemoryDiscs", "2 Blaster", "9 Gems"));
  EXPECT_EQ(Currencies().SoftCoins(), 530);
  shown.clear();
  Rewards().GiveReward({"Hoard", 1, "Chest"});
  EXPECT_THAT(shown, testing::UnorderedElementsAre("5 Gems", "9 Gems"))
      << "each variant must give one reward";
  ExpectError("Problema con los cofres");
  Rewards().GiveReward({"Crate", 1, "Chest"});
}

TEST_F(RewardsTest, ChestDrawsByWeight) {
  BoxesJson chest;
  chest.boxVariant = {{{{"Often", {}, 1, 80}, {"Never", {}, 1, 0}, {"Seldom", {}, 1, 20}}}};
  std::map<std::string, int> drawn;
  for (int times = 0; times < 5000; ++times) ++drawn[DrawChest(chest, world.random).at(0).name];
  // A share of 80 in 100 would be 4000 draws, which lies inside the accepted 3940 to 4140.
  EXPECT_NEAR(drawn["Often"], 4040, 100);
  EXPECT_EQ(drawn["Never"], 0);
}

TEST_F(RewardsTest, MapShowsRewardsInSequenceAndAlwaysEnds) {
  const int& ends = Count(RewardController::OnRewardsCompleted);
  Rewards().CheckRewards("Drennos");
  EXPECT_EQ(ends, 1) << "an empty inbox must be reported as completed";

  std::vector<Ref<RewardBehaviour>> shows;
  RewardController::OnBeforeExecute.Subscribe(&listener,
                                              [&](RewardBehaviour& show) { shows.push_back(&show); });
  for (const char* item : {"Gems", "MemoryDiscs", "Box"}) AddSlowReward(item);
  // This name leads to no reward object and must not stall the rewards after it. Its quantity of 0
  // leaves the sum unchanged.
  Rewards().SendRewardToInbox({"../../Singleton/x", 0, "Currency"}, "Drennos");
  Rewards().SendRewardToInbox({"Gems", 3, "Currency"}, "Drennos");
  Rewards().SendRewardToInbox({"MemoryDiscs", 50, "Currency"}, "Drennos");
  Rewards().SendRewardToInbox({"Box", 1, "Chest"}, "Drennos");
  ExpectOnEverySave(500 + 3 + 50 + 39);
  Rewards().CheckRewards("Drennos");
  StepSeconds(2);
  ASSERT_EQ(shows.size(), 1u);
  EXPECT_EQ(Currencies().HardCoins(), 3);
  shows[0]->LaunchFinishAsyncExecution();
  Step();
  ASSERT_EQ(shows.size(), 2u);

  // The chest is granted while it is being shown, and its animation is interrupted.
  Rewards().CheckRewardsQuietly();
  // Destroying the object must count as the end of its show. The quiet check has already granted
  // what was left, so no third show comes, and the end is reported about one second later.
  shows[1]->Object().Destroy();
  StepSeconds(0.9f);
  EXPECT_EQ(ends, 1);
  StepSeconds(0.2f);
  EXPECT_EQ(ends, 2);
  EXPECT_EQ(shows.size(), 2u);
}

TEST_F(RewardsTest, PlayedLevelAcceptsBoughtMovesAndSavesRewards) {
  Health().ConsumeLife();
  ASSERT_TRUE(UnpackLevelLayouts("Drennos"));
  BlackBoard::Instance()->chapterName = "Drennos";
  // Levels count from 1 here but from 0 in the progression, so winning this one makes index 1 the
  // next.
  BlackBoard::Instance()->levelNumber = 1;
  {
    LevelPlayer player(world, 1 / 30.0f);
    ASSERT_TRUE(player.WaitForTurn());
    const int moves = Match3Manager::Instance()->LoseCondition()->RemainingMoves();
    Shop().AddVirtualProduct(VirtualItemIds::MOVES, 20);
    EXPECT_EQ(Match3Manager::Instance()->LoseCondition()->RemainingMoves(), moves + 20);
    ASSERT_TRUE(player.MakeMove());
    player.WaitForTurn();
    // The first move costs a life, 4 to 3, and winning gives it back.
    EXPECT_EQ(OnDisk()["health"]["lives"], 3);
    ASSERT_EQ(player.PlayToTheEnd(), LevelPlayer::WON);
    Step(2);
  }
  RestartAfter(1s);
  EXPECT_EQ(Health().GetLivesLeft(), 4);
  EXPECT_EQ(Card().user.GetTotalWins(), 1);
  EXPECT_EQ(Card().progression.GetNextLevelFromChapter("Drennos").index, 1);
  EXPECT_TRUE(Card().inbox.ExistReward("Drennos", "MemoryDiscs"));
}

}  // namespace
}  // namespace qv
