#include "platform/interface/Graphic.h"

#include "platform/describe/Describe.h"
#include "platform/interface/InterfaceRect.h"

namespace qv {

namespace {
// Each picture gets a new number, so that a new graphic is never taken for an old one with the same address.
unsigned lastRevision = 0;
}  // namespace

void Graphic::Describe(ClassDescription& is) {
  is.Field("color", &Graphic::color);
  is.Field("material", &Graphic::material);
  is.Field("blocksTouch", &Graphic::blocksTouch);
  is.Field("touchMargin", &Graphic::touchMargin);
}

const std::vector<Surface>& Graphic::Picture(float pixelsPerUnit) {
  const InterfaceRect* rect = Object().Rect();
  Rect area = rect ? rect->Local() : Rect();
  bool looksDifferent = HasChanged();
  bool isSame = revision > 0 && !looksDifferent && color == drawnColor && material == drawnMaterial &&
                area.corner == drawnArea.corner && area.size == drawnArea.size &&
                pixelsPerUnit == drawnPixels;
  if (isSame) return picture;
  revision = ++lastRevision;
  drawnColor = color, drawnMaterial = material, drawnArea = area, drawnPixels = pixelsPerUnit;
  if (color.a > 0)
    picture = Draw(area, pixelsPerUnit);
  else
    picture.clear();
  return picture;
}

}  // namespace qv
