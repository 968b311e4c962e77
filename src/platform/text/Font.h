#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/content/Resource.h"
#include "platform/text/FontFile.h"
#include "platform/text/GlyphAtlas.h"

namespace qv {

// A glyph, rendered at one size in pixels.
struct GlyphPicture {
  int pixels = 0;
  int outline = 0;
  GlyphAtlas::Place place;
  Rect area;  // in pixels, relative to the pen position on the baseline
};

// The smallest part of a text that is rendered as one picture: a letter with its accents, or a whole word in
// scripts with joined letters. Lengths are fractions of the font size.
struct Glyph {
  std::string letters;
  FontFile* file = nullptr;  // null if none of the font's files has it
  bool rightToLeft = false;
  float advance = 0;
  unsigned number = 0;
  std::vector<GlyphPicture> pictures;
  unsigned generation = 0;  // the atlas's generation when the pictures were made
};

// A typeface for all scripts, combined from several font files. The game's fonts and their files are listed
// in content/fonts.json. The files are searched for in the system's font folders.
class Font : public Resource {
 public:
  // Each letter comes from the first file that has it.
  explicit Font(std::vector<std::unique_ptr<FontFile>> files) : files(std::move(files)) {}

  // The default font.
  static const Font& Default();

  // Loads the font with this name from content/fonts.json, or returns null if there is none.
  static std::unique_ptr<Font> Load(const std::string& name);

  // Returns the glyph for these letters. The same letters always return the same object, which exists as long
  // as the font.
  Glyph& Find(std::string_view letters, bool rightToLeft) const;

  // The distance to add between two neighbouring glyphs. Negative if they move closer together.
  float Kerning(const Glyph& before, const Glyph& after) const;

  // How far lines reach above and below the baseline, as fractions of the font size.
  float Ascent() const { return files.empty() ? 0.8f : files[0]->Ascent(); }
  float Descent() const { return files.empty() ? 0.2f : files[0]->Descent(); }

  // Renders the glyph at this size, with an outline of this width, both in pixels.
  GlyphPicture Draw(Glyph& glyph, int pixels, int outline) const;

  // Changes when all pictures rendered so far have been lost.
  unsigned Generation() const { return atlas.Generation(); }

  const Font* bolder = nullptr;  // for bold text; null if there is none

 private:
  FontFile* FileWith(std::string_view letters) const;

  std::vector<std::unique_ptr<FontFile>> files;
  mutable std::unordered_map<std::string, std::unique_ptr<Glyph>> glyphs;
  mutable std::unordered_map<std::uint64_t, float> kernings;
  mutable GlyphAtlas atlas;
};

}  // namespace qv
