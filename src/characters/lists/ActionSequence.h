#pragma once

#include <functional>
#include <vector>

#include "characters/lists/AbstractAction.h"

namespace qv {

// Runs actions one after the other, for a character's list and for a group in it. However quickly they
// finish, it goes round only twice in a frame and carries on in the next.
class ActionSequence {
 public:
  // An action whose pass has not come is treated as finished in a list, and is left alone in a group.
  enum Kind { LIST, GROUP };
  ActionSequence(Component& host, Kind kind) : host(host), kind(kind) {}

  // Makes the actions, below the host.
  void Build(const ActionList& settings);
  void InitActions();
  void DestroyActions();

  // Goes on to the next action that may run.
  void Next();
  void Update();
  // Breaks the current action off; the next one is the first again.
  void Rewind();
  // Breaks the current action off for the one of this name, which is then told if that is wanted.
  void ChangeState(const std::string& stateName, bool tellsEntered);

  AbstractAction* Current() const;
  const std::vector<Ref<AbstractAction>>& Actions() const { return actions; }
  int ExecutedLoops() const { return executedLoops; }

  // If set, it stops after the last action and calls this, in place of beginning again.
  std::function<void()> whenThrough;

 private:
  void Step();
  Routine Enter(Ref<AbstractAction> action);
  Routine GoOnInNextFrame();
  void Leave(bool isForced);
  void Halt();

  Component& host;
  Kind kind;
  std::vector<Ref<AbstractAction>> actions;
  int currentActionIndex = -1;
  int executedLoops = 0;
  Subscription finish;
  // How far the action at the current index has come.
  enum { LEFT, CHOSEN, ENTERED } stage = LEFT;
  RoutineRef waiting;  // to enter that action, or for the next frame
  bool isStepping = false;
  bool wantsStep = false;
};

}  // namespace qv
