/*
 * Takes a bomb from being set off to being replaced: the ability waits until the tile rests and
 * launches the effect, and removal can leave a time bomb behind. A time bomb takes the same path,
 * but its countdown starts it.
 */
#include "tiles/BombTile.h"

#include "board/AbstractBoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "platform/describe/Describe.h"
#include "tiles/TileKind.h"

namespace qv {

void BombTile::Describe(ClassDescription& is) {
  is.Extends<TriggerTile>();
  is.Named("BombTile");
  is.Field("spawnTimeBomb", &BombTile::spawnTimeBomb);
}

void BombTile::TriggerTileAbility() {
  // The hold is a member, so the lock on falling outlasts this call while the routine waits.
  if (IsMoving()) stopAtNextBoardPiece = Hold(LocksOn(TileAbility::FALL), this);
  Start(GoOffOnceAtRest());
  OnAnyBombTileDestroyed(*this);
}

// A bomb that is hit while falling explodes where it lands.
Routine BombTile::GoOffOnceAtRest() {
  while (IsMoving()) co_await NextFrame();
  // The tile may have left the board during the wait.
  if (!IsGone()) LaunchEffect();
}

void BombTile::BeforeRemoval() {
  if (spawnTimeBomb) SpawnTimeBomb();
  TriggerTile::BeforeRemoval();
}

void BombTile::SpawnTimeBomb() {
  AbstractBoardPiece* piece = BoardPiece();
  // The new tile takes over this piece, so the piece must still hold this bomb and not a
  // successor.
  if (!piece || piece->Tile() != this || !piece->BoardRenderer()) return;
  AbstractTile* left =
      piece->BoardRenderer()->SpawnSpecificTileAt(Position(), TileKind::TIME_BOMB, tileColor);
  if (left) left->MakeTemporallyImmune();
}

void TimeBombTile::Describe(ClassDescription& is) {
  is.Extends<BombTile>();
  is.Named("TimeBombTile");
  is.Field("timeToDetonate", &TimeBombTile::timeToDetonate);
}

void TimeBombTile::InitComponent() {
  BombTile::InitComponent();
  Start(CountDown());
}

Routine TimeBombTile::CountDown() {
  co_await Seconds(timeToDetonate);
  // Retry every frame, because the tile may be protected when the time is up.
  while (!IsDestroying()) {
    // Once the hit gets through, TileDestroy sets the destroying state, which ends the loop.
    Destroy();
    co_await NextFrame();
  }
}

}  // namespace qv
