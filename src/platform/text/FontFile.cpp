/*
 * Measures and renders letters with SDL_ttf through two handles on one font file. The ruler stays
 * at a fixed large size for measuring, while the pen takes on the size and outline of each
 * drawing. The public methods call Open first, which loads both handles on first use. Handles keep
 * their script and direction between calls, so Prepare must run before letters are measured or
 * rendered.
 */
#include "platform/text/FontFile.h"

#include <algorithm>
#include <memory>

#include "platform/base/Log.h"
#include "platform/text/Letters.h"

namespace qv {

namespace {

// At this size, a pixel is a thousandth of the font size, so measuring in whole pixels is accurate enough.
constexpr int RULER_PIXELS = 1000;

struct FreeSurface {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};

char32_t FirstLetter(std::string_view letters) {
  std::size_t place = 0;
  return NextLetter(letters, place);
}

// Returns how far the letters reach to the left of the pen, in pixels.
int Overhang(TTF_Font* font, std::string_view letters) {
  int left = 0;
  if (TTF_GlyphMetrics32(font, FirstLetter(letters), &left, nullptr, nullptr, nullptr, nullptr) != 0)
    return 0;
  // A left edge of -3 gives an overhang of 3. A letter that starts at or right of the pen gives 0.
  return std::max(0, -left);
}

}  // namespace

FontFile::~FontFile() {
  if (ruler) TTF_CloseFont(ruler);
  if (pen) TTF_CloseFont(pen);
}

bool FontFile::Open() {
  if (ruler) return true;
  if (isBroken) return false;
  if (TTF_WasInit() || TTF_Init() == 0) {
    ruler = TTF_OpenFontIndex(path.c_str(), RULER_PIXELS, face);
    pen = TTF_OpenFontIndex(path.c_str(), 32, face);
  }
  isBroken = !ruler || !pen;
  if (isBroken) {
    LogError("Cannot read the font {}: {}", path, TTF_GetError());
    return false;
  }
  // Hinting would fit the shapes to the pixels of the ruler's own size, but the measurements must
  // hold for every size.
  TTF_SetFontHinting(ruler, TTF_HINTING_NONE);
  TTF_SetFontHinting(pen, TTF_HINTING_LIGHT);
  return true;
}

bool FontFile::Has(char32_t letter) { return Open() && TTF_GlyphIsProvided32(ruler, letter); }

float FontFile::Ascent() { return Open() ? static_cast<float>(TTF_FontAscent(ruler)) / RULER_PIXELS : 0; }

// SDL_ttf reports the descent as a negative number: -250 becomes 0.25.
float FontFile::Descent() { return Open() ? static_cast<float>(-TTF_FontDescent(ruler)) / RULER_PIXELS : 0; }

void FontFile::Prepare(TTF_Font& font, std::string_view letters, bool rightToLeft) {
  TTF_SetFontScriptName(&font, ScriptOf(FirstLetter(letters)).name);
  TTF_SetFontDirection(&font, rightToLeft ? TTF_DIRECTION_RTL : TTF_DIRECTION_LTR);
}

float FontFile::Advance(std::string_view letters, bool rightToLeft) {
  if (!Open()) return 0;
  Prepare(*ruler, letters, rightToLeft);

  // The measured width includes the part of the last letter that extends beyond its advance width. A space at
  // the end absorbs this part, and the width of the space is then subtracted.
  int space = 0, width = 0;
  TTF_GlyphMetrics32(ruler, U' ', nullptr, nullptr, nullptr, nullptr, &space);
  TTF_SizeUTF8(ruler, (std::string(letters) + ' ').c_str(), &width, nullptr);
  int overhang = rightToLeft ? 0 : Overhang(ruler, letters);
  // For example, a width of 900 with a space of 250 and an overhang of 20 leaves 630 pixels, which
  // is 0.63 of the font size.
  return static_cast<float>(width - space - overhang) / RULER_PIXELS;
}

FontFile::Drawing FontFile::Draw(std::string_view letters, bool rightToLeft, int pixels, int outline) {
  if (!Open()) return {};
  TTF_SetFontSize(pen, pixels);
  // Setting the outline discards the glyphs that SDL_ttf has cached, even if the value is the
  // same.
  if (TTF_GetFontOutline(pen) != outline) TTF_SetFontOutline(pen, outline);
  Prepare(*pen, letters, rightToLeft);
  std::unique_ptr<SDL_Surface, FreeSurface> surface(
      TTF_RenderUTF8_Blended(pen, std::string(letters).c_str(), {255, 255, 255, 255}));
  if (!surface) return {};

  auto alpha = [&](int x, int y) {
    auto* row = static_cast<const Uint8*>(surface->pixels) + y * surface->pitch;
    return static_cast<std::uint8_t>(reinterpret_cast<const Uint32*>(row)[x] >> 24);
  };
  // The box starts inside out, so that the first visible pixel sets all four sides. If there is
  // none, as for a space, left stays beyond right and the drawing is empty.
  int left = surface->w, right = 0, top = surface->h, bottom = 0;
  for (int y = 0; y < surface->h; ++y)
    for (int x = 0; x < surface->w; ++x)
      if (alpha(x, y)) {
        left = std::min(left, x), right = std::max(right, x + 1);
        top = std::min(top, y), bottom = std::max(bottom, y + 1);
      }
  if (left >= right) return {};

  Drawing drawing;
  drawing.picture = Picture(right - left, bottom - top);
  std::uint8_t* byte = drawing.picture.bytes.data();
  // Rows are copied from the bottom up, so the picture begins with its lowest row. Alpha goes into
  // all four bytes, which is white with premultiplied alpha: 128 becomes 128, 128, 128, 128.
  for (int y = bottom - 1; y >= top; --y)
    for (int x = left; x < right; ++x, byte += 4) std::fill_n(byte, 4, alpha(x, y));

  int penX = outline + (rightToLeft ? 0 : Overhang(pen, letters));
  int line = TTF_FontAscent(pen) - outline;
  // Rows count downwards on the surface, but the corner's height counts upwards from the baseline.
  // With the baseline at 40 and a bottom of 42, the corner is at -2, two pixels below it.
  drawing.corner = {left - penX, line - bottom};
  return drawing;
}

}  // namespace qv
