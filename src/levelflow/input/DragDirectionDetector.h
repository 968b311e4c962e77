#pragma once

#include "platform/base/Event.h"
#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;

// Tells towards which neighbouring piece the player drags one tile, for whoever wants to know more than the
// four ways of a swap.
class DragDirectionDetector {
 public:
  // The tile is being dragged towards this piece; comes with every step of the finger.
  Event<AbstractBoardPiece&> OnDirectionDetected;

  // Begins to watch this tile.
  void Init(AbstractTile& tile, bool allowDiagonals);
  // Ends it.
  void Destroy() { dragged.End(); }

  // The neighbour that lies in this direction of the screen, or null.
  AbstractBoardPiece* GetBoardPieceByDragVector(AbstractBoardPiece* piece, vec2 way) const;

 private:
  Ref<AbstractTile> startedTile;
  bool allowDiagonals = false;
  Owner listener;
  Subscription dragged;
};

}  // namespace qv
