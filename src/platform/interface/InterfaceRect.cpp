/*
 * Computes an object's rectangle from its parent's. Anchors are fractions of the parent's size,
 * sizeDelta is added to the span between them, and the pivot is the local origin. Sizes aren't
 * cached, so Size climbs the tree on each call.
 */
#include "platform/interface/InterfaceRect.h"

#include "platform/object/SceneObject.h"

namespace qv {

const InterfaceRect* InterfaceRect::Parent() const {
  return object.Parent() ? object.Parent()->Rect() : nullptr;
}

void InterfaceRect::SetAnchors(vec2 low, vec2 high) {
  anchorMin = low, anchorMax = high;
  object.Place().MarkMoved();
}

void InterfaceRect::SetPivot(vec2 place) {
  pivot = place;
  object.Place().MarkMoved();
}

void InterfaceRect::SetAnchoredPosition(vec2 position) {
  anchoredPosition = position;
  object.Place().MarkMoved();
}

void InterfaceRect::SetSizeDelta(vec2 size) {
  sizeDelta = size;
  object.Place().MarkMoved();
}

void InterfaceRect::Fill(float left, float bottom, float right, float top) {
  anchorMin = {0, 0}, anchorMax = {1, 1};
  sizeDelta = {-left - right, -bottom - top};
  // With a pivot of 0.5, margins of 10 on the left and 30 on the right shift the pivot by 5 - 15 =
  // -10.
  anchoredPosition = {left * (1 - pivot.x) - right * pivot.x, bottom * (1 - pivot.y) - top * pivot.y};
  object.Place().MarkMoved();
}

vec2 InterfaceRect::Size() const {
  const InterfaceRect* parent = Parent();
  return parent ? parent->Size() * (anchorMax - anchorMin) + sizeDelta : sizeDelta;
}

// Only the difference is added, because the anchors contribute too: at a sizeDelta of -40 and a
// size of 160, asking for 100 gives -100.
void InterfaceRect::SetSize(vec2 size) { SetSizeDelta(sizeDelta + size - Size()); }

Rect InterfaceRect::Local() const {
  vec2 size = Size();
  return {-pivot * size, size};
}

void InterfaceRect::WorldCorners(vec3 corners[4]) const {
  Rect local = Local();
  vec2 low = local.corner, high = local.End();
  corners[0] = object.Place().ToWorld({low, 0});
  corners[1] = object.Place().ToWorld({low.x, high.y, 0});
  corners[2] = object.Place().ToWorld({high, 0});
  corners[3] = object.Place().ToWorld({high.x, low.y, 0});
}

vec2 InterfaceRect::Rest() const {
  const InterfaceRect* parent = Parent();
  if (!parent) return {0, 0};
  // Where the pivot lies if anchoredPosition is 0, measured from the parent's pivot. Both anchors
  // at 1 in a centred parent 200 wide give 100, its right edge.
  return parent->Size() * (glm::mix(anchorMin, anchorMax, pivot) - parent->pivot);
}

vec2 InterfaceRect::LocalPosition() const { return Rest() + anchoredPosition; }

void InterfaceRect::SetLocalPosition(vec2 position) { SetAnchoredPosition(position - Rest()); }

void InterfaceRect::CopyFrom(const InterfaceRect& other) {
  anchorMin = other.anchorMin, anchorMax = other.anchorMax;
  pivot = other.pivot;
  anchoredPosition = other.anchoredPosition;
  sizeDelta = other.sizeDelta;
}

}  // namespace qv
