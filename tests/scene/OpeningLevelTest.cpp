/*
 * Plays the opening level through its three boards and checks how sky, robot, worms and ground
 * speed react to destroyed tiles and wins. The story test is one long sequence: every step relies
 * on the state and the elapsed time left by the steps before it. A second test plays the level
 * normally to a win.
 */
#include "scene/runner/TerrainMoverController.h"
#include "support/SceneTest.h"

namespace qv {

namespace {

class OpeningLevelTest : public SceneTest {
 protected:
  static constexpr int BOMB = 1, LINE = 3;

  void SetUp() override { Open("Drennos Level 0", 1); }

  void WinBoard() {
    Engine().BoardWon();
    // The old turn has to end first; otherwise waiting for a turn could be satisfied by the one
    // still running.
    StepUntil([&] { return !player->IsMyTurn(); });
    player->WaitForTurn();
  }

  // Reports the destruction of a tile of this type without changing the board.
  void ReportDestroyed(int tileType) {
    AbstractTile& tile = *player->Board().At(3, 3)->Tile();
    // The type is borrowed just for the event and put back afterwards, so the board stays as it
    // was.
    const int own = std::exchange(tile.tileType, tileType);
    Match3TurnDirector::OnAnyTileDestroyed(tile);
    tile.tileType = own;
    Step(2);
  }

  float EnvironmentSpeed() { return world.Find<TerrainMoverController>()->environmentSpeed; }
  std::string RobotState() { return StateOf("KR6FirstLight"); }
  std::string SkyState() { return Layout().Object().Find<Animator>()->State(); }
};

TEST_F(OpeningLevelTest, PlaysStoryAcrossThreeBoards) {
  StepSeconds(10);
  ReportDestroyed(LINE);
  EXPECT_EQ(StateOf("Worm 2"), "absent");
  EXPECT_EQ(std::pair(SkyState(), EnvironmentSpeed()), std::pair(std::string("Night"), 0.0f));

  WinBoard();
  EXPECT_EQ(std::tuple(SkyState(), RobotState(), EnvironmentSpeed()), std::tuple("Twilight", "Roll", 1));
  EXPECT_LT(world.FindNamed("Drevvik")->Place().LocalPosition().x, 0);
  ReportDestroyed(BOMB);
  EXPECT_EQ(RobotState(), "Roll");
  ReportDestroyed(LINE);
  EXPECT_EQ(std::tuple(RobotState(), StateOf("Worm 1"), StateOf("Worm 2")),
            std::tuple("ScareLeft", "Hidden", "Up"));
  StepUntil([&] { return EnvironmentSpeed() == 0; }, 1);
  StepSeconds(5);
  ReportDestroyed(LINE);
  EXPECT_EQ(std::tuple(RobotState(), StateOf("Worm 2"), EnvironmentSpeed()), std::tuple("Roll", "Hidden", 1))
      << "another worm must not appear so soon";
  // Five seconds after the scare were too soon; after about ten, the next worm may come.
  StepSeconds(5);
  ReportDestroyed(LINE);
  EXPECT_EQ(std::tuple(RobotState(), StateOf("Worm 1")), std::tuple("ScareRight", "Up"));

  // Win in the middle of the scare.
  WinBoard();
  StepSeconds(10);
  ReportDestroyed(LINE);
  EXPECT_EQ(std::tuple(SkyState(), RobotState()), std::tuple("Dawn", "Roll"));
  ReportDestroyed(BOMB);
  EXPECT_EQ(std::tuple(RobotState(), StateOf("Worm 2")), std::tuple("Duck", "Leap"));

  // Win just as the robot sets off again.
  StepUntil([&] { return EnvironmentSpeed() == 0; }, 1);
  StepUntil([&] { return EnvironmentSpeed() > 0; }, 3);
  Engine().ChangeStateToWinGame();
  StepSeconds(1.5f);
  EXPECT_EQ(std::tuple(SkyState(), RobotState(), EnvironmentSpeed()), std::tuple("Sunrise", "Win", 0));
}

TEST_F(OpeningLevelTest, CanBeWonWithFirstPossibleMoves) {
  EXPECT_EQ(player->PlayToTheEnd(), LevelPlayer::WON);
}

}  // namespace

}  // namespace qv
