#pragma once

#include "platform/touch/Finger.h"

namespace qv {

class Canvas;

// An action of a finger or the mouse on the interface.
struct PointerEvent {
  FingerRecord finger;
  Ref<Canvas> canvas;  // the canvas on which the finger came down
};

// Components of interface objects implement these classes to receive touches. Each kind of event goes to the
// nearest listener, starting at the frontmost graphic under the finger that takes touches and going up the
// tree. So a button can be tapped while the list around it can be dragged.

class PressListener {
 public:
  virtual ~PressListener() = default;
  virtual void WhenPressed(const PointerEvent&) {}
  // Called when the finger is lifted anywhere, when the touch is interrupted, or when the finger starts to
  // drag something else.
  virtual void WhenReleased(const PointerEvent&) {}
};

class ClickListener {
 public:
  virtual ~ClickListener() = default;
  // Called when the finger is lifted over the object where it came down, if it hasn't dragged anything else.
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
  // Called when the mouse enters, with no button held, and when it leaves.
  virtual void WhenHovered(bool isHere) = 0;
};

}  // namespace qv
