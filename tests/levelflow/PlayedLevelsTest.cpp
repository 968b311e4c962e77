#include <nlohmann/json.hpp>

#include "RegisterGame.h"
#include "board/goals/AbstractLoseCondition.h"
#include "levelflow/ILevelInterface.h"
#include "levelflow/QVGame.h"
#include "levelflow/goals/MultipleWinConditions.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "levelflow/loading/LevelLayouts.h"
#include "levelflow/score/ScoreSystem.h"
#include "support/LevelPlayer.h"
#include "support/LevelTest.h"

namespace qv {

namespace {

class PlayedLevelsTest : public LevelTest {
 protected:
  // A level of random boards, goals and moves. Its layout goes where downloaded ones lie.
  void ChooseRandomLevel() {
    Level level;
    level.index = 0;
    level.description = "Random";
    level.movesToComplete = world.random.Range(3, 16);
    level.movesOffsetEasy = 0;
    level.puzzle.clear();
    Json boards = Json::array();
    for (int board = world.random.Range(0, 4) ? 1 : 2; board > 0; --board) {
      const int colors = world.random.Range(3, 6);
      boards.push_back(RandomBoard(colors));
      level.puzzle.emplace_back().objectives = RandomGoals(colors);
    }
    Files::Data().Write("Levels/Test/Random.json", Json{{"boards", boards}}.dump());
    BlackBoard::Instance()->chapterName = "Test";
    BlackBoard::Instance()->SetLevel(level);
  }

 private:
  Json RandomBoard(int colors) {
    const int rows = world.random.Range(4, 8), columns = world.random.Range(4, 8);
    Json cells = Json::array();
    std::vector<bool> hasSpawner(static_cast<std::size_t>(columns));
    for (int i = 0; i < rows * columns; ++i) {
      const bool isHole = world.random.Range(0, 12) == 0;
      Json cell{{"BoardPiece", {{"Id", isHole ? "QVEmptyBoardPiece" : "QVNormalBoardPiece"}}},
                {"Tile", {{"Id", isHole ? "QVTile_Empty" : "QVTile_Random"}}}};
      if (!isHole) cell["Tile"]["InitialTileSpawnRule"] = {{"ruleEntries", {{{"tileToSpawn", ";-1;0"}}}}};
      if (auto done = hasSpawner[static_cast<std::size_t>(i % columns)]; !isHole && !done) {
        cell["Spawner"] = {{"Id", "Spawner"}};
        done = true;
      }
      cells.push_back(cell);
    }
    return {{"NumRows", rows},
            {"NumCols", columns},
            {"MaxBoardColors", colors},
            {"BoardPiecePrefabNames", {"QVNormalBoardPiece", "QVEmptyBoardPiece"}},
            {"TilePrefabNames",
             {"QVTile_Normal", "QVTile_Bomb", "QVTile_ColorBomb", "QVTile_Directional_hor",
              "QVTile_Directional_ver", "QVTile_CrystalBomb", "QVTile_TimeBomb"}},
            {"Cells", cells}};
  }

