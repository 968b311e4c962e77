#pragma once

#include "board/AbstractTile.h"

namespace qv {

// A tile held inside a blocker. It is visible there, but it belongs to no piece and is out of play until it
// is freed.
class TrappedTile {
 public:
  AbstractTile* Get() const { return tile.Get(); }

  // Puts the tile into the blocker and takes it out of play.
  void MakeImmune(AbstractTile& trappedTile, AbstractTile& blocker);
  // Replaces the blocker on its piece with the tile. Makes the tile immune for a short time, so that it
  // survives the hit that freed it. Returns null if there is no tile to free, or if the blocker is on no
  // piece.
  AbstractTile* BecomeNonImmuneAndAttachToBoard(AbstractTile& blocker);

 private:
  Ref<AbstractTile> tile;
  TileLock lock;
  bool isFree = false;
};

}  // namespace qv
