#pragma once

#include "tiles/SpecialTile.h"

namespace qv {

class PipeEffect;

// A piece of pipe. Pipes match with each other, and the matched pipes fly to the move counter as one long
// pipe. Line effects don't destroy them.
class PipeTile : public SpecialTile {
 public:
  static void Describe(ClassDescription& is);

  Ref<PipeEffect> pipeEffectPrefab;

  bool BreakGem(bool isForceBreak) override { return isForceBreak; }
  void SpawnPipeEffect(std::vector<Ref<AbstractTile>> pipesMatch) const;

 protected:
  void TileDestroy(DestroyOptions options) override;

 private:
  Routine SteppedDestruction();
  void AddTilesToPipeEffect();

  bool isInPipeEffect = false;
};

}  // namespace qv
