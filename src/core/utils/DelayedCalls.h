#pragma once

#include <any>
#include <functional>
#include <vector>

#include "platform/object/Component.h"
#include "platform/object/World.h"

namespace qv {

// Schedules delayed calls. Calls scheduled with DoAfterFrames and DoAfterSeconds are made even if the
// component that scheduled them has been destroyed.
class DelayedCalls {
 public:
  using Call = std::function<void()>;

  explicit DelayedCalls(Component& host) : host(host) {}

  // With 0 frames, the callback is called immediately.
  void DoAfterFrames(int framesToDelay, Call callback);
  // The delay is in seconds of game time, which does not advance while the game is paused.
  void DoAfterSeconds(float delay, Call callback);
  // Like DoAfterSeconds, but the call is dropped if the sender has been destroyed by then.
  void SafeDoAfterSeconds(Ref<Component> sender, float delay, Call callback);

  // Calls a method of the caller after a delay in seconds of game time. If the game is paused or
  // forceTimeScaleZero is set, the delay is in real time instead. Such a call cannot be cancelled with
  // CancelInvoke, but is cancelled if the caller's coroutines are stopped.
  template <class Caller, class Class>
  void Invoke(Caller* caller, void (Class::*task)(), float time, bool forceTimeScaleZero = false) {
    if (!caller) return;
    Call call = [caller, task] { (caller->*task)(); };
    if (forceTimeScaleZero || caller->GetWorld().clock.timeScale <= 0)
      caller->Start(CallInRealTime(std::move(call), time));
    else
      Add(*caller, task, CallLater(caller, std::move(call), time, 0));
  }

  // Calls a method after a delay, and then again every rate seconds.
  template <class Caller, class Class>
  void InvokeRepeating(Caller* caller, void (Class::*task)(), float delay, float rate) {
    if (caller)
      Add(*caller, task,
          CallLater(
              caller, [caller, task] { (caller->*task)(); }, delay, rate));
  }

  // Cancels all pending calls of this method.
  template <class Caller, class Class>
  void CancelInvoke(Caller* caller, void (Class::*task)()) {
    for (Pending& call : pending) {
      auto* same = std::any_cast<void (Class::*)()>(&call.task);
      if (call.caller == Ref<Component>(caller) && same && *same == task) call.routine.Stop();
    }
  }

  // Cancels all pending calls of the caller's methods.
  void CancelInvokes(Component& caller);

 private:
  struct Pending {
    Ref<Component> caller;
    std::any task;  // pointer to the member function
    RoutineRef routine;
  };

  void Add(Component& caller, std::any task, Routine routine);
  static Routine CallLater(Ref<Component> caller, Call call, float delay, float rate);
  static Routine CallInRealTime(Call call, float time);

  Component& host;
  std::vector<Pending> pending;
};

}  // namespace qv
