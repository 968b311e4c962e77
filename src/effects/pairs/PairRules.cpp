/*
 * Implements what happens to two swapped power tiles. In general a rule suppresses the effects
 * that the tiles would launch themselves and spawns a combined one, either at the end of the swap
 * or, for colour bombs, later in LaunchTriggerTilesCombinedLogic. As the rules are looked up with
 * each tile as the main one, pairs of equal types check wasTappedFirst to act once.
 */
#include "effects/pairs/PairRules.h"

#include "platform/describe/Describe.h"
#include "tiles/DirectionalDestroyTile.h"

namespace qv {

// TriggersCombinedController creates rules from the action names in its tables, so the names given
// here must match those in the data.
void CombinedBombWithBomb::Describe(ClassDescription& is) { is.Named("CombinedBombWithBomb"); }
void CombinedColorBombWithBomb::Describe(ClassDescription& is) { is.Named("CombinedColorBombWithBomb"); }
void CombinedColorBombWithCrystalBomb::Describe(ClassDescription& is) {
  is.Named("CombinedColorBombWithCrystalBomb");
}
void CombinedColorBombWithDirectional::Describe(ClassDescription& is) {
  is.Named("CombinedColorBombWithDirectional");
}
void CombinedColorBombWithColorBomb::Describe(ClassDescription& is) {
  is.Named("CombinedColorBombWithColorBomb");
}
void CombinedCrystalBombWithBomb::Describe(ClassDescription& is) { is.Named("CombinedCrystalBombWithBomb"); }
void CombinedCrystalBombWithDirectional::Describe(ClassDescription& is) {
  is.Named("CombinedCrystalBombWithDirectional");
}
void CombinedCrystalBombWithCrystalBomb::Describe(ClassDescription& is) {
  is.Named("CombinedCrystalBombWithCrystalBomb");
}
void CombinedDirectionalWithBomb::Describe(ClassDescription& is) { is.Named("CombinedDirectionalWithBomb"); }
void CombinedDirectionalWithDirectional::Describe(ClassDescription& is) {
  is.Named("CombinedDirectionalWithDirectional");
}

// ---- Two bombs ----

void CombinedBombWithBomb::StartTriggerTilesDestruction(TriggerTile& mainTile, TriggerTile& combinedTile) {
  // Both lookups match two bombs. Without this check, four effects would be spawned instead of
  // two.
  if (!mainTile.wasTappedFirst) return;
  // Only the main tile leaves a time bomb behind.
  mainTile.useDestroyEffect = false;
  SuppressEffect(combinedTile);
  SpawnEffect(mainTile);
  SpawnEffect(combinedTile);
  mainTile.Destroy();
  combinedTile.Destroy();
}

// ---- Colour bombs ----

void CombinedColorBomb::StartTriggerTilesDestruction(TriggerTile&, TriggerTile& combinedTile) {
  // The colour bomb itself is left alone here, and the effect is not spawned until it goes off.
  SuppressEffect(combinedTile);
  Hide(combinedTile);
}

void CombinedColorBomb::LaunchTriggerTilesCombinedLogic(TriggerTile& mainTile, TriggerTile&) {
  SpawnEffect(mainTile);
}

void CombinedColorBombWithColorBomb::StartTriggerTilesDestruction(TriggerTile& mainTile,
                                                                  TriggerTile& combinedTile) {
  if (!mainTile.wasTappedFirst) return;
  // Unlike the other colour bomb pairs, this one destroys the main tile itself. The second bomb is
  // merely hidden.
  Hide(combinedTile);
  mainTile.Destroy();
}

void CombinedColorBombWithColorBomb::LaunchTriggerTilesCombinedLogic(TriggerTile& mainTile, TriggerTile&) {
  // Keeps the pair to a single effect if the logic is called for both orders of the tiles.
  if (mainTile.wasTappedFirst) SpawnEffect(mainTile);
}

// ---- Crystal bombs ----

void CombinedCrystalBomb::StartTriggerTilesDestruction(TriggerTile& mainTile, TriggerTile& combinedTile) {
  SuppressEffect(combinedTile);
  Hide(combinedTile);
  // When a crystal bomb in a pair goes off, it does not launch its own effect. It waits for the combined one.
  mainTile.Destroy();
  // The second argument is isVertical. It is false for a HORIZONTAL partner and true for VERTICAL,
  // but also for bombs and crystal bombs, which share this method.
  SpawnEffect(mainTile, combinedTile.tileType != TileKind::HORIZONTAL);
}

void CombinedCrystalBombWithCrystalBomb::StartTriggerTilesDestruction(TriggerTile& mainTile,
                                                                      TriggerTile& combinedTile) {
  if (mainTile.wasTappedFirst) CombinedCrystalBomb::StartTriggerTilesDestruction(mainTile, combinedTile);
}

// ---- Line tiles ----

void CombinedDirectionalWithBomb::StartTriggerTilesDestruction(TriggerTile& mainTile,
                                                               TriggerTile& combinedTile) {
  // Raised once per pair, because the reverse order, with the bomb as the main tile, doesn't match
  // this rule.
  OnDirectWithBombDestroyed();
  SuppressEffect(mainTile);
  SuppressEffect(combinedTile);
  // The effect starts from the tile that the player moved, whichever of the two it is.
  SpawnEffect(mainTile.wasTappedFirst ? mainTile : combinedTile);
}

void CombinedDirectionalWithDirectional::PrepareTriggerTilesForCombination(TriggerTile& mainTile,
                                                                           TriggerTile& combinedTile) {
  AbstractTriggersCombined::PrepareTriggerTilesForCombination(mainTile, combinedTile);
  // Both tiles change direction at the start of the swap, before any effect is launched.
  for (TriggerTile* tile : {&mainTile, &combinedTile})
    if (auto* lineTile = dynamic_cast<DirectionalDestroyTile*>(tile)) lineTile->direction = Direction::Cross;
}

void CombinedDirectionalWithDirectional::StartTriggerTilesDestruction(TriggerTile& mainTile,
                                                                      TriggerTile& combinedTile) {
  SuppressEffect(mainTile);
  SuppressEffect(combinedTile);
  // The second lookup reaches this method too. Suppressing the tiles again just sets the same
  // flags, but a second cross must not be spawned.
  if (mainTile.wasTappedFirst) SpawnEffect(mainTile);
  OnDirectionalWithDirectionalDestroyed(mainTile, combinedTile);
}

}  // namespace qv
