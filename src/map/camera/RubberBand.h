#pragma once

#include <algorithm>
#include <cmath>

namespace qv {

// Limits a value that the player changes by dragging. It can go slightly beyond the limits, and springs back
// when the player lets go.
struct RubberBand {
  float least;
  float most;

  // Returns the step to make while dragging: the full step within the limits, or slowStep beyond them,
  // reduced further the more the value is out of range.
  float Pull(float value, float step, float slowStep) const {
    if (value + step >= most) return slowStep * Damping(value + slowStep - most);
    if (value + step <= least) return slowStep * Damping(value - slowStep - least);
    return step;
  }

  // Returns the step to make in a frame without a touch: the movement due to inertia, or the way back to the
  // limits.
  float Release(float value, float& inertia, float reach, float springBackSpeed, float inertiaDamp,
                float seconds) const {
    if (value >= least && value <= most) {
      inertia *= 1 - std::clamp(seconds * inertiaDamp, 0.0f, 1.0f);
      return seconds * inertia * reach;
    }
    inertia = 0;
    const float back =
        value > most ? -(1 - Damping(value + reach - most)) : 1 - Damping(value - reach - least);
    return back * reach * seconds * springBackSpeed;
  }

 private:
  static float Damping(float beyond) { return 1 / std::max(std::abs(beyond), 1.0f); }
};

}  // namespace qv
