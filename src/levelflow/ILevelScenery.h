#pragma once

#include "platform/base/Event.h"
#include "platform/routine/Routine.h"

namespace qv {

class Camera;
struct Level;

// The scenery around a level's boards, including its characters. Implemented by a component of the level's
// scene. If there is none, only the boards are shown.
class ILevelScenery {
 public:
  // Raised when the scenery has loaded, with the camera that shows it.
  inline static Event<Camera*> OnLayoutLoaded;

  // Loads the scenery and raises OnLayoutLoaded, which allows the level to start.
  virtual Routine LoadLayout(const Level& level) = 0;

 protected:
  ~ILevelScenery() = default;
};

}  // namespace qv
