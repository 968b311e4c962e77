#pragma once

#include "platform/routine/Routine.h"

namespace qv {

class Match3Logic;

// Says when the board has settled: no tile moves, nobody holds the board back and nothing matches, for a
// while in a row. Matches that it finds on the way are destroyed; that is how cascades happen. A watch
// belongs to the board on which it begins, and ends when another one is played.
class StableBoardWatch {
 public:
  explicit StableBoardWatch(Match3Logic& engine) : engine(engine) {}

  // Watches until the next report; harmless while it watches already.
  void Begin();
  bool IsRunning() const { return watch.IsRunning(); }
  // It goes on to its report, but no longer counts as running: Begin starts another beside it.
  void LetGo() { watch = RoutineRef(); }

 private:
  Routine Watch();
  // One look at the end of a frame. True when the board has been calm for long enough.
  bool HasSettled(float& calmLeft);
  bool IsAtRest() const;
  bool WillSomethingHappen() const;

  Match3Logic& engine;
  RoutineRef watch;
};

}  // namespace qv
