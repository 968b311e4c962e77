#pragma once

#include <functional>
#include <vector>

#include "characters/lists/AbstractAction.h"

namespace qv {

// Runs actions one after another, for a character's list or for a group in it. If all actions finish
// immediately, the sequence runs at most twice per frame and continues in the next one.
class ActionSequence {
 public:
  // Determines what happens if an action is skipped because of executeAfterLoops: a list treats it as
  // finished, and a group ignores it.
  enum Kind { LIST, GROUP };
  ActionSequence(Component& host, Kind kind) : host(host), kind(kind) {}

  // Creates the actions on children of the host's object.
  void Build(const ActionList& settings);
  void InitActions();
  void DestroyActions();

  // Continues with the next action that may run.
  void Next();
  void Update();
  // Aborts the current action. The next call of Next restarts the sequence.
  void Rewind();
  // Aborts the current action and continues with the one with this name. If callsForcedEnter is set, calls
  // ForcedStateEnter on it.
  void ChangeState(const std::string& stateName, bool callsForcedEnter);

  AbstractAction* Current() const;
  const std::vector<Ref<AbstractAction>>& Actions() const { return actions; }
  int ExecutedLoops() const { return executedLoops; }

  // If set, the sequence stops after the last action and calls this instead of starting again.
  std::function<void()> onCompleted;

 private:
  void Step();
  Routine Enter(Ref<AbstractAction> action);
  Routine ContinueInNextFrame();
  void Leave(bool isForced);
  void Halt();

  Component& host;
  Kind kind;
  std::vector<Ref<AbstractAction>> actions;
  int currentActionIndex = -1;
  int executedLoops = 0;
  Subscription finish;
  // The progress of the action at the current index.
  enum { LEFT, CHOSEN, ENTERED } stage = LEFT;
  RoutineRef waiting;  // waits to enter the current action, or for the next frame
  bool isStepping = false;
  bool wantsStep = false;
};

}  // namespace qv
