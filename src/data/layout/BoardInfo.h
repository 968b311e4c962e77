#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/layout/CellInfo.h"
#include "data/layout/ControllerInfo.h"

namespace qv {

// How the camera shows a board on one shape of screen.
struct AspectRatiosConf {
  static void Describe(ClassDescription& is);

  float size = 0;
  float bottomDistance = 0;
  float leftDistance = 0;
};

namespace layout {

// One board of a level.
struct BoardInfo {
  static constexpr const char* BOARD_PREFAB_TOKEN = "BoardTemplate";
  static constexpr int MOST_COLORS = 7;
  static void Describe(ClassDescription& is);

  int NumRows = 0;
  int NumCols = 0;
  int MaxBoardColors = 5;
  int MaxFreeFallBoardColors = 5;
  std::vector<CellInfo> Cells;  // row by row from the top
  std::vector<ControllerInfo> Controllers;
  // The templates that the cells and rules use, each once.
  std::vector<std::string> BoardPiecePrefabNames;
  std::vector<std::string> TilePrefabNames;
  // Which colours are dealt out anew among themselves at each play; none when empty.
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

// The boards of a level, in the order in which they are played: what a layout file holds.
struct LevelInfo {
  static void Describe(ClassDescription& is);

  std::vector<BoardInfo> boards;

  // The layout that this text describes, or nothing, with the reason in the log under this name.
  static std::optional<LevelInfo> CreateLevelFromString(const std::string& text,
                                                        const std::string& name = "a layout");

  // The names of all templates that the cells need, each once.
  std::vector<std::string> GetRequiredPrefabs() const;

 private:
  void Check(Reading& reading);
};

}  // namespace layout
}  // namespace qv
