/*
 * Checks how lives are spent, refilled over time, won back and replaced by unlimited lives. The
 * tests move a simulated clock instead of waiting, then step frames so that the controller
 * notices, or close and reopen the game to cover the time in between. The last test needs no game
 * and feeds extreme numbers straight into the rules.
 */
#include "economy/EconomyTest.h"
#include "levelflow/ILevelServices.h"

namespace qv {
namespace {

class LivesTest : public EconomyTest {
 protected:
  void Spend(int lives) {
    while (lives-- > 0) ASSERT_TRUE(Health().ConsumeLife());
  }
  static std::string Timer() {
    bool isUnlimited = false;
    return Health().HealthTimeToString(isUnlimited);
  }
};

TEST_F(LivesTest, RefillOnePerPeriodEvenWhilePolled) {
  // Reads the lives inside their own change event, which must not make a refill count twice.
  HealthController::OnLivesValueChanged.Subscribe(&listener, [] { Health().GetLivesLeft(); });
  const int& countdowns = Count(HealthController::OnTimerReachedZero);
  const int& offers = Count(HealthController::OnMoreLivesWanted);
  EXPECT_EQ(Timer(), "Full");
  Spend(5);
  EXPECT_FALSE(Health().ConsumeLife());
  EXPECT_FALSE(Health().ExecuteIfHasLives([] { FAIL(); }));
  EXPECT_EQ(offers, 1);
  EXPECT_EQ(Health().GetSecondsToRefillLives(), 5 * 1800);
  EXPECT_EQ(Timer(), "00:30:00");
  for (int lives = 0; lives < 5; ++lives) {
    // A period lasts 1800 s. After 1798 + 1.5 s the old count must still show, and another 0.49 s
    // plus two frames carry the clock just past the refill.
    Pass(1798s);
    StepSeconds(1.5f);
    EXPECT_EQ(Health().PrintLivesLeft(), ToText(lives));
    Pass(490ms);
    Step(2);
    EXPECT_EQ(OnDisk()["health"]["lives"], lives + 1);
  }
  EXPECT_EQ(countdowns, 5);
}

TEST_F(LivesTest, RefillWhileClosedAndSurviveClockChanges) {
  Spend(3);
  // Two lives are left. Of the 69 minutes, two periods of 30 refill two, and the other 9 leave 21
  // on the timer.
  RestartAfter(69min);
  EXPECT_EQ(Health().GetLivesLeft(), 4);
  EXPECT_EQ(Timer(), "00:21:00");
  // Setting the clock back takes no life away, and the wait is cut to one full period instead of
  // growing by 1000 hours.
  RestartAfter(-1000h);
  EXPECT_EQ(Health().GetLivesLeft(), 4);
  EXPECT_EQ(Timer(), "00:30:00");
  RestartAfter(100000h);
  EXPECT_EQ(Health().GetLivesLeft(), 5);
}

TEST_F(LivesTest, RecoveredLifeRestartsRefillPeriod) {
  Spend(3);
  Pass(15min);
  Step();
  EXPECT_TRUE(Health().RecoverLife());
  for (int frame = 0; frame < 90; ++frame, Step()) ASSERT_EQ(Health().GetLivesLeft(), 3);
  // The 15 minutes already waited are dropped, so two lives need two whole periods. The tolerance
  // covers the 90 frames stepped above.
  EXPECT_NEAR(Health().GetSecondsToRefillLives(), 2 * 1800, 2);
}

TEST_F(LivesTest, UnlimitedLivesAddUpAndAreNotSpent) {
  Spend(1);
  const int& begun = Count(HealthController::OnUnlimitedLivesActivated);
  Health().BuyInfiniteLives(30);
  Health().BuyInfiniteLives(60);
  EXPECT_EQ(begun, 1);
  EXPECT_EQ(Timer(), "01:30:00");
  EXPECT_EQ(Health().PrintLivesLeft(), "∞");
  Spend(9);
  EXPECT_EQ(Health().GetLivesLeft(), 4);
  RestartAfter(90min);
  EXPECT_FALSE(Health().IsInfiniteLivesActive());
  // The added time must stop at a limit, since an overflow would put the end into the past.
  for (int times = 0; times < 9; ++times) Health().BuyInfiniteLives(INT_MAX);
  EXPECT_TRUE(Health().IsInfiniteLivesActive());
  EXPECT_EQ(begun, 2);
}

TEST_F(LivesTest, UnlimitedLivesSurviveTemporarilyWrongClock) {
  Health().BuyInfiniteLives(45);
  RestartAfter(24h);
  EXPECT_FALSE(Health().IsInfiniteLivesActive());
  // Saves a change while the time seems to have run out. This must not erase the end of the
  // unlimited lives, because the clock is set back next.
  ASSERT_TRUE(Health().ConsumeLife());
  RestartAfter(-24h);
  EXPECT_EQ(Timer(), "00:45:00");
}

TEST_F(LivesTest, WonLevelRestoresOneLife) {
  ILevelServices& level = *ILevelServices::Current();
  Spend(1);
  level.ConsumeLife();
  EXPECT_EQ(Health().GetLivesLeft(), 3);
  level.RecoverLife();
  EXPECT_EQ(Health().GetLivesLeft(), 4);
  Health().BuyInfiniteLives(10);
  // With unlimited lives a level takes none, yet a win still gives one: 4 becomes 5, and the
  // second win stays at the maximum.
  for (int wins = 0; wins < 2; ++wins) {
    level.ConsumeLife();
    level.RecoverLife();
    EXPECT_EQ(Health().GetLivesLeft(), 5);
  }
}

TEST(LifeRules, HoldForExtremeValues) {
  const UtcTime now(1709294400s);
  for (int most : {0, 1, 5, INT_MAX})
    for (int period : {0, 1, 1800, INT_MAX})
      for (int count : {INT_MIN, 0, 3, 9, INT_MAX})
        for (int amount : {INT_MIN, -1, 1, INT_MAX})
          for (UtcTime refill : {UtcTime(), now, now + 1s, now + 1500000h}) {
            const LifeRules rules{most, period};
            const Lives lives = rules.At(rules.Changed({count, refill}, amount, now), now);
            ASSERT_GE(lives.count, 0);
            // A count above the maximum may remain, but it must not grow.
            ASSERT_LE(lives.count, std::max(most, count));
            // Settling the lives again at the same moment must change nothing.
            ASSERT_EQ(rules.At(lives, now), lives);
          }
}

}  // namespace
}  // namespace qv
