/*
 * Compares a tile's place in x and y with where it was first enabled, and switches its mask and
 * collider by that distance.
 */
#include "board/TileDelayedCollisionEnabler.h"

#include "board/AbstractTile.h"
#include "board/Match3BoardRenderer.h"

namespace qv {

void TileDelayedCollisionEnabler::WhenEnabled() {
  // Enabling again keeps the first start position, so the distance already moved still counts.
  if (tile) return;
  tile = Object().Find<AbstractTile>();
  initialPosition = Place().LocalPosition();
}

void TileDelayedCollisionEnabler::EachFrame() {
  constexpr float CELLS_TO_GO = 0.75f;
  float gone = glm::distance(vec2(Place().LocalPosition()), vec2(initialPosition));
  if (gone < CELLS_TO_GO * Match3BoardRenderer::spacing.vertTileDistance) return tile->PutBehindMask();
  tile->ActivateCollider();
  tile->PutAheadOfMask();
  Destroy();
}

}  // namespace qv
