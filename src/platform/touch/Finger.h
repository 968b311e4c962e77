#pragma once

#include <memory>

#include "platform/base/Math.h"
#include "platform/object/Ref.h"

namespace qv {

class SceneObject;

// One finger, or the mouse, from coming down to being lifted. Whoever keeps the record of a touch can go on
// reading it: it follows the finger, and afterwards stays as the finger left it. Pixels count from the lower
// left.
struct Finger {
  int number = 0;  // the mouse and the first finger are 0
  bool isDown = true;
  bool isLost = false;      // nobody saw it being lifted: what it was about to do is broken off
  bool isDragging = false;  // it has clearly left the place where it came down
  vec2 position{0, 0};
  vec2 start{0, 0};
  vec2 step{0, 0};               // how far it moved in this frame
  double startTime = 0;          // in real time
  Ref<SceneObject> object;       // what lies under it now: something of the interface, or a box of the scene
  Ref<SceneObject> startObject;  // what lay under it when it came down

  vec2 Way() const { return position - start; }
};

using FingerRecord = std::shared_ptr<const Finger>;

// Two fingers that move apart or together.
struct Pinch {
  FingerRecord first;
  FingerRecord second;
  float gap = 0;   // between them, in pixels
  float step = 0;  // how much wider it has become in this frame
};

enum class DragPhase { BEGINS, GOES_ON, ENDS };

}  // namespace qv
