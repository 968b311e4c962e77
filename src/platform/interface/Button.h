#pragma once

#include <vector>

#include "platform/interface/InterfacePart.h"
#include "platform/interface/NamedCall.h"
#include "platform/interface/PointerEvent.h"

namespace qv {

// Something to tap. It gives a little under the finger, and everything on it with it. The graphic on the same
// object is its body; one smaller than a fingertip is touched beyond its edges too.
class Button : public InterfacePart, public PressListener, public ClickListener, public HoverListener {
 public:
  static void Describe(ClassDescription& is);

  bool interactable = true;
  std::vector<NamedCall> calls;  // made before the listeners are called
  bool takesEachClick = false;   // also the second half of a double click, like the keys of a keypad

  Event<> onClick;
  // Any button has been clicked, for whoever lets them be heard. What it does follows.
  inline static Event<Button&> OnAnyClick;

  // Whether it can be pressed now: it is interactable, and so are all groups around it.
  bool IsInteractable() const;
  void SetInteractable(bool on) { interactable = on, isResting = false; }
  // Switches it off for a moment, without dimming it.
  void Rest() { isResting |= std::exchange(interactable, false); }

  // Does what a tap does, if it can be pressed.
  void Click();

  // It has just been clicked: what comes now is the second half of a double click.
  bool AwaitsSecondHalf() const;

  bool IsPressed() const { return isPressed; }

  void Affect(Surroundings& surroundings) override;
  void Arrange() override;
  void EachFrame() override;
  void WhenDisabled() override;
  void WhenPressed(const PointerEvent&) override;
  void WhenReleased(const PointerEvent&) override;
  void WhenClicked(const PointerEvent&) override { Click(); }
  void WhenHovered(bool isHere) override { isHovered = isHere; }

 protected:
  // What a tap changes, before anybody hears of it.
  virtual void Act() {}

 private:
  bool isResting = false;
  bool isPressed = false;
  bool isHovered = false;
  float size = 1;         // how large it is drawn
  float speed = 0;        // at which that changes
  double lastClick = -1;  // in real time
};

}  // namespace qv
