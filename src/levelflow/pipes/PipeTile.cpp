#include "levelflow/pipes/PipeTile.h"

#include "board/ITileGraphics.h"
#include "core/LevelHolds.h"
#include "levelflow/pipes/PipeEffect.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void PipeTile::Describe(ClassDescription& is) {
  is.Extends<SpecialTile>();
  is.Named("PipeTile");
  is.Field("pipeEffectPrefab", &PipeTile::pipeEffectPrefab);
}

void PipeTile::TileDestroy(DestroyOptions) {
  if (!std::exchange(isDestroying, true)) Start(SteppedDestruction());
}

Routine PipeTile::SteppedDestruction() {
  const Hold noHints(LevelHolds::hints, this);
  co_await NextFrame();
  if (!isInPipeEffect) AddTilesToPipeEffect();
  // Pipes that belong to an effect fly away, so don't show their burst.
  if (isInPipeEffect && Graphics()) Graphics()->ClearDestroyRenderer();
  FinishTileDestroy({.usePoints = false});
}

// Creates one effect for all pipes of a match. Only the first pipe to call this does so.
void PipeTile::AddTilesToPipeEffect() {
  std::vector<Ref<AbstractTile>> pipes;
  for (const Ref<AbstractTile>& tile : matchedWithTiles) {
    auto* pipe = dynamic_cast<PipeTile*>(tile.Get());
    if (!pipe || !pipe->IsDestroying() || std::exchange(pipe->isInPipeEffect, true)) continue;
    pipes.push_back(tile);
  }
  if (!pipes.empty()) SpawnPipeEffect(std::move(pipes));
}

void PipeTile::SpawnPipeEffect(std::vector<Ref<AbstractTile>> pipesMatch) const {
  if (pipeEffectPrefab) GetWorld().Instantiate(*pipeEffectPrefab).InitializeEffect(std::move(pipesMatch));
}

}  // namespace qv
