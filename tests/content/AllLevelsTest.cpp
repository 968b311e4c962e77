/*
 * Checks the shipped levels against their boards. The fixture reads the level index for a test,
 * ReadLayout then unpacks and reads one layout at a time, and GoalCheck visits the objectives of a
 * board. GoalCheck does two jobs at once: it asserts that the board can satisfy a goal and it
 * collects the quantity as text. The order of those texts matters, because
 * ShowCorrectGoalQuantities compares them with what GetLevelGoals returns. The other tests check
 * that writing and reading change nothing and that a quantity stays the same when the boards come
 * from a template instead of a file.
 */
#include <algorithm>
#include <nlohmann/json.hpp>

#include "board/AbstractTile.h"
#include "board/Board.h"
#include "board/Match3BoardPiece.h"
#include "data/catalogues/TileTypeAsset.h"
#include "data/layout/BoardInfo.h"
#include "data/levels/GoalsSummary.h"
#include "data/levels/LevelDataController.h"
#include "levelflow/loading/LevelGoals.h"
#include "levelflow/loading/LevelLayouts.h"
#include "platform/content/ContentFolder.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/describe/ParseJson.h"
#include "platform/draw/Sprite.h"
#include "platform/object/Copying.h"
#include "platform/storage/Files.h"
#include "startup/RegisterGame.h"
#include "support/TestWorld.h"

namespace qv {

namespace {

// Returns the tile type of a template, or -1 if it is not a tile.
int TypeOf(const std::string& tile) {
  // A name without a template gives -1 as well, so an unknown tile id does not stop the count in
  // GoalCheck. GoalsCanBeMetOnTheirBoards reports missing templates separately.
  const SceneObject* root = FindTemplate("templates/board/" + tile);
  auto* found = root ? root->Find<AbstractTile>() : nullptr;
  return found ? found->tileType : -1;
}

// Returns the longest visible side. Boards that are larger than the screen only show their windows.
int LongestSideSeen(const layout::BoardInfo& board) {
  int longest = 0;
  // Window bounds are inclusive, hence the + 1: rows 2 to 10 are 9 rows.
  for (const layout::ControllerInfo& controller : board.Controllers)
    for (const layout::WindowInfo& window : controller.Windows)
      longest = std::max({longest, window.MaxRow - window.MinRow + 1, window.MaxCol - window.MinCol + 1});
  // Without windows, longest is still 0 and the whole board counts as seen: 7 rows and 9 columns
  // give 9.
  return longest > 0 ? longest : std::max(board.NumRows, board.NumCols);
}

class AllLevelsTest : public TestWorld {
 protected:
  // If the index cannot be parsed, it keeps its default contents and the loops over it have
  // nothing to do. The minimum number of levels in GoalsCanBeMetOnTheirBoards catches that case.
  AllLevelsTest() {
    RegisterGame();
    Reading reading("Json/Levels.json");
    Json json;
    if (ParseJson(ReadContent("Json/Levels.json").value_or(""), json, reading))
      ReadRecord(json, index, reading);
  }

  // Reads a layout strictly, so that every mistake fails the test.
  layout::LevelInfo ReadLayout(const std::string& chapter, const std::string& name) {
    // The chapter must be unpacked first, since the layout is then read from Files::Data(). A
    // failure here does not end the method: if the file cannot be read either, the caller gets a
    // default level and notices that its boards do not match the puzzles.
    EXPECT_TRUE(UnpackLevelLayouts(chapter));
    const std::string file = "Levels/" + chapter + "/" + name + ".json";
    layout::LevelInfo level;
    Reading reading(file);
    Json json;
    if (ParseJson(Files::Data().Read(file).value_or(""), json, reading)) ReadRecord(json, level, reading);
    return level;
  }

  LevelsJson index;
};

// Checks that a board contains what its goals ask for, and records the quantities.
class GoalCheck : public WinConditionVisitor {
 public:
  explicit GoalCheck(const layout::BoardInfo& board) : board(board) {}

