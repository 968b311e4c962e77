#include "tiles/CrystalBombTile.h"

#include "platform/describe/Describe.h"

namespace qv {

void CrystalBombTile::Describe(ClassDescription& is) {
  is.Extends<TriggerTile>();
  is.Named("CrystalBombTile");
}

}  // namespace qv
