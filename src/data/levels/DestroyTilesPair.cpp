/*
 * Links the members of a tile goal and its picture to their keys in level data.
 */
#include "data/levels/DestroyTilesPair.h"

#include "platform/describe/Describe.h"

namespace qv {

void PictureName::Describe(ClassDescription& is) { is.Field("name", &PictureName::name); }

void DestroyTilesPair::Describe(ClassDescription& is) {
  // Each of these keys also appears in a Field line below, so a renamed key has to be changed in
  // both places.
  is.Needs({"current", "number", "isByColor", "tileType", "tileColor", "specificTileThumbnail?"});
  is.Field("tileType", &DestroyTilesPair::tileType);
  is.Field("isByColor", &DestroyTilesPair::isByColor);
  is.Field("tileColor", &DestroyTilesPair::tileColor);
  is.Field("specificTileThumbnail", &DestroyTilesPair::specificTileThumbnail);
  is.Field("number", &DestroyTilesPair::number);
  is.Field("current", &DestroyTilesPair::current);
}

}  // namespace qv
