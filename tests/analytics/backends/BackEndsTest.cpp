/*
 * Sends report objects through an AnalyticsManager and compares the text lines that its marketing
 * and publisher back ends write to their logs. The tests call Begin to build and initialise a
 * manager, send reports or lifecycle events, and then read the lines back. Both logs outlive a
 * single manager, so a test that builds two managers sees the lines of both until
 * ClearAnalyticsLogs is called. The last test needs no manager and checks how a Journal drops old
 * lines when it grows.
 */
#include "analytics/AnalyticsLogs.h"
#include "analytics/backends/AnalyticsManager.h"
#include "analytics/backends/AnalyticsPelmar.h"
#include "analytics/backends/AnalyticsQEL.h"
#include "data/BlackBoard.h"
#include "platform/services/ServiceSettings.h"
#include "startup/RegisterGame.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

using namespace Reports;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

class BackEndsTest : public TestWorld {
 protected:
  BackEndsTest() { RegisterGame(); }

  // Init runs twice on purpose, so the tests that use Begin also check that repeated
  // initialisation does not double the lines. Each call adds a new "Services" object, which lets
  // one test work with two managers.
  AnalyticsManager& Begin() {
    auto& manager = world.NewObject("Services").Add<AnalyticsManager>();
    manager.Init();
    manager.Init();
    return manager;
  }
};

TEST_F(BackEndsTest, FormatsReportsForEachService) {
  const Attempt attempt{"me", "Drennos", 7, 4, 0.125f, 1, 2, "M1"};
  const MissionMoment mission{"me", "Drennos", 3, "Ysmerai", "Character", 9, 8};
  const CurrencyMove money{"me", "gems", 7, "ShopPopup", 30, 120, "map", "Drennos", 1};
  // An empty expected text means that the service must log nothing for that report. The two
  // services round differently: a fraction of 0.125 becomes 10 for marketing but 12 for the
  // publisher, and 0.375 becomes 40 and 38. Spent amounts are positive for marketing (cost=30) and
  // negative for the publisher (-30).
  const struct {
    Any report;
    std::string marketing, publisher;
  } rows[] = {
      {GameAction_Start{attempt},
       "action.start map_ID=Drennos level_number=7 level_tier=1 mission_ID=M1 level=7 context=Drennos "
       "tier1=start tier2=1|M1",
       "{'context':'Drennos','action':'game_start','type':'1_M1','message':2,'level':'70','player_id':'me','"
       "method':'game_action'}"},
      {GameAction_Fail{attempt},
       "action.fail map_ID=Drennos level_number=7 moves_remaining=4 level_tier=1 number_powerups_used=2 "
       "mission_ID=M1 level=7 context=Drennos tier1=fail tier2=1|M1|10",
       "{'context':'Drennos','action':'fail','type':'1_M1_12','message':2,'level':'70','player_id':'me','"
       "method':'game_action'}"},
      {GameAction_ChargePowerUp{{attempt, "Saw"}},
       "game.drennos.saw.earned level_number=7 percent_main_goal_complete=10 tier=1",
       "{'context':'Drennos','action':'charge_powerup','type':'1_Saw','message':'','level':'70','player_id':'"
       "me','method':'game_action'}"},
      {GameAction_Mission_Progress{mission, 0.375f},
       "action.mission_progress map_ID=Drennos mission_ID=3 character_name=Ysmerai type=Character "
       "level_number=8 percent_of_goal_completed=40 level=9 context=Drennos tier1=mission_progress "
       "tier2=Ysmerai|3|8 tier3=Character",
       "{'context':'Drennos_Ysmerai_3_8','action':'mission_progress','type':'Character_38','level':9,'player_"
       "id':'me','method':'game_action'}"},
      {VirtualEconomy_CurrencyUsed{money, "Saw", "booster", "consum"},
       "purchase_custom item=Saw cost=30 quantity=1 currency=gems durability=consum level=7 context=map "
       "type=Drennos subtype=1",
       "{'action':'use','currency':'gems','amount':-30,'item':{'item_id':'Saw','item_count':'1'},'context':'"
       "Drennos_ShopPopup_1','balance':'120','type':'booster','level':'70','player_id':'me','method':'in_app_"
       "currency_action'}"},
      {PaymentAction{"me", "Drennos", "ShopPopup", 0, 1, "pack", "A pack", 1.99, "EUR", 1.99f, true, 7, "ES"},
       "iap quantity=1 product=pack price=1.99 currency=EUR",
       "{'currency':'EUR','locale':'ES','amount_paid':'-1.99','item':{'item_id':'pack','item_count':'1'},'"
       "type':'A "
       "pack','subtype':'consumable','context':'Drennos_ShopPopup_0','level':'70','player_id':'me','method':'"
       "payment_action'}"},
      {PlayerInfo_SendPlayerInfo{"me", 5, 6, 7, 0, "Drennos"}, "",
       "{'soft_currency':{'silver':'5','gold':'7'},'hard_currency':{'gems':'6'},'score':'Drennos_00','player_"
       "id':'me','method':'player_info'}"},
      {GameAction_FTUE_End{{"me", "2"}}, "funnel.ftue.end version=2", ""},
      {Session_End{{.hardCoins_balance = 1, .powerUps_balance = {{"gems", 9}}, .planetName = "Drennos"}},
       "user gems_balance=9 disc_balance=0 consumable.gems_balance=9 max_level=0 max_level_tier=0 "
       "overall_tier_tally=0 consecutive_fail_count=0 facebook_connected=False planet_name=Drennos "
       "notifications_not_prompted=False notifications_rejected=False notifications_accepted=False "
       "last_level=0 level=0 monetization.gems_balance=1 monetization.disc_balance=0",
       ""},
  };
  AnalyticsManager& manager = Begin();
  // The bool serves as the element count, so an empty text gives an empty vector and other text
  // gives a vector of one line. Comparing whole vectors also catches surplus lines.
  const auto only = [](const std::string& line) { return std::vector<std::string>(!line.empty(), line); };
  for (const auto& row : rows) {
    // Without this, the lines of start-up and of earlier rows would be compared with the current
    // row.
    ClearAnalyticsLogs();
    manager.Report(row.report);
    EXPECT_EQ(MarketingLines(), only(row.marketing));
    EXPECT_EQ(PublisherLines(), only(row.publisher));
  }
}

