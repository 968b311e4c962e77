/*
 * Offsets the object randomly from its stored position each frame until the countdown runs out,
 * then puts it back there.
 */
#include "core/CameraShake.h"

#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void CameraShake::Describe(ClassDescription& is) {
  is.Named("CameraShake");
  is.Field("shake", &CameraShake::shake);
  is.Field("shakeAmount", &CameraShake::shakeAmount);
  is.Field("decreaseFactor", &CameraShake::decreaseFactor);
}

void CameraShake::EachFrame() {
  if (shake <= 0) return;
  // With a decreaseFactor of 2, a shake of 1 lasts half a second.
  shake -= Object().FrameTime() * decreaseFactor;
  if (shake > 0) return Place().SetLocalPosition(originalPos + GetWorld().looks.InSphere() * shakeAmount);
  shake = 0;
  Place().SetLocalPosition(originalPos);
}

}  // namespace qv
