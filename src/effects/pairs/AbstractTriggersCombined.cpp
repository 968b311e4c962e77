/*
 * Provides the matching test and the building blocks that the pair rules share: marking both tiles
 * as matched, spawning the combined effect, and silencing or hiding a tile.
 */
#include "effects/pairs/AbstractTriggersCombined.h"

#include <algorithm>

#include "board/ITileGraphics.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "tiles/BombTile.h"

namespace qv {

void AbstractTriggersCombined::Describe(ClassDescription&) {}

// The order matters: a rule for a line tile with a bomb doesn't match when the bomb is the main
// tile.
bool AbstractTriggersCombined::AppliesTo(const TriggerTile& mainTile, const TriggerTile& combinedTile) const {
  return std::ranges::count(mainTileType, mainTile.tileType) > 0 &&
         std::ranges::count(combinedTileType, combinedTile.tileType) > 0;
}

void AbstractTriggersCombined::PrepareTriggerTilesForCombination(TriggerTile& mainTile,
                                                                 TriggerTile& combinedTile) {
  mainTile.SetIsMatched(true);
  combinedTile.SetIsMatched(true);
}

// Needs destroyEffectPrefab to be set. TriggersCombinedController skips rules without one before
// it calls them.
void AbstractTriggersCombined::SpawnEffect(TriggerTile& owner, bool isVertical) const {
  auto* effect = owner.GetWorld().Instantiate(*destroyEffectPrefab).Find<ITriggerEffect>();
  EffectParameters parameters;
  parameters.isVertical = isVertical;
  if (effect) effect->InitAndLaunchEffect(&owner, parameters);
}

void AbstractTriggersCombined::SuppressEffect(TriggerTile& tile) {
  tile.useDestroyEffect = false;
  if (auto* bomb = dynamic_cast<BombTile*>(&tile)) bomb->spawnTimeBomb = false;
}

void AbstractTriggersCombined::Hide(TriggerTile& tile) {
  if (tile.Model()) tile.Model()->SetActive(false);
  if (tile.Graphics()) tile.Graphics()->ClearDestroyRenderer();
}

}  // namespace qv
