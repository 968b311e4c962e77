/*
 * Queues the actions that take part in a move and runs them phase by phase. Each queued turn
 * carries a hold on its phase's counter, so RunMove only has to watch that counter to know when
 * the phase is over.
 */
#include "engine/turns/MovesController.h"

#include <algorithm>

#include "platform/base/Log.h"

namespace qv {

void MovesController::LockMoveTurn(Owner* sender, TurnStates turnType, int priority, MoveAction action) {
  Hold hold(phases[static_cast<std::size_t>(turnType)], sender);
  turns.push_back({turnType, priority, std::move(hold), std::move(action)});
}

Routine MovesController::RunMove() {
  co_await NextFrame();
  for (TurnStates phase : {TurnStates::PreBasic, TurnStates::Basic, TurnStates::PosBasic, TurnStates::Lose}) {
    InvokeActions(phase);
    do {
      co_await NextFrame();
    } while (IsMoveTurnLock(phase));
  }
}

void MovesController::InvokeActions(TurnStates turnType) {
  auto isLater = [turnType](const Turn& turn) { return turn.turnType != turnType; };
  // Due turns leave the list before the first action runs, so an action may request turns for
  // later phases without disturbing this loop.
  auto firstDue = std::stable_partition(turns.begin(), turns.end(), isLater);
  std::vector<Turn> due(std::make_move_iterator(firstDue), std::make_move_iterator(turns.end()));
  turns.erase(firstDue, turns.end());
  // Equal priorities keep their request order: requests with priorities 2, 1, 2 run as second,
  // first, third.
  std::ranges::stable_sort(due, {}, &Turn::priority);
  for (Turn& turn : due) {
    const bool isSenderThere = turn.hold.IsHolding();
    if (isSenderThere) CatchAndLog("a turn of a move", [&] { turn.action(std::move(turn.hold)); });
  }
}

}  // namespace qv
