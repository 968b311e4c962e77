#pragma once

#include "board/spawning/TileSpawnRule.h"
#include "engine/blockers/BlockerTile.h"

namespace qv {

// A parcel with a hidden tile. When the parcel is destroyed, the tile takes its place.
class SurpriseBlockerTile : public BlockerTile {
 public:
  static void Describe(ClassDescription& is);

  // Raised for each request to destroy the parcel, and once more when it is gone.
  inline static Event<SurpriseBlockerTile&> OnSurpriseBlockerTileDestroyed;

  bool hasSurprise = false;  // "hasInnerTileData" in layouts
  // The hidden tile, if the template defines it.
  int toSpawnType = 0;
  int toSpawnColor = 0;
  // The hidden tile, if the layout defines it.
  bool usesLevelEditorLogic = false;
  TileSpawnData spawnData;

  int GetFinalTileType() const override { return hasSurprise ? Surprise().toSpawnType : tileType; }

 protected:
  void TileDestroy(DestroyOptions options) override;

 private:
  TileSpawnData Surprise() const;
  void SpawnSurprise();
};

}  // namespace qv
