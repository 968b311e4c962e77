/*
 * Turns touches on interface objects into named calls. For TapReceiver, a press records the time
 * and the object's position, and the release compares both with the limits to decide whether it
 * was a tap; a click skips this test. Each event can then be passed on to the object behind.
 * TapGestureReceiver instead listens to the taps of the whole screen and picks those inside its
 * box.
 */
#include "ui/input/TapReceiver.h"

#include "core/log/Debug.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Graphic.h"
#include "platform/interface/Pointers.h"
#include "platform/touch/Box.h"

namespace qv {

namespace {

// Returns the object that a finger at `pixel` would touch if `object` and everything in front of it weren't
// there.
SceneObject* ObjectBehind(const SceneObject& object, vec2 pixel) {
  // Switches off the front graphic in each round, so that the next search finds the one behind it.
  // With a label over a row over a list, and the row as `object`, label and row are passed and the
  // list is returned. If `object` has no graphic at this pixel, the loop runs until nothing is hit
  // and the result is null.
  const Pointers& pointers = object.GetWorld().Get<Pointers>();
  std::vector<Graphic*> passed;
  Graphic* hit = pointers.At(pixel);
  while (hit && (passed.empty() || &passed.back()->Object() != &object)) {
    hit->blocksTouch = false;
    passed.push_back(hit);
    hit = pointers.At(pixel);
  }
  // Without this, the passed graphics would ignore all later touches.
  for (Graphic* graphic : passed) graphic->blocksTouch = true;
  return hit ? &hit->Object() : nullptr;
}

}  // namespace

const EnumNames& NamesOf(TapReceiver::TypeOfBehavoir) {
  static const EnumNames names{"NONE", "TIME", "PIXELS", "MIX"};
  return names;
}

const EnumNames& NamesOf(TapReceiver::Direction) {
  static const EnumNames names{"HORIZONTAL", "VERTICAL"};
  return names;
}

void TapReceiver::Describe(ClassDescription& is) {
  is.Named("TapReceiver");
  is.Field("maxDownTime", &TapReceiver::maxDownTime);
  is.Field("maxPercentagePixelsMove", &TapReceiver::maxPercentagePixelsMove);
  is.Field("typeOfValidation", &TapReceiver::typeOfValidation);
  is.Field("scrollDirection", &TapReceiver::scrollDirection);
  is.Field("OnDown", &TapReceiver::OnDown);
  is.Field("OnUp", &TapReceiver::OnUp);
  is.Field("OnTap", &TapReceiver::OnTap);
  is.Field("appliedCamera", &TapReceiver::appliedCamera);
  is.Field("propagate", &TapReceiver::propagate);
}

template <class Listener>
void TapReceiver::PropagateEvent(void (Listener::*tell)(const PointerEvent&), const PointerEvent& event) {
  const SceneObject* behind = propagate ? ObjectBehind(Object(), event.finger->position) : nullptr;
  // The listener may also sit on a parent of the object behind. If there is none, the event ends
  // here.
  if (Listener* listener = behind ? behind->FindInParents<Listener>() : nullptr) (listener->*tell)(event);
}

void TapReceiver::WhenPressed(const PointerEvent& event) {
  pressedAt = GetWorld().clock.realTime;
  // Records the position of the object, not of the finger. A row that scrolls with its list moves,
  // and that is how IsTap recognises scrolling.
  initTouchPosition = View().WorldToViewport(Place().Position());
  Make(OnDown, Object());
  PropagateEvent(&PressListener::WhenPressed, event);
}

void TapReceiver::WhenReleased(const PointerEvent& event) {
  Make(OnUp, Object());
  // A cancelled finger still triggers OnUp, but doesn't count as a tap.
  if (!event.finger->isCancelled && IsTap()) DoTap();
  PropagateEvent(&PressListener::WhenReleased, event);
}

void TapReceiver::WhenClicked(const PointerEvent& event) {
  DoTap();
  PropagateEvent(&ClickListener::WhenClicked, event);
}

const Camera& TapReceiver::View() const {
  return appliedCamera ? *appliedCamera : Object().FindInParents<Canvas>()->ViewedBy();
}

float TapReceiver::GetPositionDiference() const {
  const vec2 way = glm::abs(vec2(View().WorldToViewport(Place().Position())) - initTouchPosition);
  return scrollDirection == Direction::VERTICAL ? way.y : way.x;
}

bool TapReceiver::IsTap() const {
  using enum TypeOfBehavoir;
  // The limit is a fraction of the view's width, but vertical movement is measured as a fraction
  // of its height. In a view of 1000 by 2000 pixels, 0.05 of the width is 50 pixels, and 0.05 *
  // 0.5 = 0.025 of the height is the same distance.
  const float tolerance =
      maxPercentagePixelsMove * (scrollDirection == Direction::VERTICAL ? View().Aspect() : 1);
  const bool isQuick = GetWorld().clock.realTime - pressedAt < maxDownTime;
  const bool hasStayed = GetPositionDiference() < tolerance;
  // Each half also passes if the selected type doesn't ask for it, so TIME ignores movement,
  // PIXELS ignores duration, and MIX needs both.
  return (isQuick || typeOfValidation == NONE || typeOfValidation == PIXELS) &&
         (hasStayed || typeOfValidation == NONE || typeOfValidation == TIME);
}

void TapGestureReceiver::Describe(ClassDescription& is) {
  is.Named("TapGestureReceiver");
  is.Field("colliderToApply", &TapGestureReceiver::colliderToApply, ClassDescription::FROM_OBJECT);
  is.Field("OnTap", &TapGestureReceiver::OnTap);
}

void TapGestureReceiver::WhenCreated() {
  GetWorld().Get<Touch>().onTap.Subscribe(this, &TapGestureReceiver::HandleOnTap);
}

void TapGestureReceiver::HandleOnTap(const FingerRecord& finger) {
  // The subscription isn't tied to enabling, so a disabled receiver has to ignore taps here.
  if (!IsActiveAndEnabled()) return;
  if (finger->startObject) Debug::Log("-----: " + finger->startObject->name);
  if (!colliderToApply) return;
  const Bounds box = colliderToApply->WorldBounds();
  const vec3 point{finger->position, 0};
  // Clamping leaves a point unchanged only if it lies inside the box or on its edge. With a box
  // from x = 100 to 300, a tap at 350 becomes 300 and is ignored. The point has z = 0, so the box
  // has to include that depth.
  if (glm::clamp(point, box.low, box.high) == point) Make(OnTap, Object());
}

}  // namespace qv
