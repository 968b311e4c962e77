#pragma once

#include <SDL_ttf.h>

#include <string>
#include <string_view>

#include "platform/base/Math.h"
#include "platform/draw/Picture.h"

namespace qv {

// One file of letters. It measures in parts of the text's size, so that a text is set alike at every scale,
// and draws letters at exactly the pixels that are asked for. The file is opened when it is first needed.
class FontFile {
 public:
  FontFile(std::string path, int face) : path(std::move(path)), face(face) {}
  FontFile(const FontFile&) = delete;
  FontFile& operator=(const FontFile&) = delete;
  ~FontFile();

  bool Has(char32_t letter);

  // How far the tallest letters reach above and below the line that they stand on.
  float Ascent();
  float Descent();

  // How far these letters move the pen.
  float Advance(std::string_view letters, bool rightToLeft);

  // A drawing in white, cut to what is visible.
  struct Drawing {
    Picture picture;
    vec2 corner{0, 0};  // of its lower left, in pixels from the pen's place on the line
  };
  Drawing Draw(std::string_view letters, bool rightToLeft, int pixels, int outline);

 private:
  bool Open();
  void Prepare(TTF_Font& font, std::string_view letters, bool rightToLeft);

  std::string path;
  int face;
  bool isBroken = false;
  TTF_Font* ruler = nullptr;  // large, for measuring
  TTF_Font* pen = nullptr;    // for drawing; its size changes
};

}  // namespace qv
