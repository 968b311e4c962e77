#include "platform/interface/Button.h"

#include <algorithm>
#include <cmath>

#include "platform/describe/Describe.h"
#include "platform/interface/CanvasGroup.h"
#include "platform/interface/Graphic.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/object/World.h"

namespace qv {

namespace {

constexpr float FINGERTIP = 44;  // smallest size of the area that can be tapped, in units

// The longest time between the two halves of a double click, in seconds. Two separate clicks take longer.
constexpr double USUAL_PAUSE = 0.25;

// A pressed button springs to this size and back to full size, and slightly overshoots.
constexpr float PRESSED_SIZE = 0.93f;
constexpr float SPRING = 1400;
constexpr float FRICTION = 44;
constexpr float SPRING_STEP = 1 / 60.0f;  // much longer steps would make the spring unstable

constexpr Color PRESSED_TINT{0.88f, 0.9f, 0.94f, 1};
constexpr Color HOVERED_TINT{1.12f, 1.12f, 1.12f, 1};
constexpr Color DISABLED_TINT{0.5f, 0.54f, 0.62f, 0.85f};

}  // namespace

void Button::Describe(ClassDescription& is) {
  is.Named("Button");
  is.Field("interactable", &Button::interactable);
  is.Field("calls", &Button::calls);
  is.Field("takesEachClick", &Button::takesEachClick);
  is.Method("Click", &Button::Click);
  is.Method("SetInteractable", &Button::SetInteractable);
}

bool Button::IsInteractable() const {
  if (!interactable || !IsActiveAndEnabled()) return false;
  for (SceneObject* object = &Object(); object; object = object->Parent())
    if (auto* group = object->Find<CanvasGroup>();
        group && group->IsActiveAndEnabled() && !group->interactable)
      return false;
  return true;
}

void Button::Click() {
  if (!IsInteractable()) return;
  lastClick = GetWorld().clock.realTime;
  OnAnyClick(*this);
  Act();
  Make(calls, Object());
  onClick();
}

bool Button::AwaitsSecondHalf() const {
  return !takesEachClick && GetWorld().clock.realTime - lastClick <= USUAL_PAUSE;
}

void Button::WhenPressed(const PointerEvent&) { isPressed = IsInteractable(); }
void Button::WhenReleased(const PointerEvent&) { isPressed = false; }

void Button::WhenDisabled() {
  isPressed = isHovered = false;
  size = 1, speed = 0;
}

void Button::EachFrame() {
  float target = isPressed ? PRESSED_SIZE : 1;
  if (size == target && speed == 0) return;
  // Use real time, because windows also open while game time is paused.
  for (float left = std::min(GetWorld().clock.realFrameTime, 0.1f); left > 0; left -= SPRING_STEP) {
    const float time = std::min(left, SPRING_STEP);
    speed += ((target - size) * SPRING - speed * FRICTION) * time;
    size += speed * time;
  }
  if (std::abs(size - target) < 0.0005f && std::abs(speed) < 0.01f) size = target, speed = 0;
}

void Button::Affect(InheritedSettings& inherited) {
  if (!interactable && !isResting)
    inherited.tint *= DISABLED_TINT;
  else if (isPressed)
    inherited.tint *= PRESSED_TINT;
  else if (isHovered)
    inherited.tint *= HOVERED_TINT;
  if (size == 1 || !Object().Rect()) return;
  inherited.size *= size;
  inherited.centre = Place().ToWorld({Object().Rect()->Local().Centre(), 0});
}

void Button::Arrange() {
  auto* body = Object().Find<Graphic>();
  if (!body || !Object().Rect()) return;
  vec2 area = Object().Rect()->Size();
  body->touchMargin = std::max(0.0f, (FINGERTIP - std::min(area.x, area.y)) / 2);
}

}  // namespace qv
