#pragma once

#include <optional>
#include <string>

#include "platform/base/Math.h"
#include "platform/text/Align.h"

namespace qv {

class ClassDescription;
class Font;

// A text and its formatting. Labels and texts in the world have these fields, and changes are visible in the
// next frame.
struct TextLook {
  std::string text;
  const Font* font = nullptr;  // null for the default font
  float size = 24;             // the font size, in units
  Align align = Align::CENTRE;
  float lineHeight = 1;     // the distance between lines; 1 is the font's own
  float letterSpacing = 0;  // added between letters, as a fraction of the size
  bool wraps = true;        // breaks lines that are too long for the available space
  bool shrinks = false;     // reduces the size until the text fits, down to smallestSize
  float smallestSize = 12;
  bool rich = false;  // supports tags, see RichText.h

  std::optional<Color> lowerColor;  // if set, the letters fade to this colour from top to bottom
  float outline = 0;                // the width of the outline around letters
  Color outlineColor{0.016f, 0.063f, 0.122f, 1};
  vec2 shadow{0, 0};  // the offset of the shadow
  Color shadowColor{0, 0, 0, 0.45f};

  bool operator==(const TextLook&) const = default;
};

// Describes the fields that a class inherits from TextLook.
template <class Owner>
void DescribeTextLook(ClassDescription& is);

}  // namespace qv
