#pragma once

#include <any>
#include <functional>
#include <vector>

#include "platform/object/Component.h"
#include "platform/object/World.h"

namespace qv {

// Calls that are made later. Those without a caller are made whatever becomes of who asked for them.
class DelayedCalls {
 public:
  using Call = std::function<void()>;

  explicit DelayedCalls(Component& host) : host(host) {}

  // No frames at all call it at once.
  void DoAfterFrames(int framesToDelay, Call callback);
  // Seconds of play: they pass only while the game does.
  void DoAfterSeconds(float delay, Call callback);
  // The same, unless the sender is destroyed before.
  void SafeDoAfterSeconds(Ref<Component> sender, float delay, Call callback);

  // Calls a method of the caller after seconds of play. While the game stands still, or if that is forced,
  // they are seconds of real time, and the call ends with the caller's routines instead of by CancelInvoke.
  template <class Caller, class Class>
  void Invoke(Caller* caller, void (Class::*task)(), float time, bool forceTimeScaleZero = false) {
    if (!caller) return;
    Call call = [caller, task] { (caller->*task)(); };
    if (forceTimeScaleZero || caller->GetWorld().clock.timeScale <= 0)
      caller->Start(CallInRealTime(std::move(call), time));
    else
      Add(*caller, task, CallLater(caller, std::move(call), time, 0));
  }

  // Calls it for the first time after the delay, and then again and again.
  template <class Caller, class Class>
  void InvokeRepeating(Caller* caller, void (Class::*task)(), float delay, float rate) {
    if (caller)
      Add(*caller, task,
          CallLater(
              caller, [caller, task] { (caller->*task)(); }, delay, rate));
  }

  // Takes back all calls of this method that are still to come.
  template <class Caller, class Class>
  void CancelInvoke(Caller* caller, void (Class::*task)()) {
    for (Pending& call : pending) {
      auto* same = std::any_cast<void (Class::*)()>(&call.task);
      if (call.caller == Ref<Component>(caller) && same && *same == task) call.routine.Stop();
    }
  }

  // The same for all of its methods.
  void CancelInvokes(Component& caller);

 private:
  struct Pending {
    Ref<Component> caller;
    std::any task;  // the method
    RoutineRef routine;
  };

  void Add(Component& caller, std::any task, Routine routine);
  static Routine CallLater(Ref<Component> caller, Call call, float delay, float rate);
  static Routine CallInRealTime(Call call, float time);

  Component& host;
  std::vector<Pending> pending;
};

}  // namespace qv
