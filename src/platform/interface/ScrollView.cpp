#include "platform/interface/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/object/World.h"
#include "platform/touch/Touch.h"
#include "platform/touch/Wheel.h"

namespace qv {

namespace {

constexpr float GIVES_WAY = 0.55f;  // how easily the content can be pulled beyond its end
constexpr float SPRINGS_BACK = 12;  // how fast the content returns from beyond its end
constexpr float SLOWEST = 4;        // units per second; slower content stops
constexpr float NOTCH = 60;         // units per notch of the mouse wheel

}  // namespace

void ScrollView::Describe(ClassDescription& is) {
  is.Named("ScrollView");
  is.Field("content", &ScrollView::content);
  is.Field("horizontal", &ScrollView::horizontal);
  is.Field("vertical", &ScrollView::vertical);
  is.Field("glide", &ScrollView::glide);
  is.Field("thumb", &ScrollView::thumb);
  is.Field("hearsWheelFromAfar", &ScrollView::hearsWheelFromAfar);
  is.Method("StopMoving", &ScrollView::StopMoving);
}

InterfaceRect* ScrollView::Content() const { return content && Object().Rect() ? content->Rect() : nullptr; }

void ScrollView::FindLimits(vec2& corner, vec2& least, vec2& most) const {
  InterfaceRect& rect = *Content();
  Rect view = Object().Rect()->Local();
  vec2 size = rect.Size() * vec2(content->Place().LocalScale());
  corner = rect.LocalPosition() - rect.Pivot() * size;
  vec2 upperLeft{view.corner.x, view.End().y - size.y};
  vec2 lowerRight{view.End().x - size.x, view.corner.y};
  // Content that is smaller than the view stays at its upper left.
  least = {std::min(lowerRight.x, upperLeft.x), upperLeft.y};
  most = {upperLeft.x, std::max(lowerRight.y, upperLeft.y)};
  if (!horizontal) least.x = most.x = corner.x;
  if (!vertical) least.y = most.y = corner.y;
}

void ScrollView::MoveBy(vec2 step) {
  if (glm::length(step) < 0.001f) return;
  InterfaceRect& rect = *Content();
  rect.SetLocalPosition(rect.LocalPosition() + step);
  onMoved();
}

vec2 ScrollView::ScrollPosition() const {
  if (!Content()) return {0, 0};
  vec2 corner, least, most;
  FindLimits(corner, least, most);
  vec2 range = glm::max(most - least, vec2(0.001f));
  return {(most.x - corner.x) / range.x, (corner.y - least.y) / range.y};
}

void ScrollView::ScrollTo(vec2 fraction) {
  if (!Content()) return;
  StopMoving();
  vec2 corner, least, most;
  FindLimits(corner, least, most);
  MoveBy(vec2(glm::mix(most.x, least.x, fraction.x), glm::mix(least.y, most.y, fraction.y)) - corner);
}

void ScrollView::WhenStarted() {
  GetWorld().Get<Wheel>().onTurned.Subscribe(this, [this](float notches) { Roll(notches); });
}

void ScrollView::Roll(float notches) {
  if (!IsActiveAndEnabled() || !Content() || isDragged || !HearsWheel()) return;
  StopMoving();
  vec2 corner, least, most;
  FindLimits(corner, least, most);
  MoveBy(glm::clamp(corner + vec2(notches, -notches) * NOTCH, least, most) - corner);
}

// True if the mouse wheel scrolls this view, which is the case if a touch would reach it. Tests a touch at
// the view's centre, or at the pointer's position if hearsWheelFromAfar is false.
bool ScrollView::HearsWheel() const {
  const Canvas* canvas = Object().FindInParents<Canvas>();
  if (!canvas) return false;
  const Touch& touch = GetWorld().Get<Touch>();
  const vec3 middle = Place().ToWorld({Object().Rect()->Local().Centre(), 0});
  const SceneObject* touched = touch.ObjectAt(
      hearsWheelFromAfar ? vec2(canvas->ViewedBy().WorldToScreen(middle)) : touch.PointerPosition());
  return touched && touched->FindInParents<ScrollView>() == this;
}

bool ScrollView::IsOnTrack(const PointerEvent& event) const {
  const SceneObject* track = thumb ? thumb->Parent() : nullptr;
  return track && track->IsActive() && track->Rect() &&
         track->Rect()->Local().Contains(event.canvas->PointAt(event.finger->start, track->Place()));
}

void ScrollView::WhenDragBegins(const PointerEvent& event) {
  if (!Content() || !event.canvas) return;
  isDragged = true;
  holdsThumb = IsOnTrack(event);
  vec2 least, most;
  FindLimits(gripCorner, least, most);
  grip = event.canvas->PointAt(holdsThumb ? event.finger->start : event.finger->position, Place());
  lastCorner = gripCorner;
  onDragBegins();
}

void ScrollView::WhenDragged(const PointerEvent& event) {
  if (!isDragged || !Content() || !event.canvas) return;
  vec2 corner, least, most;
  FindLimits(corner, least, most);
  vec2 way = event.canvas->PointAt(event.finger->position, Place()) - grip;
  if (holdsThumb) {
    // Dragging the thumb moves the content in the opposite direction. Both reach their ends at the same time.
    vec2 room = glm::max(thumb->Parent()->Rect()->Size() - thumb->Rect()->Size(), vec2(1));
    return MoveBy(glm::clamp(gripCorner - way * (most - least) / room, least, most) - corner);
  }
  vec2 wanted = gripCorner + way;
  vec2 view = glm::max(Object().Rect()->Size(), vec2(1));
  for (int axis : {0, 1}) {
    float beyond = wanted[axis] - std::clamp(wanted[axis], least[axis], most[axis]);
    float gives = (1 - 1 / (std::abs(beyond) * GIVES_WAY / view[axis] + 1)) * view[axis];
    wanted[axis] += std::copysign(gives, beyond) - beyond;
  }
  if (!horizontal) wanted.x = corner.x;
  if (!vertical) wanted.y = corner.y;
  MoveBy(wanted - corner);
}

void ScrollView::WhenDragEnds(const PointerEvent&) {
  if (!isDragged) return;
  isDragged = false;
  if (glide <= 0 || holdsThumb) StopMoving();
  onDragEnds();
}

void ScrollView::WhenDisabled() {
  isDragged = false;
  StopMoving();
}

void ScrollView::EachLateFrame() {
  float time = GetWorld().clock.realFrameTime;
  if (!Content() || time <= 0) return;
  vec2 corner, least, most;
  FindLimits(corner, least, most);
  if (thumb && thumb->Parent()) thumb->Parent()->SetActive(glm::distance(least, most) > 1);
  if (isDragged) {
    // Average the speed, so that none is left if the finger rests before it is lifted.
    speed = glm::mix(speed, (corner - lastCorner) / time, std::min(1.0f, time * 15));
    lastCorner = corner;
    return;
  }

  vec2 step{0, 0};
  for (int axis : {0, 1}) {
    float beyond = corner[axis] - std::clamp(corner[axis], least[axis], most[axis]);
    if (beyond != 0) {
      speed[axis] *= std::exp(-time * SPRINGS_BACK * 2);
      step[axis] = std::abs(beyond) < 0.1f ? -beyond : -beyond * (1 - std::exp(-time * SPRINGS_BACK));
    } else {
      speed[axis] *= std::pow(std::max(glide, 0.0001f), time);
    }
    if (std::abs(speed[axis]) < SLOWEST) speed[axis] = 0;
    step[axis] += speed[axis] * time;
  }
  MoveBy(step);
}

void ScrollView::Arrange() {
  if (!thumb || !thumb->Rect() || !thumb->Parent() || !Content()) return;
  SceneObject& track = *thumb->Parent();
  if (!track.Rect()) return;
  // The thumb covers the same fraction of its track as the view does of the content.
  int axis = vertical ? 1 : 0;
  float shown = std::min(1.0f, Object().Rect()->Size()[axis] / std::max(Content()->Size()[axis], 1.0f));
  float fraction = std::clamp(vertical ? 1 - ScrollPosition().y : ScrollPosition().x, 0.0f, 1.0f);
  vec2 low{0, 0}, high{1, 1};
  low[axis] = fraction * (1 - shown), high[axis] = low[axis] + shown;
  if (thumb->Rect()->AnchorMin() != low || thumb->Rect()->AnchorMax() != high)
    thumb->Rect()->SetAnchors(low, high);
}

}  // namespace qv
