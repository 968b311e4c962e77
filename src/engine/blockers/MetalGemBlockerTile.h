#pragma once

#include "board/spawning/TileSpawnRule.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/blockers/TrappedTile.h"

namespace qv {

// Metal bars around a gem. The cage takes the gem's colour, so matches run through it; each costs it a layer,
// and with the last one the gem is free. The gem comes two frames after the cage: whoever has made the cage
// has that long to say what it is to hold.
class MetalGemBlockerTile : public BlockerTile {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<MetalGemBlockerTile&> OnMetalGemBlockerTileDestroyed;

  // ---- The gem, as the template has it ----
  Ref<SceneObject> cagedTile;  // a tile's template; without one, an ordinary tile
  int defaultTileColor = 0;    // 0 for a colour that is rare around the cage
  // ---- The gem, as the layout has it ----
  bool usesLevelEditorLogic = false;
  bool hasInnerTileData = false;  // otherwise an ordinary tile of any colour
  TileSpawnData spawnData;

  AbstractTile* GetInnerTileInCage() const { return trapped.Get(); }
  // Takes this tile off the board and holds it in place of a new gem. Too late once it has one.
  void ForceInnerTileToCage(AbstractTile& tile);
  // Whether it would be wrong to give this cage another colour, by the rules that the other one follows.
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
