#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "board/BoardData.h"

namespace qv {

// Questions to the board that is played. Without one the answers are empty.

// The board's grid, or null.
const BoardData* ActiveBoardData();

// The pieces within a rectangle given by its upper left column and row and its size, row by row; null where a
// cell of the board has lost its piece. What lies off the board is left out.
std::vector<AbstractBoardPiece*> GetBoardPieces(vec2 boardPos, vec2 sizeOnBoard);
// All pieces of one kind.
template <class Piece>
std::vector<Piece*> GetBoardPieces() {
  std::vector<Piece*> pieces;
  if (const BoardData* board = ActiveBoardData())
    for (AbstractBoardPiece* piece : board->GetAllPiecesInBoard())
      if (auto* wanted = dynamic_cast<Piece*>(piece)) pieces.push_back(wanted);
  return pieces;
}
// All pieces, each column from the top.
std::vector<AbstractBoardPiece*> GetBoardPiecesByColumn();
// The piece in a cell, or null.
AbstractBoardPiece* GetBoardPiece(int row, int col);

// The wanted tiles that stand in none of these zones. Zones that are not set exclude nothing.
std::vector<AbstractTile*> GetTilesOnBoard(const std::function<bool(AbstractTile&)>& isWanted,
                                           const std::vector<BoardZone>& excludeZones = {});

// Where a cell lies in the world; row and column themselves if there is no piece.
vec3 GetBoardPosition(int row, int col);

// For whoever must mend a level: its name and board, and this cell or that of the piece, such as
// "07 Dawn, Board_1, cell [3,5]".
std::string PlaceInLevel(const SceneObject& onBoard, std::optional<BoardCoord> cell = {});

}  // namespace qv
