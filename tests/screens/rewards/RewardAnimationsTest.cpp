/*
 * Checks that rewards are credited and saved correctly, and that their animations on the map and
 * in the rewards popup show the same amounts. Rewards go through the inbox and the reward
 * controller, or straight into the popup, and the tests then compare three places: the balance in
 * memory, the save file and the counter on screen. The counter is meant to lag behind until the
 * animation arrives, so the order of the checks in time matters. Many tests end by making sure
 * that the map accepts input again.
 */
#include <nlohmann/json.hpp>

#include "map/camera/MovePathCameraBehaviour.h"
#include "platform/content/Template.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/storage/Files.h"
#include "screens/hub/counters/CurrencyCounters.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/rewards/items/GemController.h"
#include "screens/rewards/items/RewardItems.h"
#include "screens/rewards/popup/RewardsPopup.h"
#include "screens/rewards/shows/HardCoinsReward.h"
#include "screens/rewards/shows/SoftCoinsReward.h"
#include "support/HubTest.h"

namespace qv {

namespace {

class RewardAnimationsTest : public HubTest {
 protected:
  // Totals in the tests build on these 500 discs: 550 after a reward of 50, 507 after one of 7.
  RewardAnimationsTest() { Card().currency.SetSoftCoins(500); }

  static int Discs() { return Card().currency.GetSoftCoins(); }
  static int Gems() { return Card().currency.GetHardCoins(); }
  static std::string DiscCounter() {
    return BrivoBayWindow::Current()->memoryShardUiController->counter->text;
  }
  // Reads the file itself, which tells a balance that was really written from one that is only
  // held in memory.
  static int DiscsOnDisk() {
    return Json::parse(*Files::Data().Read("Json/SaveGame.json"))["currencies"]["softCoins"];
  }
  static void Send(const Reward& reward) {
    QVManager::Instance()->rewardController->SendRewardToInbox(reward, "Drennos");
  }

  void Offer(std::vector<Reward> rewards) {
    Open(WindowId::RewardsPopup, WindowViewConfiguration::With("Mission Reward", std::move(rewards)));
  }
  void TapOnce() {
    StepUntil([this] { return Sees("Tap"); });
    Press("Tap");
  }
  // Stops after 600 frames, so a popup that does not close fails the check below instead of
  // hanging the test.
  void TapThrough() {
    for (int frame = 0; frame < 600 && Top() == WindowId::RewardsPopup; ++frame, Step())
      if (Sees("Tap")) PressEscape();
    Settle();
    EXPECT_NE(Top(), WindowId::RewardsPopup);
  }
  void SendDiscsToGate() {
    // The cast is unchecked, so this may be used only where the rewards that follow are discs. It
    // must also come before CheckRewards, as the mode is set just before a show runs.
    RewardController::OnBeforeExecute.Subscribe(&listener, [](RewardBehaviour& show) {
      static_cast<SoftCoinsReward&>(show).animationMode = MemoryShardRewardAnimationMode::GO_TO_NODE;
    });
  }

