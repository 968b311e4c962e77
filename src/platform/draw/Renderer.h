#pragma once

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class Material;
class Painter;

// A component that can be seen. The sorting layer decides first what covers what, then the order, then the distance; its
// object's render layer decides which cameras see it at all.
class Renderer : public Component {
 public:
  static void Describe(ClassDescription& is);

  int sortingLayer = 0;  // see SortingLayers
  int order = 0;
  const Material* material = nullptr;  // null for the usual one
  bool visible = true;

  // The box in the world that it fills. Nothing is drawn when a camera does not see it.
  virtual Bounds WorldBounds() const = 0;

  // Hands over its triangles.
  virtual void Draw(Painter& painter) const = 0;
};

}  // namespace qv
