#pragma once

#include <string>

#include "board/BoardCoord.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class BoardData;
class Match3BoardRenderer;

// One cell of a board. It holds at most one tile and raises an event when that tile changes. Pieces and tiles
// are both children of the board's object.
class AbstractBoardPiece : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events ----
  // Raised when any piece's tile changes. Arguments: the piece, the new tile and the old tile. Either tile
  // may be null.
  inline static Event<AbstractBoardPiece&, AbstractTile*, AbstractTile*> OnTileChanged;
  // Raised when a tile is destroyed on any piece. The argument is the number of points awarded.
  inline static Event<int> OnAddScore;
  // Raised when this piece's tile has been destroyed.
  Event<AbstractBoardPiece&, AbstractTile&> OnTileDestroyed;

  // Called once by Match3BoardRenderer while it builds the board.
  virtual void InitComponent(Match3BoardRenderer& boardRenderer);

  // ---- The tile ----
  AbstractTile* Tile() const;
  // Puts a tile on this piece, or removes the current tile if newTile is null. Does not update the previous
  // tile, which still refers to this piece.
  virtual void SetTile(AbstractTile* newTile);
  // Only stores the tile, without updating it or raising events. Used while a board is being set up.
  void SetTileRef(AbstractTile* newTile);
  void MoveTileTo(AbstractBoardPiece& destination);
  void RemoveTile();
  // Snaps the tile to the position of its piece.
  void ResetTilePosition();
  // Called when the tile on this piece has been destroyed in play. Awards the piece's points, then raises
  // OnTileDestroyed.
  void RaiseEventTileDestroyed(AbstractTile& destroyedTile);
  virtual void LaunchAddScore();

  // ---- Position ----
  BoardData* GetBoardData() const { return boardData.Get(); }
  Match3BoardRenderer* BoardRenderer() const { return boardRenderer.Get(); }
  BoardCoord BoardPosition() const { return boardPosition; }
  void SetBoardPosition(BoardCoord position) { boardPosition = position; }
  vec3 LocalPosition() const { return Place().LocalPosition(); }
  // Moves the piece and the tile on it.
  void SetLocalPosition(vec3 position);
  bool IsAdjacentTo(const AbstractBoardPiece* other) const;
  bool IsAreaAdjacentTo(const AbstractBoardPiece* other) const;
  bool IsCollinearWith(const AbstractBoardPiece& other) const;

  // ---- Flags ----
  // Whether the piece is a hole, which holds no tile.
  bool IsEmpty() const { return isEmpty; }
  virtual void SetIsEmpty(bool on) { isEmpty = on; }
  // Whether the piece is part of the frame around the board.
  bool IsBorderPiece() const { return isBorderPiece; }
  virtual void SetIsBorderPiece(bool on);

  std::string ToString() const;

  int pointsOnTileDestroyed = 0;

 protected:
  friend class BoardData;
  bool isEmpty = false;
  bool isBorderPiece = false;
  Ref<AbstractTile> tile;
  BoardCoord boardPosition;
  Ref<BoardData> boardData;
  Ref<Match3BoardRenderer> boardRenderer;
};

}  // namespace qv
