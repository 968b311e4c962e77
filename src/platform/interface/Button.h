#pragma once

#include <vector>

#include "platform/interface/InterfacePart.h"
#include "platform/interface/NamedCall.h"
#include "platform/interface/PointerEvent.h"

namespace qv {

// A button. Shrinks a little while it is pressed, together with everything on it. The graphic on the same
// object is its body. If the body is smaller than a fingertip, touches just outside it count too.
class Button : public InterfacePart, public PressListener, public ClickListener, public HoverListener {
 public:
  static void Describe(ClassDescription& is);

  bool interactable = true;
  std::vector<NamedCall> calls;  // made before onClick is raised
  bool takesEachClick = false;   // also counts the second half of a double click, for example on a keypad

  Event<> onClick;
  // Raised when any button is clicked, before the button does anything. Used to play the click sound.
  inline static Event<Button&> OnAnyClick;

  // True if it can be pressed now: the button and all groups around it are interactable.
  bool IsInteractable() const;
  void SetInteractable(bool on) { interactable = on, isResting = false; }
  // Disables the button without dimming it, until SetInteractable is called.
  void Rest() { isResting |= std::exchange(interactable, false); }

  // Simulates a tap, if the button can be pressed.
  void Click();

  // True shortly after a click, when the next one counts as the second half of a double click.
  bool AwaitsSecondHalf() const;

  bool IsPressed() const { return isPressed; }

  void Affect(InheritedSettings& inherited) override;
  void Arrange() override;
  void EachFrame() override;
  void WhenDisabled() override;
  void WhenPressed(const PointerEvent&) override;
  void WhenReleased(const PointerEvent&) override;
  void WhenClicked(const PointerEvent&) override { Click(); }
  void WhenHovered(bool isHere) override { isHovered = isHere; }

 protected:
  // Subclasses react to a click here, before `calls` are made and onClick is raised.
  virtual void Act() {}

 private:
  bool isResting = false;
  bool isPressed = false;
  bool isHovered = false;
  float size = 1;         // the scale at which it is drawn
  float speed = 0;        // change of size per second
  double lastClick = -1;  // in real time
};

}  // namespace qv
