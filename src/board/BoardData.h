#pragma once

#include <functional>
#include <string>
#include <vector>

#include "board/BoardCoord.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;

// The grid of one board: which piece stands where. It refers to the pieces and does not own them. A cell is
// empty only when a shrinking board has lost it.
class BoardData : public Component {
 public:
  static void Describe(ClassDescription& is);

  int numColumns = 8;
  int numRows = 8;

  // Makes the empty grid; its size stays from then on.
  void InitComponent();

  // The piece at this place, or null. A place off the board is an error.
  AbstractBoardPiece* At(int row, int column) const;
  AbstractBoardPiece* At(BoardCoord place) const { return At(place.row, place.col); }
  // The same for a place that may lie off the board.
  AbstractBoardPiece* Find(BoardCoord place) const {
    return place.IsValid(numColumns, numRows) ? At(place) : nullptr;
  }
  // Where the piece of this cell believes that it stands. A cell without one is an error.
  BoardCoord GetBoardPosition(int row, int column) const;
  void Set(BoardCoord place, AbstractBoardPiece* piece);

  // Each cell in turn, row by row from the top; empty cells come as null. The second form stops at the first
  // false.
  void ApplyActionToAll(const std::function<void(AbstractBoardPiece*)>& action) const;
  void ApplyCancellableActionToAll(const std::function<bool(AbstractBoardPiece*)>& action) const;
  void ApplyActionToRow(int row, const std::function<void(AbstractBoardPiece*)>& action) const;
  void ApplyActionToColumn(int column, const std::function<void(AbstractBoardPiece*)>& action) const;

  std::vector<AbstractTile*> GetAllTilesInBoard() const;
  std::vector<AbstractTile*> GetAllTilesOfColorInBoard(int color) const;
  std::vector<AbstractTile*> GetAllTilesOfTypeInBoard(int type) const;
  std::vector<AbstractTile*> GetAllTilesOfTypeInBoard(int type, int groupIndex) const;
  std::vector<AbstractBoardPiece*> GetAllPiecesInBoard() const;

  // Puts each of the two tiles on the other's piece.
  void SwitchTiles(AbstractTile& source, AbstractTile& target);

  // Marks the outermost pieces that are not holes as the board's border.
  void MarkBoardBounds();

  // A picture of the board in text: one line a row, one colour number a tile.
  std::string ToString() const;

 private:
  std::size_t IndexOf(int row, int column) const;
  template <class F>
  std::vector<AbstractTile*> TilesThat(F isWanted) const;

  std::vector<Ref<AbstractBoardPiece>> grid;
};

}  // namespace qv
