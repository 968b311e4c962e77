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

const TextLayout& Label::Set(Setting& setting, const TextLook& look, vec2 space) {
  if (space != setting.space || !(look == setting.look)) {
    setting.layout = TextLayout(look, space);
    setting.look = look, setting.space = space;
  }
  return setting.layout;
}

vec2 Label::PreferredSize() const {
  const InterfaceRect* rect = Object().Rect();
  TextLook look = *this;
  look.shrinks = false;
  return Set(preferred, look, {wraps && rect ? rect->Size().x : INFINITY, INFINITY}).Size();
}

bool Label::HasChanged() {
  const TextLook& look = *this;
  unsigned generation = (font ? *font : Font::Usual()).Generation();
  if (look == drawn && generation == drawnGeneration) return false;
  drawn = look, drawnGeneration = generation;
  return true;
}

std::vector<Surface> Label::Draw(Rect area, float pixelsPerUnit) const {
  return Set(shown, *this, area.size).Draw(*this, color, area, pixelsPerUnit);
}

}  // namespace qv
