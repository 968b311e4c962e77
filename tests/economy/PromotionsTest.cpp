/*
 * Checks which promotion becomes active, how an update from the server changes that, and when
 * promotions and their hub and map elements may be shown. AddPromotions feeds in stored promotions
 * and OnPromotionsLoaded the server's answer, while ActivePromotion reads back the uid in force.
 * Results hang on the simulated clock and the player's save, so the order of calls inside a test
 * matters.
 */
#include "app/updates/PelmarResourcesController.h"
#include "economy/EconomyTest.h"

namespace qv {
namespace {

class PromotionsTest : public EconomyTest {
 protected:
  // Returns a sale on 1 March with a single product. `uid` is the id of both.
  static PelmarPromotion Sale(const std::string& uid, int priority = 0) {
    PelmarPromotion sale{uid, "prefabs", {"2024-03-01T00:00:00Z", "2024-03-02T00:00:00Z"}};
    sale.priority = priority;
    StoreDeviceConfig& offers = sale.devicesConfig.emplace_back();
    offers.deviceId = "ANDROID";
    offers.appStorePaymentsConfig.emplace_back().appStorePaymentId = uid;
    return sale;
  }

  template <class Element, class Kind>
  static Element MakeElement(Kind kind, const std::string& prefab = "interface/panel") {
    Element element;
    element.prefab = prefab;
    element.element = kind;
    return element;
  }

