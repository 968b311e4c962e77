#pragma once

#include <chrono>

#include "platform/base/Hold.h"
#include "platform/object/World.h"

namespace qv {

// Limits the frame rate to what is needed. While the picture doesn't change, for example because the game is
// paused or minimised, a few frames per second are enough. Touches and key presses restore the full frame
// rate immediately.
class FramePace : public WorldSubsystem {
 public:
  explicit FramePace(World& world);

  int framesPerSecond = 60;  // 0 for no limit
  // Hold this while nothing moves except idle animations. Once the player has also been inactive for a short
  // time, the frame rate drops to a half, or to a third with software rendering.
  HoldCounter calm{"calm picture"};
  // Overrides calm. Hold this while something moves that the holders of calm don't know about.
  HoldCounter lively{"lively picture"};
  bool mayIdle = true;  // if false, the frame rate doesn't drop while calm is held

  Phase When() const override { return Phase::INPUT; }
  void Run() override;

  // Whether the picture hasn't changed for a while, or the game is paused.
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
