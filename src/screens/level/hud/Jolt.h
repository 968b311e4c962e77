#pragma once

#include "platform/animate/Tweens.h"

namespace qv {

// A small swing of a counter's size. One at a time: begun anew with every tile, it would only twitch.
class Jolt {
 public:
  void Give(SceneObject& counter, vec3 amount = vec3(0.22f), float seconds = 0.3f, int swings = 3) {
    if (!swinging.IsPlaying()) swinging = PunchScale(counter, amount, seconds, swings);
  }

 private:
  Tween swinging;
};

}  // namespace qv
