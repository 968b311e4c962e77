#include "engine/reshuffle/ReplaceTile.h"

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "board/ITileGraphics.h"
#include "board/Match3BoardRenderer.h"

namespace qv {

AbstractTile& ReplaceTile(AbstractTile& tile, int color, bool isBoardSetup) {
  AbstractBoardPiece& piece = *tile.BoardPiece();
  Match3BoardRenderer& builder = *piece.BoardRenderer();
  AbstractTile* made = builder.SpawnSpecificTile(tile.tileType, color);
  if (!made) return tile;
  made->Object().name = Match3BoardRenderer::NameAt(piece.BoardPosition(), made->Object().name);
  // Keep the value, because a tag on the old tile, such as "x3", has already shown it to the player.
  made->tileValue = tile.tileValue;
  builder.AttachTileToBoardAt(piece, *made, false, false, true);
  tile.RemoveAtOnce();
  if (made->Graphics() && !isBoardSetup) made->Graphics()->SkipAppearEffect();
  return *made;
}

}  // namespace qv
