#pragma once

#include <concepts>
#include <coroutine>
#include <cstdint>
#include <functional>
#include <utility>

#include "platform/base/Owner.h"
#include "platform/routine/WaitList.h"

namespace qv {

class Component;
class RunningRoutine;
class Routines;

// Anything that a routine can wait for with co_await. BeginWait arranges for the routine to be resumed later,
// or returns false if there is nothing left to wait for.
template <class T>
concept Waitable = requires(T& thing, RunningRoutine& routine) {
  { thing.BeginWait(routine) } -> std::same_as<bool>;
};

// Work that takes several frames, written as a coroutine. Calling the function doesn't run anything yet: a
// component starts it with Start(F()), or another routine runs it with co_await F().
//
//   Routine Door::Open() {
//     co_await Seconds(0.5f);
//     bool opened = co_await animator->EventNamed("Opened");
//     if (!opened) co_return;
//   }
//
// Every co_await returns whether the awaited thing was completed. Take parameters by value, because the
// caller's variables may be gone when the routine continues. If something must be undone when the routine is
// ended early, use a local guard object.
class [[nodiscard]] Routine {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  explicit Routine(Handle handle) : handle(handle) {}
  Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, {})) {}
  Routine& operator=(Routine&&) = delete;
  ~Routine() {
    if (handle) handle.destroy();
  }

  Handle Release() { return std::exchange(handle, {}); }

 private:
  Handle handle;
};

// A handle to a started routine, to stop it or to wait for it. It can still be used after the routine has
// ended.
class RoutineRef {
 public:
  RoutineRef() = default;
  explicit RoutineRef(RunningRoutine* routine);
  RoutineRef(const RoutineRef& other) : RoutineRef(other.routine) {}
  RoutineRef(RoutineRef&& other) noexcept : routine(std::exchange(other.routine, nullptr)) {}
  RoutineRef& operator=(RoutineRef other) noexcept {
    std::swap(routine, other.routine);
    return *this;
  }
  ~RoutineRef();

  bool IsRunning() const;

  // Ends the routine and destroys its locals. If it is running at the moment, it first continues to its next
  // co_await.
  void Stop();

  bool BeginWait(RunningRoutine& waiter) const;

 private:
  RunningRoutine* routine = nullptr;
};

// Waits until the next frame, in which the routine continues after the EachFrame calls.
struct NextFrame {
  bool BeginWait(RunningRoutine& routine) const;
};

// Waits until this frame has been drawn, or the next one if this one has been drawn already.
struct EndOfFrame {
  bool BeginWait(RunningRoutine& routine) const;
};

// Waits until the next physics step has run, including its contacts.
struct NextPhysicsStep {
  bool BeginWait(RunningRoutine& routine) const;
};

// Waits for this many seconds of game time, but at least one frame.
struct Seconds {
  explicit Seconds(float seconds) : seconds(seconds) {}
  float seconds;
  bool BeginWait(RunningRoutine& routine) const;
};

// Waits for this many seconds of real time, but at least one frame. Also works while the game is paused.
struct RealSeconds {
  explicit RealSeconds(float seconds) : seconds(seconds) {}
  float seconds;
  bool BeginWait(RunningRoutine& routine) const;
};

// Waits for this many frames.
Routine Frames(int count);

// Waits until the condition is true. Checks it immediately, and then once a frame. Store a lambda with
// captures in a variable before the co_await, because GCC 12 destroys the captures twice if it is written
// inside the expression.
Routine Until(std::function<bool()> condition);

// The state of a started routine: its coroutines, its host component and what it waits for.
class RunningRoutine final : public Owned {
 public:
  // Runs each of these routines up to its next wait. When one completes, the routines that were waiting for
  // it run next.
  static void RunAll(WaitList& ready);

  // Starts a routine on this component and runs it up to its first wait. Only logs a warning if the
  // component's object is inactive.
  static RoutineRef Begin(Component& host, Routine routine);

  void Stop();
  bool IsOver() const { return over; }
  bool WasCompleted() const { return completed; }

  // End the wait and make co_await return this answer. Resume(true) continues the routine immediately. In all
  // other cases, it continues in the next slot (see Routines).
  void Resume(bool answer);
  void ResumeLater(bool answer);

  Component& Host() const { return *host; }
  Routines& Scheduler() const;

  void EndWithOwner() override { Stop(); }

 private:
  friend class RoutineRef;
  friend class Routines;
  friend class TimedWaits;
  friend class WaitList;
  friend struct Routine::promise_type;
  friend struct RoutineWait;

  explicit RunningRoutine(Component& host) : host(&host) {}
  ~RunningRoutine() override = default;

  void RunSegment();
  void End(bool completed, WaitList& ready);
  void StopWaiting();
  void Release();

  Component* host;
  Routine::Handle root;
  Routine::Handle leaf;  // the innermost coroutine, which is running or waiting
  bool onStack = false;
  bool goOn = false;  // continue with the next coroutine instead of waiting
  bool stopping = false;
  bool over = false;
  bool completed = false;
  bool failed = false;
  bool answer = true;
  int references = 0;
  WaitList waiters;

  // The position in the list of routines that wait for the same thing, or in a heap of timed waits.
  WaitList* waitsIn = nullptr;
  RunningRoutine* previousWaiter = nullptr;
  RunningRoutine* nextWaiter = nullptr;
  class TimedWaits* timedIn = nullptr;
  std::size_t timedPlace = 0;
  double due = 0;
  std::uint64_t dueFrame = 0;
  std::uint64_t order = 0;
};

// The awaiter of every co_await in a routine.
struct RoutineWait {
  RunningRoutine& routine;
  bool waits;
  bool await_ready() const noexcept { return !waits; }
  void await_suspend(std::coroutine_handle<>) const noexcept {}
  bool await_resume() const noexcept;
};

struct Routine::promise_type {
  RunningRoutine* routine = nullptr;
  Handle parent;
  Handle child;

  ~promise_type() {
    if (child) child.destroy();
  }

  struct AtEnd {
    bool await_ready() const noexcept { return false; }
    void await_suspend(Handle handle) const noexcept { handle.promise().HandBack(); }
    void await_resume() const noexcept {}
  };

  Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
  std::suspend_always initial_suspend() const noexcept { return {}; }
  AtEnd final_suspend() const noexcept { return {}; }
  void return_void() const noexcept {}
  void unhandled_exception() noexcept;

  // Runs the awaited routine next, as part of this one.
  RoutineWait await_transform(Routine&& called);

  template <Waitable T>
  RoutineWait await_transform(T&& thing) {
    return {*routine, Ask(thing)};
  }
  template <Waitable T>
  RoutineWait await_transform(T* thing) {
    return {*routine, Ask(*thing)};
  }

 private:
  void HandBack() noexcept;
  template <class T>
  bool Ask(T& thing) {
    PrepareToWait();
    return thing.BeginWait(*routine);
  }
  void PrepareToWait();
};

}  // namespace qv
