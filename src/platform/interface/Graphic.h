#pragma once

#include <vector>

#include "platform/draw/Material.h"
#include "platform/draw/Surface.h"
#include "platform/interface/InterfacePart.h"

namespace qv {

// Something visible on a canvas, such as an image or a text. It fills its object's rectangle and covers what
// comes earlier in the tree. Changes are visible in the next frame.
class Graphic : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  Color color{1, 1, 1, 1};
  MaterialLink material;    // null for the default one
  bool blocksTouch = true;  // false to let touches through to what is behind it
  float touchMargin = 0;    // how far outside its edges it still takes touches, in units

  // Returns the size that its content needs, in units. Used by layouts.
  virtual vec2 PreferredSize() const { return {0, 0}; }

  // Returns its picture in local space, for a screen with this many pixels per unit. The picture is cached
  // until something has changed.
  const std::vector<Surface>& Picture(float pixelsPerUnit);

  // Returns a number that changes with each new picture.
  unsigned Revision() const { return revision; }

 protected:
  // Returns whether any of the subclass's own fields have changed since the last call.
  virtual bool HasChanged() = 0;

  virtual std::vector<Surface> Draw(Rect area, float pixelsPerUnit) const = 0;

 private:
  std::vector<Surface> picture;
  unsigned revision = 0;
  Color drawnColor{0, 0, 0, 0};
  const Material* drawnMaterial = nullptr;
  Rect drawnArea;
  float drawnPixels = 0;
};

}  // namespace qv
