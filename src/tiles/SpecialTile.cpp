#include "tiles/SpecialTile.h"

#include "platform/describe/Describe.h"

namespace qv {

void SpecialTile::Describe(ClassDescription& is) {
  is.Extends<AbstractTile>();
  is.Named("SpecialTile");
  is.Field("variant", &SpecialTile::variant);
}

}  // namespace qv
