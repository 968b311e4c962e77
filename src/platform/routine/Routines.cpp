/*
 * Parks suspended routines until their moment comes, then resumes them in batches. The WaitFor
 * functions stamp a routine with a rising order number and store it by what it waits for. The Run
 * functions move what is ready into the shared vector due, and RunCollected sorts it by order
 * number and runs it. A batch is collected completely before its first routine runs, so a routine
 * that waits again meanwhile is left for a later batch.
 */
#include "platform/routine/Routines.h"

#include <algorithm>
#include <utility>

#include "platform/base/Clock.h"
#include "platform/routine/Routine.h"

namespace qv {

namespace {

// Tolerance in seconds for rounding errors in the sum of frame times.
constexpr double TIME_TOLERANCE = 1e-5;

}  // namespace

bool TimedWaits::Before(std::size_t a, std::size_t b) const {
  return std::pair(heap[a]->due, heap[a]->order) < std::pair(heap[b]->due, heap[b]->order);
}

// Keeps timedPlace equal to the routine's index in the heap, so that Remove finds it without a
// search.
void TimedWaits::Swap(std::size_t a, std::size_t b) {
  std::swap(heap[a], heap[b]);
  heap[a]->timedPlace = a;
  heap[b]->timedPlace = b;
}

// Works in both directions, because the routine that Remove moves into a gap may be due later than
// its new children or earlier than its new parent. The parent of place 4 is (4 - 1) / 2 = 1, and
// its children are 9 and 10.
void TimedWaits::Sift(std::size_t place) {
  while (place > 0 && Before(place, (place - 1) / 2)) {
    Swap(place, (place - 1) / 2);
    place = (place - 1) / 2;
  }
  for (;;) {
    std::size_t least = place;
    for (std::size_t below : {2 * place + 1, 2 * place + 2})
      if (below < heap.size() && Before(below, least)) least = below;
    if (least == place) return;
    Swap(place, least);
    place = least;
  }
}

void TimedWaits::Add(RunningRoutine& routine, double due) {
  routine.timedIn = this;
  routine.timedPlace = heap.size();
  routine.due = due;
  heap.push_back(&routine);
  Sift(routine.timedPlace);
}

void TimedWaits::Remove(RunningRoutine& routine) {
  std::size_t place = routine.timedPlace;
  Swap(place, heap.size() - 1);
  heap.pop_back();
  routine.timedIn = nullptr;
  if (place < heap.size()) Sift(place);
}

RunningRoutine* TimedWaits::TakeDue(double now) {
  // With now at 0.999995, a wait that is due at 1.0 counts as over instead of lasting another
  // frame.
  if (heap.empty() || heap[0]->due > now + TIME_TOLERANCE) return nullptr;
  RunningRoutine* routine = heap[0];
  Remove(*routine);
  return routine;
}

void Routines::WaitForFrame(RunningRoutine& routine) {
  routine.order = ++lastOrder;
  routine.dueFrame = clock.frame + 1;
  nextFrame.Add(routine);
}

void Routines::WaitForEndOfFrame(RunningRoutine& routine) {
  routine.order = ++lastOrder;
  endOfFrame.Add(routine);
}

void Routines::WaitForPhysics(RunningRoutine& routine) {
  routine.order = ++lastOrder;
  afterPhysics.Add(routine);
}

void Routines::WaitForNextSlot(RunningRoutine& routine) {
  routine.order = ++lastOrder;
  nextSlot.Add(routine);
}

void Routines::WaitForGameTime(RunningRoutine& routine, float seconds) {
  // Otherwise, a wait of zero that starts before RunDue could end in the same frame.
  if (seconds <= TIME_TOLERANCE) return WaitForFrame(routine);
  routine.order = ++lastOrder;
  gameTime.Add(routine, clock.gameTime + seconds);
}

void Routines::WaitForRealTime(RunningRoutine& routine, float seconds) {
  if (seconds <= TIME_TOLERANCE) return WaitForFrame(routine);
  routine.order = ++lastOrder;
  realTime.Add(routine, clock.realTime + seconds);
}

void Routines::RunDue() {
  while (RunningRoutine* routine = nextFrame.First()) {
    // Routines join this list with rising frame numbers, so the first one that isn't due ends the
    // search.
    if (routine->dueFrame > clock.frame) break;
    nextFrame.Remove(*routine);
    due.push_back(routine);
  }
  CollectTimed(gameTime, clock.gameTime);
  CollectTimed(realTime, clock.realTime);
  RunCollected();
}

void Routines::RunAfterPhysics() {
  Collect(afterPhysics);
  RunCollected();
}

void Routines::RunEndOfFrame() {
  Collect(endOfFrame);
  RunCollected();
}

void Routines::Collect(WaitList& waiting) {
  while (RunningRoutine* routine = waiting.First()) {
    waiting.Remove(*routine);
    due.push_back(routine);
  }
}

void Routines::CollectTimed(TimedWaits& waits, double now) {
  while (RunningRoutine* routine = waits.TakeDue(now)) due.push_back(routine);
}

void Routines::RunCollected() {
  // Whichever slot runs next takes these along, even if it has no routines of its own.
  Collect(nextSlot);
  if (due.empty()) return;
  std::sort(due.begin(), due.end(),
            [](const RunningRoutine* a, const RunningRoutine* b) { return a->order < b->order; });
  WaitList ready;
  for (RunningRoutine* routine : due) ready.Add(*routine);
  due.clear();
  RunningRoutine::RunAll(ready);
}

}  // namespace qv
