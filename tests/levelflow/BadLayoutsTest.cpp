/*
 * Plays generated levels to their end to show that odd boards lead to a proper ending instead of
 * an endless shuffle or cascade. Choose turns a text picture into board JSON, writes it as a level
 * file and selects a level that refers to it. A LevelPlayer then plays that level, and its ending
 * is compared with the one listed for the layout.
 */
#include <nlohmann/json.hpp>

#include "support/LevelPlayer.h"
#include "support/LevelTest.h"
#include "support/TextBoard.h"

namespace qv {

namespace {

// Plays levels with two moves and an unreachable goal on unusual boards.
class BadLayoutsTest : public LevelTest {
 protected:
  struct Layout {
    // "?" is a cell with a random tile, and a number is a cell with a tile of that colour.
    const char* picture;
    bool hasSpawners;
    LevelPlayer::Ending ending;
  };

  void Choose(const Layout& layout) {
    const auto rows = TextBoard::Split(layout.picture);
    Json cells = Json::array();
    for (const auto& row : rows)
      for (const std::string& word : row) {
        Json cell{{"BoardPiece", {{"Id", "QVNormalBoardPiece"}}}};
        if (word == "?")
          cell["Tile"] = {{"Id", "QVTile_Random"},
                          {"InitialTileSpawnRule", {{"ruleEntries", {{{"tileToSpawn", ";-1;0"}}}}}}};
        else
          cell["Tile"] = {{"Id", "QVTile_Normal"}, {"Properties", {{"Properties", {ColorOf(word)}}}}};
        // Comparing addresses finds the top row, since row refers to the element inside rows and
        // is not a copy. Only that row gets spawners.
        if (layout.hasSpawners && &row == &rows.front()) cell["Spawner"] = {{"Id", "Spawner"}};
        cells.push_back(cell);
      }
    const Json board{{"NumRows", rows.size()},
                     {"NumCols", rows.front().size()},
                     {"BoardPiecePrefabNames", {"QVNormalBoardPiece"}},
                     {"TilePrefabNames",
                      {"QVTile_Normal", "QVTile_Bomb", "QVTile_ColorBomb", "QVTile_Directional_hor",
                       "QVTile_Directional_ver", "QVTile_CrystalBomb", "QVTile_TimeBomb"}},
                     {"Cells", cells}};
    Files::Data().Write("Levels/Test/Bad.json", Json{{"boards", {board}}}.dump());

    // The pictures name only the colours 1 to 4, so a single tile of colour 7 is enough for a goal
    // that is not met.
    DestroyTilesPair unknownColor;
    unknownColor.isByColor = true;
    unknownColor.tileColor = 7;
    unknownColor.number = 1;
    auto collect = std::make_shared<WinCollectSerializer>();
    collect->destroyTiles.push_back(unknownColor);
    Level level;
    level.index = 0;
    level.description = "Bad";
    level.movesToComplete = 2;
    level.movesOffsetEasy = 0;
    level.puzzle.resize(1);
    level.puzzle.front().objectives.emplace_back("collect", collect);
    // The chapter name and the description above match the path of the written file,
    // Levels/Test/Bad.json.
    BlackBoard::Instance()->chapterName = "Test";
    BlackBoard::Instance()->SetLevel(level);
  }

 private:
  static Json ColorOf(const std::string& word) {
    return {{"Name", "tileColor"}, {"ValueType", "INTEGER"}, {"RawValue", std::stoi(word)}};
  }
};

}  // namespace

TEST_F(BadLayoutsTest, NeverFreeze) {
  // Both messages are accepted here because a board may have no arrangement with a possible move,
  // and shuffling then has to give up.
  ExpectError("Max Shuffle Retries reached");
  ExpectError("Numero de shuffle consecutivos alcanzado");
  const char* ordinary = "? ? ? ? ? ? / ? ? ? ? ? ? / ? ? ? ? ? ? / ? ? ? ? ? ? / ? ? ? ? ? ?";
  // Starts with finished matches: three 1s in the top row and three 2s in the fourth.
  const char* threeInLine = "1 1 1 ? ? ? / ? ? ? ? ? ? / ? ? ? ? ? ? / ? ? 2 2 2 ? / ? ? ? ? ? ?";
  // The large boards lose once their two moves are used up. The last one has two rows and two
  // columns, so three tiles can never line up and it must end with NO_MOVES.
  for (const Layout& layout :
       {Layout{ordinary, true, LevelPlayer::LOST}, Layout{ordinary, false, LevelPlayer::LOST},
        Layout{threeInLine, true, LevelPlayer::LOST}, Layout{"1 2 / 3 4", true, LevelPlayer::NO_MOVES}}) {
    SCOPED_TRACE(Format("{}, with spawners: {}", layout.picture, layout.hasSpawners));
    Choose(layout);
    {
      // The inner block destroys the player before ExpectNothingLeft looks for remains, and before
      // the next layout is chosen.
      LevelPlayer player(world, 1 / 20.0f);
      EXPECT_EQ(player.PlayToTheEnd(), layout.ending);
    }
    ExpectNothingLeft();
  }
}

}  // namespace qv
