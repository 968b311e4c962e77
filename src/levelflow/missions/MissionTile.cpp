/*
 * Destroys the tile when a neighbour is matched, and announces its destruction from whatever
 * cause, which the mission spawner uses to count it.
 */
#include "levelflow/missions/MissionTile.h"

#include "engine/matching/NeighbourMatchesListener.h"
#include "platform/describe/Describe.h"

namespace qv {

void MissionTile::Describe(ClassDescription& is) {
  is.Extends<SpecialTile>();
  is.Named("MissionTile");
  is.Field("rendererName", &MissionTile::rendererName);
}

void MissionTile::InitComponent() {
  SpecialTile::InitComponent();
  if (auto* neighListener = Object().Find<NeighbourMatchesListener>())
    neighListener->OnNeighborTileMatched.Subscribe(
        this, [this](NeighbourMatchesListener&, Match3BoardPiece*, AbstractTile&) { Destroy(); });
  OnCreated(*this);
}

void MissionTile::TileDestroy(DestroyOptions options) {
  // Raise the event before the base class destroys the tile, as listeners still need it. The flag
  // prevents counting it twice.
  if (!std::exchange(isTaken, true)) OnWillDestroy(*this);
  SpecialTile::TileDestroy(options);
}

}  // namespace qv
