/*
 * Resizes a rectangle to the preferred size of the layout group or graphic on the same object, in
 * width, height or both.
 */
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

void SizeFitter::Fit(SceneObject& object) {
  auto* fitter = object.Find<SizeFitter>();
  if (fitter && fitter->IsEnabled()) fitter->Arrange();
}

void SizeFitter::Arrange() {
  InterfaceRect* rect = Object().Rect();
  if (!rect) return;
  const LayoutGroup* group = nullptr;
  const Graphic* graphic = nullptr;
  // The first enabled component of each kind counts, and a layout group takes precedence over a
  // graphic.
  for (Component* component : Object().Components()) {
    if (!component->IsEnabled() || component->IsMarkedForDestruction()) continue;
    if (!group) group = dynamic_cast<LayoutGroup*>(component);
    if (!graphic) graphic = dynamic_cast<Graphic*>(component);
  }
  if (!group && !graphic) return;
  vec2 wanted = group ? group->PreferredSize() : graphic->PreferredSize();
  // Content of 100 by 20 with a margin of (10, 4) and a smallest size of (0, 30) gives 110 by 30.
  wanted = glm::max(wanted + margin, smallest);

  vec2 size = rect->Size();
  if (fitsWidth) size.x = wanted.x;
  if (fitsHeight) size.y = wanted.y;
  // Leaves the rectangle alone if its size is practically right already.
  if (glm::distance(size, rect->Size()) > 0.001f) rect->SetSize(size);
}

}  // namespace qv
