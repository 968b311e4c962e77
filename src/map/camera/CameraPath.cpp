/*
 * Maps a fraction from 0 to 1 to a position and rotation in the world, and applies them to an
 * object. The curve is built from the control points on first use and then cached.
 */
#include "map/camera/CameraPath.h"

#include "platform/describe/Describe.h"

namespace qv {

void CameraPath::Describe(ClassDescription& is) {
  is.Named("CameraPath");
  is.Field("angles", &CameraPath::angles);
  is.Field("fieldOfView", &CameraPath::fieldOfView);
}

const Path& CameraPath::Rail() const {
  // Once the rail has a length, later changes to the points no longer affect it.
  if (rail.Length() == 0 && points.size() > 1) rail = Path(points, PathKind::SMOOTH);
  return rail;
}

vec3 CameraPath::GetPathPosition(float fraction) const {
  return PathLength() > 0 ? Place().ToWorld(Rail().At(std::clamp(fraction, 0.0f, 1.0f))) : GetControlPoint(0);
}

quat CameraPath::GetPathRotation(float) const { return Place().Rotation() * FromEuler(angles); }

vec3 CameraPath::GetControlPoint(float fraction) const {
  if (points.empty()) return Place().Position();
  const float last = static_cast<float>(points.size() - 1);
  // The index is rounded down: with 5 points, 0.7 gives 2.8 and so selects index 2.
  return Place().ToWorld(points[static_cast<std::size_t>(std::clamp(fraction, 0.0f, 1.0f) * last)]);
}

void CameraPathAnimator::Describe(ClassDescription& is) {
  is.Named("CameraPathAnimator");
  is.Field("cameraPath", &CameraPathAnimator::cameraPath, is.FROM_OBJECT);
}

void CameraPathAnimator::Seek(float fraction) {
  // Stored even without an object to move, so CurrentTime still reports it.
  time = std::clamp(fraction, 0.0f, 1.0f);
  if (!animationObject) return;
  animationObject->Place().SetPosition(cameraPath->GetPathPosition(time));
  animationObject->Place().SetRotation(cameraPath->GetPathRotation(time));
}

}  // namespace qv
