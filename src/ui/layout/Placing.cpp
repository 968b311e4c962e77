/*
 * Corrects the position of interface objects: within the screen, within the limits of a scroll
 * view, at its top, or below another parent. The components work independently. InScreenKeeper
 * measures in pixels through a camera but moves its object in world space. The two scroll
 * components change the local position of the content, one when the view reports a movement, the
 * other when it notices a new height.
 */
#include "ui/layout/Placing.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/interface/ScrollView.h"
#include "platform/object/World.h"
#include "platform/screen/Screen.h"

namespace qv {

void InScreenKeeper::Describe(ClassDescription& is) {
  is.Named("InScreenKeeper");
  is.Field("rect", &InScreenKeeper::rect);
  is.Field("uiCamera", &InScreenKeeper::uiCamera);
  is.Field("clampUpperPercentage", &InScreenKeeper::clampUpperPercentage);
  is.Field("clampBottomPercentage", &InScreenKeeper::clampBottomPercentage);
}

void InScreenKeeper::Arrange() {
  SceneObject& kept = rect ? *rect : Object();
  // Without uiCamera, this component needs a canvas among its parents.
  const Camera& view = uiCamera ? *uiCamera : Object().FindInParents<Canvas>()->ViewedBy();
  vec3 corners[4];
  kept.MakeRect().WorldCorners(corners);

  vec3 push{0, 0, 0};
  // Two opposite corners are enough to find the extent of a rectangle that isn't rotated.
  for (vec3 corner : {corners[0], corners[2]}) {
    const vec3 point = view.WorldToScreen(corner);
    if (IsInScreen(point)) continue;
    const vec3 way = view.ScreenToWorld(ClampScreenPosIntoScreen(point)) - corner;
    // Keeps the larger correction on each axis. If a rectangle is too big and its corners need +3
    // and -5, it moves by -5, so only the second corner ends up on the edge. Depth is never
    // changed.
    for (int axis : {0, 1})
      if (std::abs(way[axis]) >= std::abs(push[axis])) push[axis] = way[axis];
  }
  // Ignores tiny corrections, which can result from rounding in the conversions between pixels and
  // world space.
  if (glm::length(push) > 0.0001f) kept.Place().SetPosition(kept.Place().Position() + push);
}

vec3 InScreenKeeper::ClampScreenPosIntoScreen(vec3 point) const {
  const vec2 size = Screen::Main().Size();
  // On a screen of 1000 x 2000 pixels with fractions 0.1 and 0.9, x is limited to 0 to 1000 and y
  // to 200 to 1800. The bottom fraction must not exceed the upper one. Depth is kept because
  // ScreenToWorld needs it and IsInScreen compares all three coordinates.
  return {
      glm::clamp(vec2(point), size * vec2(0, clampBottomPercentage), size * vec2(1, clampUpperPercentage)),
      point.z};
}

// The sign tells the direction: on a screen 1000 pixels wide, x = 1030 gives 30, x = -20 gives
// -20, and any x inside gives 0.
vec2 InScreenKeeper::OutDiff(vec2 point) {
  return point - glm::clamp(point, vec2(0), vec2(Screen::Main().Size()));
}

void ScrollRectClamp::Describe(ClassDescription& is) {
  is.Named("ScrollRectClamp");
  is.Field("clampX", &ScrollRectClamp::clampX);
  is.Field("clampY", &ScrollRectClamp::clampY);
  is.Field("minValues", &ScrollRectClamp::minValues);
  is.Field("maxValues", &ScrollRectClamp::maxValues);
  is.Field("scrollRect", &ScrollRectClamp::scrollRect, ClassDescription::FROM_OBJECT);
}

void ScrollRectClamp::WhenCreated() {
  if (scrollRect) scrollRect->onMoved.Subscribe(this, &ScrollRectClamp::CheckClamp);
}

void ScrollRectClamp::CheckClamp() {
  if (!scrollRect || !scrollRect->content) return;
  InterfaceRect& content = scrollRect->content->MakeRect();
  const vec2 place = content.LocalPosition(), allowed = glm::clamp(place, minValues, maxValues);
  // An axis that isn't clamped keeps its value. With only clampY set and a y range of 0 to 300,
  // (40, 350) becomes (40, 300).
  content.SetLocalPosition({clampX ? allowed.x : place.x, clampY ? allowed.y : place.y});
}

void ScrollRectPositionFitter::Describe(ClassDescription& is) {
  is.Named("ScrollRectPositionFitter");
  is.Field("disableScrollIfContentNotFullfill", &ScrollRectPositionFitter::disableScrollIfContentNotFullfill);
  is.Field("scrollRect", &ScrollRectPositionFitter::scrollRect, ClassDescription::FROM_OBJECT);
}

// A result other than null guarantees that the scroll view and its own rectangle exist too. The
// other methods use both without further checks.
InterfaceRect* ScrollRectPositionFitter::Content() const {
  return scrollRect && scrollRect->Object().Rect() && scrollRect->content ? scrollRect->content->Rect()
                                                                          : nullptr;
}

void ScrollRectPositionFitter::EachFrame() {
  // Acts only on a new height, so the user can scroll freely in between. Since the last height
  // starts at 0, the first real height also triggers it.
  if (!Content() || Content()->Size().y == lastContentHeight) return;
  lastContentHeight = Content()->Size().y;
  ManageScrollActivation();
  MoveScrollToInitItem();
}

void ScrollRectPositionFitter::ManageScrollActivation() {
  if (disableScrollIfContentNotFullfill && Content() &&
      Content()->Size().y <= scrollRect->Object().Rect()->Size().y)
    scrollRect->SetEnabled(false);
}

void ScrollRectPositionFitter::MoveScrollToInitItem() {
  if (!Content()) return;
  const float top = scrollRect->Object().Rect()->Local().End().y;
  // Aligns the top edges. If the view's top is at 200 and the content reaches 50 above its pivot,
  // the content is placed at 150.
  Content()->SetLocalPosition({Content()->LocalPosition().x, top - Content()->Local().End().y});
}

void SendHelperTransformToSpecificParent::Describe(ClassDescription& is) {
  is.Named("SendHelperTransformToSpecificParent");
  is.Field("futureFatherName", &SendHelperTransformToSpecificParent::futureFatherName);
}

void SendHelperTransformToSpecificParent::WhenStarted() {
  SceneObject* father = GetWorld().FindNamed(futureFatherName);
  if (!father)
    return LogError("{} Couldn't find the name provided in SendHelperTransformToSpecificParent: {}",
                    Object().name, futureFatherName);
  Object().SetParent(father);
  // The local position is relative to the parent, so it can only be reset after the new parent has
  // been set.
  Place().SetLocalPosition(vec3(0));
}

}  // namespace qv
