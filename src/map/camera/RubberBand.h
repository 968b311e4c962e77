#pragma once

#include <algorithm>
#include <cmath>

namespace qv {

// How a value that a finger pulls gives way at its limits, and what becomes of it when the finger lets go.
struct RubberBand {
  float least;
  float most;

  // The step that is made: the wanted one within the limits, and beyond them the slow one, ever less of it
  // the further out the value is.
  float Pull(float value, float step, float slowStep) const {
    if (value + step >= most) return slowStep * Give(value + slowStep - most);
    if (value + step <= least) return slowStep * Give(value - slowStep - least);
    return step;
  }

  // The step of a frame without a finger: back inside, or onward while the inertia lasts.
  float Release(float value, float& inertia, float reach, float springBackSpeed, float inertiaDamp,
                float seconds) const {
    if (value >= least && value <= most) {
      inertia *= 1 - std::clamp(seconds * inertiaDamp, 0.0f, 1.0f);
      return seconds * inertia * reach;
    }
    inertia = 0;
    const float back = value > most ? -(1 - Give(value + reach - most)) : 1 - Give(value - reach - least);
    return back * reach * seconds * springBackSpeed;
  }

 private:
  static float Give(float beyond) { return 1 / std::max(std::abs(beyond), 1.0f); }
};

}  // namespace qv
