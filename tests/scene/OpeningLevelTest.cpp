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
    StepUntil([&] { return !player->IsMyTurn(); });
    player->WaitForTurn();
  }

  // The story hears of the end of a tile of this kind; the board stays as it is.
  void TellOf(int tileType) {
    AbstractTile& tile = *player->Board().At(3, 3)->Tile();
    const int own = std::exchange(tile.tileType, tileType);
    Match3TurnDirector::OnAnyTileDestroyed(tile);
    tile.tileType = own;
    Step(2);
  }

  float Pace() { return world.Find<TerrainMoverController>()->environmentSpeed; }
  std::string Robot() { return StateOf("KR6FirstLight"); }
  std::string Sky() { return Layout().Object().Find<Animator>()->State(); }
};

TEST_F(OpeningLevelTest, TellsItsStoryOverThreeBoards) {
  StepSeconds(10);
  TellOf(LINE);
  EXPECT_EQ(StateOf("Worm 2"), "absent");
  EXPECT_EQ(std::pair(Sky(), Pace()), std::pair(std::string("Night"), 0.0f));

  WinBoard();
  EXPECT_EQ(std::tuple(Sky(), Robot(), Pace()), std::tuple("Twilight", "Roll", 1));
  EXPECT_LT(world.FindNamed("Drevvik")->Place().LocalPosition().x, 0);
  TellOf(BOMB);
  EXPECT_EQ(Robot(), "Roll");
  TellOf(LINE);
  EXPECT_EQ(std::tuple(Robot(), StateOf("Worm 1"), StateOf("Worm 2")),
            std::tuple("ScareLeft", "Hidden", "Up"));
  StepUntil([&] { return Pace() == 0; }, 1);
  StepSeconds(5);
  TellOf(LINE);
  EXPECT_EQ(std::tuple(Robot(), StateOf("Worm 2"), Pace()), std::tuple("Roll", "Hidden", 1)) << "too soon";
  StepSeconds(5);
  TellOf(LINE);
  EXPECT_EQ(std::tuple(Robot(), StateOf("Worm 1")), std::tuple("ScareRight", "Up"));

  // In the middle of the scare.
  WinBoard();
  StepSeconds(10);
  TellOf(LINE);
  EXPECT_EQ(std::tuple(Sky(), Robot()), std::tuple("Dawn", "Roll"));
  TellOf(BOMB);
  EXPECT_EQ(std::tuple(Robot(), StateOf("Worm 2")), std::tuple("Duck", "Leap"));

  // Just as it sets off again.
  StepUntil([&] { return Pace() == 0; }, 1);
  StepUntil([&] { return Pace() > 0; }, 3);
  Engine().ChangeStateToWinGame();
  StepSeconds(1.5f);
  EXPECT_EQ(std::tuple(Sky(), Robot(), Pace()), std::tuple("Sunrise", "Win", 0));
}

TEST_F(OpeningLevelTest, IsWonInItsMovesByWhoeverTakesTheFirstSwap) {
  EXPECT_EQ(player->PlayToTheEnd(), LevelPlayer::WON);
}

}  // namespace

}  // namespace qv
