/*
 * Carries a target from an ordinary tile to a detonated power tile. WorkOnTarget is the whole
 * path: it waits, swaps the tile through ConvertToPowerTile, gives up the claim, waits again and
 * destroys the new tile. Derived classes supply just the type through NextTileType. The routines
 * of one effect share `converted`, from which Abort finds the power tiles still standing.
 */
#include "effects/colorbomb/ColorBombConversions.h"

#include "board/AbstractBoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "core/log/Debug.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "tiles/BombTile.h"
#include "tiles/TileKind.h"

namespace qv {

// The old tile stops shaking and loses its hold even when the conversion is then refused. It is
// removed last, because its position and value are still needed for the new tile.
AbstractTile* ConvertToPowerTile(AbstractTile& tile, int type, int color, BoardFreeze& freeze) {
  AbstractBoardPiece* piece = tile.BoardPiece();
  freeze.StopShaking(tile);
  freeze.Release(tile);
  // Do not replace a power tile that has already gone off, because its own effect is running.
  if (tile.IsDestroying() || !piece || piece->Tile() != &tile || !piece->BoardRenderer()) return nullptr;
  auto* made =
      dynamic_cast<TriggerTile*>(piece->BoardRenderer()->SpawnSpecificTileAt(tile.Position(), type, color));
  if (!made) return nullptr;
  if (auto* bomb = dynamic_cast<BombTile*>(made)) bomb->spawnTimeBomb = false;
  // Keep the value shown on the tile's tag.
  made->tileValue = tile.tileValue;
  // BE_DESTROYED is locked too, so WorkOnTarget has to release the tile before it destroys it.
  freeze.Lock(*made, {TileAbility::FALL, TileAbility::BE_DESTROYED, TileAbility::BE_MOVED});
  AbstractQVDestroyEffect_ColorBomb::OnTriggerCreatedByDestroyEffect(*made);
  tile.RemoveAtOnce();
  return made;
}

int AnyLineTileType(Random& random) {
  return random.Range(0, 2) == 0 ? TileKind::HORIZONTAL : TileKind::VERTICAL;
}

void ColorBombConversion::Describe(ClassDescription& is) {
  is.Extends<AbstractQVDestroyEffect_ColorBomb>();
  is.Field("detonationDelay", &ColorBombConversion::detonationDelay);
  is.Field("steppedDestructionDelay", &ColorBombConversion::steppedDestructionDelay);
}

Routine ColorBombConversion::WorkOnTarget(Ref<AbstractTile> tile, int n) {
  co_await Seconds(effectOnTileDelay);
  // The target may have vanished during the delay. A null result is stored as well, and Abort
  // skips it.
  const Ref<AbstractTile> powerTile =
      tile ? ConvertToPowerTile(*tile, NextTileType(), destroyColor, freeze) : nullptr;
  converted.push_back(powerTile);
  ReleaseClaim(tile);
  // Since `n` counts this target too, the defaults give 0.4 + 0.15 * 1 = 0.55 seconds for n = 1
  // and 0.85 seconds for n = 3.
  co_await Seconds(detonationDelay + steppedDestructionDelay * static_cast<float>(n));
  // Null here means that the conversion failed or that something else destroyed the power tile
  // during the wait. GetEvenIfDestroyed tells the two apart for the warning.
  if (!powerTile) {
    const AbstractTile* lost = powerTile.GetEvenIfDestroyed();
    if (lost && lost->tileType == TileKind::CRYSTAL_BOMB)
      Debug::LogWarning("Alguien ha destruido un tile cuya destruccion tenia que ocurrir por la CB");
    co_return;
  }
  freeze.Release(*powerTile);
  DestroyTile(*powerTile);
}

// Removes the power tiles that this effect has created but not set off yet.
void ColorBombConversion::Abort() {
  AbstractQVDestroyEffect_ColorBomb::Abort();
  // A tile that is already being destroyed is left to finish.
  for (const Ref<AbstractTile>& tile : converted)
    if (tile && !tile->IsDestroying()) RemoveQuietly(*tile);
}

// ---- The kinds of power tile ----

void QVDestroyEffect_ColorBombBomb::Describe(ClassDescription& is) {
  is.Extends<ColorBombConversion>();
  is.Named("QVDestroyEffect_ColorBombBomb");
}

int QVDestroyEffect_ColorBombBomb::NextTileType() { return TileKind::BOMB; }

void QVDestroyEffect_ColorBombCrystalBomb::Describe(ClassDescription& is) {
  is.Extends<ColorBombConversion>();
  is.Named("QVDestroyEffect_ColorBombCrystalBomb");
}

int QVDestroyEffect_ColorBombCrystalBomb::NextTileType() { return TileKind::CRYSTAL_BOMB; }

void QVDestroyEffect_ColorBombDirectional::Describe(ClassDescription& is) {
  is.Extends<ColorBombConversion>();
  is.Named("QVDestroyEffect_ColorBombDirectional");
}

int QVDestroyEffect_ColorBombDirectional::NextTileType() { return AnyLineTileType(GetWorld().random); }

}  // namespace qv
