#include "platform/interface/SizeFitter.h"

#include "platform/describe/Describe.h"
#include "platform/interface/Graphic.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/interface/LayoutGroup.h"

namespace qv {

void SizeFitter::Describe(ClassDescription& is) {
  is.Named("SizeFitter");
  is.Field("fitsWidth", &SizeFitter::fitsWidth);
  is.Field("fitsHeight", &SizeFitter::fitsHeight);
  is.Field("margin", &SizeFitter::margin);
  is.Field("smallest", &SizeFitter::smallest);
}

void SizeFitter::Arrange() {
  InterfaceRect* rect = Object().Rect();
  if (!rect) return;
  vec2 wanted = rect->Size();
  if (auto* group = Object().Find<LayoutGroup>()) wanted = group->PreferredSize();
  else if (auto* graphic = Object().Find<Graphic>()) wanted = graphic->PreferredSize();
  else return;
  wanted = glm::max(wanted + margin, smallest);

  vec2 size = rect->Size();
  if (fitsWidth) size.x = wanted.x;
  if (fitsHeight) size.y = wanted.y;
  if (glm::distance(size, rect->Size()) > 0.001f) rect->SetSize(size);
}

}  // namespace qv
