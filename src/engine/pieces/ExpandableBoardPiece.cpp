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

// The first tile comes here too, once the board's builder has made it ready.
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
  blocked.GiveBack();
  // Only a blocker keeps it blocked.
  SetIsBlocked(false);
  if (Tile()) SetTile(Tile());
  OnAwakened();
}

}  // namespace qv