TEST_F(BackEndsTest, RoundsPercentagesHalfToEven) {
  // Results are multiples of ten, and a tie goes to the even ten: 0.25 is 2.5 tens and gives 20,
  // while 0.35 is 3.5 tens and gives 40. Plain rounding up would turn 0.05 into 10 instead of 0.
  for (auto [fraction, percent] : {std::pair{0.25f, 20}, {0.35f, 40}, {0.05f, 0}, {0.15f, 20}, {1.0f, 100}})
    EXPECT_EQ(AnalyticsPelmar::GetPercentCompletedFormated(fraction), percent) << fraction;
}

// Tests both sides of the limit: 12 is the highest age that fails and 13 the lowest that passes.
TEST_F(BackEndsTest, PlayersPassAgeGateFromThirteen) {
  AnalyticsManager& manager = Begin();
  manager.GameAction_AgeGate("me", 12);
  manager.GameAction_AgeGate("me", 13);
  EXPECT_THAT(MarketingLines(), ElementsAre("agegate.nopass", "agegate.pass"));
}

TEST_F(BackEndsTest, MissingServiceDoesNotAffectOther) {
  AnalyticsManager& broken = Begin();
  // The marketing child is destroyed after Init, so the manager has to notice the loss at the time
  // of the report. The publisher must still get its line.
  broken.Object().Child(AnalyticsPelmar::goName)->DestroyNow();
  ExpectError("the marketing service is not initialised");
  broken.Report(Page_View{"Shop", "Init"});
  EXPECT_EQ(PublisherLines().size(), 1u);

  // Here the platform configuration is absent before the second manager starts. The log was not
  // cleared, so the publisher count of 2 is one line from each manager, and the user id is empty.
  BlackBoard::Instance()->pelmarPlatformConfig = nullptr;
  AnalyticsManager& alone = Begin();
  alone.Report(Page_View{"Shop", "Init"});
  EXPECT_EQ(alone.GetUserId(), "");
  EXPECT_EQ(PublisherLines().size(), 2u);
  EXPECT_THAT(MarketingLines(), IsEmpty());
}

TEST_F(BackEndsTest, ReportsLifecycleWithoutStoringSecrets) {
  // All three settings get the same value, so a single search at the end of the test can find any
  // of them.
  for (const char* setting : {"publisherKey", "publisherSecret", "marketingTrialKey"})
    world.Get<ServiceSettings>().Set(setting, "hush");
  // The preference has to be set before Begin, as the app id checked below is handed over during
  // initialisation.
  Preferences::All().SetInt("FORCE_DEV", 1);
  Begin();
  Step(2);
  world.Pause(true);
  world.Pause(false);
  world.EndGame();

  std::vector<std::string> calls;
  for (const Json& line : AnalyticsPlugin::Written().Lines()) calls.push_back(line["call"]);
  EXPECT_THAT(calls, ElementsAre("init", "qelAnalyticsLogAppStart", "qelAnalyticsLogAppBackground",
                                 "qelAnalyticsLogAppForeground", "qelAnalyticsLogAppEnd"));
  EXPECT_EQ(MarketingSdk::Written().Lines().at(0)["appId"], 1);
  // The search comes after EndGame, so it also covers what is written to the data folder while the
  // game closes.
  for (const std::string& file : Files::Data().List())
    EXPECT_EQ(Files::Data().Read(file)->find("hush"), std::string::npos);
}

TEST_F(BackEndsTest, JournalKeepsNewestLinesWithinSizeLimit) {
  const Journal journal("Analytics/long.jsonl");
  // 40 lines hold about 2.4 million characters of filling, and the 18 that may remain hold about
  // 1.08 million. The last number must still be 39, so it is not the newest line that gives way.
  for (int i = 0; i < 40; ++i) journal.Add({{"number", i}, {"filling", std::string(60'000, 'x')}});
  const std::vector<Json> lines = journal.Lines();
  EXPECT_EQ(lines.back()["number"], 39);
  EXPECT_LE(lines.size(), 18u);
}

}  // namespace
}  // namespace qv
