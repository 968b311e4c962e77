#pragma once

#include "platform/interface/InterfacePart.h"
#include "platform/interface/PointerEvent.h"

namespace qv {

// Shows how much of something there is. It stretches a rectangle within its own, from the left, and moves a
// knob along.
class Bar : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  float value = 0;  // from 0 to 1
  Ref<SceneObject> fill;
  Ref<SceneObject> knob;
  vec2 inset{0, 0};        // free space around the fill, to the sides and above and below
  float smallestFill = 0;  // where the fill begins, as its ends are round; from there it grows

  float Value() const { return value; }
  void SetValue(float newValue) { value = newValue; }

  void Arrange() override;
};

// A bar whose value the player sets by a finger.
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
