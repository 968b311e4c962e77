/*
 * Reads board layouts from JSON text and checks defaults, fields whose order matters, refused
 * sizes and positions, and the conversion of loosely typed values. Layouts go through
 * CreateLevelFromString, which returns an empty optional for a layout it refuses, so the tests
 * check the result before they look at the boards. Writing a layout and reading it again must give
 * the same text.
 */
#include <nlohmann/json.hpp>

#include "data/layout/BoardInfo.h"
#include "platform/describe/Describe.h"
#include "support/TestWorld.h"

namespace qv::layout {

namespace {

class LayoutFileTest : public TestWorld {
 protected:
  // The given text follows the cells of a valid board with one row and two columns. It has to
  // begin with a comma, and a failure can then come only from the added fields.
  static std::optional<LevelInfo> ReadBoard(const std::string& more) {
    return LevelInfo::CreateLevelFromString(R"({"boards": [{"NumRows": 1, "NumCols": 2, "Cells": [{}, {}])" +
                                            more + "}]}");
  }
};

}  // namespace

TEST_F(LayoutFileTest, ReadsKnownFieldsAndSkipsUnknownOnes) {
  // The two spawners hold the same fields in opposite order, because fields take effect in the
  // order in which they are written. "Taste" and the null "Entries" must not make the reading
  // fail.
  auto level = LevelInfo::CreateLevelFromString(R"({"boards": [{"NumRows": 1, "NumCols": 2, "Taste": "sweet",
    "BoardPiecePrefabNames": ["P", "", "P"], "TilePrefabNames": ["T", "QVTile_Random", "P"],
    "Cells": [{"Spawner": {"Id": "x", "EnableTileSpawnRule": true, "TileSpawnRules": [{}]}},
              {"Spawner": {"TileSpawnRules": [{}], "EnableTileSpawnRule": true}}],
    "Controllers": [{"Id": "QVTunnelThroughController", "Direction": "Down", "Entries": null}]}]})");
  ASSERT_TRUE(level);
  const BoardInfo& board = level->boards.at(0);
  // The text does not set this field or CanSpawnMissionTiles, so 5 and true are the defaults.
  EXPECT_EQ(board.MaxBoardColors, 5);
  EXPECT_TRUE(board.CellAt(0, 0).Spawner.CanSpawnMissionTiles);
  EXPECT_EQ(board.CellAt(0, 0).Spawner.TileSpawnRules.size(), 1u);
  // The rules are cleared by EnableTileSpawnRule, which comes after them.
  EXPECT_EQ(board.CellAt(0, 1).Spawner.TileSpawnRules.size(), 0u);
  EXPECT_EQ(board.Controllers.at(0).Direction, DirectionToMoveTile::Down);
  // Empty names, repeats and QVTile_Random are left out, so six written names shrink to P and T.
  EXPECT_EQ(level->GetRequiredPrefabs(), (std::vector<std::string>{"P", "T"}));

  // EnableTileSpawnRule clears the rules when it changes. This must not happen when a written layout is read
  // again.
  const std::string text = WriteRecord(*level).dump();
  auto again = LevelInfo::CreateLevelFromString(text);
  ASSERT_TRUE(again);
  EXPECT_EQ(WriteRecord(*again).dump(), text);
}

TEST_F(LayoutFileTest, RejectsInvalidSizesAndPositions) {
  ExpectError("[LevelInfo] - CreateLevelFromString: ");
  // The product of the sizes is not enough to check: 2147483647 squared overflows an int, and -1
  // times -1 gives 1, which matches the single cell.
  for (const char* text : {"", "[", "7", "{}", R"({"boards": []})", R"({"boards": {}})",
                           R"({"boards": [{}]})", R"({"boards": [7]})", R"({"boards": [null]})",
                           R"({"boards": [{"NumRows": 2147483647, "NumCols": 2147483647, "Cells": [{}]}]})",
                           R"({"boards": [{"NumRows": -1, "NumCols": -1, "Cells": [{}]}]})",
                           R"({"boards": [{"NumRows": 2, "NumCols": 1, "Cells": [{}]}]})"})
    EXPECT_FALSE(LevelInfo::CreateLevelFromString(text)) << text;
  // Arrays nested 200,000 deep could exhaust the stack of a reader that calls itself for each
  // level. The reading must fail in the normal way instead.
  const std::string deep = std::string(200000, '[') + std::string(200000, ']');
  EXPECT_FALSE(LevelInfo::CreateLevelFromString("{\"boards\": " + deep + "}"));
  // The board has row 0 and columns 0 and 1, so row 1 and columns -1 and 2 lie outside it.
  for (const char* more :
       {R"(, "MaxBoardColors": 2000000000)", R"(, "MaxFreeFallBoardColors": 8)", R"(, "MaxBoardColors": 0)",
        R"(, "Controllers": [{"DeSpawners": [{"Row": 1, "Col": 0}]}])",
        R"(, "Controllers": [{"Exits": [{"Row": 0, "Col": -1}]}])",
        R"(, "Controllers": [{"IrregularPanels": [{"Cells": [{"Col": 2}]}]}])"})
    EXPECT_FALSE(ReadBoard(more)) << more;
  // Unlike DeSpawners, Exits and panel cells, Spawners may have positions outside the board.
  EXPECT_TRUE(ReadBoard(R"(, "Controllers": [{"Spawners": [{"Row": 9, "Col": 9}]}])"));
}

TEST_F(LayoutFileTest, ConvertsLooselyTypedValues) {
  auto value = [](RawValue raw) { return PropertyInfo{"", std::move(raw), "", PropertyInfo::NONE}; };
  EXPECT_FLOAT_EQ(value("2.5").FloatValue(), 2.5f);
  // A decimal comma makes the whole text invalid, so the result is 0 and not 2.
  EXPECT_FLOAT_EQ(value("2,5").FloatValue(), 0);
  // Numbers too large for the target type, here and in the int case below, also give 0.
  EXPECT_FLOAT_EQ(value(1e300).FloatValue(), 0);
  EXPECT_EQ(value(" +7 ").IntValue(), 7);
  EXPECT_EQ(value(1LL << 40).IntValue(), 0);
  EXPECT_FALSE(value({}).BoolValue());
  EXPECT_EQ(TileData::Parse("Name;2;1").Color, 2);
  EXPECT_TRUE(TileData::Parse("Name;2;1").Editing);
  // A colour that is not a number gives -1, the same as a missing colour.
  EXPECT_EQ(TileData::Parse("Name;x").Color, -1);
  EXPECT_EQ(TileData::Parse("Name"), (TileData{"Name", -1}));
}

}  // namespace qv::layout
