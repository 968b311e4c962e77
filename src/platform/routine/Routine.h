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

// Whatever a routine can wait for: BeginWait arranges that the routine is resumed when the thing is over, or
// returns false if it is over already.
template <class T>
concept Waitable = requires(T& thing, RunningRoutine& routine) {
  { thing.BeginWait(routine) } -> std::same_as<bool>;
};

// Work that takes several frames, written as a coroutine. Calling the function runs nothing: a component
// starts it with Start(F()), or another routine runs it with co_await F().
//
//   Routine Door::Open() {
//     co_await Seconds(0.5f);
//     bool opened = co_await animator->EventNamed("Opened");
//     if (!opened) co_return;
//   }
//
// Every co_await says whether the awaited thing was completed. Parameters are taken by value; whatever must
// be put back when the routine is ended early is kept in a local guard.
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

// Names a routine that was started, to stop it or to wait for it. Harmless once the routine is over.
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

  // Ends the routine; its locals are destroyed. If it is running right now, its current step still finishes.
  void Stop();

  bool BeginWait(RunningRoutine& waiter) const;

 private:
  RunningRoutine* routine = nullptr;
};

// Waits until the routines of the next frame run.
struct NextFrame {
  bool BeginWait(RunningRoutine& routine) const;
};

// Waits until this frame has been drawn; asked for at that point, until the next frame has been.
struct EndOfFrame {
  bool BeginWait(RunningRoutine& routine) const;
};

// Waits for the next physics step, after its contacts.
struct NextPhysicsStep {
  bool BeginWait(RunningRoutine& routine) const;
};

// Waits for seconds of play, at least one frame.
struct Seconds {
  explicit Seconds(float seconds) : seconds(seconds) {}
  float seconds;
  bool BeginWait(RunningRoutine& routine) const;
};

// Waits for seconds of real time, at least one frame, also while the game stands still.
struct RealSeconds {
  explicit RealSeconds(float seconds) : seconds(seconds) {}
  float seconds;
  bool BeginWait(RunningRoutine& routine) const;
};

// Waits a number of frames.
Routine Frames(int count);

// Waits until the condition holds; asks once a frame, at first right away. Name the condition before the
// co_await.
Routine Until(std::function<bool()> condition);

// A routine from its start to its end: the coroutines that make it up, its host and what it waits for.
class RunningRoutine final : public Owned {
 public:
  // Runs each of them in turn, and whoever waited for one that completes.
  static void RunAll(WaitList& ready);

  // Runs the first segment on this host. On an inactive host nothing runs.
  static RoutineRef Begin(Component& host, Routine routine);

  void Stop();
  bool IsOver() const { return over; }
  bool WasCompleted() const { return completed; }

  // Goes on right now, or in the next slot, after whatever it waited for.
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
  Routine::Handle leaf;  // the innermost coroutine, which runs or waits
  bool onStack = false;
  bool goOn = false;  // the next coroutine takes over within this segment
  bool stopping = false;
  bool over = false;
  bool completed = false;
  bool failed = false;
  bool answer = true;
  int references = 0;
  WaitList waiters;

  // Its place among those who wait for the same thing, or for a moment of time.
  WaitList* waitsIn = nullptr;
  RunningRoutine* previousWaiter = nullptr;
  RunningRoutine* nextWaiter = nullptr;
  class TimedWaits* timedIn = nullptr;
  std::size_t timedPlace = 0;
  double due = 0;
  std::uint64_t dueFrame = 0;
  std::uint64_t order = 0;
};

// What co_await leaves in a coroutine while it waits.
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

  // The awaited routine runs next, as a part of this one.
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
