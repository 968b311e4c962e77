#pragma once

#include "platform/object/Component.h"

namespace qv {

class Box;

// What a rectangular cage asks of its drawing. A component on the drawing's object fulfils it.
class ICageDrawing {
 public:
  virtual ~ICageDrawing() = default;

  // Stretches it over so many cells, which this box fills.
  virtual void SetDimensions(const Box& panelCollider, float horizontalSize, float verticalSize) = 0;
  virtual void SetSortingOrder(int sortingOrder) = 0;
  // Lets its corners fly apart; they stay below this object.
  virtual void UnlinkAndEmitParticles(SceneObject& newParent) = 0;
};

}  // namespace qv
