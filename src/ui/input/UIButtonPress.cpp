/*
 * Turns presses, releases and clicks into configurable calls. A press starts a timer that
 * EachFrame advances, and releasing or disabling the button before longPressTime has passed stops
 * it.
 */
#include "ui/input/UIButtonPress.h"

#include "platform/describe/Describe.h"

namespace qv {

void UIButtonPress::Describe(ClassDescription& is) {
  is.Named("UIButtonPress");
  is.Field("longPressTime", &UIButtonPress::longPressTime);
  is.Field("onTap", &UIButtonPress::onTap);
  is.Field("onPressed", &UIButtonPress::onPressed);
  is.Field("onReleased", &UIButtonPress::onReleased);
}

void UIButtonPress::WhenPressed(const PointerEvent&) {
  isWaiting = true;
  heldFor = 0;
}

void UIButtonPress::EachFrame() {
  if (!isWaiting) return;
  heldFor += Object().FrameTime();
  if (heldFor <= longPressTime) return;
  // Stops the timer before the calls are made, so that onPressed is called once per press, however
  // long it lasts.
  isWaiting = false;
  Make(onPressed, Object());
}

void UIButtonPress::WhenReleased(const PointerEvent&) {
  isWaiting = false;
  Make(onReleased, Object());
}

void UIButtonPress::WhenClicked(const PointerEvent& event) {
  if (!event.finger->isDragging) Make(onTap, Object());
}

}  // namespace qv
