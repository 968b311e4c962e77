#pragma once

#include <vector>

#include "platform/draw/Material.h"
#include "platform/draw/Surface.h"
#include "platform/interface/InterfacePart.h"

namespace qv {

// Something visible on a canvas, such as a picture or a text. It fills its object's rectangle; what comes
// later in the tree covers what came before. Whatever is changed shows in the next frame.
class Graphic : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  Color color{1, 1, 1, 1};
  MaterialLink material;    // null for the usual one
  bool blocksTouch = true;  // fingers do not reach what lies behind it
  float touchMargin = 0;    // how far beyond its edges it still takes a touch, in units

  // The size that it would like to have, in units; used by layouts.
  virtual vec2 PreferredSize() const { return {0, 0}; }

  // Its picture in the object's own space, for a screen with so many pixels in a unit. It is kept until
  // something that it shows has changed.
  const std::vector<Surface>& Picture(float pixelsPerUnit);

  // Another number for each new picture.
  unsigned Revision() const { return revision; }

 protected:
  // Whether anything of its own differs from what this said the last time.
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
