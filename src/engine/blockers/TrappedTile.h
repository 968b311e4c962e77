#pragma once

#include "board/AbstractTile.h"

namespace qv {

// A tile that a blocker holds inside of itself. It is seen there, but stands on no piece and takes no part in
// the game until it is set free.
class TrappedTile {
 public:
  AbstractTile* Get() const { return tile.Get(); }

  void MakeImmune(AbstractTile& prisoner, AbstractTile& jailer);
  // The tile takes its jailer's place. For a moment nothing harms it, so that it outlives the blow that has
  // freed it. Null if there is no tile or no place.
  AbstractTile* BecomeNonImmuneAndAttachToBoard(AbstractTile& jailer);

 private:
  Ref<AbstractTile> tile;
  TileLock lock;
  bool isFree = false;
};

}  // namespace qv
