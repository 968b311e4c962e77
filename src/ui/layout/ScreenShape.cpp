/*
 * Adapts scaling, size, visibility and animations to the shape of the window or parent. Classes
 * derived from ScreenShapeRule do this in Apply, at the start and after each resize, while
 * CoverParent and GrowWhenWide do it in Arrange. Results are calculated from the current sizes,
 * not from earlier results, so repeated calls are harmless.
 */
#include "ui/layout/ScreenShape.h"

#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/screen/Screen.h"

namespace qv {

void ScreenShapeRule::WhenStarted() {
  // A derived class that overrides WhenStarted has to call this version, or Apply is run neither
  // at the start nor after a resize.
  Screen::Main().onResized.Subscribe(this, [this](ivec2) { Apply(); });
  Apply();
}

void CanvasScalerController::Describe(ClassDescription& is) {
  is.Named("CanvasScalerController");
  is.Field("canvasScaler", &CanvasScalerController::canvasScaler, ClassDescription::FROM_OBJECT);
  is.Field("matchHeightCurve", &CanvasScalerController::matchHeightCurve);
}

void CanvasScalerController::SetMatchheight() {
  if (!canvasScaler) return;
  canvasScaler->scaling = CanvasScaling::MATCH;
  // Aspect is width / height, but the curve expects the inverse: a window of 1000 x 2000 looks up
  // 2.
  canvasScaler->matchHeight = getMatchWidthOrHeight(1 / Screen::Main().Aspect());
}

float CanvasScalerController::getMatchWidthOrHeight(float aspectRatio) const {
  // A curve can overshoot between its keys, so the result is limited to the valid range.
  return std::clamp(matchHeightCurve.At(aspectRatio), 0.0f, 1.0f);
}

void CoverParent::Describe(ClassDescription& is) {
  is.Named("CoverParent");
  is.Field("lowestInSight", &CoverParent::lowestInSight);
}

void CoverParent::Arrange() {
  const vec2 room = Object().Parent()->Rect()->Size();
  const float side = std::max(room.x, room.y), hiddenBelow = (side - room.y) / 2;
  Object().Rect()->SetSize(vec2(side));
  // With a centred anchor and pivot, a parent of 1600 x 1000 gets a square of 1600, which hides
  // 300 at the bottom. If lowestInSight is 0.1, only 160 may be hidden, so the picture moves up by
  // 140. With 0.5, it stays centred.
  Object().Rect()->SetAnchoredPosition({0, std::max(0.0f, hiddenBelow - lowestInSight * side)});
}

void GrowWhenWide::Describe(ClassDescription& is) {
  is.Named("GrowWhenWide");
  is.Field("largest", &GrowWhenWide::largest);
  is.Field("outside", &GrowWhenWide::outside);
}

void GrowWhenWide::Arrange() {
  const vec3 scale(vec2(Growth()), 1);
  if (Place().LocalScale() != scale) Place().SetLocalScale(scale);
}

float GrowWhenWide::Growth() const {
  const InterfaceRect* room = Object().Parent() ? Object().Parent()->Rect() : nullptr;
  if (!room || Screen::Main().Aspect() < 1) return 1;
  // The object grows away from its pivot. Each side is limited by the free space next to it.
  const Rect own = Object().Rect()->Local(), around = room->Local();
  const vec2 pivot = Object().Rect()->LocalPosition();
  // Both vectors list the left, bottom, right and top side in this order. An even index is
  // therefore horizontal, which selects the matching part of `outside` below.
  const vec4 reach(-own.corner, own.End()), free(pivot - around.corner, around.End() - pivot);
  float growth = largest;
  // If the panel reaches 400 above its pivot, with 70 for protruding parts and 600 free, growth is
  // limited to 600 / 470, about 1.28. A side that doesn't extend beyond the pivot sets no limit.
  for (int side = 0; side < 4; ++side)
    if (reach[side] > 0) growth = std::min(growth, free[side] / (reach[side] + outside[side % 2]));
  // The panel is never shrunk, even if it already lacks space.
  return std::max(growth, 1.0f);
}

void EnableOnAspectRatio::Describe(ClassDescription& is) {
  is.Named("EnableOnAspectRatio");
  is.Field("enableOnLandscape", &EnableOnAspectRatio::enableOnLandscape);
  is.Field("landscapeFrom", &EnableOnAspectRatio::landscapeFrom);
  is.Field("objects", &EnableOnAspectRatio::objects);
}

void EnableOnAspectRatio::EnableObjectOnAspectRatio() {
  const bool isLandscape = Screen::Main().Aspect() >= landscapeFrom;
  // With enableOnLandscape off and landscapeFrom at 1, an aspect of 0.75 shows the objects and 1.2
  // hides them.
  for (const Ref<SceneObject>& each : objects)
    if (each) each->SetActive(isLandscape == enableOnLandscape);
}

void iPadPortraitLayout::Describe(ClassDescription& is) {
  is.Named("iPadPortraitLayout");
  is.Field("myAnimator", &iPadPortraitLayout::myAnimator, ClassDescription::FROM_OBJECT);
}

void iPadPortraitLayout::Apply() { SetLayoutLogic(Screen::Main().Aspect()); }

void iPadPortraitLayout::SetLayoutLogic(float aspectRatio) {
  if (!myAnimator) return;
  // At most one parameter is true. A window of 768 x 1024 (0.75) sets this one, while 1080 x 1920
  // (0.56) sets neither.
  myAnimator->Set("iPadPortraitLayout", aspectRatio >= 0.7f && aspectRatio < 1);
  myAnimator->Set("Landscape", aspectRatio >= 1);
}

}  // namespace qv
