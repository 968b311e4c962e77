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

// A glyph on its way to the screen, drawn for one size in pixels.
struct GlyphPicture {
  int pixels = 0;
  int outline = 0;
  GlyphAtlas::Place place;
  Rect area;  // in pixels from the pen's place on the line
};

// The smallest part of a text that is drawn as one picture: a letter with its accents, or a whole word in
// scripts whose letters join. Lengths are parts of the text's size.
struct Glyph {
  std::string letters;
  FontFile* file = nullptr;  // null if no font has it
  bool rightToLeft = false;
  float advance = 0;
  unsigned number = 0;
  std::vector<GlyphPicture> pictures;
  unsigned generation = 0;  // of the pictures
};

// A typeface as the player sees it: one look for all scripts, put together from several files. The fonts of
// the game and their files are named in content/fonts.json; the files are looked for in the font folders of
// the system.
class Font : public Resource {
 public:
  // The files in the order in which they are asked for a letter.
  explicit Font(std::vector<std::unique_ptr<FontFile>> files) : files(std::move(files)) {}

  // The font of everything that names no other.
  static const Font& Usual();

  // Reads the font of this name from content/fonts.json; null if there is none.
  static std::unique_ptr<Font> Load(const std::string& name);

  // The same glyph for the same letters, for as long as the font lives.
  Glyph& Find(std::string_view letters, bool rightToLeft) const;

  // What two neighbours stand closer (below 0) or farther apart than others.
  float Kerning(const Glyph& before, const Glyph& after) const;

  // How far lines reach above and below the line on which the letters stand.
  float Ascent() const { return files.empty() ? 0.8f : files[0]->Ascent(); }
  float Descent() const { return files.empty() ? 0.2f : files[0]->Descent(); }

  // The glyph drawn at this size, with a line of this width around it.
  GlyphPicture Draw(Glyph& glyph, int pixels, int outline) const;

  // Changes when all pictures drawn so far are lost.
  unsigned Generation() const { return atlas.Generation(); }

  const Font* bolder = nullptr;  // for words that stand out

 private:
  FontFile* FileWith(std::string_view letters) const;

  std::vector<std::unique_ptr<FontFile>> files;
  mutable std::unordered_map<std::string, std::unique_ptr<Glyph>> glyphs;
  mutable std::unordered_map<std::uint64_t, float> kernings;
  mutable GlyphAtlas atlas;
};

}  // namespace qv
