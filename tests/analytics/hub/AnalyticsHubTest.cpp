/*
 * Drives the analytics hub with game events, store purchases and funnel steps, and checks the
 * lines that reach the marketing and publisher logs. Begin stores the funnel steps, starts the hub
 * and runs a few frames; events fired before it change the saved counters but log no marketing
 * lines. Events arrive through the same static callbacks and payment calls that the game uses, or
 * directly at one of the reporters. The counters live on the memory card, which tests read through
 * Card().analytics. Payments are verified with a delay, so those tests step the clock before they
 * look at the log.
 */
#include "analytics/AnalyticsLogs.h"
#include "analytics/funnel/FTUEAnalyticsController.h"
#include "analytics/funnel/FTUEStepsData.h"
#include "analytics/funnel/Senders.h"
#include "analytics/funnel/SilentControllers.h"
#include "analytics/hub/LevelReporter.h"
#include "analytics/hub/PaymentReporter.h"
#include "analytics/hub/Reporters.h"
#include "data/BlackBoard.h"
#include "engine/flow/Match3Logic.h"
#include "map/nodes/AbstractLevelButton.h"
#include "platform/interface/Button.h"
#include "platform/services/RemoteResources.h"
#include "screens/home/HomeMainWindow.h"
#include "screens/hub/window/BrivoBayWindowLogic.h"
#include "support/ShopTest.h"
#include "tutorials/items/UITutorialLevel.h"

namespace qv {
namespace {

using ::testing::_;
using ::testing::Contains;
using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::IsEmpty;
using ::testing::StartsWith;

class AnalyticsHubTest : public ShopTest {
 protected:
  // Searches the tree on each call instead of keeping a reference, because a Restart in the middle
  // of a test could leave a kept one dangling.
  static AnalyticsWrapperController& Hub() {
    return *QVManager::Instance()->Object().FindInTree<AnalyticsWrapperController>();
  }

  // The funnel steps must be in the active configuration before InitComponent. With the default
  // empty list the hub runs without any steps. Tests that need events before start-up fire them
  // before calling this.
  void Begin(std::vector<std::string> funnel = {}) {
    DataConf::active.analytics.ftueConfig.ftueSteps = std::move(funnel);
    QVManager::Instance()->analyticsController = Hub();
    Hub().InitComponent();
    Step(3);
  }

  // Filters by prefix and keeps the order of the log. The prefix "iap" also matches "iap_custom",
  // so callers choose it as narrowly as they need.
  static std::vector<std::string> LinesStartingWith(std::string_view start) {
    std::vector<std::string> lines = MarketingLines();
    std::erase_if(lines, [&](const std::string& line) { return !line.starts_with(start); });
    return lines;
  }
  // Cuts each line down to its step: the prefix has 12 characters, so "funnel.ftue.002_LOGOS
  // type=ftue" becomes "002_LOGOS". A line without a space is kept to its end.
  static std::vector<std::string> Funnel() {
    std::vector<std::string> names = LinesStartingWith("funnel.ftue.");
    for (std::string& name : names) name = name.substr(12, name.find(' ') - 12);
    return names;
  }

