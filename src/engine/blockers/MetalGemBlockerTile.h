#pragma once

#include "board/spawning/TileSpawnRule.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/blockers/TrappedTile.h"

namespace qv {

// A tile behind metal bars. This class calls the tile a gem and the bars a cage, which has nothing to do with
// the class Cage. The cage takes on the gem's colour, so matches can include it. Each hit removes a layer,
// and the gem is free when the last one is gone. The gem is created two frames after the cage. Before that,
// other code can put an existing tile into the cage instead.
class MetalGemBlockerTile : public BlockerTile {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<MetalGemBlockerTile&> OnMetalGemBlockerTileDestroyed;

  // ---- The gem, if the template defines it ----
  Ref<SceneObject> cagedTile;  // the template of a tile; an ordinary tile if not set
  int defaultTileColor = 0;    // 0 to choose a colour that is rare around the cage
  // ---- The gem, if the layout defines it ----
  bool usesLevelEditorLogic = false;
  bool hasInnerTileData = false;  // if false, the gem is an ordinary tile of a random colour
  TileSpawnData spawnData;

  AbstractTile* GetInnerTileInCage() const { return trapped.Get(); }
  // Takes this tile off the board and puts it into the cage instead of a new gem. Ignored if the cage already
  // has a gem.
  void ForceInnerTileToCage(AbstractTile& tile);
  // Whether the gem of this cage is fixed. If so, it must not be recoloured to break up a match with the cage
  // `asking`. The settings of `asking` decide whether the layout or the template is checked.
  bool HasFixedGem(const MetalGemBlockerTile& asking) const;

  void InitComponent() override;
  int GetFinalTileType() const override;

 protected:
  void TileDestroy(DestroyOptions options) override;
  void TileForcedDestroy(DestroyOptions options) override;

 private:
  Routine DelayedInit();
  void SpawnTrappedTile();
  TileSpawnData ChooseGem(int colors) const;
  void Cage(AbstractTile& gem);
  void FreeGem();

  TrappedTile trapped;
};

}  // namespace qv
