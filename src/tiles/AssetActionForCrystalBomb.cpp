/*
 * Describes the two fields that this action adds to those of AssetActionForWinCondition, so that
 * content files can set them by name.
 */
#include "tiles/AssetActionForCrystalBomb.h"

#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"

namespace qv {

void AssetActionForCrystalBomb::Describe(ClassDescription& is) {
  is.Extends<AssetActionForWinCondition>();
  is.Named("AssetActionForCrystalBomb");
  is.Field("customAction", &AssetActionForCrystalBomb::customAction);
  is.Field("GenericCustomSearchAction", &AssetActionForCrystalBomb::GenericCustomSearchAction);
}

}  // namespace qv
