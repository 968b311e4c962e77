/*
 * Opens the popups of a map's levels, gates and counters and checks where their buttons lead, what
 * they cost and whether the map can be used again afterwards. Tests set up progress and coins in
 * the save, enter the map, and then act through buttons. Waits of many hours are replaced by
 * moving the simulated clock, after which frames must be stepped for the map to notice.
 */
#include "economy/belongings/HealthController.h"
#include "economy/payments/PaymentsManager.h"
#include "map/gates/GatesController.h"
#include "platform/services/Connection.h"
#include "platform/storage/Preferences.h"
#include "support/HubTest.h"

namespace qv {

namespace {

using namespace std::chrono_literals;

class MapPopupsTest : public HubTest {
 protected:
  // Counts from the game's present time, so that several calls add up.
  void AdvanceClock(UtcTime::duration time) { world.Get<Calendar>().SimulateTime(SaveGame::Now() + time); }

  // Also waits for the popup to settle, as the callers go on to press buttons or Escape.
  void AwaitTop(WindowId id) {
    StepUntil([id] { return Top() == id; });
    Settle();
  }

  // Waits for the popup of this level. If its gate has just opened, the gate's cutscene plays first.
  void AwaitLevel(int number) {
    AwaitTop(WindowId::LevelInfoPopup);
    EXPECT_TRUE(Shows(Format("Level {}", number)));
  }
};

TEST_F(MapPopupsTest, LevelPopupShowsNextStar) {
  Finish("Vellumor", 2);
  // Index 0 is level 1. It gets both stars, while level 2 keeps one and level 3 has not been won,
  // which gives the three cases below.
  Card().progression.AddOrUpdateProgression("Vellumor", TRACK, 0, 2, 100);
  EnterMap();
  const std::tuple<int, const char*, const char*> cases[] = {{1, "Normal/Done", "Expert/Done"},
                                                             {2, "Normal/Done", "Expert/Next"},
                                                             {3, "Normal/Next", "Expert/Locked"}};
  for (const auto& [level, normal, expert] : cases) {
    OpenLevel(level);
    StepSeconds(0.7f);
    // Level numbers continue across planets, so Vellumor's first level comes right after the last
    // of Drennos.
    EXPECT_TRUE(Shows(Format("Level {}", LastLevel() + level)) && Sees(normal) && Sees(expert)) << level;
    SavePictures(Format("Level-{}", level));
    Press("Close");
  }
  ExpectFreeMap();
}

TEST_F(MapPopupsTest, LevelRequiresALife) {
  while (QVManager::Instance()->healthController->ConsumeLife()) continue;
  EnterMap();
  OpenLevel(1);
  Press("Play");
  // Without a life, Play must not start loading the level.
  EXPECT_FALSE(LoadingScreen::isInstanced());
  AwaitTop(WindowId::MoreLivesPopup);
  // Closing the offer must lead back to the level's popup, not to the bare map.
  PressEscape();
  AwaitLevel(1);
  PressEscape();
  ExpectFreeMap();
}

TEST_F(MapPopupsTest, GateLeadsToMissingRequirement) {
  Finish("Drennos", 7);
  EnterMap();
  OpenLevel(12);
  EXPECT_TRUE(Shows("Win levels 1 to 11"));
  SavePictures("Gate-Levels");
  // The gate leads to the first level not yet won: 8, after seven wins.
  Press("Next Level");
  AwaitLevel(8);
  Press("Close");

  Finish("Drennos", 11);
  Card().progression.AddOrUpdateProgression("Drennos", TRACK, 0, 2, 100);
  Card().currency.SetSoftCoins(0);
  OpenLevel(12);
  const int price = PaymentsManager::Current()->GetSoftGateCost("Drennos", 12);
  EXPECT_TRUE(Shows(Format("Memory discs: {}", price)));
  SavePictures("Gate-Discs");
  Press("Earn");
  // Level 1 already has both stars, so level 2 is the first that can still earn discs.
  AwaitLevel(2);
  Press("Close");

  // With both stars on levels 1 to 11, no discs are left to earn, and the same button has to offer
  // them for sale.
  for (int level = 0; level < 11; ++level)
    Card().progression.AddOrUpdateProgression("Drennos", TRACK, level, 2, 100);
  OpenLevel(12);
  Press("Earn");
  AwaitTop(WindowId::BuySoftCoinPopup);
}

TEST_F(MapPopupsTest, PaidGateOpensOnceIfTimerEndsMeanwhile) {
  Finish("Drennos", 23);
  Card().currency.SetSoftCoins(5000);
  EnterMap();
  OpenLevel(24);
  EXPECT_TRUE(Shows("Win levels 13 to 23"));
  SavePictures("Gate-Wait");
  Tap(ButtonCalled("Pay"));
  EXPECT_EQ(Card().currency.GetSoftCoins(), 5000)
      << "a click right after the popup has opened must be ignored";
  Press("Pay");
  const int left = Card().currency.GetSoftCoins();
  EXPECT_LT(left, 5000);
  // Now the timer has run out as well, so the gate has two reasons to open while its popup is
  // still closing.
  AdvanceClock(48h);
  Tap(ButtonCalled("Pay"));
  PressEscape();
  AwaitLevel(24);
  // One key was there before; a second opening would add another, and a second payment would
  // change the coins checked next.
  EXPECT_EQ(Keys(), 2);
  EXPECT_EQ(Card().currency.GetSoftCoins(), left);
  Press("Close");
  ExpectFreeMap();
}

TEST_F(MapPopupsTest, MapAfterOpeningGateMatchesReloadedMap) {
  const auto describeMap = [] {
    const PathDrawer& path = *Map().pathDrawer;
    // The distance is rounded so that tiny differences in the calculation do not matter. Gate 0
    // stands for no gate.
    std::string way = Format("as far as {}, gate {}:", std::round(Map().moveCameraBehaviour->T_maxDistance),
                             path.GetCurrentHeroic() ? path.GetCurrentHeroic()->LevelNumber() : 0);
    for (const Ref<AbstractLevelButton>& node : path.levels)
      way += !node->isVisible     ? " hidden"
             : node->IsActive()   ? " next"
             : node->IsUnlocked() ? " open"
                                  : " locked";
    return way;
  };
  for (const int gate : {12, 24}) {
    Finish("Drennos", gate - 1);
    Card().currency.SetSoftCoins(5000);
    EnterMap();
    OpenLevel(gate);
    Press("Pay");
    AwaitLevel(gate);
    Press("Close");
    ExpectFreeMap();
    // Describes the map as changed in place by the opening gate; entering it again then builds it
    // from the save.
    const std::string atOnce = describeMap();
    EnterMap();
    EXPECT_EQ(atOnce, describeMap());
  }
}

TEST_F(MapPopupsTest, SkipPriceDependsOnRemainingTime) {
  // Up to 5 costs 3 gems, and anything longer up to 100000 costs 40.
  DataConf::active.settings.costHardCoinsPerTime = {{5, 3}, {100000, 40}};
  Finish("Drennos", 23);
  Card().currency.SetHardCoins(10);
  EnterMap();
  OpenLevel(24);
  EXPECT_TRUE(Shows("40"));
  // Index 23 is level 24. Moving to four minutes before its end brings the wait into the cheaper
  // range, so 3 of the 10 gems are spent.
  AdvanceClock(*Card().progression.ExistTimeForAGate("Drennos", TRACK, 23) - SaveGame::Now() - 4min);
  Press("Skip");
  AwaitLevel(24);
  EXPECT_EQ(Card().currency.GetHardCoins(), 7);
  EXPECT_EQ(Keys(), 2);
}

TEST_F(MapPopupsTest, GateTimerEndingBehindShopOpensGateLater) {
  Preferences::All().SetInt("PaymentsInAppShowed", 1);
  Finish("Drennos", 23);
  EnterMap();
  OpenLevel(24);
  Press("Skip");
  AwaitTop(WindowId::ShopPopup);
  AdvanceClock(48h);
  StepSeconds(1);
  // The timer is over, but the gate must not open unseen behind the shop; it follows once the shop
  // is closed.
  EXPECT_EQ(Keys(), 1);
  PressEscape();
  AwaitLevel(24);
  EXPECT_EQ(Keys(), 2);
  PressEscape();
  ExpectFreeMap();
}

TEST_F(MapPopupsTest, CountersOpenTheirOffersAndReleaseMap) {
  Preferences::All().SetInt("PaymentsInAppShowed", 1);
  QVManager::Instance()->healthController->ConsumeLife();
  EnterMap();
  for (const auto& [counter, popup] : {std::pair{"Lives", WindowId::MoreLivesPopup},
                                       {"Discs", WindowId::MemoryLockedPopup},
                                       {"Gems", WindowId::ShopPopup}}) {
    Press(counter);
    AwaitTop(popup);
    EXPECT_FALSE(Map().TakesTaps()) << counter;
    PressEscape();
    ExpectFreeMap();
  }
}

TEST_F(MapPopupsTest, NoOtherPopupOpensWhileShopLoads) {
  Preferences::All().SetInt("PaymentsInAppShowed", 1);
  EnterMap();
  // Slow answers keep the shop loading while the second counter is pressed.
  world.Get<Connection>().delay = 1;
  Press("Gems");
  Press("Discs");
  AwaitTop(WindowId::ShopPopup);
  // One Escape is enough to free the map, so no discs popup may have opened as well.
  PressEscape();
  ExpectFreeMap();
}

TEST_F(MapPopupsTest, GateReminderLastsUntilGateIsOpened) {
  GatesController& gates = *QVManager::Instance()->gatesController;
  Finish("Drennos", 23);
  EnterMap();
  // No wait has started yet; it begins when the gate's popup is opened.
  EXPECT_EQ(gates.GetTimeToUnlockGate(), 0);
  OpenLevel(24);
  EXPECT_GT(gates.GetTimeToUnlockGate(), 300) << "a wait that has just started must count";
  Press("Close");
  AdvanceClock(*Card().progression.ExistTimeForAGate("Drennos", TRACK, 23) - SaveGame::Now() - 96s);
  StepSeconds(6);
  // 96 seconds were left, and six have been stepped since.
  EXPECT_NEAR(gates.GetTimeToUnlockGate(), 90, 1);
  AdvanceClock(2min);
  StepSeconds(6);
  // Once the wait is over, the value stays at 300 instead of falling to 0, until the gate has been
  // opened.
  EXPECT_EQ(gates.GetTimeToUnlockGate(), 300);
  EXPECT_EQ(Keys(), 1) << "the gate must stay closed until the player selects its level";
  OpenLevel(24);
  AwaitLevel(24);
  EXPECT_EQ(Keys(), 2);
  EXPECT_EQ(gates.GetTimeToUnlockGate(), 0);
}

}  // namespace

}  // namespace qv
