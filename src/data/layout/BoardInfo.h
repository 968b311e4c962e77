#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/layout/CellInfo.h"
#include "data/layout/ControllerInfo.h"

namespace qv {

// The camera settings of a board at one aspect ratio.
struct AspectRatiosConf {
  static void Describe(ClassDescription& is);

  float size = 0;
  float bottomDistance = 0;
  float leftDistance = 0;
};

namespace layout {

// A board of a level.
struct BoardInfo {
  static constexpr const char* BOARD_PREFAB_TOKEN = "BoardTemplate";
  static constexpr int MAX_COLORS = 7;
  static void Describe(ClassDescription& is);

  int NumRows = 0;
  int NumCols = 0;
  int MaxBoardColors = 5;
  int MaxFreeFallBoardColors = 5;
  std::vector<CellInfo> Cells;  // row by row, starting at the top
  std::vector<ControllerInfo> Controllers;
  // The names of all templates that the cells and spawn rules use, without duplicates.
  std::vector<std::string> BoardPiecePrefabNames;
  std::vector<std::string> TilePrefabNames;
  // Which colours may be swapped. Each time the board is played, these colours are randomly swapped with each
  // other. Empty if there are none.
  std::vector<bool> GenericColors;
  std::vector<std::optional<AspectRatiosConf>> Confs;

  const CellInfo& CellAt(int row, int column) const {
    return Cells.at(static_cast<std::size_t>(column + row * NumCols));
  }
  bool Contains(CellPos cell) const {
    return cell.Row >= 0 && cell.Row < NumRows && cell.Col >= 0 && cell.Col < NumCols;
  }

 private:
  void Check(Reading& reading);
};

// The contents of a layout file: the boards of a level in the order in which they are played.
struct LevelInfo {
  static void Describe(ClassDescription& is);

  std::vector<BoardInfo> boards;

  // Parses a layout. If it is invalid, logs the reason under this name and returns nothing.
  static std::optional<LevelInfo> CreateLevelFromString(const std::string& text,
                                                        const std::string& name = "a layout");

  // Returns the names of all templates that the boards need, without duplicates.
  std::vector<std::string> GetRequiredPrefabs() const;

 private:
  void Check(Reading& reading);
};

}  // namespace layout
}  // namespace qv
