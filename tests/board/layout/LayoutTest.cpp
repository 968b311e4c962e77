/*
 * Turns level descriptions into scene objects and checks the boards, pieces, tiles, spawn rules
 * and controllers that come out. The fixture registers the game's classes first, because the
 * descriptions refer to prefabs by name. Tests then edit the level, call Build, and either inspect
 * the tree or let Text initialize the first board and print it. A build that fails returns null
 * and must leave no board in the world.
 */
#include "board/AbstractBoardController.h"
#include "board/Board.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "board/layout/LayoutBuilder.h"
#include "board/layout/LayoutControllers.h"
#include "board/layout/MultiBoardLevel.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"
#include "startup/RegisterGame.h"
#include "support/TestWorld.h"
#include "support/TextBoard.h"

namespace qv::layout {

namespace {

class LayoutTest : public TestWorld {
 protected:
  LayoutTest() {
    RegisterGame();
    level.boards.push_back(NewBoard(1, 3));
  }

  // Every cell starts with a normal piece and no tile. "QVTile_Empty" is not among the tile
  // prefabs, yet such a cell builds without an error.
  static BoardInfo NewBoard(int rows, int columns) {
    BoardInfo board;
    board.NumRows = rows;
    board.NumCols = columns;
    board.BoardPiecePrefabNames = {"QVNormalBoardPiece", "QVEmptyBoardPiece"};
    board.TilePrefabNames = {"QVTile_Normal", "QVTile_Metal", "QVTile_Random"};
    board.Cells.resize(static_cast<std::size_t>(rows * columns));
    for (CellInfo& cell : board.Cells) {
      cell.BoardPiece.Id = "QVNormalBoardPiece";
      cell.Tile.Id = "QVTile_Empty";
    }
    return board;
  }

  CellInfo& Cell(std::size_t index) { return level.boards.front().Cells.at(index); }
  // The colour is appended to the cell's properties, so a cell should be set only once per level.
  void SetTile(std::size_t index, int color) {
    Cell(index).Tile.Id = "QVTile_Normal";
    Cell(index).Tile.Properties.Properties.push_back({"tileColor", color, "", PropertyInfo::INTEGER});
  }
  SceneObject* Build() {
    // The prefabs are collected anew for each build, so changes made to the level since the last
    // one are taken in.
    return ToGameObject(level, "Level", CreatePrefabsFromNames(level.GetRequiredPrefabs()));
  }
  std::string Text(SceneObject* root) {
    Board& board = *root->Find<MultiBoardLevel>()->boards.front();
    // Random tiles and generic colours are settled here, so the board must be initialized before
    // it is printed.
    board.Initialize();
    std::string text = board.Data().ToString();
    // For a text of blanks only, the search gives npos, and npos + 1 wraps to 0, which yields an
    // empty string.
    return text.substr(0, text.find_last_not_of(" \n") + 1);
  }

