#pragma once

#include "engine/blockers/BlockerTile.h"
#include "engine/blockers/TrappedTile.h"

namespace qv {

// Sand with another blocker sunk in it. That one stands on the board once the sand is gone.
class QuickSandBlockerTile : public BlockerTile {
 public:
  static void Describe(ClassDescription& is);

  // At every request to destroy it, and once more when it goes.
  inline static Event<QuickSandBlockerTile&> OnQuickSandTileDestroyed;

  Ref<SceneObject> cagedBlockerTile;  // a blocker's template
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
