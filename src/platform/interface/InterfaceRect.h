#pragma once

#include "platform/base/Math.h"

namespace qv {

class SceneObject;

// The rectangle of an interface object. Anchors are places in the parent's rectangle, from (0,0) at its lower
// left to (1,1); the rectangle keeps its distance from them when the parent changes its size. With both
// anchors in one point the size is sizeDelta; apart, the rectangle stretches with the parent and sizeDelta is
// added to that.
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
  // Where the pivot stands, seen from its place between the anchors.
  void SetAnchoredPosition(vec2 position);
  void SetSizeDelta(vec2 size);

  // Fills the parent, but for these distances from its edges.
  void Fill(float left = 0, float bottom = 0, float right = 0, float top = 0);

  // The width and height that follow from all this, in units of the canvas.
  vec2 Size() const;
  // Changes sizeDelta so that the size becomes this.
  void SetSize(vec2 size);

  // The rectangle in the object's own space, where the pivot is the origin.
  Rect Local() const;

  // The four corners in the world: lower left, upper left, upper right, lower right.
  void WorldCorners(vec3 corners[4]) const;

  // The pivot's place in the parent's space, as the object's transform has it.
  vec2 LocalPosition() const;
  void SetLocalPosition(vec2 position);

  void CopyFrom(const InterfaceRect& other);

 private:
  // Where the pivot would stand with an anchored position of zero.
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
