#pragma once

#include "engine/blockers/BlockerTile.h"
#include "engine/blockers/TrappedTile.h"

namespace qv {

// Sand with another blocker buried in it. The buried blocker is left on the board when the sand is gone.
class QuickSandBlockerTile : public BlockerTile {
 public:
  static void Describe(ClassDescription& is);

  // Raised for each request to destroy the sand, and once more when it is gone.
  inline static Event<QuickSandBlockerTile&> OnQuickSandTileDestroyed;

  Ref<SceneObject> cagedBlockerTile;  // template of the buried blocker
  int cagedBlockerLayers = 1;

  BlockerTile* TrappedBlocker() const { return static_cast<BlockerTile*>(trapped.Get()); }

  void InitComponent() override;

 protected:
  void TileDestroy(DestroyOptions options) override;

 private:
  void SpawnAndLockTrappedTile();

  TrappedTile trapped;
};

}  // namespace qv
