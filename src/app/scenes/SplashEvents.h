#pragma once

#include "platform/base/Event.h"

namespace qv {

// Events of the splash scene. They are defined here so that layers below src/startup can use them.
struct SplashEvents {
  inline static Event<> OnStartSplashes;   // the game is ready
  inline static Event<> OnFinishSplashes;  // the last splash image has been shown
};

}  // namespace qv
