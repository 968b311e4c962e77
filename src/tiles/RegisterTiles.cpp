/*
 * Adds the tile classes to the component registry, and the crystal bomb's table of strategies to
 * the resource registry.
 */
#include "tiles/RegisterTiles.h"

#include "platform/describe/ClassRegistry.h"
#include "tiles/AuxiliarTile.h"
#include "tiles/BombTile.h"
#include "tiles/ColorBombTile.h"
#include "tiles/CrystalBombTile.h"
#include "tiles/DirectionalDestroyTile.h"
#include "tiles/NormalTile.h"
#include "tiles/QVNormalTile.h"
#include "tiles/SpecialTile.h"

namespace qv {

void RegisterTiles() {
  // TriggerTile and DirectionalDestroyTile are absent because they serve as bases, and their
  // Describe functions give no class name.
  ClassRegistry<Component>::All()
      .Add<NormalTile>()
      .Add<QVNormalTile>()
      .Add<SpecialTile>()
      .Add<AuxiliarTile>()
      .Add<CharacterAuxiliarTile>()
      .Add<BombTile>()
      .Add<TimeBombTile>()
      .Add<ColorBombTile>()
      .Add<RowDestroyTile>()
      .Add<ColumnDestroyTile>()
      .Add<CrystalBombTile>();
  ClassRegistry<Resource>::All().Add<AssetActionForCrystalBomb>();
}

}  // namespace qv
