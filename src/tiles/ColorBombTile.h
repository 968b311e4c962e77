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

  // One of the colours that lie on the board.
  int ChooseDestroyColor() const;

 protected:
  void TriggerTileAbility() override;
  void BeforeItGoes() override;

 private:
  bool IsColorInBoard(int color) const;
};

}  // namespace qv
