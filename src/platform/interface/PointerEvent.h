#pragma once

#include "platform/touch/Finger.h"

namespace qv {

class Canvas;

// What a finger, or the mouse, does on the interface.
struct PointerEvent {
  FingerRecord finger;
  Ref<Canvas> canvas;  // on which it came down
};

// Interface objects hear of fingers through components that implement these. The front-most graphic under the
// finger that takes touches is asked first, then the objects above it, for each kind of event on its own: a
// button can be tapped although the list around it is what is dragged.

class PressListener {
 public:
  virtual ~PressListener() = default;
  virtual void WhenPressed(const PointerEvent&) {}
  // The finger is lifted, wherever it is now, or is lost, or begins to drag something else.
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

class HoverListener {
 public:
  virtual ~HoverListener() = default;
  // The mouse comes here with no button held, or goes elsewhere.
  virtual void WhenHovered(bool isHere) = 0;
};

}  // namespace qv