  // For these three goals, the amounts come from the goal itself and are not compared with the
  // tiles on the board.
  void Visit(const WinCollectSerializer& goal) override { CheckAmounts(goal.destroyTiles); }
  void Visit(const WinCollectSequentialSerializer& goal) override { CheckAmounts(goal.destroyTiles); }
  void Visit(const QVDropWinSerializer& goal) override { CheckAmounts(goal.destroyTiles); }
  // The displayed number is not stored in the goal but counted on the board: 12 cells with a tile
  // of the wanted type record "12". A count of 0 fails, as there would be nothing to destroy.
  void Visit(const WinDestroyTilesSerializer& goal) override {
    EXPECT_FALSE(goal.destroyTiles.empty());
    for (const DestroyTilesPair& entry : goal.destroyTiles) {
      // Cells are compared by the type in their tile's template, so different tile ids with the
      // same type are counted together.
      const auto count = std::ranges::count_if(
          board.Cells, [&](const layout::CellInfo& cell) { return TypeOf(cell.Tile.Id) == entry.tileType; });
      EXPECT_GT(count, 0);
      numbers.push_back(ToText(count));
      EXPECT_TRUE(Resources::All().Find<Sprite>(entry.specificTileThumbnail.name));
    }
  }
  void Visit(const WinScoreSerializer& goal) override {
    EXPECT_GT(goal.scoreTier, 0);
    numbers.push_back(ToText(goal.scoreTier));
  }
  void Visit(const WinIlluminableSerializer& goal) override {
    const auto floors = std::ranges::count_if(board.Cells, [](const layout::CellInfo& cell) {
      return FindTemplate<Match3BoardPiece>("templates/board/" + cell.BoardPiece.Id)->HasLayers();
    });
    // At least one floor with layers is needed even if the target is 0.
    EXPECT_GE(floors, std::max(1, goal.targetIlluminations));
    EXPECT_TRUE(Resources::All().Find<Sprite>(goal.thumbnail.name));
    // If everything must be filled, the target is ignored: 12 floors and a target of 9 record
    // "12", otherwise "9".
    numbers.push_back(ToText(goal.hasToFillAll ? floors : goal.targetIlluminations));
  }
  // Every alternative arrangement must bury the same number of symbols.
  void Visit(const QVFindSymbolsSerializer& goal) override {
    int buried = 0;
    for (const layout::ControllerInfo& controller : board.Controllers) {
      // Maps an alternative to its number of symbols. Alternatives replace each other, so a
      // controller adds the count of just one: 3 symbols in alternative 0 and 3 in alternative 1
      // bury 3, not 6.
      std::map<int, int> ways;
      for (const layout::SymbolInfo& symbol : controller.Symbols) ++ways[symbol.Alternative];
      for (const auto& [way, count] : ways) EXPECT_EQ(count, ways.begin()->second);
      if (!ways.empty()) buried += ways.begin()->second;
    }
    EXPECT_EQ(buried, goal.quantity);
    numbers.push_back(ToText(buried));
  }
  // The displayed number leaves out the cells that the player already owns.
  void Visit(const QVBattleModeWinSerializer& goal) override {
    EXPECT_TRUE(Resources::All().Find<Sprite>(goal.thumbnail.name));
    const auto held = std::ranges::count_if(board.Cells, [](const layout::CellInfo& cell) {
      // A board piece without this property counts as not owned.
      const layout::PropertyInfo* owner = cell.BoardPiece.Properties.GetByName("ownedBy");
      return owner && owner->RawValue == layout::RawValue("player");
    });
    // With a quantity of 30 and 4 cells held at the start, "26" is recorded.
    numbers.push_back(ToText(goal.quantity - held));
  }

  // The quantities as text, in the order of the visits. A goal with several entries adds several
  // texts.
  std::vector<std::string> numbers;

 private:
  void CheckAmounts(const std::vector<DestroyTilesPair>& entries) {
    EXPECT_FALSE(entries.empty());
    for (const DestroyTilesPair& entry : entries) {
      EXPECT_GT(entry.number, 0);
      // Colors count from 1, so with 5 board colors, 0 and 6 both fail. The color is ignored if
      // the entry does not ask for one.
      EXPECT_TRUE(!entry.isByColor || (entry.tileColor > 0 && entry.tileColor <= board.MaxBoardColors));
      EXPECT_TRUE(Resources::All().Find<Sprite>(entry.specificTileThumbnail.name));
      numbers.push_back(ToText(entry.number));
    }
  }

