/*
 * Shows a trail during a swap: the beginning creates it under the tile's model, and the end
 * destroys it.
 */
#include "tiles/QVNormalTile.h"

#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void QVNormalTile::Describe(ClassDescription& is) {
  is.Extends<NormalTile>();
  is.Named("QVNormalTile");
  is.Field("travelParticlePrefab", &QVNormalTile::travelParticlePrefab);
}

void QVNormalTile::RaiseEventTileSwitchAnimBegan(AbstractTile* neighbour) {
  NormalTile::RaiseEventTileSwitchAnimBegan(neighbour);
  // A trail that still exists is kept, since replacing the reference would leave it without anyone
  // to destroy it.
  if (!travelParticlePrefab || travelParticle || !Model()) return;
  const Transform& place = Model()->Place();
  travelParticle = GetWorld().Instantiate(*travelParticlePrefab, place.Position(), place.Rotation(), Model());
}

void QVNormalTile::RaiseEventTileSwitchAnimEnded(AbstractTile* neighbour) {
  NormalTile::RaiseEventTileSwitchAnimEnded(neighbour);
  if (travelParticle) travelParticle->Destroy();
  // Lets the next swap create a new trail.
  travelParticle = nullptr;
}

}  // namespace qv
