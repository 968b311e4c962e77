#pragma once

#include <array>
#include <functional>
#include <vector>

#include "platform/base/Hold.h"
#include "platform/routine/Routine.h"

namespace qv {

// The phases of a move, in the order in which they run: characters act and blockers grow back, then spawners
// and rivals act, then blockers spread, and finally the move is counted.
enum class TurnStates { PreBasic, Basic, PosBasic, Lose };

// An action in one phase of a move. The phase lasts until the hold passed to the action is released.
using MoveAction = std::function<void(Hold phase)>;

// Runs the player's moves through their phases. To take part in a move, request a turn when
// Match3TurnDirector raises OnNewMove. A turn requested for a phase that is already running never runs, and
// the move never ends.
class MovesController {
 public:
  // Within a phase, lower priorities run first. The turn is dropped if its sender is destroyed first.
  void LockMoveTurn(Owner* sender, TurnStates turnType, int priority, MoveAction action);

  // Each phase takes at least one frame.
  Routine RunMove();
  // Whether a turn in this phase has been requested and is not finished.
  bool IsMoveTurnLock(TurnStates turnType) const {
    return phases[static_cast<std::size_t>(turnType)].IsHeld();
  }

 private:
  struct Turn {
    TurnStates turnType;
    int priority;
    Hold hold;
    MoveAction action;
  };

  void InvokeActions(TurnStates turnType);

  std::array<HoldCounter, 4> phases{HoldCounter("pre-basic phase"), HoldCounter("basic phase"),
                                    HoldCounter("post-basic phase"), HoldCounter("lose phase")};
  std::vector<Turn> turns;
};

}  // namespace qv
