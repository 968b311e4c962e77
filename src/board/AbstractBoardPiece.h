#pragma once

#include <string>

#include "board/BoardCoord.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class BoardData;
class Match3BoardRenderer;

// One cell of a board. It holds at most one tile and tells when that changes. Pieces and tiles are brothers
// below the board's object.
class AbstractBoardPiece : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events ----
  // A tile on some piece has changed: the piece, the new tile and the old one, either of which may be
  // missing.
  inline static Event<AbstractBoardPiece&, AbstractTile*, AbstractTile*> OnTileChanged;
  // Points for a tile destroyed on some piece.
  inline static Event<int> OnAddScore;
  // This piece's tile has been destroyed.
  Event<AbstractBoardPiece&, AbstractTile&> OnTileDestroyed;

  // Makes the piece ready; the board's builder calls it once.
  virtual void InitComponent(Match3BoardRenderer& boardRenderer);

  // ---- The tile ----
  AbstractTile* Tile() const;
  // Puts a tile here, or nothing. The tile learns its new piece; a tile that is replaced is not told.
  virtual void SetTile(AbstractTile* newTile);
  // Only stores the tile, without telling anybody: for setting up a board.
  void SetTileRef(AbstractTile* newTile);
  void MoveTileTo(AbstractBoardPiece& destination);
  void RemoveTile();
  // Puts the tile exactly on its piece.
  void ResetTilePosition();
  // The tile has been destroyed by play: gives the piece's points, then tells whoever listens to this piece.
  void RaiseEventTileDestroyed(AbstractTile& destroyedTile);
  virtual void LaunchAddScore();

  // ---- Where it is ----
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

  // ---- What it is ----
  // A hole: no tile stands here.
  bool IsEmpty() const { return isEmpty; }
  virtual void SetIsEmpty(bool on) { isEmpty = on; }
  // Part of the frame around the board.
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
