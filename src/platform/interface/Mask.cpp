/*
 * Chains each mask to the one around it, so that drawing and touches respect all of them.
 */
#include "platform/interface/Mask.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Painter.h"
#include "platform/interface/InterfaceRect.h"

namespace qv {

void Mask::Describe(ClassDescription& is) { is.Named("Mask"); }

void Mask::Affect(InheritedSettings& inherited) {
  // Without a rectangle this mask stays out of the chain, and masks below link to the one around
  // it.
  if (!Object().Rect()) return;
  around = inherited.mask;
  inherited.mask = this;
}

bool Mask::Shows(vec3 worldPoint) const {
  bool isInside = Object().Rect()->Local().Contains(vec2(Place().ToLocal(worldPoint)));
  return isInside && (!around || around->Shows(worldPoint));
}

// Outer masks go on first and come off last, as the clips are a stack.
void Mask::PutOn(Painter& painter) const {
  if (around) around->PutOn(painter);
  painter.PushClip(Place().Matrix(), Object().Rect()->Local());
}

void Mask::TakeOff(Painter& painter) const {
  painter.PopClip();
  if (around) around->TakeOff(painter);
}

}  // namespace qv
