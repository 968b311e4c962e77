#pragma once

#include "platform/base/Math.h"

namespace qv {

class SceneObject;

// The rectangle of an interface object. Anchors are points in the parent's rectangle, from (0,0) at its lower
// left to (1,1) at its upper right. The rectangle keeps its distance from them when the parent is resized. If
// both anchors are the same point, the size is sizeDelta. Otherwise the rectangle stretches with the parent,
// and sizeDelta is added to that.
class InterfaceRect {
 public:
  explicit InterfaceRect(SceneObject& object) : object(object) {}

  vec2 AnchorMin() const { return anchorMin; }
  vec2 AnchorMax() const { return anchorMax; }
  vec2 Pivot() const { return pivot; }
  vec2 AnchoredPosition() const { return anchoredPosition; }
  vec2 SizeDelta() const { return sizeDelta; }
  void SetAnchors(vec2 low, vec2 high);
  void SetPivot(vec2 place);
  // Sets the pivot's position relative to its reference point between the anchors.
  void SetAnchoredPosition(vec2 position);
  void SetSizeDelta(vec2 size);

  // Fills the parent except for these distances from its edges.
  void Fill(float left = 0, float bottom = 0, float right = 0, float top = 0);

  // Returns the resulting size, in canvas units.
  vec2 Size() const;
  // Changes sizeDelta so that the rectangle gets this size.
  void SetSize(vec2 size);

  // Returns the rectangle in local space, where the pivot is the origin.
  Rect Local() const;

  // Returns the corners in world space: lower left, upper left, upper right, lower right.
  void WorldCorners(vec3 corners[4]) const;

  // The pivot's position in the parent's space, as in the object's transform.
  vec2 LocalPosition() const;
  void SetLocalPosition(vec2 position);

  void CopyFrom(const InterfaceRect& other);

 private:
  // Returns the pivot's reference point between the anchors, in the parent's space.
  vec2 Rest() const;
  const InterfaceRect* Parent() const;

  SceneObject& object;
  vec2 anchorMin{0.5f, 0.5f};
  vec2 anchorMax{0.5f, 0.5f};
  vec2 pivot{0.5f, 0.5f};
  vec2 anchoredPosition{0, 0};
  vec2 sizeDelta{100, 100};
};

}  // namespace qv
