#include "tiles/RegisterTiles.h"

#include "platform/describe/Family.h"
#include "tiles/AuxiliarTile.h"
#include "tiles/NormalTile.h"
#include "tiles/SpecialTile.h"

namespace qv {

void RegisterTiles() {
  Family<Component>::All()
      .Add<NormalTile>()
      .Add<SpecialTile>()
      .Add<AuxiliarTile>()
      .Add<CharacterAuxiliarTile>();
}

}  // namespace qv
