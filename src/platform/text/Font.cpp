/*
 * Combines installed font files into one typeface and turns letters into cached glyphs. Load looks
 * up the files listed in fonts.json in an index of the font folders, which is built once per run.
 * Find picks a file for the letters and measures them, Kerning compares pairs of such glyphs, and
 * Draw renders a glyph into the font's atlas on demand. Pictures are valid only for the atlas
 * generation in which they were made.
 */
#include "platform/text/Font.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <nlohmann/json.hpp>

#include "platform/base/Log.h"
#include "platform/content/ContentFolder.h"
#include "platform/content/Resources.h"
#include "platform/describe/ParseJson.h"
#include "platform/text/InstalledFont.h"
#include "platform/text/Letters.h"

namespace qv {

namespace fs = std::filesystem;

namespace {

constexpr const char* USUAL_FONT = "usual";

// Returns the folders in which the system and its users keep their fonts.
std::vector<fs::path> FontFolders() {
  auto variable = [](const char* name, std::string otherwise) {
    const char* value = std::getenv(name);
    // A variable that is set but empty counts as unset.
    return value && *value ? std::string(value) : otherwise;
  };
  std::string home = variable("HOME", "");
  std::string folders = variable("XDG_DATA_HOME", home + "/.local/share") + ":" +
                        variable("XDG_DATA_DIRS", "/usr/local/share:/usr/share") + ":/usr/share";
  // The order matters: InstalledFonts keeps the first file of each name, so a font in the home
  // folder wins over one of the system.
  std::vector<fs::path> found{fs::path(home) / ".fonts"};
  // Splits at the colons and skips empty parts. For "/a:/b", begin is 0, then 3, then 6, which is
  // beyond the size of 5 and ends the loop.
  for (std::size_t begin = 0; begin <= folders.size();) {
    std::size_t end = std::min(folders.find(':', begin), folders.size());
    if (end > begin) found.push_back(fs::path(folders.substr(begin, end - begin)) / "fonts");
    begin = end + 1;
  }
  return found;
}

// Returns the path of every installed font file by its name.
const std::map<std::string, fs::path>& InstalledFonts() {
  static const std::map<std::string, fs::path> installed = [] {
    std::map<std::string, fs::path> files;
    for (const fs::path& folder : FontFolders()) {
      // Each folder has its own error, so a missing or unreadable folder ends only its own search.
      std::error_code error;
      for (fs::recursive_directory_iterator i(folder, fs::directory_options::skip_permission_denied, error),
           end;
           !error && i != end; i.increment(error))
        files.emplace(i->path().filename().string(), i->path());
    }
    return files;
  }();
  return installed;
}

Json ReadFontList() {
  // A missing file, broken JSON and a list that isn't an object all lead to the error below and an
  // empty object, in which Load finds no font.
  Json list = ParseJsonOrNull(ReadContent("fonts.json").value_or(""));
  if (list.is_object()) return list;
  LogError("Cannot read fonts.json");
  return Json::object();
}

}  // namespace

std::string InstalledFont(const std::string& fileName) {
  const auto found = InstalledFonts().find(fileName);
  return found == InstalledFonts().end() ? "" : found->second.string();
}

const Font& Font::Default() {
  if (const Font* font = Resources::All().Find<Font>(USUAL_FONT)) return *font;
  // If no font is installed, use an empty one: text then takes up space, but is invisible.
  return Resources::All().Add(USUAL_FONT, std::make_unique<Font>(std::vector<std::unique_ptr<FontFile>>()));
}

std::unique_ptr<Font> Font::Load(const std::string& name) {
  Json list = ReadFontList();
  auto entry = list.find(name);
  if (entry == list.end() || !entry->is_object()) return nullptr;

  std::vector<std::unique_ptr<FontFile>> files;
  for (const Json& item : entry->value("files", Json::array())) {
    if (!item.is_string()) continue;
    std::string file = item.get<std::string>();
    auto installed = InstalledFonts().find(file);
    if (installed != InstalledFonts().end())
      files.push_back(std::make_unique<FontFile>(installed->second.string(), 0));
    else
      LogWarning("The font {} needs {}, which is not installed", name, file);
  }
  // The font is still returned, without files. Null is only for names that the list doesn't have.
  if (files.empty()) LogError("No file of the font {} is installed", name);

  auto font = std::make_unique<Font>(std::move(files));
  std::string bolder = entry->value("bolder", std::string());
  if (!bolder.empty() && bolder != name) font->bolder = Resources::All().Find<Font>(bolder);
  return font;
}

FontFile* Font::FileWith(std::string_view letters) const {
  std::size_t place = 0;
  // Only the first letter decides. Accents or joined letters after it are drawn from the same
  // file.
  char32_t letter = NextLetter(letters, place);
  for (const auto& file : files)
    if (file->Has(letter)) return file.get();
  return nullptr;
}

Glyph& Font::Find(std::string_view letters, bool rightToLeft) const {
  if (letters == "'") letters = "’";  // all apostrophes look the same, no matter how the text was typed
  std::string key(letters);
  // The same letters get a separate glyph for each direction, because the direction is part of how
  // they are measured and drawn.
  if (rightToLeft) key += '\1';
  auto& glyph = glyphs[key];
  if (glyph) return *glyph;

  glyph = std::make_unique<Glyph>();
  glyph->letters = letters;
  glyph->rightToLeft = rightToLeft;
  // The new entry is already in the map, so numbers start at 1. They stay unique because glyphs
  // are never removed, and Kerning relies on that.
  glyph->number = static_cast<unsigned>(glyphs.size());
  glyph->file = FileWith(letters);
  if (glyph->file)
    glyph->advance = glyph->file->Advance(letters, rightToLeft);
  else if (!files.empty())
    LogWarning("No file of the font {} has the letter {}", path, key);
  return *glyph;
}

float Font::Kerning(const Glyph& before, const Glyph& after) const {
  if (!before.file || before.file != after.file || before.rightToLeft || after.rightToLeft) return 0;
  // The first glyph's number fills the upper 32 bits and the second's the lower ones, so the pairs
  // 3, 5 and 5, 3 have different keys. Each pair is measured once.
  auto [known, isNew] = kernings.try_emplace(std::uint64_t(before.number) << 32 | after.number, 0.0f);
  if (isNew)
    known->second =
        before.file->Advance(before.letters + after.letters, false) - before.advance - after.advance;
  return known->second;
}

GlyphPicture Font::Draw(Glyph& glyph, int pixels, int outline) const {
  unsigned generation = atlas.Generation();
  // The atlas has been cleared since these pictures were made, so their places may now hold other
  // glyphs.
  if (glyph.generation != generation) glyph.pictures.clear();
  glyph.generation = generation;
  for (const GlyphPicture& picture : glyph.pictures)
    if (picture.pixels == pixels && picture.outline == outline) return picture;

  GlyphPicture drawn{pixels, outline, {}, {}};
  if (glyph.file) {
    FontFile::Drawing drawing = glyph.file->Draw(glyph.letters, glyph.rightToLeft, pixels, outline);
    drawn.place = atlas.Add(drawing.picture);
    drawn.area = {drawing.corner, {drawing.picture.width, drawing.picture.height}};
  }
  // Adding this picture may have cleared the atlas, so forget the glyph's earlier pictures.
  if (glyph.generation != atlas.Generation()) glyph.pictures.clear();
  // Must be read again after Add. With the old generation, the next call would throw away the
  // picture that is stored here.
  glyph.generation = atlas.Generation();
  glyph.pictures.push_back(drawn);
  return drawn;
}

}  // namespace qv
