#pragma once

#include "platform/interface/NamedCall.h"
#include "platform/interface/PointerEvent.h"

namespace qv {

class Box;
class Camera;
class EnumNames;

// Reports presses and taps on an object of the interface. A release is a tap if it passes the chosen test, by
// which a row of a list can tell a tap from scrolling; a click is one as well, so most taps come twice.
class TapReceiver : public Component, public PressListener, public ClickListener {
 public:
  // What a release must pass: nothing, being quick, the object having stayed in place, or both.
  enum class TypeOfBehavoir { NONE, TIME, PIXELS, MIX };
  enum class Direction { HORIZONTAL, VERTICAL };

  static void Describe(ClassDescription& is);

  void WhenPressed(const PointerEvent& event) override;
  void WhenReleased(const PointerEvent& event) override;
  void WhenClicked(const PointerEvent& event) override;
  virtual void DoTap() { Make(OnTap, Object()); }

  // How far the object has moved since the press, in parts of the view.
  float GetPositionDiference() const;

  float maxDownTime = 1;              // in real seconds
  float maxPercentagePixelsMove = 1;  // in parts of the view's width
  TypeOfBehavoir typeOfValidation = TypeOfBehavoir::NONE;
  Direction scrollDirection = Direction::HORIZONTAL;
  std::vector<NamedCall> OnDown;
  std::vector<NamedCall> OnUp;
  std::vector<NamedCall> OnTap;
  Ref<Camera> appliedCamera;  // that of its canvas if none is named
  bool propagate = false;     // what lies behind it hears the finger too

 private:
  const Camera& View() const;
  bool IsTap() const;
  template <class Listener>
  void PropagateEvent(void (Listener::*tell)(const PointerEvent&), const PointerEvent& event);

  vec2 initTouchPosition{0, 0};
  double pressedAt = 0;
};
const EnumNames& NamesOf(TapReceiver::TypeOfBehavoir);
const EnumNames& NamesOf(TapReceiver::Direction);

// Reports every tap whose pixel lies within a box that is laid out in pixels.
class TapGestureReceiver : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  Ref<Box> colliderToApply;
  std::vector<NamedCall> OnTap;

 private:
  void HandleOnTap(const FingerRecord& finger);
};

}  // namespace qv
