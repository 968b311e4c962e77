#include "missions/IHubMissions.h"
#include "platform/content/Template.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/hub/window/HubMissions.h"
#include "screens/hub/window/HubPromotions.h"
#include "support/HubTest.h"

namespace qv {

namespace {

class TwoMissions : public Component, public IHubMissions {
 public:
  void OnMapFlowPreChecks() override { hasNews = true; }
  bool HasMapMissionsToShow() const override { return hasNews; }
  void ExecuteMapMissionsProcess(bool) override {
    hasNews = false;
    OnFinishMapMissionsProcess();
  }
  std::vector<std::string> ActiveMissionIds() const override { return {"first", "second"}; }
  int GetCurrentMapCompletedActiveMissionsCount() const override { return 2; }
  int GetNumberOfNotSeenUnlockedCharacters() const override { return 0; }
  std::optional<CollectMissionProgress> CollectMissionIn(const std::string&, int) const override {
    return CollectMissionProgress{"Ysmerai", "mission", 3, 10, 0.3f, 25};
  }

  bool hasNews = false;
};

class HubMissionsTest : public HubTest {
 protected:
  TwoMissions& keeper = QVManager::Instance()->Object().Add<TwoMissions>();
};

TEST_F(HubMissionsTest, AMapShowsWhatItsMissionsSay) {
  EnterMap();
  EXPECT_FALSE(keeper.hasNews);
  EXPECT_TRUE(Sees("Missions/Badge/2"));
  SavePictures("Map-Missions");
  OpenLevel(1);
  EXPECT_TRUE(Shows("3/10") && Shows("+25"));
  StepSeconds(0.5f);
  SavePictures("Level-Mission");
}

TEST_F(HubMissionsTest, ThePopupStaysShutIfItIsClosedDuringItsDelayOrHasNothingToList) {
  EnterMap();
  HubMissions& missions = *BrivoBayWindow::Current()->missions;
  HubMissions::OnOpenMissionsPanel.Subscribe(&missions, [] { ADD_FAILURE() << "it opens"; });
  missions.ShowMissionsPopup(false, {"third"});
  EXPECT_FALSE(missions.ShowingMissionsPopup());
  missions.ShowMissionsPopup(true);
  EXPECT_TRUE(missions.ShowingMissionsPopup());
  missions.CloseMissionsPopup(true);
  StepSeconds(1);
  EXPECT_FALSE(missions.ShowingMissionButton());

  missions.ShowMissionsPopup(true);
  MapController::OnShipTakesOff();
  StepSeconds(1);
}

TEST_F(HubTest, ABannerShowsOnceAndStaysBehindAtTheTable) {
  LoadHub();
  AwaitTable();
  const SceneObject& banners = *BrivoBayWindow::Current()->promotions->bannerTransform;
  const PromotionContent sale{
      {std::make_shared<PelmarPromotion>(), Resources::All().Find<Template>("templates/interface/bubble")}};
  PromotionsController::OnBannersLaunched(sale);
  PromotionsController::OnBannersLaunched(sale);
  EXPECT_EQ(banners.ChildCount(), 1);
  Press("Go");
  EXPECT_EQ(banners.ChildCount(), 0);
}

TEST_F(HubTest, TheFlowWaitsForWhatASaleKeepsInItsBundle) {
  PelmarPromotion sale{.uid = "sale", .bundle = "promotions/starfall"};
  sale.time = {"2000-01-01T00:00:00Z", "2200-01-01T00:00:00Z"};
  sale.mapElements = {{{"Page"}, MapElementsType::mapInterstitial}};
  QVManager::Instance()->promotionsController->AddPromotions({sale});
  Win("Drennos", 2);
  LoadHub();
  StepUntil([] { return Top() == WindowId::InterstitialPopup; });
  Settle();
  EXPECT_EQ(Map().flowManager->WaitingFor(), "ShowMapPromotionInterstitial");
  PressEscape();
  AwaitFlow();
  EXPECT_TRUE(Shows("Level 3"));
}

}  // namespace

}  // namespace qv
