/*
 * Sizes and places an object according to the area that a camera sees at a given distance. DoScale
 * sets the scale outright and stores it in originalScale; after an orientation event, ScaleAgain
 * measures anew and applies only the ratio to that stored value. Measure serves both and also
 * moves the object, so calling it has a side effect.
 */
#include "rendering/cameras/ScaleToCamera.h"

#include <algorithm>

#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "rendering/cameras/OrientationListener.h"

namespace qv {

void ScaleToCamera::Describe(ClassDescription& is) {
  is.Named("ScaleToCamera");
  is.Field("myCamera", &ScaleToCamera::myCamera);
  is.Field("distanceFromCamera", &ScaleToCamera::distanceFromCamera);
  is.Field("scaleOnStart", &ScaleToCamera::scaleOnStart);
  is.Field("scaleOnOrientation", &ScaleToCamera::scaleOnOrientation);
  is.Field("moveToCenter", &ScaleToCamera::moveToCenter);
  is.Field("positionX", &ScaleToCamera::positionX);
  is.Field("positionY", &ScaleToCamera::positionY);
  is.Field("scaleObject", &ScaleToCamera::scaleObject);
  is.Field("scaleByHeight", &ScaleToCamera::scaleByHeight);
  is.Field("percentScaleAdded", &ScaleToCamera::percentScaleAdded);
  is.Field("normalPadding", &ScaleToCamera::normalPadding);
  is.Field("differentPaddingOrientation", &ScaleToCamera::differentPaddingOrientation);
  is.Field("portraitPadding", &ScaleToCamera::portraitPadding);
  is.Field("landScapePadding", &ScaleToCamera::landScapePadding);
}

void ScaleToCamera::WhenCreated() {
  OrientationListener::Instance();
  OrientationListener::OnOrientationChanged.Subscribe(this, &ScaleToCamera::HandleOnOrientationChanged);
}

void ScaleToCamera::WhenStarted() {
  if (scaleOnStart) DoScale();
}

void ScaleToCamera::DoScale() {
  // Runs before the check of scaleObject, because the object may have to be moved even if it isn't
  // scaled.
  const float scale = Measure(OrientationListener::GetCurrentOrientation());
  if (!scaleObject) return;
  originalScale = scale;
  Place().SetLocalScale(vec3(scale));
}

float ScaleToCamera::Measure(ScreenOrientation orientation) {
  const vec3 low = myCamera->ViewportToWorld({0, 0, distanceFromCamera});
  const vec3 high = myCamera->ViewportToWorld({1, 1, distanceFromCamera});
  const vec3 extent = high - low;
  // The fractions run from the lower left corner, so 0.5 for both centres the object.
  if (moveToCenter) Place().SetPosition({low.x + extent.x * positionX, low.y + extent.y * positionY, low.z});
  float padding = normalPadding;
  if (differentPaddingOrientation)
    padding = orientation == ScreenOrientation::Landscape ? landScapePadding : portraitPadding;
  // Added scale and padding are fractions of the measured side: a height of 10 with 0.1 added and
  // 0.05 padding gives 10.5.
  return std::abs(scaleByHeight ? extent.y : extent.x) * (1 + percentScaleAdded - padding);
}

void ScaleToCamera::HandleOnOrientationChanged(ScreenOrientation orientation) {
  // ScaleAgain divides by originalScale, so it must not start while that is 0.
  if (originalScale != 0 && scaleOnOrientation && Object().IsActive()) Start(ScaleAgain(orientation));
}

// Rescales relative to the last scale, because an animation may be changing the scale at the same time.
Routine ScaleToCamera::ScaleAgain(ScreenOrientation orientation) {
  // Wait for the next frame instead of the next physics step, because there are no physics steps while the
  // game is paused, but the window can still be resized.
  co_await NextFrame();
  const float scale = Measure(orientation);
  if (!scaleObject) co_return;
  // If the last scale was 4, an animation has raised it to 6 and the new measure is 5, the result
  // is 7.5, which keeps the animation's factor of 1.5. The x scale is used for all axes.
  Place().SetLocalScale(vec3(Place().LocalScale().x / originalScale * scale));
  originalScale = scale;
}

}  // namespace qv
