#include "engine/blockers/TrappedTile.h"

#include "board/AbstractBoardPiece.h"
#include "platform/touch/Box.h"

namespace qv {

void TrappedTile::MakeImmune(AbstractTile& prisoner, AbstractTile& jailer) {
  tile = prisoner;
  lock = TileLock::OutOfPlay(prisoner, &jailer);
  prisoner.Object().SetParent(jailer.Model() ? jailer.Model() : &jailer.Object(), false);
  prisoner.Place().SetLocalPosition({0, 0, 0});
  if (prisoner.Collider()) prisoner.Collider()->SetEnabled(false);
}

AbstractTile* TrappedTile::BecomeNonImmuneAndAttachToBoard(AbstractTile& jailer) {
  AbstractBoardPiece* piece = jailer.BoardPiece();
  if (!tile || !piece || std::exchange(isFree, true)) return nullptr;
  lock.Release();
  // Detach the tile from the blocker's model, so that the model's animations no longer affect it.
  tile->Object().SetParent(jailer.Object().Parent(), false);
  piece->SetTile(tile.Get());
  piece->ResetTilePosition();
  jailer.SetBoardPiece(nullptr);
  tile->matchCount = jailer.matchCount;
  tile->ActivateCollider();
  tile->MakeTemporallyImmune();
  return tile.Get();
}

}  // namespace qv
