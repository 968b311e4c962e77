#pragma once

#include <optional>
#include <string>

#include "platform/base/Math.h"
#include "platform/text/Align.h"

namespace qv {

class ClassDescription;
class Font;

// A text and how it is set. Labels and texts in the world have these fields; whatever is changed shows in the
// next frame.
struct TextLook {
  std::string text;
  const Font* font = nullptr;  // null for the usual one
  float size = 24;             // of the letters, in units
  Align align = Align::CENTRE;
  float lineHeight = 1;     // distance of the lines; 1 as the font has it
  float letterSpacing = 0;  // added between letters, in parts of the size
  bool wraps = true;        // begins a new line where the space ends
  bool shrinks = false;     // takes a smaller size until it fits, down to smallestSize
  float smallestSize = 12;
  bool rich = false;  // understands tags, see RichText.h

  std::optional<Color> lowerColor;  // towards which the letters change from top to bottom
  float outline = 0;                // width of a line around the letters
  Color outlineColor{0.016f, 0.063f, 0.122f, 1};
  vec2 shadow{0, 0};  // how far a shadow falls
  Color shadowColor{0, 0, 0, 0.45f};

  bool operator==(const TextLook&) const = default;
};

// Describes these fields for a class that has them from TextLook.
template <class Owner>
void DescribeTextLook(ClassDescription& is);

}  // namespace qv
