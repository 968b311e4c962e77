/*
 * Runs the classic bomb explosions. InitAndLaunchEffect starts a coroutine that waits for
 * ClassicBlast::Explode to break the tiles in range, then calls DestroyAffectedTiles and finishes
 * the effect. The two bombs differ in their centre, their range and whether they destroy their
 * owner themselves.
 */
#include "effects/classic/ClassicBombs.h"

#include "board/AbstractTile.h"
#include "effects/base/TilesTriggerListener.h"
#include "platform/describe/Describe.h"

namespace qv {

void ClassicBlast::Describe(ClassDescription& is) {
  is.Extends<ClassicEffect>();
  is.Field("triggerTransform", &ClassicBlast::triggerListener, ClassDescription::FROM_TREE);
  is.Field("bombParticles", &ClassicBlast::bombParticles);
  is.Field("explosionSpreadTime", &ClassicBlast::explosionSpreadTime);
  is.Field("delayAfterExplosionSpread", &ClassicBlast::delayAfterExplosionSpread);
}

Routine ClassicBlast::Explode(Ref<AbstractTile> owner, vec3 place, int rings) {
  SetOwner(*owner, place);
  owner->BreakGem(false);
  ShowGraphic(bombParticles);
  RequestSFX(0);
  co_await Blast(triggerListener, rings, explosionSpreadTime, delayAfterExplosionSpread);
  RequestSFX(1);
}

void BombDestroyEffect::Describe(ClassDescription& is) {
  is.Extends<ClassicBlast>();
  is.Named("BombDestroyEffect");
}

// The owner must not be null, because LogicChain dereferences it at once.
void BombDestroyEffect::InitAndLaunchEffect(AbstractTile* owner, const EffectParameters&) {
  Start(LogicChain(owner));
}

Routine BombDestroyEffect::LogicChain(Ref<AbstractTile> owner) {
  // One ring makes a block of 3 by 3 cells, the bomb's own included.
  co_await Explode(owner, CellOf(*owner), 1);
  FinishOwner();
  DestroyAffectedTiles();
  // FinishOwner only handles power tiles, but any tile can act as the bomb.
  if (owner) owner->Destroy();
  Finish();
}

void BombBombDestroyEffect::Describe(ClassDescription& is) {
  is.Extends<ClassicBlast>();
  is.Named("BombBombDestroyEffect");
}

void BombBombDestroyEffect::InitAndLaunchEffect(AbstractTile* owner, const EffectParameters&) {
  Start(LogicChain(owner));
}

// Two rings make a block of 5 by 5 cells. There is no FinishOwner call because removing the bombs
// is not this effect's job.
Routine BombBombDestroyEffect::LogicChain(Ref<AbstractTile> owner) {
  // The swap has moved both tiles to the same spot, so use the tile's position rather than its cell's.
  co_await Explode(owner, owner->Place().Position(), numNeighborLayersToExplode);
  DestroyAffectedTiles();
  Finish();
}

}  // namespace qv
