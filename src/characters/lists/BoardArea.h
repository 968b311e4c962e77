#pragma once

#include <vector>

#include "platform/base/Hold.h"
#include "platform/base/Math.h"
#include "platform/object/Ref.h"
#include "platform/routine/Routine.h"

namespace qv {

class Match3BoardPiece;

// The rectangle of cells that an action works on, without those that lie off the board.
class BoardArea {
 public:
  // From this column (x) and row (y) to the right and down.
  BoardArea(vec2 corner, vec2 size);

  std::vector<Match3BoardPiece*> Pieces() const;
  // Nothing falls in for as long as these are kept.
  [[nodiscard]] std::vector<Hold> Close(Owner* holder) const;
  // Waits until no tile comes, leaves or bursts here; characters also act in the middle of a cascade.
  Routine UntilAtRest() const;
  // The same, and until the cascade has filled its gaps or is over.
  Routine UntilFilled() const;
  // Breaks the oldest cage that covers any of it.
  void BreakOneCage() const;

 private:
  std::vector<Ref<Match3BoardPiece>> pieces;
};

// The board is not lost while this is kept: what a character is about to do may still win it.
[[nodiscard]] Hold HoldLoseTest(Owner* holder);

}  // namespace qv
