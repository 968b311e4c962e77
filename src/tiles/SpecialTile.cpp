/*
 * Describes the special tile and adds its type to the list shared by the spawn rules.
 */
#include "tiles/SpecialTile.h"

#include <algorithm>

#include "board/spawning/TileSpawnRule.h"
#include "platform/describe/Describe.h"

namespace qv {

void SpecialTile::Describe(ClassDescription& is) {
  is.Extends<AbstractTile>();
  is.Named("SpecialTile");
  is.Field("variant", &SpecialTile::variant);
}

void SpecialTile::WhenCreated() {
  AbstractTile::WhenCreated();
  // Two tiles of the same type must leave one entry.
  if (std::ranges::count(RuleEntry::TileSpawnType, tileType) == 0)
    RuleEntry::TileSpawnType.push_back(tileType);
}

}  // namespace qv
