#pragma once

#include "platform/base/Event.h"

namespace qv {

// What the splash tells those who stand below the start-up.
struct SplashEvents {
  inline static Event<> OnStartSplashes;   // the game is ready
  inline static Event<> OnFinishSplashes;  // the last picture has had its time
};

}  // namespace qv
