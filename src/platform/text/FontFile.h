#pragma once

#include <SDL_ttf.h>

#include <string>
#include <string_view>

#include "platform/base/Math.h"
#include "platform/draw/Picture.h"

namespace qv {

// A font file. Letters are measured in fractions of the font size, so that a text has the same layout at
// every scale. They are rendered at their exact size in pixels. The file is opened when it is first needed.
class FontFile {
 public:
  FontFile(std::string path, int face) : path(std::move(path)), face(face) {}
  FontFile(const FontFile&) = delete;
  FontFile& operator=(const FontFile&) = delete;
  ~FontFile();

  bool Has(char32_t letter);

  // How far the tallest letters reach above and below the baseline.
  float Ascent();
  float Descent();

  // The width of these letters: how far they move the pen.
  float Advance(std::string_view letters, bool rightToLeft);

  // A white picture of some letters, cropped to its visible part.
  struct Drawing {
    Picture picture;
    vec2 corner{0, 0};  // its lower left corner, in pixels relative to the pen position on the baseline
  };
  Drawing Draw(std::string_view letters, bool rightToLeft, int pixels, int outline);

 private:
  bool Open();
  void Prepare(TTF_Font& font, std::string_view letters, bool rightToLeft);

  std::string path;
  int face;
  bool isBroken = false;
  TTF_Font* ruler = nullptr;  // opened at a large size, for measuring
  TTF_Font* pen = nullptr;    // for rendering; its size changes
};

}  // namespace qv
