#pragma once

#include "board/Match3BoardPiece.h"
#include "board/TileLock.h"

namespace qv {

// A cell that is inactive until the board grows. While inactive, its tile is hidden and out of play.
class ExpandableBoardPiece : public Match3BoardPiece {
 public:
  static void Describe(ClassDescription& is);

  // Raised for the visuals when the cell becomes active.
  Event<> OnAwakened;

  void InitComponent(Match3BoardRenderer& boardRenderer) override;
  void SetTile(AbstractTile* newTile) override;

  bool IsAwaken() const { return isAwaken; }
  // Shows and frees the tile, and lets other tiles fall in. Can be called again to reopen a piece that has
  // been closed. If the piece was turned into a hole, the caller must undo this.
  void AwakeBoardPiece();
  // Only frees the tile, without showing it.
  void UnlockTileUnder() { sleep.Release(); }

 private:
  void UpdateSleeper();

  bool isAwaken = false;
  Ref<AbstractTile> sleeper;
  TileLock sleep;
  Hold blocked;
};

}  // namespace qv
