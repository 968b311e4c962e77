/*
 * Checks what the hub's window offers besides the planets: the missions popup, sale banners, and a
 * sale that interrupts the map's flow. Sales are either launched directly through the controller's
 * event or registered before the hub loads, which then has to find them by itself.
 */
#include "platform/content/Template.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/hub/window/HubMissions.h"
#include "screens/hub/window/HubPromotions.h"
#include "support/HubTest.h"

namespace qv {

namespace {

TEST_F(HubTest, MissionsPopupStaysClosedIfCancelledOrEmpty) {
  EnterMap();
  HubMissions& missions = *BrivoBayWindow::Current()->missions;
  // The popup opens with a delay, so a request already counts as showing while this event has not
  // fired. The test fails if any cancelled request still gets as far as opening.
  HubMissions::OnOpenMissionsPanel.Subscribe(&missions,
                                             [] { ADD_FAILURE() << "the missions popup has opened"; });
  missions.ShowMissionsPopup(false, {"third"});
  EXPECT_FALSE(missions.ShowingMissionsPopup());
  missions.ShowMissionsPopup(true);
  EXPECT_TRUE(missions.ShowingMissionsPopup());
  missions.CloseMissionsPopup(true);
  StepSeconds(1);
  EXPECT_FALSE(missions.ShowingMissionButton());

  missions.ShowMissionsPopup(true);
  // The ship's departure must cancel a pending popup just as closing it does; the second that
  // follows gives it time to open wrongly.
  MapController::OnShipTakesOff();
  StepSeconds(1);
}

TEST_F(HubTest, BannerIsShownOnceOnlyAtTheTable) {
  LoadHub();
  AwaitTable();
  const SceneObject& banners = *BrivoBayWindow::Current()->promotions->bannerTransform;
  const PromotionContent sale{
      {std::make_shared<PelmarPromotion>(), Resources::All().Find<Template>("templates/interface/bubble")}};
  PromotionsController::OnBannersLaunched(sale);
  // Launching the same sale again must not add a second banner.
  PromotionsController::OnBannersLaunched(sale);
  EXPECT_EQ(banners.ChildCount(), 1);
  Press("Go");
  EXPECT_EQ(banners.ChildCount(), 0);
}

TEST_F(HubTest, BuiltInSaleShowsItsBannerImmediately) {
  PelmarPromotion sale{.uid = "sale", .bundle = "prefabs"};
  // The period is wide enough for the sale to be running whenever the test is run.
  sale.time = {"2000-01-01T00:00:00Z", "2200-01-01T00:00:00Z"};
  sale.brivoBayElements = {{{"interface/bubble"}, BrivoBayElementsType::brivoBayBottomBanner}};
  QVManager::Instance()->promotionsController->AddPromotions({sale});
  LoadHub();
  AwaitTable();
  EXPECT_EQ(BrivoBayWindow::Current()->promotions->bannerTransform->ChildCount(), 1);
}

TEST_F(HubTest, FlowWaitsForSaleBundle) {
  PelmarPromotion sale{.uid = "sale", .bundle = "promotions/starfall"};
  sale.time = {"2000-01-01T00:00:00Z", "2200-01-01T00:00:00Z"};
  sale.mapElements = {{{"Page"}, MapElementsType::mapInterstitial}};
  QVManager::Instance()->promotionsController->AddPromotions({sale});
  Win("Drennos", 2);
  LoadHub();
  StepUntil([] { return Top() == WindowId::InterstitialPopup; });
  Settle();
  // The flow stays at the sale's step until its popup is closed, and then goes on to offer level
  // 3.
  EXPECT_EQ(Map().flowManager->WaitingFor(), "ShowMapPromotionInterstitial");
  PressEscape();
  AwaitFlow();
  EXPECT_TRUE(Shows("Level 3"));
}

}  // namespace

}  // namespace qv
