/*
 * Runs a routine as a chain of coroutines, of which the innermost, the leaf, is resumed. Awaiting
 * another Routine makes it the new leaf, and when it ends, its parent becomes the leaf again.
 * RunSegment repeats this until something really has to be waited for; the scheduler or another
 * routine's end later brings the routine back through RunAll. End tears the chain down and settles
 * the waiters, while the reference count keeps the state readable for handles.
 */
#include "platform/routine/Routine.h"

#include "platform/base/Log.h"
#include "platform/object/Component.h"
#include "platform/object/World.h"
#include "platform/routine/Routines.h"

namespace qv {

bool NextFrame::BeginWait(RunningRoutine& routine) const {
  routine.Scheduler().WaitForFrame(routine);
  return true;
}

bool EndOfFrame::BeginWait(RunningRoutine& routine) const {
  routine.Scheduler().WaitForEndOfFrame(routine);
  return true;
}

bool NextPhysicsStep::BeginWait(RunningRoutine& routine) const {
  routine.Scheduler().WaitForPhysics(routine);
  return true;
}

// Returns true whatever the duration, so even Seconds(0) suspends the routine.
bool Seconds::BeginWait(RunningRoutine& routine) const {
  routine.Scheduler().WaitForGameTime(routine, seconds);
  return true;
}

bool RealSeconds::BeginWait(RunningRoutine& routine) const {
  routine.Scheduler().WaitForRealTime(routine, seconds);
  return true;
}

// A count of 0 or less completes without waiting for a frame.
Routine Frames(int count) {
  for (int i = 0; i < count; ++i) co_await NextFrame();
}

Routine Until(std::function<bool()> condition) {
  while (!condition()) co_await NextFrame();
}

bool RoutineWait::await_resume() const noexcept { return routine.answer; }

// Must come before BeginWait, which may itself call ResumeLater(false); setting the answer
// afterwards would overwrite that.
void Routine::promise_type::PrepareToWait() { routine->answer = true; }

RoutineWait Routine::promise_type::await_transform(Routine&& called) {
  PrepareToWait();
  // Takes the coroutine out of the temporary Routine, whose destructor would otherwise destroy it.
  // From here on the promise owns it as its child.
  child = called.Release();
  child.promise().routine = routine;
  child.promise().parent = Handle::from_promise(*this);
  routine->leaf = child;
  // The caller now suspends, and the loop in RunSegment sees goOn and resumes the new leaf at
  // once.
  routine->goOn = true;
  return {*routine, true};
}

void Routine::promise_type::unhandled_exception() noexcept {
  LogCaught("a routine");
  routine->failed = true;
}

void Routine::promise_type::HandBack() noexcept {
  routine->leaf = parent;
  if (!parent) return;
  // Clears the flag, so that a failure in the awaited routine reaches the parent as the answer
  // false, in the next slot, and doesn't mark the parent as failed too.
  if (std::exchange(routine->failed, false)) {
    routine->ResumeLater(false);
  } else {
    // The awaited routine's own last wait may have left false here.
    routine->answer = true;
    routine->goOn = true;
  }
}

RoutineRef RunningRoutine::Begin(Component& host, Routine routine) {
  auto* running = new RunningRoutine(host);
  running->references = 1;  // held by the routine itself until it is over
  RoutineRef ref(running);
  running->root = running->leaf = routine.Release();
  running->root.promise().routine = running;
  WaitList ready;
  if (host.MayRunRoutines()) {
    running->JoinOwner(host.routines);
    ready.Add(*running);
    RunAll(ready);
  } else {
    LogWarning("Cannot start a routine on \"{}\": the object is inactive", host.OwnerName());
    // Destroys the coroutine that never ran; the returned handle then reports a routine that is
    // neither running nor completed.
    running->End(false, ready);
  }
  return ref;
}

Routines& RunningRoutine::Scheduler() const { return host->GetWorld().routines; }

void RunningRoutine::Resume(bool answer) {
  if (over) return;
  if (!answer) return ResumeLater(false);
  this->answer = true;
  WaitList ready;
  ready.Add(*this);
  RunAll(ready);
}

void RunningRoutine::ResumeLater(bool answer) {
  if (over) return;
  // Leaves the present wait first, so that the old wait can't also resume the routine.
  StopWaiting();
  this->answer = answer;
  Scheduler().WaitForNextSlot(*this);
}

// A loop instead of recursion, so that a long chain of routines can't overflow the stack.
void RunningRoutine::RunAll(WaitList& ready) {
  while (RunningRoutine* routine = ready.First()) {
    // End drops the routine's own reference, so this one keeps the object alive until the pass is
    // over.
    RoutineRef keep(routine);
    ready.Remove(*routine);
    if (routine->onStack) {
      routine->goOn = true;  // the awaited thing finished while the routine was still starting to wait for it
      continue;
    }
    routine->RunSegment();
    // Checked before the leaf: a routine told to stop during its last segment counts as not
    // completed, even if it reached its end.
    if (routine->stopping)
      routine->End(false, ready);
    else if (!routine->leaf)
      routine->End(!routine->failed, ready);
  }
}

void RunningRoutine::RunSegment() {
  onStack = true;
  do {
    goOn = false;
    // An ended child is destroyed here, once its parent is about to continue, because it was still
    // executing when it handed back.
    if (Routine::Handle ended = std::exchange(leaf.promise().child, {})) ended.destroy();
    leaf.resume();
  } while (goOn && !stopping);
  onStack = false;
}

void RunningRoutine::Stop() {
  if (over) return;
  stopping = true;
  // A coroutine can't be destroyed while it executes, so RunAll ends it after the segment.
  if (onStack) return;
  WaitList ready;
  End(false, ready);
}

void RunningRoutine::End(bool completed, WaitList& ready) {
  if (over) return;
  // Set first, because destroying locals may call Stop or Resume on this routine again, and those
  // then return at once.
  over = true;
  this->completed = completed;
  StopWaiting();
  LeaveOwner();
  // Destroys the innermost coroutine's locals first, as when functions return.
  Routine::Handle inner = leaf ? leaf : root;
  leaf = root = {};
  while (inner) {
    Routine::Handle outer = inner.promise().parent;
    // Without this, the outer promise's destructor would destroy the inner coroutine a second
    // time.
    if (outer) outer.promise().child = {};
    inner.destroy();
    inner = outer;
  }
  if (completed)
    ready.Prepend(waiters);  // they continue immediately, before the other routines in `ready`
  else
    waiters.Finish(false);
  // Must stay last, as it may delete this object.
  Release();
}

void RunningRoutine::StopWaiting() {
  if (waitsIn) waitsIn->Remove(*this);
  if (timedIn) timedIn->Remove(*this);
}

void RunningRoutine::Release() {
  if (--references == 0) delete this;
}

RoutineRef::RoutineRef(RunningRoutine* routine) : routine(routine) {
  if (routine) ++routine->references;
}

RoutineRef::~RoutineRef() {
  if (routine) routine->Release();
}

bool RoutineRef::IsRunning() const { return routine && !routine->IsOver(); }

void RoutineRef::Stop() {
  // Stopping destroys the routine's locals, and this handle may be one of them.
  RoutineRef keep(*this);
  if (routine) routine->Stop();
}

bool RoutineRef::BeginWait(RunningRoutine& waiter) const {
  if (routine && !routine->IsOver()) {
    routine->waiters.Add(waiter);
    return true;
  }
  // A completed routine lets the waiter go on without suspending, with the answer true. A stopped
  // or failed one, or an empty handle, answers false in the next slot.
  if (routine && routine->WasCompleted()) return false;
  waiter.ResumeLater(false);
  return true;
}

}  // namespace qv
