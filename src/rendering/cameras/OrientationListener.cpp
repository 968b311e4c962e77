/*
 * Turns window resizes into a static orientation event: the listener subscribes at its creation,
 * and each resize reads the window's current size again instead of using the size passed along.
 */
#include "rendering/cameras/OrientationListener.h"

#include "platform/describe/Describe.h"
#include "platform/screen/Screen.h"

namespace qv {

void OrientationListener::Describe(ClassDescription& is) { is.Named("OrientationListener"); }

void OrientationListener::WhenCreated() {
  Screen::Main().onResized.Subscribe(this, [](ivec2) { OnOrientationChanged(GetCurrentOrientation()); });
}

ScreenOrientation OrientationListener::GetCurrentOrientation() {
  const ivec2 size = Screen::Main().Size();
  return size.x > size.y ? ScreenOrientation::Landscape : ScreenOrientation::Portrait;
}

}  // namespace qv
