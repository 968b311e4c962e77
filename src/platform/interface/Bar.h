#pragma once

#include "platform/interface/InterfacePart.h"
#include "platform/interface/PointerEvent.h"

namespace qv {

// Shows a value as a bar. Stretches `fill` from the left within its own rectangle, and places `knob` at the
// value.
class Bar : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  float value = 0;  // from 0 to 1
  Ref<SceneObject> fill;
  Ref<SceneObject> knob;
  vec2 inset{0, 0};  // horizontal and vertical margins around the fill
  // The minimum width of the fill if the value is above 0, so that its round ends fit.
  float smallestFill = 0;

  float Value() const { return value; }
  void SetValue(float newValue) { value = newValue; }

  void Arrange() override;
};

// A bar whose value the player sets with a finger.
class Slider : public Bar, public PressListener, public DragListener {
 public:
  static void Describe(ClassDescription& is);

  bool interactable = true;
  Event<float> onChanged;

  void WhenPressed(const PointerEvent& event) override { Follow(event); }
  void WhenDragged(const PointerEvent& event) override { Follow(event); }

 private:
  void Follow(const PointerEvent& event);
};

}  // namespace qv
