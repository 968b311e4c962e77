/*
 * Stores the pieces of a board in one flat array, row after row, and answers queries about them
 * and their tiles. InitComponent has to run before any cell is accessed. Single-cell access goes
 * through IndexOf, which checks the bounds, while the tile and piece queries walk the array
 * directly and skip empty cells. Tiles are not stored here: they are read from their pieces at
 * each call, so results reflect the board at that moment.
 */
#include "board/BoardData.h"

#include <stdexcept>

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "platform/describe/Describe.h"

namespace qv {

void BoardData::Describe(ClassDescription& is) {
  is.Named("BoardData");
  is.Field("numColumns", &BoardData::numColumns);
  is.Field("numRows", &BoardData::numRows);
}

void BoardData::InitComponent() {
  // Sets every cell to null, so a repeated call forgets all pieces placed so far.
  grid.assign(static_cast<std::size_t>(numRows) * static_cast<std::size_t>(numColumns), nullptr);
}

std::size_t BoardData::IndexOf(int row, int column) const {
  // With 8 columns, row 2 and column 3 give 2 * 8 + 3 = 19.
  std::size_t index =
      static_cast<std::size_t>(row) * static_cast<std::size_t>(numColumns) + static_cast<std::size_t>(column);
  // The coordinates are checked as well as the index, because column 8 of row 0 would otherwise
  // give 8, the cell at row 1, column 0. The size check also catches access before InitComponent,
  // when the array is empty.
  if (!BoardCoord{row, column}.IsValid(numColumns, numRows) || index >= grid.size())
    throw std::out_of_range(Format("cell ({0},{1}) is outside the board", row, column));
  return index;
}

AbstractBoardPiece* BoardData::At(int row, int column) const { return grid[IndexOf(row, column)].Get(); }

BoardCoord BoardData::GetBoardPosition(int row, int column) const {
  return grid[IndexOf(row, column)]->BoardPosition();
}

void BoardData::Set(BoardCoord place, AbstractBoardPiece* piece) {
  grid[IndexOf(place.row, place.col)] = piece;
  // Null only clears the cell; the piece that was there keeps its own board and position.
  if (!piece) return;
  piece->boardData = this;
  piece->SetBoardPosition(place);
}

void BoardData::ApplyActionToAll(const std::function<void(AbstractBoardPiece*)>& action) const {
  // An empty action is harmless, because ApplyActionToRow returns before calling it.
  for (int row = 0; row < numRows; ++row) ApplyActionToRow(row, action);
}

void BoardData::ApplyCancellableActionToAll(const std::function<bool(AbstractBoardPiece*)>& action) const {
  if (!action) return;
  for (int row = 0; row < numRows; ++row)
    for (int column = 0; column < numColumns; ++column)
      if (!action(At(row, column))) return;
}

void BoardData::ApplyActionToRow(int row, const std::function<void(AbstractBoardPiece*)>& action) const {
  if (!action) return;
  for (int column = 0; column < numColumns; ++column) action(At(row, column));
}

void BoardData::ApplyActionToColumn(int column,
                                    const std::function<void(AbstractBoardPiece*)>& action) const {
  if (!action) return;
  for (int row = 0; row < numRows; ++row) action(At(row, column));
}

// Collects the tiles in row order from the top. Cells without a piece and pieces without a tile
// are skipped, so the predicate always gets a real tile. The returned pointers do not keep the
// tiles alive.
template <class F>
std::vector<AbstractTile*> BoardData::FilterTiles(F isWanted) const {
  std::vector<AbstractTile*> found;
  for (const Ref<AbstractBoardPiece>& piece : grid) {
    AbstractTile* tile = piece ? piece->Tile() : nullptr;
    if (tile && isWanted(*tile)) found.push_back(tile);
  }
  return found;
}

std::vector<AbstractTile*> BoardData::GetAllTilesInBoard() const {
  return FilterTiles([](const AbstractTile&) { return true; });
}

std::vector<AbstractTile*> BoardData::GetAllTilesOfColorInBoard(int color) const {
  return FilterTiles([=](const AbstractTile& tile) { return tile.tileColor == color; });
}

std::vector<AbstractTile*> BoardData::GetAllTilesOfTypeInBoard(int type) const {
  return FilterTiles([=](const AbstractTile& tile) { return tile.tileType == type; });
}

std::vector<AbstractTile*> BoardData::GetAllTilesOfTypeInBoard(int type, int groupIndex) const {
  return FilterTiles(
      [=](const AbstractTile& tile) { return tile.tileType == type && tile.groupIndex == groupIndex; });
}

std::vector<AbstractBoardPiece*> BoardData::GetAllPiecesInBoard() const {
  std::vector<AbstractBoardPiece*> found;
  for (const Ref<AbstractBoardPiece>& piece : grid)
    if (piece) found.push_back(piece.Get());
  return found;
}

void BoardData::SwitchTiles(AbstractTile& source, AbstractTile& target) {
  // Read before the first SetTile, which may already change the piece that the target reports.
  AbstractBoardPiece* targetPiece = target.BoardPiece();
  source.BoardPiece()->SetTile(&target);
  targetPiece->SetTile(&source);
}

// Scans from all four sides at once. In each row and column, the first piece met from a side that
// is not a hole is marked, so a piece can be marked from several sides.
void BoardData::MarkBoardBounds() {
  // Marks this piece as a border piece, unless one has already been found from the same side.
  auto mark = [this](int row, int column, auto&& isFound) {
    // The flag is a forwarding reference because elements of std::vector<bool> are temporary
    // proxies, which a plain bool& could not bind to.
    if (isFound) return;
    AbstractBoardPiece* piece = At(row, column);
    if (!piece || piece->IsEmpty()) return;
    piece->SetIsBorderPiece(true);
    isFound = true;
  };
  // The middle divides the scans. With 8 rows, the scan from the top covers rows 0 to 4 and the
  // one from below rows 7 to 5. With 8 columns, the scan from the right visits 7 to 4 and then
  // stays at 4.
  const int middleRow = numRows / 2, middleColumn = numColumns / 2;
  std::vector<bool> topFound(static_cast<std::size_t>(numColumns)), bottomFound(topFound);
  for (int row = 0; row < numRows; ++row) {
    // These start afresh in each row, whereas the column flags must last through the whole row
    // loop.
    bool leftFound = false, rightFound = false;
    const int rowFromBelow = numRows - 1 - row;
    for (int column = 0; column < numColumns; ++column) {
      mark(row, column, leftFound);
      mark(row, std::max(numColumns - 1 - column, middleColumn), rightFound);
      const auto place = static_cast<std::size_t>(column);
      if (row <= middleRow) mark(row, column, topFound[place]);
      if (rowFromBelow > middleRow) mark(rowFromBelow, column, bottomFound[place]);
    }
  }
}

std::string BoardData::ToString() const {
  std::string text;
  for (int row = 0; row < numRows; ++row) {
    for (int column = 0; column < numColumns; ++column) {
      const AbstractBoardPiece* piece = At(row, column);
      const AbstractTile* tile = piece ? piece->Tile() : nullptr;
      // Cells without a piece or tile print 0, just like tiles without a colour.
      text += ToText(tile ? tile->tileColor : 0).front();
      text += "   ";
    }
    text += '\n';
  }
  return text;
}

}  // namespace qv
