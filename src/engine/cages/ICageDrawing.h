#pragma once

#include "platform/object/Component.h"

namespace qv {

class Box;

// The visuals of a rectangular cage. Implemented by a component on the object of the visuals.
class ICageDrawing {
 public:
  virtual ~ICageDrawing() = default;

  // Stretches the visuals to this many cells. The collider covers the same area.
  virtual void SetDimensions(const Box& panelCollider, float horizontalSize, float verticalSize) = 0;
  virtual void SetSortingOrder(int sortingOrder) = 0;
  // Makes the corners fly apart, as children of newParent.
  virtual void UnlinkAndEmitParticles(SceneObject& newParent) = 0;
};

}  // namespace qv
