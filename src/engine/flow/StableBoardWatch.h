#pragma once

#include "platform/routine/Routine.h"

namespace qv {

class Match3Logic;

// Reports when the board has settled: for a short, uninterrupted time, no tile has moved, nothing has held
// LevelHolds::unstableBoard, and there were no matches. If it finds matches, it destroys them and continues
// to watch, which is how cascades happen. A watch ends when another board is played.
class StableBoardWatch {
 public:
  explicit StableBoardWatch(Match3Logic& engine) : engine(engine) {}

  // Watches until the next report. Does nothing if a watch is already running.
  void Begin();
  bool IsRunning() const { return watch.IsRunning(); }
  // The current watch still reports its result, but no longer counts as running, so Begin starts another one.
  void Detach() { watch = RoutineRef(); }

 private:
  Routine Watch();
  // Checks the board at the end of a frame. Returns true once it has been still for long enough.
  bool HasSettled(float& calmLeft);
  bool IsAtRest() const;
  bool WillSomethingHappen() const;

  Match3Logic& engine;
  RoutineRef watch;
};

}  // namespace qv