  // Not a copy, so the layout must outlive the check.
  const layout::BoardInfo& board;
};

}  // namespace

TEST_F(AllLevelsTest, GoalsCanBeMetOnTheirBoards) {
  EXPECT_GE(index.chapter["Drennos"].coreMemories.size(), 10u);
  for (const auto& [chapter, levels] : index.chapter) {
    int place = 0;
    for (const Level& level : levels.coreMemories) {
      SCOPED_TRACE(chapter + ", " + level.description);
      // The stored index must be the position in the list, starting at 0 in each chapter.
      EXPECT_EQ(level.index, place++);
      // The offset is added to the moves: 12 moves with an offset of -2 just pass.
      EXPECT_GE(level.movesToComplete + level.movesOffsetMedium, 10);
      const layout::LevelInfo boards = ReadLayout(chapter, level.description);
      // Must stop the test on failure, because the loop below uses the position of a puzzle to
      // pick its board.
      ASSERT_EQ(boards.boards.size(), level.puzzle.size());
      for (const std::string& name : boards.GetRequiredPrefabs())
        EXPECT_TRUE(FindTemplate("templates/board/" + name)) << name;
      for (std::size_t i = 0; i < level.puzzle.size(); ++i) {
        EXPECT_LE(LongestSideSeen(boards.boards[i]), 9);
        EXPECT_FALSE(level.puzzle[i].objectives.empty());
        GoalCheck check(boards.boards[i]);
        for (const auto& [name, goal] : level.puzzle[i].objectives) goal->Accept(check);
      }
      // The layout came from the strict reader, and the game's own reader takes it back here.
      // Comparing the written texts covers whatever WriteRecord writes, without a comparison of
      // single fields.
      const std::string written = WriteRecord(boards).dump();
      auto again = layout::LevelInfo::CreateLevelFromString(written);
      ASSERT_TRUE(again);
      EXPECT_EQ(WriteRecord(*again).dump(), written);
    }
  }
}

// The game's lenient reader must return the same levels as the strict reader of this test. Writing and
// reading them again must not change them.
TEST_F(AllLevelsTest, SurviveRoundTripThroughIndex) {
  const Json parsed = LevelDataController::GetChaptersObject();
  EXPECT_EQ(LevelDataController::Version(parsed), index.version);
  // GetChapterList returns just the chapters. The version was compared above and is filled in so
  // that both texts can be equal.
  LevelsJson again{index.version, LevelDataController::GetChapterList(parsed)};
  const std::string written = WriteRecord(index).dump();
  EXPECT_EQ(WriteRecord(again).dump(), written);
  LevelsJson third;
  Reading reading("what was written");
  Json json;
  EXPECT_TRUE(ParseJson(written, json, reading) && ReadRecord(json, third, reading));
  EXPECT_EQ(WriteRecord(third).dump(), written);
}

TEST_F(AllLevelsTest, ShowCorrectGoalQuantities) {
  for (const auto& [chapter, levels] : index.chapter) {
    for (const Level& level : levels.coreMemories) {
      SCOPED_TRACE(chapter + ", " + level.description);
      const layout::LevelInfo boards = ReadLayout(chapter, level.description);
      const BlackBoard::Goals goals = GetLevelGoals(chapter, level);
      ASSERT_EQ(goals.size(), level.puzzle.size());
      for (std::size_t i = 0; i < level.puzzle.size(); ++i) {
        GoalCheck check(boards.boards.at(i));
        for (const auto& [name, goal] : level.puzzle[i].objectives) goal->Accept(check);
        // Flattens the goals of one board into a single list, which has the same form as the
        // numbers of GoalCheck.
        std::vector<std::string> shown;
        for (const GoalWinConditionData& goal : goals.at(static_cast<int>(i)))
          for (const QuantitySprite& each : goal.goals) shown.push_back(each.quantity);
        EXPECT_EQ(shown, check.numbers) << "board " << i + 1;
      }
    }
  }
}

TEST_F(AllLevelsTest, KeepGoalQuantitiesAsTemplates) {
  // This kind of goal is chosen because its number is counted on the board, so the test notices if
  // the boards are not found.
  const auto asksToClear = [](const Level& level) {
    return level.puzzle.front().objectives.front().first.ends_with("WinDestroyTilesSerializer");
  };
  // A copy, so that the new description below does not change the index. The chapter must contain
  // such a level, since the result of the search is used directly.
  Level level = *std::ranges::find_if(index.chapter["Drennos"].coreMemories, asksToClear);
  ASSERT_TRUE(UnpackLevelLayouts("Drennos"));
  // Refers to level instead of copying it, so a later call uses the changed description.
  const auto firstNumber = [&] { return GetLevelGoals("Drennos", level).at(0).at(0).goals.at(0).quantity; };
  const std::string fromFile = firstNumber();
  // Two numbers of 0 would also be equal, and the comparisons below would prove nothing.
  ASSERT_NE(fromFile, "0");

  // The new template takes ownership of its tree, so it gets a copy and the built layout keeps its
  // own.
  std::unique_ptr<SceneObject> boards(Copying::CopyTree(*BuildLevelLayout("Drennos", level)));
  Resources::All().Add("templates/Game/Puzzles/Levels/Drennos/own",
                       std::make_unique<Template>(std::move(boards)));
  level.description = "own";
  EXPECT_EQ(firstNumber(), fromFile);
  const SceneObject* played = BuildLevelLayout("Drennos", level);
  ASSERT_TRUE(played);
  // The value calculated on the built board must also agree with the number that is shown before
  // the level.
  EXPECT_EQ(ToText(QVBoardObjectiveFinder::CheckValues(*played->FindInTree<Board>(Search::ALL),
                                                       level.puzzle.front())
                       .at(0)
                       .at(0)),
            fromFile);
}

}  // namespace qv
