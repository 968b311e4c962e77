#include "engine/reshuffle/ReplaceTile.h"

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "board/ITileGraphics.h"
#include "board/Match3BoardRenderer.h"

namespace qv {

AbstractTile& ReplaceTile(AbstractTile& tile, int color, bool isBoardSetup) {
  const AbstractBoardPiece& piece = *tile.BoardPiece();
  AbstractTile* made =
      piece.BoardRenderer()->SpawnSpecificTileAt(piece.BoardPosition(), tile.tileType, color);
  if (!made) return tile;
  tile.RemoveAtOnce();
  if (made->Graphics() && !isBoardSetup) made->Graphics()->SkipAppearEffect();
  return *made;
}

}  // namespace qv
