/*
 * Adapts a camera to the screen's shape so that the visible width stays that of the reference
 * aspect ratio. WhenCreated records the camera's original setup, and each update computes from
 * those values and the view for the current orientation, so repeated rotations don't accumulate.
 * Position and viewport are applied even for a deactivated view, but its zoom returns to the
 * original.
 */
#include "rendering/cameras/HorizontalFOVCamera.h"

#include <algorithm>
#include <cmath>

#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/screen/Screen.h"
#include "rendering/cameras/OrientationListener.h"

namespace qv {

namespace {

// For wider screens the orthographic size stops shrinking.
constexpr float WIDEST_ASPECT = 1.6f;

}  // namespace

void HorizontalFOVCamera::View::Describe(ClassDescription& is) {
  is.Field("deactivate", &View::deactivate);
  is.Field("keepFOV", &View::keepFOV);
  is.Field("overrideFOV", &View::overrideFOV);
  is.Field("specificTransform", &View::specificTransform);
  is.Field("posOffset", &View::posOffset);
  is.Field("scalePercent", &View::scalePercent);
  is.Field("viewPortCorner", &View::viewPortCorner);
  is.Field("viewPortSize", &View::viewPortSize);
}

void HorizontalFOVCamera::Describe(ClassDescription& is) {
  is.Named("HorizontalFOVCamera");
  is.Field("landscape", &HorizontalFOVCamera::landscape);
  is.Field("portrait", &HorizontalFOVCamera::portrait);
  is.Field("referenceAspectRatio", &HorizontalFOVCamera::referenceAspectRatio);
}

void HorizontalFOVCamera::WhenCreated() {
  camera = Object().Find<Camera>();
  initialOrtoSize = camera->size;
  initialFOV = camera->fieldOfView;
  initialPos = Place().LocalPosition();
  initialRotation = Place().LocalRotation();
  initialScale = Place().LocalScale();
  if (!Current().deactivate) UpdateCameraFOV();
  OrientationListener::Instance();
  OrientationListener::OnOrientationChanged.Subscribe(this, [this](ScreenOrientation) { UpdateCameraFOV(); });
}

const HorizontalFOVCamera::View& HorizontalFOVCamera::Current() const {
  // A square screen uses the landscape view.
  return Screen::Main().Aspect() < 1 ? portrait : landscape;
}

void HorizontalFOVCamera::UpdateCameraFOV() {
  const View& view = Current();
  const float aspect = std::min(Screen::Main().Aspect(), WIDEST_ASPECT);
  Move(view);
  SetViewport(view, aspect);
  const float ownFOV = InitialFOV();
  if (view.deactivate) {
    // The other orientation's view may have changed these, so they are put back.
    camera->size = initialOrtoSize;
    camera->fieldOfView = ownFOV;
    return;
  }
  // Width is size times aspect, so dividing by the aspect keeps it constant. With a reference of
  // 0.75, a size of 5 becomes 7.5 at an aspect of 0.5, and both give 3.75.
  camera->size = initialOrtoSize * referenceAspectRatio / aspect * view.scalePercent;
  const bool isAsSetUp = std::abs(aspect - referenceAspectRatio) < 1e-5f;
  camera->fieldOfView = isAsSetUp ? ownFOV : NewFOV(view) * view.scalePercent;
}

void HorizontalFOVCamera::Move(const View& view) {
  // A marker replaces the whole placement, so posOffset has no effect with it.
  if (view.specificTransform) {
    const Transform& marker = view.specificTransform->Place();
    Place().SetPosition(marker.Position());
    Place().SetRotation(marker.Rotation());
    Place().SetLocalScale(marker.LocalScale());
    return;
  }
  Place().SetLocalPosition(initialPos + view.posOffset);
  Place().SetLocalRotation(initialRotation);
  Place().SetLocalScale(initialScale);
}

void HorizontalFOVCamera::SetViewport(const View& view, float aspect) {
  // A view that covers the whole screen leaves the camera's viewport alone.
  if (view.viewPortCorner == vec2(0) && view.viewPortSize == vec2(1)) return;
  camera->viewport = {view.viewPortCorner, view.viewPortSize};
  if (&view == &landscape) camera->viewport.size.x *= aspect / referenceAspectRatio;
}

// Returns the vertical field of view that keeps the horizontal field of view unchanged.
float HorizontalFOVCamera::NewFOV(const View& view) const {
  // The tangent of half the vertical angle times the aspect gives that of half the horizontal
  // angle. Taking it at the reference aspect and dividing by the real one yields the new vertical
  // angle: 90 degrees at 0.75 becomes about 112.6 at 0.5.
  const float fov = InitialFOV();
  if (view.keepFOV) return fov;
  const float half =
      std::atan(referenceAspectRatio * std::tan(glm::radians(fov) / 2) / Screen::Main().Aspect());
  return glm::degrees(2 * half);
}

}  // namespace qv
