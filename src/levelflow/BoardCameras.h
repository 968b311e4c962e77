#pragma once

#include "platform/base/Event.h"

namespace qv {

// The event raised after the board's cameras have been resized to fit the screen.
struct BoardCameras {
  inline static Event<> OnAllCamerasResized;
};

}  // namespace qv