  static std::string ActivePromotion() {
    return Promotions().HasPromotion() ? Promotions().CurrentPromotion()->uid : "";
  }
};

TEST_F(PromotionsTest, RunningPromotionWithHighestPriorityApplies) {
  // With priority 9 this one would beat "high" if its unreadable time did not rule it out.
  PelmarPromotion undated = Sale("undated", 9);
  undated.time = {"soon"};
  Promotions().AddPromotions({Sale("high", 5), Sale("low", 1), undated});
  EXPECT_EQ(ActivePromotion(), "high");
  EXPECT_EQ(ActivePromotion(), "high");
  EXPECT_EQ(Promotions().GetAllAppStorePaymentIds(), std::vector<std::string>{"high"});
  EXPECT_TRUE(Promotions().GetVirtualPaymentConfig("refill_lives"))
      << "products that the promotion lacks must come from the store";
  Pass(12h);
  EXPECT_EQ(ActivePromotion(), "");
  EXPECT_TRUE(Promotions().GetAppPaymentConfig("gems_50"));
}

TEST_F(PromotionsTest, UpdateReplacesPromotionWithSameName) {
  PelmarPromotion sale = Sale("spring");
  sale.mapElements = {MakeElement<MapElement>(MapElementsType::mapFloatingButton)};
  Promotions().AddPromotions({sale});
  // Cleared here so that a true value below can only come from the update.
  Promotions().requestingProductList = false;
  // Offers for an unknown device take the promotion out of force, although its uid is the same.
  sale.devicesConfig[0].deviceId = "Toaster";
  PelmarResourcesController::OnPromotionsLoaded({sale});
  EXPECT_TRUE(Promotions().requestingProductList);
  EXPECT_EQ(ActivePromotion(), "");
  Promotions().RequestMapPromotions();
  // A second button would mean that the old copy had stayed beside the new one.
  EXPECT_EQ(Promotions().MapButtons().size(), 1u);
}

TEST_F(PromotionsTest, ActivePromotionStaysActiveAfterUpdate) {
  PelmarPromotion later = Sale("later", 5);
  // This sale starts within the two hours that pass below and outranks "early" by 5 to 1, yet must
  // not displace it.
  later.time[0] = "2024-03-01T13:00:00Z";
  std::vector<PelmarPromotion> sales = {Sale("early", 1), later};
  PelmarResourcesController::OnPromotionsLoaded(sales);
  Pass(2h);
  EXPECT_EQ(ActivePromotion(), "early");
  sales[0].devicesConfig[0].appStorePaymentsConfig[0].appStorePaymentId = "cheaper";
  PelmarResourcesController::OnPromotionsLoaded(sales);
  EXPECT_EQ(ActivePromotion(), "early");
  EXPECT_EQ(Promotions().GetAllAppStorePaymentIds(), std::vector<std::string>{"cheaper"});
}

TEST_F(PromotionsTest, StoredPromotionsApplyUntilServerAnswers) {
  Promotions().AddPromotions({Sale("long", 1), Sale("ended early", 3)});
  EXPECT_EQ(ActivePromotion(), "ended early") << "stored promotions must apply before the server answers";
  // The first answer drops "ended early", which it does not list, even though that one was active.
  // Then "day" wins over "long" by 2 to 1.
  PelmarResourcesController::OnPromotionsLoaded({Sale("long", 1), Sale("day", 2)});
  EXPECT_EQ(ActivePromotion(), "day");
  PelmarResourcesController::OnPromotionsLoaded({});
  EXPECT_EQ(ActivePromotion(), "day") << "an active promotion must stay active until the game is closed";
}

TEST_F(PromotionsTest, ShowsUntilBundlesAreBoughtAndRespectsInterval) {
  PelmarPromotion sale = Sale("spring");
  sale.hoursToNextShow = 2;
  sale.bundlesToStopShowing = {"a", "b"};
  sale.minBootsToShowBundle = 2;
  Card().user.AddBoot();
  // False as the second argument leaves the interval out of the decision.
  EXPECT_FALSE(Promotions().CanShowPromotion(sale, false));
  Card().user.AddBoot();
  Card().store.SavePromotionAsShown("spring");
  Card().store.SaveBundleIdPurchased("a");
  Pass(2h);
  // Exactly two hours after the showing is still too early, and one second more is enough. Buying
  // "a" alone does not stop the sale, because "b" is still missing.
  EXPECT_FALSE(Promotions().CanShowPromotion(sale, true));
  EXPECT_TRUE(Promotions().CanShowPromotion(sale, false));
  Pass(1s);
  EXPECT_TRUE(Promotions().CanShowPromotion(sale, true));
  Card().store.SavePromotionAsShown("spring");
  EXPECT_FALSE(Promotions().CanShowPromotion(sale, true));
  Card().store.SaveBundleIdPurchased("b");
  EXPECT_FALSE(Promotions().CanShowPromotion(sale, false));
}

TEST_F(PromotionsTest, HubAndMapElementsRequireDifferentPlanets) {
  PelmarPromotion sale = Sale("spring");
  sale.brivoBayElements = {MakeElement<BrivoBayElement>(BrivoBayElementsType::brivoBayBottomBanner)};
  sale.mapElements = {MakeElement<MapElement>(MapElementsType::mapFloatingButton)};
  // Assigning through the base pointer replaces only the shared fields, so each element keeps the
  // kind that MakeElement gave it.
  for (PromotionElement* element :
       std::initializer_list<PromotionElement*>{&sale.brivoBayElements[0], &sale.mapElements[0]})
    *element = {element->prefab, true, "Vellumor", 1};
  Promotions().AddPromotions({sale});
  const int& banners = Count(PromotionsController::OnBannersLaunched);
  const int& buttons = Count(PromotionsController::OnMapButtonsLaunched);
  const auto launchedAfter = [&](const char* chapter) {
    Card().progression.AddOrUpdateProgression(chapter, SaveGame::MAIN_TRACK, 0, 1, 1);
    Promotions().RequestBrivoBayPromotions();
    Promotions().RequestMapPromotions();
    Step();
    return std::pair(banners, buttons);
  };
  // The totals add up over the calls: progress in Drennos launches the button alone, and progress
  // in Vellumor adds one banner and another button.
  EXPECT_EQ(launchedAfter("Elsewhere"), std::pair(0, 0));
  EXPECT_EQ(launchedAfter("Drennos"), std::pair(0, 1));
  EXPECT_EQ(launchedAfter("Vellumor"), std::pair(1, 2));
}

TEST_F(PromotionsTest, SkipsMissingElements) {
  std::vector<PelmarPromotion> sales = {Sale("far"), Sale("missing"), Sale("sly"), Sale("good")};
  // Just the last entry can load: the first gets a bundle that does not exist, the second names no
  // prefab, and the third climbs out of its folder.
  const char* prefabs[] = {"interface/panel", "nothing", "../templates/interface/panel", "interface/panel"};
  for (std::size_t i = 0; i < sales.size(); ++i)
    sales[i].mapElements = {MakeElement<MapElement>(MapElementsType::mapInterstitial, prefabs[i])};
  sales[0].bundle = "promotions/nowhere";
  Promotions().AddPromotions(sales);
  Promotions().RequestMapPromotions();
  // The repeated request must not add the good element twice, and failed elements must also leave
  // the loading count, or it would not reach 0.
  Promotions().RequestMapPromotions();
  ASSERT_TRUE(StepUntil([] { return Promotions().MapContentToLoad() == 0; }));
  ASSERT_EQ(Promotions().MapInterstitials().size(), 1u);
  EXPECT_EQ(Promotions().MapInterstitials()[0].first->uid, "good");
}

}  // namespace
}  // namespace qv