  Objectives RandomGoals(int colors) {
    Objectives goals;
    if (world.random.Range(0, 3) == 0) {
      auto score = std::make_shared<WinScoreSerializer>();
      score->scoreTier = world.random.Range(1000, 8000);
      goals.emplace_back("score", score);
    } else {
      auto collect = std::make_shared<WinCollectSerializer>();
      for (int color = 1; color <= world.random.Range(1, 3) && color <= colors; ++color) {
        DestroyTilesPair entry;
        entry.isByColor = true;
        entry.tileColor = color;
        entry.number = world.random.Range(3, 20);
        collect->destroyTiles.push_back(entry);
      }
      goals.emplace_back("collect", collect);
    }
    return goals;
  }
};

int LevelsToPlay() {
  const char* wanted = std::getenv("QUORVANE_TEST_LEVELS");
  return wanted ? std::atoi(wanted) : 60;
}

}  // namespace

TEST_F(PlayedLevelsTest, TheFirstLevelIsWonAtAnyPace) {
  for (const float pace : {20.0f, 60.0f}) {
    SCOPED_TRACE(pace);
    Choose("Drennos", 1);
    {
      LevelPlayer player(world, 1 / pace);
      ASSERT_TRUE(player.WaitForTurn()) << world.Describe();
      const auto& moves = *Match3Manager::Instance()->LoseCondition();
      const Level& record = *BlackBoard::Instance()->Level();
      const int allMoves = record.movesToComplete + record.movesOffsetEasy;
      EXPECT_EQ(moves.RemainingMoves(), allMoves);
      auto& goal = dynamic_cast<WinCollectTiles&>(
          *Match3Manager::Instance()->WinConditions()->GetWinConditions().at(0));
      EXPECT_GT(goal.GetObjectivesLeft(), 0);
      const int score = Match3Manager::Instance()->scoreSystem->Score();
      ASSERT_TRUE(player.MakeMove());
      player.WaitForTurn();
      EXPECT_EQ(moves.RemainingMoves(), allMoves - 1);
      EXPECT_GE(Match3Manager::Instance()->scoreSystem->Score(), score + 3 * 60);
      EXPECT_EQ(player.PlayToTheEnd(), LevelPlayer::WON) << world.Describe();
      EXPECT_EQ(goal.GetObjectivesLeft(), 0);
      EXPECT_EQ(moves.RemainingMoves(), 0) << "the free fall uses up what is left";
    }
    ExpectNothingLeft();
  }
}

TEST_F(PlayedLevelsTest, TheMovesOfTheFirstBoardAreGoneOnTheSecond) {
  Choose("Drennos", 7);
  {
    LevelPlayer player(world);
    const Match3Manager& engine = *Match3Manager::Instance();
    ASSERT_TRUE(player.WaitForTurn());
    engine.LoseCondition()->SetRemainingMoves(100);
    while (engine.ActiveBoard()->levelPosition == 0 && player.WaitForTurn()) player.MakeMove();
    ASSERT_TRUE(player.WaitForTurn());
    EXPECT_EQ(engine.LoseCondition()->RemainingMoves(), 100 - player.movesMade);

    AbstractWinCondition& goal = *engine.WinConditions();
    const int metal = goal.GetCondition().at(0)->tileType;
    EXPECT_EQ(goal.GetWinConditions().at(0)->GetObjectivesLeft(), 7);
    EXPECT_EQ(goal.CalculateObjectiveProgress(), 0);
    for (AbstractTile* tile : player.Board().GetAllTilesOfTypeInBoard(metal)) tile->Destroy();
    EXPECT_EQ(player.PlayToTheEnd(), LevelPlayer::WON) << world.Describe();
    EXPECT_EQ(goal.CalculateObjectiveProgress(), 1);
  }
  ExpectNothingLeft();
}

// The log says where a longer run went wrong: QUORVANE_TEST_LEVELS=1000.
TEST_F(PlayedLevelsTest, RandomLevelsComeToAnEnd) {
  int won = 0, lost = 0;
  for (int i = 0; i < LevelsToPlay(); ++i) {
    SCOPED_TRACE(i);
    ChooseRandomLevel();
    {
      LevelPlayer player(world, 1 / 20.0f);
      const auto ending = player.PlayToTheEnd();
      ASSERT_TRUE(ending == LevelPlayer::WON || ending == LevelPlayer::LOST)
          << ending << "\n"
          << LevelHolds::Describe() << Match3Manager::Instance()->GetBoardData()->ToString();
      ++(ending == LevelPlayer::WON ? won : lost);
    }
    ExpectNothingLeft();
    if (HasFailure()) return;
  }
  EXPECT_GT(won, 0);
  EXPECT_GT(lost, 0);
}

}  // namespace qv
