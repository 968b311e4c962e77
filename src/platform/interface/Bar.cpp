/*
 * Shows a value from 0 to 1 as a stretched fill and a knob, and lets a finger change it. Slider's
 * Follow only stores the value and reports it; Arrange turns it into sizes and positions. Both
 * leave out the inset at each end, so the knob matches the finger.
 */
#include "platform/interface/Bar.h"

#include <algorithm>

#include "platform/describe/Describe.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/InterfaceRect.h"

namespace qv {

void Bar::Describe(ClassDescription& is) {
  is.Named("Bar");
  is.Field("value", &Bar::value);
  is.Field("fill", &Bar::fill);
  is.Field("knob", &Bar::knob);
  is.Field("inset", &Bar::inset);
  is.Field("smallestFill", &Bar::smallestFill);
  is.Property("fillAmount", &Bar::Value, &Bar::SetValue);
  is.Method("SetValue", &Bar::SetValue);
}

void Bar::Arrange() {
  if (!Object().Rect()) return;
  Rect area = Object().Rect()->Local();
  vec2 corner = area.corner + inset, size = area.size - inset * 2.0f;
  float length = size.x * std::clamp(value, 0.0f, 1.0f);
  // Ignores tiny differences, so a bar at rest doesn't keep changing its rectangles.
  auto place = [](InterfaceRect& rect, vec2 at) {
    if (glm::distance(rect.LocalPosition(), at) > 0.001f) rect.SetLocalPosition(at);
  };
  if (fill && fill->Rect()) {
    InterfaceRect& rect = *fill->Rect();
    const float fraction = length / std::max(size.x, 1.0f);
    // Any value above 0 starts at smallestFill: with a width of 200 and a smallest fill of 20, a
    // value of 0.5 gives 110. At 0 the fill vanishes.
    vec2 wanted{value > 0 ? glm::mix(std::min(smallestFill, size.x), size.x, fraction) : 0, size.y};
    if (glm::distance(rect.Size(), wanted) > 0.001f) rect.SetSize(wanted);
    // A rectangle's position is that of its pivot, so add the pivot's share of the size.
    place(rect, corner + rect.Pivot() * wanted);
  }
  if (knob && knob->Rect()) place(*knob->Rect(), {corner.x + length, area.Centre().y});
}

void Slider::Describe(ClassDescription& is) {
  is.Extends<Bar>();
  is.Named("Slider");
  is.Field("interactable", &Slider::interactable);
}

void Slider::Follow(const PointerEvent& event) {
  if (!interactable || !Object().Rect()) return;
  Canvas* canvas = Object().FindInParents<Canvas>();
  if (!canvas) return;
  Rect area = Object().Rect()->Local();
  float length = std::max(area.size.x - inset.x * 2, 1.0f);
  // The distance from the inner left end, in the bar's own space. Beyond either end, the value
  // stays at 0 or 1.
  float x = canvas->PointAt(event.finger->position, Place()).x - area.corner.x - inset.x;
  float chosen = std::clamp(x / length, 0.0f, 1.0f);
  // Listeners hear only of real changes, not of each movement of the finger.
  if (chosen == value) return;
  value = chosen;
  onChanged(value);
}

}  // namespace qv
