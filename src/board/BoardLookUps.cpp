/*
 * Looks up pieces and tiles on the active board, so that callers need no reference to it. Without
 * an active board, the list queries that check for it return an empty list and GetBoardPiece
 * returns null. PlaceInLevel is independent of the active board: it finds the board among the
 * parents of the given object.
 */
#include "board/BoardLookUps.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"

namespace qv {

const BoardData* ActiveBoardData() {
  Match3BoardRenderer* renderer = Match3BoardRenderer::Active();
  return renderer ? &renderer->GetBoardData() : nullptr;
}

std::vector<AbstractBoardPiece*> GetBoardPieces(vec2 boardPos, vec2 sizeOnBoard) {
  std::vector<AbstractBoardPiece*> pieces;
  const BoardData* board = ActiveBoardData();
  if (!board) return pieces;
  // x counts columns and y counts rows. The end is exclusive but not rounded, so partly covered
  // cells are included: on an 8 by 8 board, x 2.5 with width 2 ends at 4.5 and yields columns 2, 3
  // and 4.
  vec2 end = glm::min(boardPos + sizeOnBoard, vec2(board->numColumns, board->numRows));
  ivec2 start = glm::max(ivec2(boardPos), ivec2(0));
  for (int row = start.y; static_cast<float>(row) < end.y; ++row)
    for (int col = start.x; static_cast<float>(col) < end.x; ++col)
      pieces.push_back(dynamic_cast<Match3BoardPiece*>(board->At(row, col)));
  return pieces;
}

std::vector<AbstractBoardPiece*> GetBoardPiecesByColumn() {
  std::vector<AbstractBoardPiece*> pieces = GetBoardPieces<AbstractBoardPiece>();
  // The sort is stable, so pieces of one column keep the order in which they were returned.
  std::ranges::stable_sort(pieces, {},
                           [](const AbstractBoardPiece* piece) { return piece->BoardPosition().col; });
  return pieces;
}

AbstractBoardPiece* GetBoardPiece(int row, int col) {
  const BoardData* board = ActiveBoardData();
  // Tested here because At throws for positions off the board.
  bool isOnBoard = board && row >= 0 && row < board->numRows && col >= 0 && col < board->numColumns;
  return isOnBoard ? board->At(row, col) : nullptr;
}

std::vector<AbstractTile*> GetTilesOnBoard(const std::function<bool(AbstractTile&)>& isWanted,
                                           const std::vector<BoardZone>& excludeZones) {
  const BoardData* board = ActiveBoardData();
  if (!board) return {};
  std::vector<AbstractTile*> tiles = board->GetAllTilesInBoard();
  std::erase_if(tiles, [&](AbstractTile* tile) {
    return !isWanted(*tile) || std::ranges::any_of(excludeZones, [&](const BoardZone& zone) {
      // Unset zones must be skipped explicitly: with the default bounds of -1 to 0, Contains would
      // accept cell (0,0).
      return zone.IsSet() && zone.Contains(tile->Position());
    });
  });
  return tiles;
}

vec3 GetBoardPosition(int row, int col) {
  const AbstractBoardPiece* piece = GetBoardPiece(row, col);
  return piece ? vec3(vec2(piece->Place().Position()), 0) : vec3(row, col, 0);
}

std::string PlaceInLevel(const SceneObject& onBoard, std::optional<BoardCoord> cell) {
  const auto* board = onBoard.FindInParents<BoardData>();
  if (!board) return onBoard.name;
  std::string place = board->Object().name;
  if (const SceneObject* level = board->Object().Parent()) place = level->name + ", " + place;
  // The cell is taken from the object's name, not from the piece's stored position, and only if
  // the caller gave none and the object is itself a piece.
  if (!cell && onBoard.Find<AbstractBoardPiece>()) cell = BoardCoord::ParseCoordFromString(onBoard.name);
  return cell ? Format("{}, cell [{},{}]", place, cell->row, cell->col) : place;
}

}  // namespace qv
