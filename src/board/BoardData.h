#pragma once

#include <functional>
#include <string>
#include <vector>

#include "board/BoardCoord.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;

// The grid of one board, which maps each cell to its piece. It references the pieces but does not own them. A
// cell is null only after a shrinking board has removed its piece.
class BoardData : public Component {
 public:
  static void Describe(ClassDescription& is);

  int numColumns = 8;
  int numRows = 8;

  // Creates the empty grid. Its size is fixed from then on.
  void InitComponent();

  // Returns the piece at this position, or null. Throws if the position is off the board.
  AbstractBoardPiece* At(int row, int column) const;
  AbstractBoardPiece* At(BoardCoord place) const { return At(place.row, place.col); }
  // Like At, but returns null if the position is off the board.
  AbstractBoardPiece* Find(BoardCoord place) const {
    return place.IsValid(numColumns, numRows) ? At(place) : nullptr;
  }
  // Returns the position stored in the piece of this cell. Throws if the cell has no piece.
  BoardCoord GetBoardPosition(int row, int column) const;
  void Set(BoardCoord place, AbstractBoardPiece* piece);

  // Call the action for each cell, row by row from the top, with null for cells without a piece.
  // ApplyCancellableActionToAll stops as soon as the action returns false.
  void ApplyActionToAll(const std::function<void(AbstractBoardPiece*)>& action) const;
  void ApplyCancellableActionToAll(const std::function<bool(AbstractBoardPiece*)>& action) const;
  void ApplyActionToRow(int row, const std::function<void(AbstractBoardPiece*)>& action) const;
  void ApplyActionToColumn(int column, const std::function<void(AbstractBoardPiece*)>& action) const;

  std::vector<AbstractTile*> GetAllTilesInBoard() const;
  std::vector<AbstractTile*> GetAllTilesOfColorInBoard(int color) const;
  std::vector<AbstractTile*> GetAllTilesOfTypeInBoard(int type) const;
  std::vector<AbstractTile*> GetAllTilesOfTypeInBoard(int type, int groupIndex) const;
  std::vector<AbstractBoardPiece*> GetAllPiecesInBoard() const;

  // Exchanges the pieces of the two tiles.
  void SwitchTiles(AbstractTile& source, AbstractTile& target);

  // Marks the outermost pieces that are not holes as border pieces.
  void MarkBoardBounds();

  // Prints the board for debugging: one line per row, one colour number per tile.
  std::string ToString() const;

 private:
  std::size_t IndexOf(int row, int column) const;
  template <class F>
  std::vector<AbstractTile*> FilterTiles(F isWanted) const;

  std::vector<Ref<AbstractBoardPiece>> grid;
};

}  // namespace qv
