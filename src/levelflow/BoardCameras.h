#pragma once

#include "platform/base/Event.h"

namespace qv {

// What those who stand on the board hear of its cameras; ResizeCamera in src/rendering fits them.
struct BoardCameras {
  inline static Event<> OnAllCamerasResized;
};

}  // namespace qv