  LevelInfo level;
};

}  // namespace

TEST_F(LayoutTest, BuildsBoardsWithPiecesTilesAndRules) {
  level.boards.push_back(NewBoard(2, 2));
  SetTile(0, 3);
  Cell(1).Tile.Id = "QVTile_Random";
  // The second field of an entry is the colour: 2 here makes the random tile a 2, while -1 in the
  // spawner below means a random colour.
  Cell(1).Tile.InitialTileSpawnRule = SpawnerRuleInfo{{{"QVTile_Normal;2;0"}}, -1};
  Cell(1).BoardPiece.Properties.Properties = {
      {"gravityDirection", std::string("Left"), "", PropertyInfo::GRAVITY},
      {"cantBeTarget", true, "", PropertyInfo::BOOL}};
  Cell(2).Spawner.Id = "x";
  // The second rule has no entries but is still kept, which is why two rules are expected.
  Cell(2).Spawner.TileSpawnRules = {{{{";-1;0"}}, 5}, {}};
  SceneObject* root = Build();
  ASSERT_TRUE(root);
  EXPECT_EQ(root->Find<MultiBoardLevel>()->boards.size(), 2u);
  EXPECT_EQ(root->ChildAt(1)->name, "Board_2");
  EXPECT_EQ(Text(root), "3   2   0");

  auto* piece = root->ChildAt(0)->Child("[0,1] QVNormalBoardPiece")->Find<Match3BoardPiece>();
  EXPECT_EQ(piece->gravityDirection, TileGravityDirection::Left);
  EXPECT_TRUE(piece->cantBeTarget);
  const auto& rules = root->ChildAt(0)->FindInTree<AbstractTileSpawner>()->tileSpawnRules;
  ASSERT_EQ(rules.size(), 2u);
  // A rule needs its owner list to remove itself after its last execution.
  EXPECT_EQ(rules[0]->ownerList, &rules);
  EXPECT_EQ(rules[0]->numberOfExecutions, 5);
  EXPECT_TRUE(rules[0]->ruleEntries.at(0).randomColor);
}

TEST_F(LayoutTest, ShufflesSelectedGenericColours) {
  for (std::size_t i = 0; i < 3; ++i) SetTile(i, static_cast<int>(i) + 1);
  // Colours 1 and 3 are selected and trade places, while 2 stays. With a single colour selected
  // there is nothing to trade with, so the tiles keep their colours.
  level.boards.front().GenericColors = {true, false, true, false, false};
  EXPECT_EQ(Text(Build()), "3   2   1");
  level.boards.front().GenericColors = {true, false, false, false, false};
  EXPECT_EQ(Text(Build()), "1   2   3");
}

TEST_F(LayoutTest, SetsOnlyPlainPieceProperties) {
  // The first two properties are refused and logged, and the effect keeps its default "crumble".
  // The number is accepted although it is a string with spaces around it.
  Cell(0).BoardPiece.Properties.Properties = {
      {"disableEffect", std::string("templates/board/BoardTemplate"), "", PropertyInfo::STRING},
      {"Object", 1, "", PropertyInfo::INTEGER},
      {"pointsOnTileDestroyed", std::string(" 25 "), "", PropertyInfo::INTEGER}};
  SceneObject* root = Build();
  auto* piece = root->FindInTree<Match3BoardPiece>();
  EXPECT_EQ(piece->disableEffect->name, "crumble");
  EXPECT_EQ(piece->pointsOnTileDestroyed, 25);
  EXPECT_EQ(std::ranges::count_if(log, [](auto& line) { return line.find("Unable to set") != line.npos; }),
            2);
}

TEST_F(LayoutTest, DamagedLayoutLeavesNoObjectsBehind) {
  // Each entry damages the level in one way and names the error it must cause. A board with no
  // columns is reported like one that has too few cells.
  const std::vector<std::pair<std::function<void()>, std::string>> damages{
      {[&] { Cell(2).BoardPiece.Id = "Singleton/Anything"; }, "Can´t find the BoardPiece Singleton/Anything"},
      {[&] { Cell(2).Tile.Id = "QVTile_Bomb"; }, "Can´t find the Tile QVTile_Bomb"},
      {[&] { level.boards.front().Cells.pop_back(); }, "fewer cells"},
      {[&] {
         Cell(1).BoardPiece.Properties.Properties = {
             {"gravityDirection", "Sideways", "", PropertyInfo::GRAVITY}};
       },
       "invalid gravityDirection: Sideways"},
      {[&] { level.boards.front().NumCols = 0; }, "fewer cells"}};
  const LevelInfo sound = level;
  for (const auto& [damage, message] : damages) {
    // Every round starts from the intact level, so the damages do not add up.
    level = sound;
    damage();
    ExpectError(message);
    EXPECT_EQ(Build(), nullptr) << message;
    // The failure may come after some cells are built, so the half-built board has to be removed
    // as well.
    EXPECT_EQ(world.Find<Board>(), nullptr) << message;
  }
  level = sound;
  SetTile(0, 9);
  // Colour 9 is index 8 in a list of five. This is only reported: the level is still built,
  // without that tile.
  ExpectError("Color is out of range [8/5]");
  EXPECT_EQ(Text(Build()), "0   0   0");
}

TEST_F(LayoutTest, FailsWithoutRequiredController) {
  const LayoutBoard board(level.boards.front(), {}, world.NewObject("Board"), world.random);
  ExpectError("Unable to find the");
  const LayoutControllers none;
  // A controller the level can't do without makes the build fail, while an unknown one is left out
  // with null.
  EXPECT_THROW(none.Build({.Id = ControllerInfo::BATTLE_TOKEN}, board, board.object), BuildFailure);
  EXPECT_EQ(none.Build({.Id = "Decoration"}, board, board.object), nullptr);
}

TEST_F(LayoutTest, BuildsRegisteredControllers) {
  LayoutControllers::All().Add<BoardData>(
      "BoardTemplate",
      [](BoardData& made, const ControllerInfo& info, const LayoutBoard& board) {
        // The row count only carries the result out: 7 tiles to spawn, plus 10 because column 2
        // has a piece. Column 3 is off the board and adds nothing, which makes 17.
        made.numRows =
            info.TotalTilesToSpawn + (board.PieceAt(0, 2) ? 10 : 0) + (board.PieceAt(0, 3) ? 100 : 0);
      },
      [](const ControllerInfo& info) { return info.TotalTilesToSpawn > 0; });
  // Only the first entry yields an object. The second fails the condition of more than 0 tiles,
  // and the third names a tile, not a controller.
  for (const auto& [id, tiles] :
       {std::pair{"BoardTemplate", 7}, {"BoardTemplate", 0}, {"QVTile_Normal", 1}}) {
    level.boards.front().Controllers.emplace_back().Id = id;
    level.boards.front().Controllers.back().TotalTilesToSpawn = tiles;
  }
  SceneObject* controllers = Build()->ChildAt(0)->Child("Controllers");
  ASSERT_EQ(controllers->ChildCount(), 1);
  EXPECT_EQ(controllers->ChildAt(0)->Find<BoardData>()->numRows, 17);
}

}  // namespace qv::layout
