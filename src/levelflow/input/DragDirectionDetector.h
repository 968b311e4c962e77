#pragma once

#include "platform/base/Event.h"
#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;

// Detects the neighbouring piece towards which the player drags a tile. Unlike swaps, drags can be diagonal.
class DragDirectionDetector {
 public:
  // Raised with the neighbouring piece each time the finger moves.
  Event<AbstractBoardPiece&> OnDirectionDetected;

  // Starts detecting drags of this tile.
  void Init(AbstractTile& tile, bool allowDiagonals);
  // Stops detecting drags.
  void Destroy() { dragged.End(); }

  // Returns the neighbour in this direction of the screen, or null.
  AbstractBoardPiece* GetBoardPieceByDragVector(AbstractBoardPiece* piece, vec2 way) const;

 private:
  Ref<AbstractTile> startedTile;
  bool allowDiagonals = false;
  Owner listener;
  Subscription dragged;
};

}  // namespace qv
