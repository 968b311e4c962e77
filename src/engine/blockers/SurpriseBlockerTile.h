#pragma once

#include "board/spawning/TileSpawnRule.h"
#include "engine/blockers/BlockerTile.h"

namespace qv {

// A parcel: when it has been broken open, what it hid stands in its place.
class SurpriseBlockerTile : public BlockerTile {
 public:
  static void Describe(ClassDescription& is);

  // At every request to destroy it, and once more when it goes.
  inline static Event<SurpriseBlockerTile&> OnSurpriseBlockerTileDestroyed;

  bool hasSurprise = false;  // layouts call it hasInnerTileData
  // What its template hides in it.
  int toSpawnType = 0;
  int toSpawnColor = 0;
  // What the layout hides in it instead.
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
