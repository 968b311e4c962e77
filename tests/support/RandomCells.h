/*
 * Edits a board's JSON layout in place, drawing its choices from the given random source. Scatter
 * registers the piece names, swaps single floors, and then may add a symbol, a tunnel, a sleeping
 * row and cages. The steps that change cells only touch those that still have the normal piece, so
 * an earlier step leaves fewer cells for the later ones. Cages are entered as controllers alone
 * and can therefore lie over changed cells.
 */
#pragma once

#include <nlohmann/json.hpp>

#include "platform/base/Random.h"
#include "platform/describe/Json.h"

namespace qv {

// Adds random floors, a buried symbol, a tunnel, cells that the board can expand into, and cages to a board's
// layout. The last columns stay free of them, so that there is always room for a move.
class RandomCells {
 public:
  static constexpr int FREE_COLUMNS = 3;

  // Members are initialised in the order of their declaration, so width has to stay declared
  // before columns. A board with 9 columns gives columns = 6, and only columns 0 to 5 may change.
  RandomCells(Json& board, Random& random)
      : board(board),
        random(random),
        rows(board["NumRows"]),
        width(board["NumCols"]),
        columns(width - FREE_COLUMNS) {}

  void Scatter() {
    for (const char* piece : {FLOOR, RUIN, TUNNEL, SLEEPING}) board["BoardPiecePrefabNames"].push_back(piece);
    for (int left = Any(0, 8); left > 0; --left)
      Replace(Any(0, rows - 1), Any(0, columns - 1), Any(0, 4) ? FLOOR : RUIN);
    if (Any(0, 2) == 0) AddSymbol();
    if (Any(0, 1) == 0) AddTunnel();
    if (Any(0, 2) == 0) AddSleepingRow();
    // Two of the four values, -1 and 0, give no cage.
    for (int left = Any(-1, 2); left > 0; --left) AddCage();
    if (Any(0, 2) == 0) AddIrregularCage();
  }

 private:
  static constexpr const char *FLOOR = "QVIlluminableBoardPiece", *RUIN = "QVIlluminableBrivoBoardPiece",
                              *TUNNEL = "QVEmptyTunnelBoardPiece", *SLEEPING = "QVExpandableBoardPiece";

  int Any(int least, int most) { return random.Range(least, most + 1); }
  Json& Cell(int row, int column) { return board["Cells"][static_cast<std::size_t>(row * width + column)]; }
  bool IsPlain(int row, int column) { return Cell(row, column)["BoardPiece"]["Id"] == "QVNormalBoardPiece"; }
  void AddController(const char* id, const char* key, Json value) {
    board["Controllers"].push_back({{"Id", id}, {key, std::move(value)}});
  }

  void Replace(int row, int column, const char* piece) {
    if (IsPlain(row, column)) Cell(row, column)["BoardPiece"]["Id"] = piece;
  }

  // Adds nothing unless both cells are still plain, so that the symbol has floor on its whole
  // width. The origin ends at columns - 2 to keep the second cell within the range.
  void AddSymbol() {
    const int row = Any(0, rows - 1), column = Any(0, columns - 2);
    if (!IsPlain(row, column) || !IsPlain(row, column + 1)) return;
    Replace(row, column, FLOOR);
    Replace(row, column + 1, FLOOR);
    AddController(Any(0, 2) ? "QVBurriedSymbolCreatorController" : "QVBurriedGlaivronCreatorController",
                  "Symbols",
                  Json::array({{{"OriginRow", row}, {"OriginCol", column}, {"HorizontalSize", 1}}}));
  }

  void AddTunnel() {
    // The top and bottom rows are left out: with 7 rows, first is 1 to 5 and last is first to 5.
    // The loop stops at the first cell that is not plain, so the tunnel can be shorter or missing.
    const int column = Any(0, columns - 1), first = Any(1, rows - 2), last = Any(first, rows - 2);
    for (int row = first; row <= last && IsPlain(row, column); ++row)
      Cell(row, column) = {{"BoardPiece", {{"Id", TUNNEL}}}, {"Tile", {{"Id", "QVTile_Empty"}}}};
  }

  void AddSleepingRow() {
    const int row = Any(0, rows - 1);
    for (int column = Any(0, columns - 1); column < columns; ++column) Replace(row, column, SLEEPING);
    AddController("QVBoardExtenderController", "TilesToExpand",
                  {{"tileType", 0},
                   {"isByColor", true},
                   {"tileColor", 1},
                   {"number", Any(1, 6)},
                   {"current", 0},
                   {"specificTileThumbnail", {{"name", "tiles/red"}}}});
  }

  void AddCage() {
    AddController(Any(0, 2) ? "QVPanelCreatorController" : "QVPanelCreator_AltController", "Panels",
                  Json::array({{{"OriginRow", Any(0, rows - 2)},
                                {"OriginCol", Any(0, columns - 2)},
                                {"HorizontalSize", Any(0, 1)},
                                {"VerticalSize", Any(0, 1)},
                                {"Lives", Any(1, 3)},
                                {"Layer", Any(0, 1)}}}));
  }

  void AddIrregularCage() {
    // The cage is an L of three cells. Row and column stop one short of the end because the L
    // reaches one further both ways.
    const int row = Any(0, rows - 2), column = Any(0, columns - 2);
    const Json cells{{{"Row", row}, {"Col", column}},
                     {{"Row", row + 1}, {"Col", column}},
                     {{"Row", row + 1}, {"Col", column + 1}}};
    AddController(
        "QVPanelCreator_IrregularController", "IrregularPanels",
        Json::array(
            {{{"Cells", cells}, {"MaxRow", rows - 1}, {"MaxCol", columns - 1}, {"Lives", Any(1, 3)}}}));
  }

  Json& board;
  Random& random;
  int rows;
  int width;
  int columns;  // number of columns that may be changed
};

}  // namespace qv
