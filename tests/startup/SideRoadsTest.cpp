/*
 * Takes a running game along its less used routes: into the event scene and back, through a back
 * button, across a planet's page and out through a reset. The first three tests load the hub and
 * await its table; the last one builds progress, saves it and ends the game. Scene changes take
 * several frames, so the tests step the world before they check.
 */
#include "app/scenes/EventsController.h"
#include "platform/storage/Preferences.h"
#include "screens/home/HomeMainWindow.h"
#include "screens/home/SmallControls.h"
#include "support/HubTest.h"

namespace qv {

namespace {

// The ways between the places that the main road does not take.
class SideRoadsTest : public HubTest {
 protected:
  void AwaitUncovered() {
    StepUntil([] { return !LoadingScreen::isInstanced(); });
    Settle();
  }
};

TEST_F(SideRoadsTest, TheFairIsEnteredAndLeftThroughTheLoadingScreen) {
  QVManager::Instance()->currencyController->SetHardCoins(12000);
  LoadHub();
  AwaitTable();
  EXPECT_TRUE(Sees("12000"));
  QVManager::Instance()->eventsController->GoToEventScene();
  AwaitUncovered();
  EXPECT_EQ(Top(), WindowId::EventMain);
  Press("Back");
  AwaitUncovered();
  EXPECT_EQ(world.ActiveScene().name, GameNames::BRIVOBAY_SCENE);
}

TEST_F(SideRoadsTest, AButtonLeadsBackOnlyOnce) {
  LoadHub();
  AwaitTable();
  auto& button = world.NewObject("Button").Add<BackToGalaxyButton>();
  button.scene = GameNames::MAIN_SCENE;
  button.BackToScene();
  // The button now points to the event scene, so a second call that still worked would keep
  // HomeMain from the top.
  button.scene = GameNames::EVENT_SCENE;
  button.BackToScene();
  AwaitUncovered();
  EXPECT_EQ(Top(), WindowId::HomeMain);
}

TEST_F(SideRoadsTest, APlanetsPageTurnsTheTableAndOpensNoLockedMap) {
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

TEST_F(SideRoadsTest, AResetLeavesNothingOfThePlayerBehind) {
  Finish("Drennos", 5);
  QVManager::Instance()->SaveGame(true);
  world.LoadScene(GameNames::MAIN_SCENE);
  Step(2);
  world.Find<HomeMainWindow>()->ResetAndShutDown();
  EXPECT_TRUE(world.IsQuitAsked());
  // The game ends before the checks, so that anything written while it shuts down would be found
  // too.
  world.EndGame();
  EXPECT_THAT(Files::Data().List("Json"), testing::IsEmpty());
  EXPECT_FALSE(Preferences::All().Exists(GameNames::APP_VERSION_KEY));
}

}  // namespace

}  // namespace qv
