#pragma once

#include <functional>
#include <vector>

#include "platform/base/Event.h"

namespace qv {

// What somebody does at a moment of the level. True: it is done already. False: it has only begun, and its
// owner reports the end with GameFlowLogic::FinishActionSpecified.
class GameFlowAction {
 public:
  // Only a lambda will do: its type tells where it was written, which that of a bound method does not.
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

// The moments at which the level waits for others, in the order in which they come.
enum class ActionMoments {
  None,
  BeforeObjectivePanel,
  AfterTheTilesAreOnTheBoard,
  AfterStartGame,        // of each board
  LoseConditionReached,  // the answers decide whether the player goes on
  AfterEndBoard,         // of each board but the last
  BeforeFreeFall,
};

// One moment of one level: who has something to do in it, and for how many of them the level still waits.
// Actions stay for the whole level, but each is waited for once; whoever wants that again registers again.
class ActionMoment {
 public:
  void Add(GameFlowAction action);
  // Of several actions that are written at the same place only the first remains.
  void DropRepetitions();

  // Runs all actions.
  void Launch();
  bool HasCome() const { return hasCome; }
  void FinishOne(bool response);
  bool IsWaiting() const { return pending > 0; }
  Event<> onFinished;

  // One of those who finished since the launch said yes.
  bool Answer() const { return answer; }

 private:
  std::vector<GameFlowAction> actions;
  int pending = 0;
  bool hasCome = false;
  bool answer = false;
};

}  // namespace qv
