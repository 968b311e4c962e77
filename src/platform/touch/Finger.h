#pragma once

#include <memory>

#include "platform/base/Math.h"
#include "platform/object/Ref.h"

namespace qv {

class SceneObject;

// A touch with a finger, or with the mouse while its button is held. Callers may keep the record: it is
// updated until the finger is lifted, and doesn't change afterwards. Positions are in pixels from the lower
// left.
struct Finger {
  int number = 0;  // 0 for the mouse and for the first finger
  bool isDown = true;
  bool isCancelled = false;  // the touch was interrupted, so its gesture is cancelled
  bool isDragging = false;   // it has moved far enough to count as a drag
  vec2 position{0, 0};
  vec2 start{0, 0};
  vec2 step{0, 0};          // how far it moved in this frame
  double startTime = 0;     // in real time
  Ref<SceneObject> object;  // what is under it now: an interface object, or an object in the scene with a box
  Ref<SceneObject> startObject;  // what was under it when it came down

  vec2 Displacement() const { return position - start; }
};

using FingerRecord = std::shared_ptr<const Finger>;

// Two fingers that move apart or together.
struct Pinch {
  FingerRecord first;
  FingerRecord second;
  float gap = 0;   // the distance between them, in pixels
  float step = 0;  // how much the gap has grown in this frame
};

enum class DragPhase { BEGINS, GOES_ON, ENDS };

}  // namespace qv
