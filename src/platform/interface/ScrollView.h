#pragma once

#include "platform/interface/InterfacePart.h"
#include "platform/interface/PointerEvent.h"

namespace qv {

class InterfaceRect;

// A window onto something larger, which the finger pulls along. Let go, it glides on and comes to rest;
// pulled beyond its end, it gives way and springs back. The mouse's wheel moves it too, and so does
// whoever takes its thumb along. Buttons in it can still be tapped. A Mask on the same object hides what
// sticks out.
class ScrollView : public InterfacePart, public PressListener, public DragListener {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> content;
  bool horizontal = false;
  bool vertical = true;
  float glide = 0.13f;     // how much of its speed is left after a second on its own; 0 to stop at once
  Ref<SceneObject> thumb;  // shows within its parent where the player is; both hide while all is in sight
  bool hearsWheelFromAfar = true;  // also while the pointer is elsewhere

  Event<> onMoved;
  Event<> onDragBegins;
  Event<> onDragEnds;

  // How far it has been scrolled, from (0,0) at the upper left to (1,1).
  vec2 Share() const;
  // Goes there at once and stays.
  void ScrollTo(vec2 share);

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
  // How far the content may be moved in its view's space: its lower left corner at the least and at the most.
  void FindLimits(vec2& corner, vec2& least, vec2& most) const;
  void MoveBy(vec2 step);
  void Roll(float notches);
  bool HearsWheel() const;
  bool IsOnTrack(const PointerEvent& event) const;

  bool isDragged = false;
  bool holdsThumb = false;
  vec2 grip{0, 0};        // where the finger took hold, in the view's space
  vec2 gripCorner{0, 0};  // the content's corner at that time
  vec2 speed{0, 0};       // in units a second
  vec2 lastCorner{0, 0};
};

}  // namespace qv
