#pragma once

#include "platform/interface/InterfacePart.h"
#include "platform/interface/PointerEvent.h"

namespace qv {

class InterfaceRect;

// A view onto larger content, which the player scrolls with a finger, with the mouse wheel or by dragging the
// thumb. After a drag, the content glides to a stop. If it is pulled beyond its end, it resists and then
// springs back. Buttons in it can still be tapped. A Mask on the same object hides what is outside the view.
class ScrollView : public InterfacePart, public PressListener, public DragListener {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> content;
  bool horizontal = false;
  bool vertical = true;
  float glide = 0.13f;  // fraction of the speed that is left after a second of gliding; 0 to stop immediately
  // The thumb of the scroll bar, which moves within its parent, the track. Both are hidden if all of the
  // content fits into the view.
  Ref<SceneObject> thumb;
  bool hearsWheelFromAfar = true;  // reacts to the wheel even if the pointer is elsewhere

  Event<> onMoved;
  Event<> onDragBegins;
  Event<> onDragEnds;

  // Returns the scroll position, from (0,0) at the upper left to (1,1) at the lower right.
  vec2 ScrollPosition() const;
  // Scrolls to this position immediately, and stops any movement.
  void ScrollTo(vec2 fraction);

  void StopMoving() { speed = {0, 0}; }
  bool IsDragged() const { return isDragged; }

  void WhenStarted() override;
  void Arrange() override;
  void EachLateFrame() override;
  void WhenDisabled() override;
  void WhenPressed(const PointerEvent&) override { StopMoving(); }
  void WhenDragBegins(const PointerEvent& event) override;
  void WhenDragged(const PointerEvent& event) override;
  void WhenDragEnds(const PointerEvent& event) override;

 private:
  InterfaceRect* Content() const;
  // Gets the position of the content's lower left corner in the view's space, and the limits for it.
  void FindLimits(vec2& corner, vec2& least, vec2& most) const;
  void MoveBy(vec2 step);
  void Roll(float notches);
  bool HearsWheel() const;
  bool IsOnTrack(const PointerEvent& event) const;

  bool isDragged = false;
  bool holdsThumb = false;
  vec2 grip{0, 0};        // where the drag began, in the view's space
  vec2 gripCorner{0, 0};  // the content's corner at that time
  vec2 speed{0, 0};       // in units per second
  vec2 lastCorner{0, 0};
};

}  // namespace qv
