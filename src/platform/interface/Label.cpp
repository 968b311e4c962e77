/*
 * Keeps a text's layout until its look or its space changes. Measuring and drawing have a cached
 * setting each, since they ask for different spaces and would otherwise keep replacing each
 * other's layout.
 */
#include "platform/interface/Label.h"

#include <cmath>

#include "platform/describe/Describe.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/text/DescribeTextLook.h"
#include "platform/text/Font.h"

namespace qv {

void Label::Describe(ClassDescription& is) {
  is.Extends<Graphic>();
  is.Named("Label");
  DescribeTextLook<Label>(is);
  is.Method("SetText", &Label::SetText);
}

const TextLayout& Label::Set(Setting& setting, vec2 space, bool mayShrink) const {
  const TextLook& look = *this;
  if (space == setting.space && look == setting.look) return setting.layout;
  setting.look = look, setting.space = space;
  // The setting stores the look before this change, so mayShrink isn't part of the comparison
  // above. Each setting must therefore get the same mayShrink in every call.
  TextLook chosen = look;
  chosen.shrinks = shrinks && mayShrink;
  setting.layout = TextLayout(chosen, space);
  return setting.layout;
}

vec2 Label::PreferredSize() const {
  const InterfaceRect* rect = Object().Rect();
  return Set(preferred, {wraps && rect ? rect->Size().x : INFINITY, INFINITY}, false).Size();
}

bool Label::HasChanged() {
  const TextLook& look = *this;
  // A new generation of the font counts as a change even if the look is the same.
  unsigned generation = (font ? *font : Font::Default()).Generation();
  if (look == drawn && generation == drawnGeneration) return false;
  drawn = look, drawnGeneration = generation;
  return true;
}

std::vector<Surface> Label::Draw(Rect area, float pixelsPerUnit) const {
  return Set(shown, area.size, true).Draw(*this, color, area, pixelsPerUnit);
}

}  // namespace qv
