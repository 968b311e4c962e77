/*
 * Manages which tile sits on a board cell, together with the cell's position and flags. Moving and
 * removing a tile go through SetTile, which links the new tile to this piece and board before it
 * raises OnTileChanged. Neighbours are judged by row and column, independently of the local
 * position that places the piece in the scene.
 */
#include "board/AbstractBoardPiece.h"

#include <cstdlib>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardRenderer.h"
#include "platform/describe/Describe.h"

namespace qv {

void AbstractBoardPiece::Describe(ClassDescription& is) {
  is.Field("tile", &AbstractBoardPiece::tile);
  is.Field("isEmpty", &AbstractBoardPiece::isEmpty);
  is.Field("isBorderPiece", &AbstractBoardPiece::isBorderPiece);
  is.Field("pointsOnTileDestroyed", &AbstractBoardPiece::pointsOnTileDestroyed);
}

void AbstractBoardPiece::InitComponent(Match3BoardRenderer& renderer) {
  // Use the setters, because setting one flag may clear the other.
  SetIsEmpty(isEmpty);
  // Comes last, so a piece with both flags set ends up as a border piece that is not empty.
  SetIsBorderPiece(isBorderPiece);
  boardRenderer = renderer;
  boardPosition = NO_POSITION;
  Object().SetParent(&renderer.Object());
}

AbstractTile* AbstractBoardPiece::Tile() const { return tile.Get(); }

void AbstractBoardPiece::SetTile(AbstractTile* newTile) {
  AbstractTile* oldTile = tile.Get();
  tile = newTile;
  if (newTile) {
    newTile->SetBoardPiece(this);
    newTile->SetBoard(boardData.Get());
  }
  // Compares what the piece holds now, because SetBoardPiece raises events whose handlers may have
  // changed the tile. Setting the same tile again raises nothing.
  if (tile.Get() != oldTile) OnTileChanged(*this, tile.Get(), oldTile);
}

void AbstractBoardPiece::SetTileRef(AbstractTile* newTile) { tile = newTile; }

void AbstractBoardPiece::MoveTileTo(AbstractBoardPiece& destination) {
  // The destination comes first, because clearing this piece would lose the tile. During the
  // destination's event, both pieces hold it.
  destination.SetTile(Tile());
  SetTile(nullptr);
}

void AbstractBoardPiece::RemoveTile() {
  if (tile) SetTile(nullptr);
}

void AbstractBoardPiece::ResetTilePosition() {
  if (tile) tile->Place().SetLocalPosition(LocalPosition());
}

void AbstractBoardPiece::RaiseEventTileDestroyed(AbstractTile& destroyedTile) {
  LaunchAddScore();
  OnTileDestroyed(*this, destroyedTile);
}

void AbstractBoardPiece::LaunchAddScore() { OnAddScore(pointsOnTileDestroyed); }

void AbstractBoardPiece::SetLocalPosition(vec3 position) {
  Place().SetLocalPosition(position);
  ResetTilePosition();
}

bool AbstractBoardPiece::IsAdjacentTo(const AbstractBoardPiece* other) const {
  if (!other) return false;
  BoardCoord away = other->boardPosition - boardPosition;
  // From (2, 3), the piece at (2, 4) gives 1 and is adjacent; the diagonal one at (3, 4) gives 2
  // and is not.
  return std::abs(away.row) + std::abs(away.col) == 1;
}

bool AbstractBoardPiece::IsAreaAdjacentTo(const AbstractBoardPiece* other) const {
  if (!other) return false;
  BoardCoord away = other->boardPosition - boardPosition;
  // Diagonal neighbours count here, but the piece itself does not.
  return std::abs(away.row) <= 1 && std::abs(away.col) <= 1 && away != BoardCoord();
}

bool AbstractBoardPiece::IsCollinearWith(const AbstractBoardPiece& other) const {
  return boardPosition.row == other.boardPosition.row || boardPosition.col == other.boardPosition.col;
}

void AbstractBoardPiece::SetIsBorderPiece(bool on) {
  isBorderPiece = on;
  // Turning the border flag off leaves isEmpty as it is.
  if (on) SetIsEmpty(false);
}

std::string AbstractBoardPiece::ToString() const {
  vec3 place = LocalPosition();
  return Format("[AbstractBoardPiece: Tile={0}, BoardPosition={1}, LocalPosition={2}",
                tile ? tile->Object().name : "", boardPosition.ToString(),
                Format("({0}, {1}, {2})", place.x, place.y, place.z));
}

}  // namespace qv
