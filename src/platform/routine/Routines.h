#pragma once

#include <cstdint>
#include <vector>

#include "platform/routine/WaitList.h"

namespace qv {

struct Clock;
class RunningRoutine;

// The routines that wait for a point in time, as a heap with the earliest at the top.
class TimedWaits {
 public:
  void Add(RunningRoutine& routine, double due);
  void Remove(RunningRoutine& routine);
  // Removes and returns the first routine that is due, or returns null.
  RunningRoutine* TakeDue(double now);

 private:
  bool Before(std::size_t a, std::size_t b) const;
  void Swap(std::size_t a, std::size_t b);
  void Sift(std::size_t place);
  std::vector<RunningRoutine*> heap;
};

// Resumes the routines of one world at fixed points in the frame, called slots. Within a slot, they continue
// in the order in which they started to wait.
class Routines {
 public:
  explicit Routines(const Clock& clock) : clock(clock) {}

  // Runs the slot after EachFrame, for routines that wait for the next frame or for a time that has passed.
  void RunDue();
  void RunAfterPhysics();
  void RunEndOfFrame();

  void WaitForFrame(RunningRoutine& routine);
  void WaitForEndOfFrame(RunningRoutine& routine);
  void WaitForPhysics(RunningRoutine& routine);
  void WaitForGameTime(RunningRoutine& routine, float seconds);
  void WaitForRealTime(RunningRoutine& routine, float seconds);
  void WaitForNextSlot(RunningRoutine& routine);

 private:
  void Collect(WaitList& waiting);
  void CollectTimed(TimedWaits& waits, double now);
  void RunCollected();

  const Clock& clock;
  std::uint64_t lastOrder = 0;
  WaitList nextFrame;
  WaitList endOfFrame;
  WaitList afterPhysics;
  WaitList nextSlot;
  TimedWaits gameTime;
  TimedWaits realTime;
  std::vector<RunningRoutine*> due;
};

}  // namespace qv
