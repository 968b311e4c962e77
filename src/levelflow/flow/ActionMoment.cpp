#include "levelflow/flow/ActionMoment.h"

#include <algorithm>

namespace qv {

void ActionMoment::Add(GameFlowAction action) {
  actions.push_back(std::move(action));
  ++pending;
}

void ActionMoment::DropRepetitions() {
  for (std::size_t i = 0; i < actions.size(); ++i) {
    const auto isSame = [&](const GameFlowAction& other) { return other.IsWrittenAtSamePlaceAs(actions[i]); };
    actions.erase(std::remove_if(actions.begin() + static_cast<std::ptrdiff_t>(i) + 1, actions.end(), isSame),
                  actions.end());
  }
}

void ActionMoment::Launch() {
  hasOccurred = true;
  answer = false;
  // Iterate over a copy, because an action may register others, which will only run the next time.
  for (const GameFlowAction& action : std::vector(actions)) {
    bool isDone = false;
    CatchAndLog("an action of the level's flow", [&] { isDone = action(); });
    if (isDone) FinishOne(true);
  }
}

void ActionMoment::FinishOne(bool response) {
  if (pending == 0) return;
  answer = answer || response;
  if (--pending == 0) onFinished();
}

}  // namespace qv