  Owner listener;
};

TEST_F(RewardAnimationsTest, RewardsAreSavedBeforeTheirAnimation) {
  ItemController& things = *QVManager::Instance()->itemController;
  things.NewPowerUp("Blaster", 1);
  const int gems = Gems();
  int arrivals = 0;
  HardCoinsReward::OnCreditRewardReached.Subscribe(&listener, [&] { ++arrivals; });
  SoftCoinsReward::OnMemoryShardRewardReached.Subscribe(&listener, [&] { ++arrivals; });
  // The 50 discs expected below are not among the two rewards sent here; they come from winning
  // the level.
  Win("Drennos", 2);
  Send({"Gems", 12, "Currency"});
  Send({"Blaster", 2, "PowerUp"});
  LoadHub();
  ASSERT_TRUE(StepUntil([] { return Discs() == 550; }));
  EXPECT_EQ(DiscsOnDisk(), 550);
  EXPECT_EQ(Gems(), gems + 12);
  EXPECT_EQ(things.GetPowerUpUsesLeft("Blaster"), 3);
  EXPECT_TRUE(Card().inbox.GetRewardsFromLocation("Drennos")->empty());
  StepSeconds(0.5f);
  // Half a second after saving, the counter must still show the old amount, because the discs are
  // still on their way.
  EXPECT_EQ(DiscCounter(), "500");

  AwaitFlow();
  // One arrival is for the gems and one for the discs. The power-up raises neither event.
  EXPECT_EQ(arrivals, 2);
  EXPECT_EQ(DiscCounter(), "550");
  StepSeconds(3);
  EXPECT_EQ(world.Find<MapReward>(), nullptr);
}

TEST_F(RewardAnimationsTest, FlyingGemsMatchGrantedAmount) {
  Finish("Drennos", 3);
  EnterMap();
  Send({"Gems", 1, "Currency"});
  QVManager::Instance()->rewardController->CheckRewards("Drennos");
  const SceneObject* swarm = nullptr;
  ASSERT_TRUE(
      StepUntil([&] { return (swarm = world.FindNamed("High_Reward_Gems_Chest(Clone)")) != nullptr; }));
  Step(2);
  // A single gem must fly as a single particle, whatever number the effect would show by itself.
  EXPECT_EQ(swarm->Find<ParticleSystem>()->particles.size(), 1u);
}

TEST_F(RewardAnimationsTest, DiscMovesCameraToGateAndBack) {
  Finish("Drennos", 3);
  EnterMap();
  SendDiscsToGate();
  const float before = Map().moveCameraBehaviour->T_CurrentDistance;
  Send({"MemoryDiscs", 50, "Currency"});
  QVManager::Instance()->rewardController->CheckRewards("Drennos");
  StepSeconds(1.8f);
  EXPECT_TRUE(Map().IsInputLock());
  // At 1.8 seconds the camera has to be at the gate, well ahead of where it started. Three seconds
  // later it must have returned to the finished level.
  EXPECT_GT(Map().moveCameraBehaviour->T_CurrentDistance, before + 5);
  StepSeconds(3);
  const float ofLevel = DataConf::active.progression.GetNodeDistance("Drennos", 2);
  // Without this distance between the two levels, the next check could not tell a return to the
  // finished level from a return to the starting point.
  ASSERT_GT(before, ofLevel + 1) << "the map must open at the next level";
  EXPECT_NEAR(Map().moveCameraBehaviour->T_CurrentDistance, ofLevel, 0.1f);
  EXPECT_FALSE(Map().cameraTour.IsHeld());
  ExpectFreeMap();
}

TEST_F(RewardAnimationsTest, FirstDiscOpensGateInfo) {
  Finish("Drennos", 1);
  EnterMap();
  SendDiscsToGate();
  Send({"MemoryDiscs", 50, "Currency"});
  QVManager::Instance()->rewardController->CheckRewards("Drennos");
  StepSeconds(3);
  EXPECT_EQ(Top(), WindowId::HeroicMemoryInfoPopup);
  EXPECT_EQ(Discs(), 550);
}

TEST_F(RewardAnimationsTest, TutorialDiscShowsGateAndGrantsNothing) {
  Finish("Drennos", 3);
  EnterMap();
  // The show is created directly, without inbox or controller, so it plays while the balance stays
  // at 500.
  world.Instantiate(*FindTemplate<SoftCoinsReward>("templates/Game/Items/MemoryDiscs_Reward"))
      .ExecuteForTutorial();
  StepSeconds(3);
  EXPECT_EQ(Top(), WindowId::HeroicMemoryInfoPopup);
  EXPECT_EQ(Discs(), 500);
}

TEST_F(RewardAnimationsTest, LeavingMapDuringAnimationReleasesIt) {
  Finish("Drennos", 3);
  EnterMap();
  SendDiscsToGate();
  Send({"MemoryDiscs", 50, "Currency"});
  QVManager::Instance()->rewardController->CheckRewards("Drennos");
  // Half a second is early in the flight, as the camera test looks for the gate at 1.8 seconds.
  // Entering the map again must keep the credited discs, correct the counter and release the
  // camera and input.
  StepSeconds(0.5f);
  EnterMap();
  EXPECT_EQ(Discs(), 550);
  EXPECT_EQ(DiscCounter(), "550");
  ExpectFreeMap();
}

TEST_F(RewardAnimationsTest, RewardPopupKeepsMissionBackdropOpen) {
  EnterMap();
  Open(WindowId::BackgroundPopup);
  Offer({{"MemoryDiscs", 7, "Currency"}});
  TapThrough();
  EXPECT_EQ(Top(), WindowId::BackgroundPopup);
  WindowManager::Instance()->ClosePopup(WindowId::BackgroundPopup);
  Settle();
  StepSeconds(0.5f);
  EXPECT_EQ(DiscCounter(), "507");
  ExpectFreeMap();
}

TEST_F(RewardAnimationsTest, FirstTapGrantsAllRewardsOnce) {
  EnterMap();
  int taps = 0, closings = 0;
  // Declared after the two counts, so it is destroyed before them. The handlers hold references to
  // those counts.
  Owner counter;
  RewardsPopupWindowView::OnTap.Subscribe(&counter, [&] { ++taps; });
  RewardsPopupWindowLogic::OnClose.Subscribe(&counter, [&] { ++closings; });
  Offer({{"MemoryDiscs", 7, "Currency"}, {"CaptainChest", 1, "Chest"}, {"CaptainChest", 1, "Chest"}});
  StepSeconds(1);
  EXPECT_EQ(Discs(), 500);

  // Runs at the moment of saving: the file must already hold the full sum, and the tap must
  // already have been reported. The sum is 500 plus 7 plus 600 from the two chests together.
  Card().OnSaved.Subscribe(&counter, [&] {
    EXPECT_EQ(DiscsOnDisk(), 1107);
    EXPECT_EQ(taps, 1);
  });
  TapOnce();
  EXPECT_EQ(DiscsOnDisk(), 1107);
  StepSeconds(1);
  EXPECT_EQ(DiscCounter(), "500");
  TapThrough();
  EXPECT_EQ(Discs(), 1107);
  EXPECT_EQ(taps, 1);
  EXPECT_EQ(closings, 1);
  ExpectFreeMap();
}

TEST_F(RewardAnimationsTest, PopupHandlesUnknownRewardsWithoutHub) {
  ExpectError("Problema con los cofres");
  Offer({});
  TapThrough();
  Offer({{"Crate", 1, "Chest"},
         {"Errand", 1, "Mission"},
         {"../Nobody", 1, "Character"},
         {"MemoryDiscs", 7, "Currency"}});
  TapThrough();
  EXPECT_EQ(Discs(), 507);
  // Rewards that cannot be presented are not lost. They stay in the inbox of the current map,
  // while the 7 discs beside them are granted.
  for (const char* unknown : {"Crate", "Errand", "../Nobody"})
    EXPECT_TRUE(Card().inbox.ExistReward(Card().user.GetCurrentMap(), unknown)) << unknown;
}

TEST_F(RewardAnimationsTest, ItemCurvesToConfiguredSide) {
  EnterMap();
  using enum BaseReward::Cases;
  auto& flights = world.NewObject("Flights").Add<DooberingEditConfig>();
  flights.config = {{.exitUI = PowerUpFromUi, .deviation = 0.2f},
                    {.exitUI = PowerUpFromChest, .deviation = -0.2f}};
  const auto sideOf = [&](BaseReward::Cases exitCase) {
    auto& item = world.Instantiate(*FindTemplate<SimpleReward>("templates/screens/rewards/item"),
                                   &BrivoBayWindow::Current()->Object());
    const vec3 start = item.Place().Position();
    const vec3 way = BrivoBayWindow::Current()->powerUpIconTransform->Place().Position() - start;
    item.Start(item.MoveTo(&flights, exitCase));
    StepSeconds(0.4f);
    const vec3 flown = item.Place().Position() - start;
    // The sign of this cross product tells the side: positive means left of the straight way,
    // negative right. For a way of (1, 0) and a flown path of (0.5, 0.2) it is 0.2, so the item
    // curved left.
    return way.x * flown.y - way.y * flown.x;
  };
  EXPECT_GT(sideOf(PowerUpFromUi), 0) << "the item must curve to the left";
  EXPECT_LT(sideOf(PowerUpFromChest), 0) << "the item must curve to the right";
}

TEST_F(RewardAnimationsTest, TutorialGemsAreGrantedAndRemoved) {
  EnterMap();
  const int gems = Gems();
  Send({"Gems", 3, "Currency"});
  const Ref<GemController> gift =
      world.Instantiate(*FindTemplate<GemController>("templates/screens/rewards/gem_gift"),
                        &BrivoBayWindow::Current()->Object());
  // The checks follow one timeline: at 0.5 seconds nothing is granted, at 0.75 the gems are, at
  // 1.45 the third gem has reached the icon, and a second later the gift is gone and its Ref is
  // empty.
  gift->MoveItemToDestination();
  StepSeconds(0.5f);
  EXPECT_EQ(Gems(), gems) << "the gems must not be granted yet";
  StepSeconds(0.25f);
  EXPECT_EQ(Gems(), gems + 3);
  StepSeconds(0.7f);
  EXPECT_LT(glm::distance(gift->gems[2]->Place().Position(),
                          BrivoBayWindow::Current()->gemsIconTransform->Place().Position()),
            0.1f);
  StepSeconds(1);
  EXPECT_FALSE(gift);
}

}  // namespace

}  // namespace qv
