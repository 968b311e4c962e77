#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Math.h"

namespace qv {

// A part of a text that looks the same throughout.
struct TextSpan {
  std::string text;
  bool isBold = false;
  bool isSlanted = false;
  std::optional<Color> color;
  float size = 0;      // in units; 0 for the size of the whole text
  std::string sprite;  // the path of a picture that stands in place of letters
};

// Takes a text apart at its tags:
//
//   <b>bold</b>  <i>slanted</i>  <color=#ffb51f>gold</color>  <color=red>red</color>  <size=40>large</size>
//   <sprite=icons/coin>
//
// They may stand inside each other. What is no such tag, or closes what was never opened, is text as it
// stands.
std::vector<TextSpan> ReadRichText(std::string_view text);

}  // namespace qv
