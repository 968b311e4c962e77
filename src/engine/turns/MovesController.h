#pragma once

#include <array>
#include <functional>
#include <vector>

#include "platform/base/Hold.h"
#include "platform/routine/Routine.h"

namespace qv {

// The phases of a move, in the order in which they run: characters act and blockers grow back, spawners and
// rivals follow, blockers spread, and at last the move is counted off.
enum class TurnStates { PreBasic, Basic, PosBasic, Lose };

// What somebody does in a phase. The phase goes on until the hold that the action is given has been given
// back.
using MoveAction = std::function<void(Hold phase)>;

// Walks a move of the player through its phases. Everybody with a part in the move asks for a turn before it
// begins.
class MovesController {
 public:
  // The lower priority runs first within its phase. The turn is dropped if its sender ends before.
  void LockMoveTurn(Owner* sender, TurnStates turnType, int priority, MoveAction action);

  // Each phase takes at least one frame.
  Routine RunMove();
  // Somebody has asked for a turn in this phase and is not done with it.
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
