#pragma once

#include "tiles/TriggerTile.h"

namespace qv {

// Destroys all tiles of one colour: the colour of the tile it is swapped with, or else a random one. It has
// no colour itself, so it is never matched.
class ColorBombTile : public TriggerTile {
 public:
  static void Describe(ClassDescription& is);

  // Raised when a colour bomb goes off.
  inline static Event<ColorBombTile&> OnColorBombTileDestroyed;
  // Raised for each tile beside a colour bomb when the bomb leaves the board. Blockers react to this as to a
  // match beside them.
  inline static Event<AbstractTile&, ColorBombTile&> OnHitsNeighbour;

  void InitComponent() override;
  void RaiseEventTileSwitchAnimBegan(AbstractTile* neighbour) override;
  void RaiseEventTileSwitchAnimEnded(AbstractTile* neighbour) override;

  // Returns the tiles of destroyColor, row by row, and marks them so that no other effect targets them.
  // GetTargetNormalTiles returns only normal tiles.
  std::vector<Ref<AbstractTile>> GetTargetTilesByColor() const { return ReserveTargets(false); }
  std::vector<Ref<AbstractTile>> GetTargetNormalTiles() const { return ReserveTargets(true); }

 protected:
  void TriggerTileAbility() override;
  void BeforeRemoval() override;

 private:
  std::vector<Ref<AbstractTile>> ReserveTargets(bool onlyNormal) const;
};

}  // namespace qv
