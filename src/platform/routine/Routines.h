#pragma once

#include <cstdint>
#include <vector>

#include "platform/routine/WaitList.h"

namespace qv {

struct Clock;
class RunningRoutine;

// Routines that wait for a moment of time; the first due stands on top.
class TimedWaits {
 public:
  void Add(RunningRoutine& routine, double due);
  void Remove(RunningRoutine& routine);
  // The first routine that is due by now, taken out, or null.
  RunningRoutine* TakeDue(double now);

 private:
  bool Before(std::size_t a, std::size_t b) const;
  void Swap(std::size_t a, std::size_t b);
  void Sift(std::size_t place);
  std::vector<RunningRoutine*> heap;
};

// Resumes the routines of one world at their places in the frame. Within each slot they go on in the order in
// which they began to wait.
class Routines {
 public:
  explicit Routines(const Clock& clock) : clock(clock) {}

  // The slot after EachFrame: next-frame waits and seconds that have passed.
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
