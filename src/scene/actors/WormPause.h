#pragma once

#include "scene/actors/Cues.h"

namespace qv {

// Limits how often the worms can scare the robot KR6. There must be a pause between two scares, and no
// animation of a worm or robot may be playing.
struct WormPause {
  static constexpr float SECONDS = 10;

  // If a worm may appear now, starts the next pause and returns true.
  bool TryRestart() {
    if (LevelTime() - lastTimeWorm <= SECONDS || wormOccupied != 0 || brivoOccupied != 0) return false;
    lastTimeWorm = LevelTime();
    return true;
  }

  float lastTimeWorm = 0;
  // The number of worm and robot animations that are currently playing.
  int wormOccupied = 0;
  int brivoOccupied = 0;
};

}  // namespace qv
