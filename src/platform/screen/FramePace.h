#pragma once

#include <chrono>

#include "platform/base/Hold.h"
#include "platform/object/World.h"

namespace qv {

// Keeps the program from running more frames than it needs. While the picture stands still, as in a pause or
// a minimised window, a few frames a second are enough; a finger or a key ends that at once.
class FramePace : public WorldPart {
 public:
  explicit FramePace(World& world);

  int framesPerSecond = 60;  // 0 for as many as the screen takes
  // Held by whoever knows that nothing moves but what idles. Once the player has kept still for a moment too,
  // half of the frames will do, or a third where the processor paints them.
  HoldCounter calm{"calm picture"};
  HoldCounter lively{"lively picture"};  // held while something flies that the others don't know of
  bool mayIdle = true;                   // otherwise a calm picture gets all frames too

  Phase When() const override { return Phase::INPUT; }
  void Run() override;

  // Whether nothing has been seen to change for a while.
  bool IsResting() const;
  bool IsIdling() const;
  // Sleeps until the next frame is due.
  void WaitForNextFrame();

 private:
  World& world;
  Owner listening;
  float calmSeconds = 0;
  std::chrono::steady_clock::time_point due;
};

}  // namespace qv
