#pragma once

#include "platform/base/Math.h"
#include "platform/object/Ref.h"

namespace qv {

class Canvas;
class SceneObject;

// What one finger, or the mouse, does on the interface. Pixels count from the lower left.
struct PointerEvent {
  int finger = 0;
  vec2 pixel{0, 0};
  vec2 start{0, 0};       // where it came down
  vec2 step{0, 0};        // how far it has moved since the last event
  double startTime = 0;   // in real time
  Ref<SceneObject> object;   // what lies under it now
  Ref<SceneObject> pressed;  // what lay under it when it came down
  Ref<Canvas> canvas;        // of what was pressed
  bool isDragging = false;
};

// Interface objects hear of fingers through components that implement these. Each event goes to the front-most graphic that
// takes touches, or else to the nearest object above it that listens to that kind of event.

class PressListener {
 public:
  virtual ~PressListener() = default;
  virtual void WhenPressed(const PointerEvent&) {}
  // The finger is lifted, wherever it is now, or begins to drag something else.
  virtual void WhenReleased(const PointerEvent&) {}
};

class ClickListener {
 public:
  virtual ~ClickListener() = default;
  // The finger was lifted where it had come down, without having dragged something else meanwhile.
  virtual void WhenClicked(const PointerEvent&) = 0;
};

class DragListener {
 public:
  virtual ~DragListener() = default;
  virtual void WhenDragBegins(const PointerEvent&) {}
  virtual void WhenDragged(const PointerEvent&) {}
  virtual void WhenDragEnds(const PointerEvent&) {}
};

}  // namespace qv
