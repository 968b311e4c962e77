#pragma once

#include <vector>

#include "platform/base/Hold.h"
#include "platform/base/Math.h"
#include "platform/object/Ref.h"
#include "platform/routine/Routine.h"

namespace qv {

class Match3BoardPiece;

// The rectangle of cells that an action works on, without the cells that are outside the board.
class BoardArea {
 public:
  // `corner` is the top-left cell, with its column as x and its row as y.
  BoardArea(vec2 corner, vec2 size);

  std::vector<Match3BoardPiece*> Pieces() const;
  // No tiles fall into the area while the returned holds exist.
  [[nodiscard]] std::vector<Hold> Close(Owner* holder) const;
  // Waits until no tile in the area is arriving, leaving or bursting. This is necessary because characters
  // also act during a cascade.
  Routine UntilAtRest() const;
  // Like UntilAtRest, but also waits until the cascade has filled the area's gaps or is over.
  Routine UntilFilled() const;
  // Breaks the oldest cage that covers any part of the area.
  void BreakOneCage() const;

 private:
  std::vector<Ref<Match3BoardPiece>> pieces;
};

// Returns a hold that keeps the board from being lost, because the character's next action may still win it.
[[nodiscard]] Hold HoldLoseTest(Owner* holder);

}  // namespace qv
