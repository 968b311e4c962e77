#pragma once

#include "platform/base/Event.h"
#include "platform/routine/Routine.h"

namespace qv {

class Camera;
struct Level;

// The world around a level's boards, with the characters in it. A component of the level scene fulfils it;
// without one the boards stand alone.
class ILevelScenery {
 public:
  // It stands, and this camera shows it.
  inline static Event<Camera*> OnLayoutLoaded;

  // Brings it in and raises OnLayoutLoaded. The level waits for it.
  virtual Routine LoadLayout(const Level& level) = 0;

 protected:
  ~ILevelScenery() = default;
};

}  // namespace qv
