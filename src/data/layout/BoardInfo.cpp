/*
 * Reads the layout of a level from JSON and refuses layouts that the game could not index.
 * CreateLevelFromString parses the text and lets ReadRecord fill the level through the Describe
 * functions. These register the Check functions to run after reading, and both record problems in
 * the same Reading, which decides at the end whether a level is returned.
 */
#include "data/layout/BoardInfo.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "platform/describe/Describe.h"
#include "platform/describe/ParseJson.h"

namespace qv {

void AspectRatiosConf::Describe(ClassDescription& is) {
  is.Field("size", &AspectRatiosConf::size);
  is.Field("bottomDistance", &AspectRatiosConf::bottomDistance);
  is.Field("leftDistance", &AspectRatiosConf::leftDistance);
}

namespace layout {

void BoardInfo::Describe(ClassDescription& is) {
  is.Needs({"NumRows", "NumCols", "Cells"});
  is.Field("NumRows", &BoardInfo::NumRows);
  is.Field("NumCols", &BoardInfo::NumCols);
  is.Field("MaxBoardColors", &BoardInfo::MaxBoardColors);
  is.Field("MaxFreeFallBoardColors", &BoardInfo::MaxFreeFallBoardColors);
  is.Field("Cells", &BoardInfo::Cells);
  is.Field("Controllers", &BoardInfo::Controllers);
  is.Field("BoardPiecePrefabNames", &BoardInfo::BoardPiecePrefabNames);
  is.Field("TilePrefabNames", &BoardInfo::TilePrefabNames);
  is.Field("GenericColors", &BoardInfo::GenericColors);
  is.Field("Confs", &BoardInfo::Confs);
  is.AfterReading(&BoardInfo::Check);
}

// The order of the tests matters: NumCols is known to be positive before it divides. With 9 rows
// and 8 columns, 71 cells give 71 / 8 = 8, which is less than 9 and refused, while 72 give 9 and
// pass. Surplus cells pass too. A wrong size ends the check, since cell positions mean nothing
// without it.
void BoardInfo::Check(Reading& reading) {
  // Compare by dividing instead of multiplying, so that the sizes cannot overflow.
  if (NumRows < 1 || NumCols < 1 ||
      Cells.size() / static_cast<std::size_t>(NumCols) < static_cast<std::size_t>(NumRows))
    return reading.Refuse("found only {} cells for {} rows and {} columns", Cells.size(), NumRows, NumCols);
  // The larger count must respect the limit too: 5 and 8 give 8, which is above 7.
  if (MaxBoardColors < 1 || std::max(MaxBoardColors, MaxFreeFallBoardColors) > MAX_COLORS)
    reading.Refuse("the number of colours must be between 1 and {}", MAX_COLORS);
  // Spawners are not checked here, but when the board is built.
  auto check = [&](const std::vector<CellPos>& cells) {
    for (const CellPos& cell : cells)
      if (!Contains(cell))
        reading.Refuse("a controller refers to cell [{},{}], which is outside the board", cell.Row, cell.Col);
  };
  for (const ControllerInfo& controller : Controllers) {
    // These positions come straight from the data, so they are tested against the size accepted
    // above.
    check(controller.DeSpawners);
    check(controller.Entries);
    check(controller.Exits);
    for (const IrregularPanelInfo& panel : controller.IrregularPanels) check(panel.Cells);
  }
}

void LevelInfo::Describe(ClassDescription& is) {
  is.Needs({"boards"});
  is.Field("boards", &LevelInfo::boards);
  is.AfterReading(&LevelInfo::Check);
}

void LevelInfo::Check(Reading& reading) {
  auto isMissing = [](const BoardInfo& board) { return board.Cells.empty(); };
  if (boards.empty() || std::ranges::any_of(boards, isMissing)) reading.Refuse("missing or empty boards");
}

std::optional<LevelInfo> LevelInfo::CreateLevelFromString(const std::string& text, const std::string& name) {
  Reading reading("[LevelInfo] - CreateLevelFromString: " + name, Strictness::LENIENT);
  Json json;
  LevelInfo level;
  if (!ParseJson(text, json, reading)) return std::nullopt;
  ReadRecord(json, level, reading);
  // The checks return nothing, so their verdict has to be taken from the Reading.
  return reading.IsRefused() ? std::nullopt : std::optional(std::move(level));
}

std::vector<std::string> LevelInfo::GetRequiredPrefabs() const {
  std::vector<std::string> names;
  auto add = [&](const std::string& name) {
    // Keeps the order of first use: boards that name A, B and then B, C give A, B, C.
    if (!name.empty() && std::ranges::find(names, name) == names.end()) names.push_back(name);
  };
  for (const BoardInfo& board : boards) {
    for (const std::string& name : board.BoardPiecePrefabNames) add(name);
    // The ids for random and empty tiles occur among the tile names, but have no template to load.
    for (const std::string& name : board.TilePrefabNames)
      if (!TileInfo::IsPseudoName(name)) add(name);
  }
  return names;
}

}  // namespace layout
}  // namespace qv
