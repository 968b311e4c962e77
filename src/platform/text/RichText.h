#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Math.h"

namespace qv {

// A run of text with uniform formatting.
struct TextSpan {
  std::string text;
  bool isBold = false;
  bool isSlanted = false;
  std::optional<Color> color;
  float size = 0;      // in units; 0 for the size of the whole text
  std::string sprite;  // the path of a sprite that is shown instead of letters
};

// Splits a text at its tags:
//
//   <b>bold</b>  <i>slanted</i>  <color=#ffb51f>gold</color>  <color=red>red</color>  <size=40>large</size>
//   <sprite=icons/coin>
//
// Tags may be nested. Unknown tags, and closing tags without an opening one, are shown as they are.
std::vector<TextSpan> ReadRichText(std::string_view text);

}  // namespace qv
