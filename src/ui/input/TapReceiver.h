#pragma once

#include "platform/interface/NamedCall.h"
#include "platform/interface/PointerEvent.h"

namespace qv {

class Box;
class Camera;
class EnumNames;

// Reports presses and taps on an interface object. A release counts as a tap if it passes the selected test.
// This allows a row in a list to distinguish a tap from scrolling. A click also counts as a tap, so most taps
// are reported twice.
class TapReceiver : public Component, public PressListener, public ClickListener {
 public:
  // Decides when a release counts as a tap: always, after a short press, if the object hasn't moved, or only
  // if both are true.
  enum class TypeOfBehavoir { NONE, TIME, PIXELS, MIX };
  enum class Direction { HORIZONTAL, VERTICAL };

  static void Describe(ClassDescription& is);

  void WhenPressed(const PointerEvent& event) override;
  void WhenReleased(const PointerEvent& event) override;
  void WhenClicked(const PointerEvent& event) override;
  virtual void DoTap() { Make(OnTap, Object()); }

  // Returns how far the object has moved in scrollDirection since the press, as a fraction of the view.
  float GetPositionDiference() const;

  float maxDownTime = 1;              // seconds in real time
  float maxPercentagePixelsMove = 1;  // fraction of the view's width
  TypeOfBehavoir typeOfValidation = TypeOfBehavoir::NONE;
  Direction scrollDirection = Direction::HORIZONTAL;
  std::vector<NamedCall> OnDown;
  std::vector<NamedCall> OnUp;
  std::vector<NamedCall> OnTap;
  Ref<Camera> appliedCamera;  // defaults to the camera of its canvas
  bool propagate = false;     // also pass the touch to the object behind this one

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

// Reports every tap inside a box that is defined in pixels.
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
