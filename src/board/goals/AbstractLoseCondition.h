#pragma once

#include "platform/base/Hold.h"
#include "platform/object/Component.h"

namespace qv {

// How a board can be lost. Every board has one, below its object; after each of the player's moves it looks
// whether the end has come, once the board has settled and nobody holds the test back.
class AbstractLoseCondition : public Component {
 public:
  // The board is lost.
  Event<> OnLoseChecked;

  // Held by whoever still does something that may change the outcome.
  HoldCounter testBlock{"lose test"};

  // The level has been won: nothing is lost any more.
  void WasWon() { isWon = true; }
  bool IsWon() const { return isWon; }

  // True when the board is lost.
  virtual bool Check() = 0;

  // The moves, for conditions that count them. The free fall turns what is left into points, and the next
  // board of a level goes on with them.
  virtual bool CountsMoves() const { return false; }
  virtual int RemainingMoves() const { return 0; }
  virtual void SetRemainingMoves(int) {}
  virtual int StartMoves() const { return 0; }
  virtual void SetStartMoves(int) {}

 protected:
  bool isWon = false;
};

}  // namespace qv
