/*
 * Sizes and positions a trigger volume around a point. InitAndLaunchEffect is empty, so the volume
 * is set up only by calling InitEffect, which needs shieldTrigger to be set.
 */
#include "effects/accessories/ShieldEffect.h"

#include "board/AbstractTile.h"
#include "board/Match3BoardRenderer.h"
#include "effects/base/TilesTriggerListener.h"
#include "platform/describe/Describe.h"

namespace qv {

void ShieldEffect::Describe(ClassDescription& is) {
  is.Extends<DestroyEffect>();
  is.Named("ShieldEffect");
  is.Field("shieldTrigger", &ShieldEffect::shieldTrigger);
  is.Field("numNeighborLayersToExplode", &ShieldEffect::numNeighborLayersToExplode);
}

void ShieldEffect::InitEffect(AbstractTile* owner, vec3 destroyTriggerPos) {
  effectOwner = owner;
  triggerListener = shieldTrigger->Find<TilesTriggerListener>();
  const BoardSpacing& spacing = Match3BoardRenderer::spacing;
  // One layer makes the volume 1.2 tile distances wide and high, two layers make it 2.4.
  const float cells = numNeighborLayersToExplode * 1.2f;
  shieldTrigger->Place().SetPosition(destroyTriggerPos);
  shieldTrigger->Place().SetLocalScale(
      {spacing.horizTileDistance * cells, spacing.vertTileDistance * cells, 1});
}

}  // namespace qv
