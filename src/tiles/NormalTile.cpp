/*
 * Describes the plain tile class, which adds no fields to AbstractTile.
 */
#include "tiles/NormalTile.h"

#include "platform/describe/Describe.h"

namespace qv {

void NormalTile::Describe(ClassDescription& is) {
  is.Extends<AbstractTile>();
  is.Named("NormalTile");
}

}  // namespace qv
