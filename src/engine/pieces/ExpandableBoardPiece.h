#pragma once

#include "board/Match3BoardPiece.h"
#include "board/TileLock.h"

namespace qv {

// A cell that sleeps until the board grows. Until then its tile is hidden and out of play.
class ExpandableBoardPiece : public Match3BoardPiece {
 public:
  static void Describe(ClassDescription& is);

  // For its drawing.
  Event<> OnAwakened;

  void InitComponent(Match3BoardRenderer& boardRenderer) override;
  void SetTile(AbstractTile* newTile) override;

  bool IsAwaken() const { return isAwaken; }
  // Shows and frees its tile, and lets others fall in, also again after somebody has closed it. Whoever has
  // made the piece a hole undoes that.
  void AwakeBoardPiece();
  // Frees the tile alone.
  void UnlockTileUnder() { sleep.GiveBack(); }

 private:
  void UpdateSleeper();

  bool isAwaken = false;
  Ref<AbstractTile> sleeper;
  TileLock sleep;
  Hold blocked;
};

}  // namespace qv
