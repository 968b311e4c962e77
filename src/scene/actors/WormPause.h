#pragma once

#include "scene/actors/Cues.h"

namespace qv {

// Keeps worms from frightening KR6 too often: they stay away for a while, and until everybody is at rest.
struct WormPause {
  static constexpr float SECONDS = 10;

  // If it is over, the next one begins.
  bool TryToEnd() {
    if (LevelTime() - lastTimeWorm <= SECONDS || wormOccupied != 0 || brivoOccupied != 0) return false;
    lastTimeWorm = LevelTime();
    return true;
  }

  float lastTimeWorm = 0;
  // How many clips of each are under way.
  int wormOccupied = 0;
  int brivoOccupied = 0;
};

}  // namespace qv
