#include "engine/pieces/ExpandableBoardPiece.h"

#include "board/AbstractTile.h"
#include "platform/describe/Describe.h"

namespace qv {

void ExpandableBoardPiece::Describe(ClassDescription& is) {
  is.Extends<Match3BoardPiece>();
  is.Named("ExpandableBoardPiece");
}

void ExpandableBoardPiece::InitComponent(Match3BoardRenderer& renderer) {
  if (!AllowTileFalling()) blocked = Hold(blocks, this);
  Match3BoardPiece::InitComponent(renderer);
}

// Also called for the initial tile, once Match3BoardRenderer has initialised it.
void ExpandableBoardPiece::SetTile(AbstractTile* newTile) {
  Match3BoardPiece::SetTile(newTile);
  if (!isAwaken && GetBoardData()) UpdateSleeper();
}

void ExpandableBoardPiece::UpdateSleeper() {
  if (sleeper && sleeper->Model()) sleeper->Model()->SetActive(true);
  sleeper = isAwaken ? nullptr : Tile();
  sleep = sleeper ? TileLock::OutOfPlay(*sleeper, this) : TileLock();
  if (sleeper && sleeper->Model()) sleeper->Model()->SetActive(false);
}

void ExpandableBoardPiece::AwakeBoardPiece() {
  SetAllowTileFalling(true);
  if (std::exchange(isAwaken, true)) return;
  UpdateSleeper();
  blocked.Release();
  // Setting the tile again blocks the piece if the tile is a blocker.
  SetIsBlocked(false);
  if (Tile()) SetTile(Tile());
  OnAwakened();
}

}  // namespace qv
