/*
 * Plays the classic colour bombs: a single one, two together, and one combined with another power
 * tile. They share InitAndLaunchEffect and LogicChain, which charge the bomb and then wait for the
 * subclass's Discharge before finishing. Discharge fills markedTargets, sends trails to these
 * tiles and destroys them or, in ClassicConversion, replaces them with power tiles that go off one
 * after another. Tiles can vanish during a wait, so the loops test their references again.
 */
#include "effects/classic/ClassicColorBombs.h"

#include "board/AbstractBoardPiece.h"
#include "board/BoardLookUps.h"
#include "core/collections/ListExtensions.h"
#include "effects/colorbomb/ColorBombConversions.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "tiles/ColorBombTile.h"
#include "tiles/TileKind.h"

namespace qv {

// ---- Shared by all colour bombs ----

void ClassicColorBomb::Describe(ClassDescription& is) {
  is.Extends<ClassicEffect>();
  is.Field("absorbingEnergyParticlesPrefab", &ClassicColorBomb::absorbingEnergyParticlesPrefab);
  is.Field("explosionParticlesPrefab", &ClassicColorBomb::explosionParticlesPrefab);
  is.Field("trailPrefab", &ClassicColorBomb::trailPrefab);
  is.Field("trailTravelTime", &ClassicColorBomb::trailTravelTime);
}

void ClassicColorBomb::InitAndLaunchEffect(AbstractTile* owner, const EffectParameters&) {
  auto* bomb = dynamic_cast<ColorBombTile*>(owner);
  // Set the owner before the type check, so that FinishOwner below can deal with a tile of the
  // wrong type.
  if (owner) SetOwner(*owner, owner->Place().Position());
  if (!bomb) {
    LogError("[{}] must be triggered by a colour bomb", Info().name);
    FinishOwner();
    return Finish();
  }
  destroyColor = bomb->destroyColor;
  Start(LogicChain(bomb));
}

Routine ClassicColorBomb::LogicChain(Ref<ColorBombTile> bomb) {
  RequestSFX(0);
  Tween vibrateSequence = VibrateTile(0.02f, 0.05f);
  co_await ShowCharge(absorbingEnergyParticlesPrefab, DurationOf(absorbingEnergyParticlesPrefab),
                      explosionParticlesPrefab);
  // Rewinding first puts the tile back where the vibration started; killing the tween alone would
  // leave it shifted.
  vibrateSequence.Rewind();
  vibrateSequence.Kill();
  // The bomb may have been destroyed during the charge. Discharge is then skipped, but the partner
  // still has to be finished.
  if (bomb)
    co_await Discharge(bomb);
  else
    FinishPartner();
  Finish();
}

Routine ClassicColorBomb::LeaveAndSendTrails() {
  FinishOwner();
  RequestSFX(1);
  std::erase_if(markedTargets, [](const Ref<AbstractTile>& tile) { return tile->IsGone(); });
  co_await SpawnTrailsAndSetInMotion(trailPrefab, markedTargets, trailTravelTime);
}

// ---- Single colour bomb ----

void ColorBombDestroyEffect::Describe(ClassDescription& is) {
  is.Extends<ClassicColorBomb>();
  is.Named("ColorBombDestroyEffect");
}

Routine ColorBombDestroyEffect::Discharge(Ref<ColorBombTile> bomb) {
  markedTargets = bomb->GetTargetTilesByColor();
  // The tile that the bomb was swapped with is destroyed too, even if it was the last of its colour.
  if (const Ref<AbstractTile> partner = bomb->theOtherTileSwitched;
      partner && !Contains(markedTargets, partner))
    markedTargets.push_back(partner);
  // Announces the targets before the trails set off, while none of them has been destroyed by this
  // effect yet.
  OnTileListDestroyedByEffect(markedTargets, bomb.Get());
  co_await LeaveAndSendTrails();
  for (const Ref<AbstractTile>& target : markedTargets)
    if (target) DestroyTarget(*target);
}

// ---- Two colour bombs ----

void ColorBombColorBombDestroyEffect::Describe(ClassDescription& is) {
  is.Extends<ClassicColorBomb>();
  is.Named("ColorBombColorBombDestroyEffect");
  is.Field("timeBetweenTrailsLaunch", &ColorBombColorBombDestroyEffect::timeBetweenTrailsLaunch);
}

Routine ColorBombColorBombDestroyEffect::Discharge(Ref<ColorBombTile>) {
  GetAllDestructibleTiles();
  for (const Ref<AbstractTile>& tile : markedTargets) {
    if (!tile) continue;
    // Not awaited, so the trails overlap. With 3 tiles, 0.1 seconds between launches and 0.4
    // seconds of travel, the launches are at 0, 0.1 and 0.2, and the last tile is destroyed at
    // 0.6. The waits end at 0.3 + 0.4 = 0.7, so the two bombs are finished after the last trail
    // has landed.
    Start(TargetTileDestruction(tile));
    OnCBombCBombDestroyed();
    RequestSFX(1);
    co_await Seconds(timeBetweenTrailsLaunch);
  }
  co_await Seconds(trailTravelTime);
  FinishPartner();
  FinishOwner();
}

void ColorBombColorBombDestroyEffect::GetAllDestructibleTiles() {
  for (const AbstractBoardPiece* piece : GetBoardPiecesByColumn()) {
    if (!TriggerTile::IsValidTarget(piece->Tile())) continue;
    // Marks the tile as taken, so that code which respects this flag does not pick it while its
    // trail is pending.
    piece->Tile()->cantBeTarget = true;
    markedTargets.push_back(piece->Tile());
  }
}

Routine ColorBombColorBombDestroyEffect::TargetTileDestruction(Ref<AbstractTile> tile) {
  SendTrail(trailPrefab, *tile, trailTravelTime);
  co_await Seconds(trailTravelTime);
  if (tile) DestroyTarget(*tile);
}

// ---- Combined with another power tile ----

void ClassicConversion::Describe(ClassDescription& is) {
  is.Extends<ClassicColorBomb>();
  is.Field("timeBetweenDestructions", &ClassicConversion::timeBetweenDestructions);
}

Routine ClassicConversion::Discharge(Ref<ColorBombTile> bomb) {
  markedTargets = bomb->GetTargetNormalTiles();
  // Only a tile at rest can be replaced, so keep the targets in place.
  for (const Ref<AbstractTile>& tile : markedTargets)
    freeze.Lock(*tile, {TileAbility::FALL, TileAbility::BE_MOVED});
  FinishPartner();
  co_await LeaveAndSendTrails();
  for (const Ref<AbstractTile>& tile : markedTargets) {
    if (!tile) continue;
    // A target for which no power tile is made is left out, so the loop below sets off only tiles
    // created here.
    if (AbstractTile* made = ConvertToPowerTile(*tile, NextTileType(), destroyColor, freeze))
      tilesToDestroy.push_back(made);
  }
  for (const Ref<AbstractTile>& made : tilesToDestroy) {
    // The first tile goes off only after all have been converted. With 4 tiles and 0.1 seconds
    // between them, they go off at 0.1, 0.2, 0.3 and 0.4, unless an earlier explosion has already
    // destroyed a later one.
    co_await Seconds(timeBetweenDestructions);
    if (!made) continue;
    freeze.Release(*made);
    made->Destroy();
  }
}

// Removes the power tiles that this effect has created but not set off yet.
void ClassicConversion::Abort() {
  // Emptying the list first means that no later step finds these tiles. Those already being
  // destroyed are left to finish.
  for (const Ref<AbstractTile>& made : std::exchange(tilesToDestroy, {}))
    if (made && !made->IsDestroying()) RemoveQuietly(*made);
  ClassicColorBomb::Abort();
}

void ColorBombBombDestroyEffect::Describe(ClassDescription& is) {
  is.Extends<ClassicConversion>();
  is.Named("ColorBombBombDestroyEffect");
}

int ColorBombBombDestroyEffect::NextTileType() { return TileKind::BOMB; }

void ColorBombCrystalBombDestroyEffect::Describe(ClassDescription& is) {
  is.Extends<ClassicConversion>();
  is.Named("ColorBombCrystalBombDestroyEffect");
}

int ColorBombCrystalBombDestroyEffect::NextTileType() { return TileKind::CRYSTAL_BOMB; }

void ColorBombDirectionalDestroyEffect::Describe(ClassDescription& is) {
  is.Extends<ClassicConversion>();
  is.Named("ColorBombDirectionalDestroyEffect");
}

// Discharge calls this once per converted target, so rows and columns can be mixed within one
// effect.
int ColorBombDirectionalDestroyEffect::NextTileType() { return AnyLineTileType(GetWorld().random); }

}  // namespace qv
