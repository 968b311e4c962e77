#pragma once

#include "platform/base/Hold.h"
#include "platform/object/Component.h"

namespace qv {

// Decides when a board is lost. Every board has one lose condition below its object. It is checked after each
// of the player's moves, once the board has settled and nothing holds testBlock.
class AbstractLoseCondition : public Component {
 public:
  // Raised when the board is lost.
  Event<> OnLoseChecked;

  // Held while the outcome can still change.
  HoldCounter testBlock{"lose test"};

  // Called when the board has been won, so that it can no longer be lost.
  void WasWon() { isWon = true; }
  bool IsWon() const { return isWon; }

  // Whether the board is lost.
  virtual bool Check() = 0;

  // For conditions that limit the number of moves. After a board has been won, the remaining moves carry over
  // to the next board. After the last board, they are converted to points.
  virtual bool CountsMoves() const { return false; }
  virtual int RemainingMoves() const { return 0; }
  virtual void SetRemainingMoves(int) {}
  virtual int StartMoves() const { return 0; }
  virtual void SetStartMoves(int) {}

 protected:
  bool isWon = false;
};

}  // namespace qv
