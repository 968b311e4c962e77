#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "board/BoardData.h"

namespace qv {

// Queries on the active board. They return empty results if there is none.

// Returns the active board's grid, or null.
const BoardData* ActiveBoardData();

// Returns the pieces within a rectangle, row by row. boardPos is the column and row of the top left cell.
// Cells that have lost their piece are returned as null; cells off the board are left out.
std::vector<AbstractBoardPiece*> GetBoardPieces(vec2 boardPos, vec2 sizeOnBoard);
// Returns all pieces of one class.
template <class Piece>
std::vector<Piece*> GetBoardPieces() {
  std::vector<Piece*> pieces;
  if (const BoardData* board = ActiveBoardData())
    for (AbstractBoardPiece* piece : board->GetAllPiecesInBoard())
      if (auto* wanted = dynamic_cast<Piece*>(piece)) pieces.push_back(wanted);
  return pieces;
}
// Returns all pieces, column by column from the left, each column from the top.
std::vector<AbstractBoardPiece*> GetBoardPiecesByColumn();
// Returns the piece in a cell, or null.
AbstractBoardPiece* GetBoardPiece(int row, int col);

// Returns the tiles that satisfy isWanted and are outside all of the zones. Zones that are not set exclude
// nothing.
std::vector<AbstractTile*> GetTilesOnBoard(const std::function<bool(AbstractTile&)>& isWanted,
                                           const std::vector<BoardZone>& excludeZones = {});

// Returns the world position of a cell, or (row, col, 0) if it has no piece.
vec3 GetBoardPosition(int row, int col);

// Describes a place in a level for error messages, such as "07 Dawn, Board_1, cell [3,5]". If no cell is
// given and the object is a piece, its position is used.
std::string PlaceInLevel(const SceneObject& onBoard, std::optional<BoardCoord> cell = {});

}  // namespace qv