  // Goes straight to the app store with the test's listener instead of through Payments(). The
  // shelf is an index into the store's products, and at() throws if it is out of range.
  void Buy(int shelf) {
    AppStore().Purchase(&listener, AppStore().products.at(shelf).id, "me", [](const auto&) {});
  }
  ReceiptVerifier& Verifier() { return world.Get<ReceiptVerifier>(); }
};

TEST_F(AnalyticsHubTest, CountsResultsBeforeServicesStart) {
  BlackBoard::Instance()->chapterName = "Drennos";
  BlackBoard::Instance()->levelNumber = 4;
  // Maps level 4 of the chapter to 40, which is the number that the highest level must show below.
  Hub().context->chaptersConversions = {{"Drennos", "", {{4, 40}}}};
  Match3Logic::OnLevelLoaded();
  Match3Logic::OnLoseGame();
  EXPECT_EQ(Card().analytics.MaxLevelPlaying(), 40);
  EXPECT_EQ(Card().analytics.ConsecutiveFailCount(), 1);
  EXPECT_THAT(MarketingLines(), IsEmpty());

  Begin();
  // The loss happened before the services started, yet the first user line already carries it,
  // because it was counted on the card.
  EXPECT_THAT(LinesStartingWith("user"),
              ElementsAre(HasSubstr("consecutive_fail_count=1"), "user pelmar.referrer_id=organic"));
  Match3Logic::OnWinGame();
  EXPECT_EQ(Card().analytics.ConsecutiveFailCount(), 0);
  EXPECT_EQ(Card().analytics.OverallTierTally(), 1);
  // The time is only reported for the first result of a level, which was the loss.
  EXPECT_THAT(LinesStartingWith("timing"), IsEmpty());

  // The changed difficulty makes the next result count as a first one again. Two wins follow, but
  // only the first of them may add a timing line.
  BlackBoard::Instance()->difficulty = BlackBoard::Expert;
  Match3Logic::OnWinGame();
  Match3Logic::OnWinGame();
  EXPECT_EQ(LinesStartingWith("timing").size(), 1u);

  // Clearing first leaves just what Restart itself causes, since no Begin follows. The tally of 3
  // shows that the two later wins were added to the first.
  ClearAnalyticsLogs();
  Restart();
  EXPECT_THAT(MarketingLines(), ElementsAre(HasSubstr("overall_tier_tally=3")));
}

TEST_F(AnalyticsHubTest, HighestLevelIncludesPreviousPlanets) {
  BlackBoard& board = *BlackBoard::Instance();
  board.chapterName = "Vellumor";
  board.levelNumber = 1;
  // The levels of earlier planets are added to the level number, so level 1 after 30 levels gives
  // 31.
  board.levelNumberToStart = 30;
  Match3Logic::OnLevelLoaded();
  EXPECT_EQ(Card().analytics.MaxLevelPlaying(), 31);
}

TEST_F(AnalyticsHubTest, ReportsPaymentsOneByOneAfterVerification) {
  Begin();
  // Each verification takes one second. If both ran at once, two lines would be there after 1.6
  // seconds; one after another, the second arrives only within the next 1.2 seconds.
  Verifier().delay = 1;
  Buy(0);
  Buy(1);
  StepSeconds(1.6f);
  EXPECT_EQ(LinesStartingWith("iap").size(), 1u);
  StepSeconds(1.2f);
  EXPECT_THAT(LinesStartingWith("iap"),
              ElementsAre(HasSubstr(AppStore().products[0].id), HasSubstr(AppStore().products[1].id)));

  ClearAnalyticsLogs();
  auto& payments = *Hub().Object().Find<PaymentReporter>();
  // No payment is waiting at this point, so even a response with code 0 must not produce a payment
  // line.
  payments.Receive(R"({"code": 0})");
  // This purchase fails verification with code 2001. The failure goes to the publisher, with the
  // code as its level, and adds no payment line for marketing.
  payments.HandlePurchaseSuccessfulEvent_Android({"never sold", AppStore().products[0].id});
  ExpectError("VerifyPurchaseResponse: 2001");
  StepSeconds(2);
  EXPECT_THAT(LinesStartingWith("iap"), IsEmpty());
  EXPECT_THAT(PublisherLines(), ElementsAre(HasSubstr("'message':'never sold','level':2001")));
}

TEST_F(AnalyticsHubTest, ReportsOnlyRealMoneyAsPayments) {
  Offers().appStorePaymentsConfig.push_back(
      {.appStorePaymentId = "gift",
       .virtualPayments = {{VirtualItemIds::HARD_COIN, "", 30}, {VirtualItemIds::SOFT_COIN, "", 1}},
       .isFree = true});
  // The free offer was just appended to the configuration, so the products have to be loaded
  // again, and the test waits until the store is ready before buying.
  Payments().RequestLoadProducts(true);
  StepUntil([] { return Payments().IsAppStoreReady(); });
  Begin();
  Payments().PurchaseStoreProduct("gems_50", false);
  StepSeconds(2);
  Payments().PurchaseStoreProduct("gift", true);
  // 50 gems come from the purchase and 30 from the free offer. The offer also holds a soft coin,
  // hence the two lines for given currency and none for a payment.
  EXPECT_EQ(Gems(), 80);
  EXPECT_THAT(LinesStartingWith("iap_custom"), ElementsAre(HasSubstr("gems_50")));
  EXPECT_THAT(LinesStartingWith("currency_given_custom"), ElementsAre(HasSubstr("gems"), HasSubstr("discs")));

  Payments().PurchaseVirtualProduct("discs_500", false);
  EXPECT_EQ(Gems(), 55);
  // Spending 25 gems on discs must add neither kind of line, so the sum stays at one payment and
  // two gifts.
  EXPECT_EQ(LinesStartingWith("iap_custom").size() + LinesStartingWith("currency_given_custom").size(), 3u);
}

TEST_F(AnalyticsHubTest, LateVerificationDoesNotAffectNextPayment) {
  Begin();
  // With T as the timeout, the first payment gives up at T and its answer arrives at about T + 5,
  // when the second payment is already waiting for its own.
  Verifier().delay = PaymentReporter::VALIDATION_TIMEOUT + 5;
  ExpectError("Null Response");
  Buy(0);
  Buy(1);
  StepSeconds(1);
  // Changed once the first request is under way, so it applies to the second, whose answer is due
  // at about T + 10. The first check is at T + 7, after the late answer, and must find no payment
  // line; the last one at T + 12 must find the second product.
  Verifier().delay = 10;
  StepSeconds(PaymentReporter::VALIDATION_TIMEOUT + 6);
  EXPECT_THAT(PublisherLines(), Contains(HasSubstr("'level':-1")));
  EXPECT_THAT(LinesStartingWith("iap"), IsEmpty());
  StepSeconds(5);
  EXPECT_THAT(LinesStartingWith("iap"), ElementsAre(HasSubstr(AppStore().products[1].id)));
}

TEST(PriceTest, ParsesGroupAndDecimalSeparators) {
  // When both separators occur, the last one is the decimal sign: "1.234,56 €" is 1234.56. A
  // single separator before three digits groups thousands, as in "¥1,200", unless the number
  // starts with zero, as in "0.250". Text without digits gives 0.
  for (auto [text, price] : {std::pair{"$0.99", 0.99},
                             {"0,99 €", 0.99},
                             {"US$ 4.99", 4.99},
                             {"4.99", 4.99},
                             {"499", 499.0},
                             {"¥1,200", 1200.0},
                             {"1.234,56 €", 1234.56},
                             {"1 234,5", 1234.5},
                             {"1,234,567", 1234567.0},
                             {"0.250", 0.25},
                             {"free", 0.0}})
    EXPECT_DOUBLE_EQ(PaymentReporter::GetFormatPriceToDoublePrice(text), price) << text;
}

TEST_F(AnalyticsHubTest, ReportsPageViewsAndGatePurchases) {
  Begin();
  EnterShop();
  EXPECT_THAT(LinesStartingWith("action.page_view"),
              ElementsAre(HasSubstr("screen_name=ShopPopup from_location=Init")));
  EXPECT_EQ(LinesStartingWith("action.store_launch").size(), 1u);

  // Gives exactly the price of the gate. The purchase is then asserted, because the lines checked
  // below would mean nothing if it had failed.
  Payments().GiftSoftCoins(10);
  ASSERT_TRUE(Payments().PurchaseSoftGate(VirtualPaymentCurrencyType::SOFT_CURRENCY, 10, "Drennos", 12));
  // The prefix also matches the custom variant of the event, so the wildcard stands for that
  // second line. The same holds for the purchase below.
  EXPECT_THAT(LinesStartingWith("currency_given"),
              ElementsAre("currency_given currency=discs amount=10.0", _));
  EXPECT_THAT(LinesStartingWith("purchase"),
              ElementsAre("purchase item=gate_Drennos_12 currency=discs cost=10 quantity=1", _));
  EXPECT_THAT(PublisherLines().back(), HasSubstr("_ShopPopup_0"));
}

TEST_F(AnalyticsHubTest, RequiresCampaignForReferrerAndGroupForTrial) {
  Begin();
  ClearAnalyticsLogs();
  // Only the first origin has both a network and a campaign. The second lacks the campaign and the
  // third is no JSON object, so both are reported as organic.
  for (const char* origin :
       {R"({"network": "adnet", "campaign": "spring"})", R"({"network": "adnet"})", "[1]"})
    Hub().Object().Find<MarketingReporter>()->HandleTirrelAttributionCallback(origin);
  EXPECT_THAT(MarketingLines(),
              ElementsAre(HasSubstr("=adnet.spring"), HasSubstr("=organic"), HasSubstr("=organic")));

  world.Get<Network>().SimulateReach(Reach::LOCAL);
  // Entry "b" has no group and gives no line. Group 1 is reported as control 1 with variant 0, and
  // group 3 as control 0 with variant 3; the missing uid of "c" becomes an empty test name.
  world.Get<Network>().SetRequestHandler("http://127.0.0.1/", [](const WebRequest&) {
    return WebResponse{
        200, R"({"a": {"group": "1", "uid": "lives"}, "b": {"uid": "plain"}, "c": {"group": "3"}})"};
  });
  world.Get<RemoteResources>().Refresh("http://127.0.0.1/Resources.json");
  Step(5);
  EXPECT_THAT(PublisherLines(), ElementsAre(StartsWith("{'control':1,'test':'lives','variant':0"),
                                            StartsWith("{'control':0,'test':'','variant':3")));
}

TEST_F(AnalyticsHubTest, FunnelReportsSkippedStepsAndNeverGoesBack) {
  // A step's number is its position in this list. The empty entry and the one with a path are
  // never reported, but they still take up numbers 1 and 3.
  Begin({"FIRST_BOOT", "", "LOGOS", "../Singleton/QVManager", "MAP_TAP_LEVEL_1", "MISSION_1_COMPLETE"});
  EXPECT_THAT(Funnel(), ElementsAre("start", "000_FIRST_BOOT"));

  AbstractLevelButton::OnButtonClicked(2);
  AbstractLevelButton::OnButtonClicked(1);
  // Reaching step 4 first reports the skipped step 2, so the funnel has no gap at LOGOS.
  EXPECT_THAT(Funnel(), ElementsAre(_, _, "002_LOGOS", "004_MAP_TAP_LEVEL_1"));
  // A step that has already been passed and a name missing from the list both leave the next step
  // at 5.
  Hub().ftueController->Send("LOGOS");
  Hub().ftueController->Send("unlisted");
  EXPECT_EQ(Card().analytics.FtueNextStep(), 5);

  // The name matches despite its case, the "(Clone)" suffix and the trailing space. It is reported
  // under a different name, and as it is the last step, the funnel ends and its controller goes
  // away.
  Hub().ftueController->Send("mission_1_complete(Clone) ");
  EXPECT_THAT(Funnel(), ElementsAre(_, _, _, _, "005_FIRST_FRIEND", "end"));
  EXPECT_FALSE(Hub().IsFTUEActive());
  EXPECT_FALSE(Hub().ftueController);
}

TEST_F(AnalyticsHubTest, SendersReportStepNamedLikeTheirObject) {
  Begin({"LOGOS", "LEVEL_1_START", "LEVEL_2_START", "LEVEL_3_START", "LEVEL_4_START"});
  SceneObject& logo = world.NewObject("LOGOS");
  Button& button = logo.Add<Button>();
  logo.Add<UIButtonFTUEAnalyticsEventSender>();
  world.NewObject("LEVEL_1_START").Add<HomeMainPlayFTUEAnalyticsEventSender>();
  world.NewObject("LEVEL_2_START").Add<LoadedNextLevelFromTutorialFTUEAnalyticsSender>();
  SceneObject& table = world.NewObject("LEVEL_3_START");
  // The object stays inactive until mapName is set, so the sender does not become active without
  // its map.
  table.SetActive(false);
  table.Add<SelectMapFTUEAnalyticsEventSender>().mapName = "Drennos";
  table.SetActive(true);
  const auto next = [] { return Card().analytics.FtueNextStep(); };

  // Neither event fits its sender's condition. Since the funnel can skip ahead, a wrongly accepted
  // one would move the next step to 3 or 4 instead of leaving it at 0.
  UITutorialLevelLoader::OnLoadedNextLevel(1);
  BrivoBayWindowLogic::OnSelectMap("Vellumor");
  EXPECT_EQ(next(), 0);
  button.onClick();
  EXPECT_EQ(next(), 1);
  HomeMainWindow::OnPlayButton();
  EXPECT_EQ(next(), 2);
  UITutorialLevelLoader::OnLoadedNextLevel(2);
  EXPECT_EQ(next(), 3);
  BrivoBayWindowLogic::OnSelectMap("Drennos");
  EXPECT_EQ(next(), 4);
}

TEST_F(AnalyticsHubTest, BoardAndMapControllersSendNothing) {
  // Pins the number of this step at compile time, so that inserting or removing an earlier step id
  // does not shift it unnoticed.
  static_assert(static_cast<int>(FTUEStepsData::FTUEStepId::LEVEL_8_COMPLETE) == 41);
  Begin({"LOGOS", "LEVEL_1_START"});
  SceneObject& step = world.NewObject("LOGOS");
  step.Add<BoardFTUEAnalyticsController>().InitComponent();
  step.Add<MapFTUEAnalyticsController>().levelsButtonSteps = {{3, 1}};
  AbstractLevelButton::OnButtonClicked(3);
  Match3Logic::OnDestroyMatch({});
  // Both controllers are set up on a listed step and their events have fired, yet not even the
  // start line may appear.
  EXPECT_THAT(Funnel(), IsEmpty());
  EXPECT_EQ(MapFTUEAnalyticsController::GetAnalyticsController(), &Hub());
  MapFTUEAnalyticsController::SaveLevelButtonPushedTimes(3, 2);
  EXPECT_EQ(MapFTUEAnalyticsController::GetLevelButtonPushedTimes(3), 2);
  // A level whose count was never saved reads as 0.
  EXPECT_EQ(MapFTUEAnalyticsController::GetLevelButtonPushedTimes(4), 0);
}

TEST_F(AnalyticsHubTest, ReportsOtherStoresAndChargedBoosters) {
  Begin();
  // No time passes before the check, so this store's payment must be reported at once, without
  // waiting for a verification. The unknown product in the next call adds no line.
  Hub().Object().Find<PaymentReporter>()->HandlePurchaseSuccessfulEvent_Amazon(AppStore().products.at(0).id);
  Hub().Object().Find<PaymentReporter>()->HandlePurchaseSuccessfulEvent_GlentEditor("no such product");
  EXPECT_THAT(LinesStartingWith("iap"), ElementsAre(HasSubstr(AppStore().products.at(0).id)));
  // The two names are joined with an underscore and put in lower case in the event name.
  Hub().Object().Find<LevelReporter>()->HandleOnBrivoPowerUpCharged("Brivo", "Lasso");
  EXPECT_THAT(LinesStartingWith("game."), ElementsAre(HasSubstr(".brivo_lasso.earned")));
}

}  // namespace
}  // namespace qv
