/*
 * Drives the game through its buttons and controllers from one scene to another, and checks which
 * window or scene the player ends up in. Most tests load the hub, wait for it to be usable and
 * then leave it; the last one wipes the player's data and quits.
 */
#include "app/scenes/EventsController.h"
#include "platform/storage/Preferences.h"
#include "screens/home/HomeMainWindow.h"
#include "screens/home/SmallControls.h"
#include "support/HubTest.h"

namespace qv {

namespace {

// The fixture of tests for the less common ways from one scene to another.
class SceneNavigationTest : public HubTest {
 protected:
  void AwaitLoadingScreenEnd() {
    StepUntil([] { return !LoadingScreen::isInstanced(); });
    Settle();
  }
};

TEST_F(SceneNavigationTest, EventSceneUsesLoadingScreenBothWays) {
  QVManager::Instance()->currencyController->SetHardCoins(12000);
  LoadHub();
  AwaitTable();
  EXPECT_TRUE(Sees("12000"));
  QVManager::Instance()->eventsController->GoToEventScene();
  AwaitLoadingScreenEnd();
  EXPECT_EQ(Top(), WindowId::EventMain);
  Press("Back");
  AwaitLoadingScreenEnd();
  EXPECT_EQ(world.ActiveScene().name, GameNames::BRIVOBAY_SCENE);
}

TEST_F(SceneNavigationTest, BackButtonWorksOnlyOnce) {
  LoadHub();
  AwaitTable();
  auto& button = world.NewObject("Button").Add<BackToGalaxyButton>();
  button.scene = GameNames::MAIN_SCENE;
  button.BackToScene();
  // The first call has already begun the change, so this second target must be ignored and the
  // player arrives at the home window.
  button.scene = GameNames::EVENT_SCENE;
  button.BackToScene();
  AwaitLoadingScreenEnd();
  EXPECT_EQ(Top(), WindowId::HomeMain);
}

TEST_F(SceneNavigationTest, PlanetInfoOpensOnlyUnlockedMaps) {
  LoadHub();
  AwaitTable();
  Press("Planet Info");
  Press("Right");
  EXPECT_TRUE(Sees("BrivoInfo/VELLUMOR"));
  StepSeconds(2);
  EXPECT_TRUE(Sees("BrivoInfo/Lock") && !Sees("BrivoInfo/Explore"));

  Press("Left");
  StepSeconds(2);
  Press("Explore");
  AwaitFlow();
  EXPECT_NE(world.FindScene("Drennos"), nullptr);
}

TEST_F(SceneNavigationTest, ResetRemovesAllPlayerData) {
  Finish("Drennos", 5);
  QVManager::Instance()->SaveGame(true);
  world.LoadScene(GameNames::MAIN_SCENE);
  Step(2);
  world.Find<HomeMainWindow>()->ResetAndShutDown();
  EXPECT_TRUE(world.IsQuitRequested());
  // The files are checked only after the game has ended, so a save written while shutting down
  // would be noticed too.
  world.EndGame();
  EXPECT_THAT(Files::Data().List("Json"), testing::IsEmpty());
  EXPECT_FALSE(Preferences::All().Exists(GameNames::APP_VERSION_KEY));
}

}  // namespace

}  // namespace qv
