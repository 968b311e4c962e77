/*
 * Moves a tile into a blocker and later onto the blocker's piece, undoing the lock, the parent and
 * the disabled collider on the way.
 */
#include "engine/blockers/TrappedTile.h"

#include "board/AbstractBoardPiece.h"
#include "platform/touch/Box.h"

namespace qv {

void TrappedTile::MakeImmune(AbstractTile& trappedTile, AbstractTile& blocker) {
  tile = trappedTile;
  lock = TileLock::OutOfPlay(trappedTile, &blocker);
  trappedTile.Object().SetParent(blocker.Model() ? blocker.Model() : &blocker.Object(), false);
  trappedTile.Place().SetLocalPosition({0, 0, 0});
  if (trappedTile.Collider()) trappedTile.Collider()->SetEnabled(false);
}

AbstractTile* TrappedTile::BecomeNonImmuneAndAttachToBoard(AbstractTile& blocker) {
  AbstractBoardPiece* piece = blocker.BoardPiece();
  // The exchange comes last, so a call that fails for lack of a tile or a piece does not use up
  // the one release.
  if (!tile || !piece || std::exchange(isFree, true)) return nullptr;
  lock.Release();
  // Detach the tile from the blocker's model, so that the model's animations no longer affect it.
  tile->Object().SetParent(blocker.Object().Parent(), false);
  piece->SetTile(tile.Get());
  piece->ResetTilePosition();
  // The piece belongs to the freed tile from here on.
  blocker.SetBoardPiece(nullptr);
  tile->matchCount = blocker.matchCount;
  tile->ActivateCollider();
  tile->MakeTemporallyImmune();
  return tile.Get();
}

}  // namespace qv
