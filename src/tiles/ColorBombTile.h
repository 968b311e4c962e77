#pragma once

#include "tiles/TriggerTile.h"

namespace qv {

// Destroys all tiles of one colour: that of the tile it is swapped with, otherwise one of its own choice. It
// has no colour itself, so it is never matched.
class ColorBombTile : public TriggerTile {
 public:
  static void Describe(ClassDescription& is);

  // It goes off.
  inline static Event<ColorBombTile&> OnColorBombTileDestroyed;
  // It goes, and the tile beside it feels that like a match: the tile and the colour bomb.
  inline static Event<AbstractTile&, ColorBombTile&> OnHitsNeighbour;

  void InitComponent() override;
  void RaiseEventTileSwitchAnimBegan(AbstractTile* neighbour) override;
  void RaiseEventTileSwitchAnimEnded(AbstractTile* neighbour) override;

  // The tiles of its colour, row by row: all, or only the ordinary ones. No other effect aims at them any
  // more.
  std::vector<Ref<AbstractTile>> GetTargetTilesByColor() const { return TakeTargets(false); }
  std::vector<Ref<AbstractTile>> GetTargetNormalTiles() const { return TakeTargets(true); }

 protected:
  void TriggerTileAbility() override;
  void BeforeItGoes() override;

 private:
  std::vector<Ref<AbstractTile>> TakeTargets(bool onlyNormal) const;
};

}  // namespace qv
