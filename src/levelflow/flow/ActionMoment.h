#pragma once

#include <functional>
#include <vector>

#include "platform/base/Event.h"

namespace qv {

// A function that runs at a certain moment of the level. It returns true if its action has already finished.
// Otherwise, the code that registered it must call GameFlowLogic::FinishActionSpecified when the action has
// finished.
class GameFlowAction {
 public:
  // Accepts only lambdas, because IsWrittenAtSamePlaceAs compares types. Each lambda has a type of its own,
  // whereas bound methods can share one.
  template <class Lambda>
  requires requires {
    &Lambda::operator();
  } &&(!requires(Lambda any) { any.target_type(); })GameFlowAction(Lambda lambda) : call(std::move(lambda)) {
  }

  bool operator()() const { return call(); }
  bool IsWrittenAtSamePlaceAs(const GameFlowAction& other) const {
    return call.target_type() == other.call.target_type();
  }

 private:
  std::function<bool()> call;
};

// The moments at which the level waits for registered actions, in chronological order.
enum class ActionMoments {
  None,
  BeforeObjectivePanel,
  AfterTheTilesAreOnTheBoard,
  AfterStartGame,        // on each board
  LoseConditionReached,  // the player can continue if an action responds with true
  AfterEndBoard,         // after each board except the last
  BeforeFreeFall,
};

// A moment of a level: the actions registered for it, and how many of them the level still waits for. Actions
// remain registered for the whole level, but the level waits for each of them only once. To make the level
// wait for an action again, register it again.
class ActionMoment {
 public:
  void Add(GameFlowAction action);
  // Removes duplicate actions. If several were written at the same place in the code, only the first one is
  // kept.
  void DropRepetitions();

  // Runs all actions.
  void Launch();
  bool HasOccurred() const { return hasOccurred; }
  void FinishOne(bool response);
  bool IsWaiting() const { return pending > 0; }
  Event<> onFinished;

  // Returns whether any action that finished since Launch responded with true.
  bool Answer() const { return answer; }

 private:
  std::vector<GameFlowAction> actions;
  int pending = 0;
  bool hasOccurred = false;
  bool answer = false;
};

}  // namespace qv
