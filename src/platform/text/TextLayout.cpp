/*
 * Lays out a text and turns it into textured surfaces. The constructor works in a fixed order: Cut
 * splits the text into parts, FindDirections gives them levels, Measure looks up glyphs and
 * widths, and Fill breaks the parts into lines. Shrink calls Fill with several sizes, and Balance
 * calls it once more after choosing more even breaks. Widths are stored as multiples of the letter
 * size, so another size needs no new measuring. Lines and Draw only read the result, and both use
 * VisualOrder to arrange a line from left to right.
 */
#include "platform/text/TextLayout.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "platform/base/Log.h"
#include "platform/content/Resources.h"
#include "platform/draw/Sprite.h"
#include "platform/text/Font.h"
#include "platform/text/Letters.h"
#include "platform/text/RichText.h"
#include "platform/text/TextLook.h"

namespace qv {

namespace {

// Sprites in a text are a little taller than the letters, and reach a little below the baseline.
constexpr float SPRITE_HEIGHT = 1.15f;
constexpr float SPRITE_FOOT = -0.24f;

constexpr float SLANT = 0.21f;

// A vertical colour gradient runs from the baseline to the top of capital letters.
constexpr float CAPITAL_HEIGHT = 0.7f;

// The smallest scale to which a text may shrink to keep its phrases whole.
constexpr float SMALLEST_FOR_PHRASES = 0.85f;

// How much more uneven lines may become so that one of them ends with a sentence, or at a comma.
constexpr float WORTH_OF_A_STOP = 0.3f, WORTH_OF_A_PAUSE = 0.1f;

// Letters larger than this in pixels are scaled up from a smaller picture, because they would fill the atlas.
constexpr float MAX_PIXELS = 200;

float WorthOfEndingWith(char32_t letter) {
  const auto isOneOf = [letter](std::u32string_view signs) { return signs.find(letter) != signs.npos; };
  return isOneOf(U".!?…。！？") ? WORTH_OF_A_STOP : isOneOf(U",:、") ? WORTH_OF_A_PAUSE : 0;
}

// Returns the last surface if it matches, otherwise adds a new one.
Surface& SurfaceFor(std::vector<Surface>& surfaces, const Texture* texture, bool isSharp) {
  // Only the last surface is compared, because adding to an earlier one would change the order of
  // drawing.
  if (surfaces.empty() || surfaces.back().texture != texture || surfaces.back().isSharp != isSharp) {
    surfaces.emplace_back();
    surfaces.back().texture = texture, surfaces.back().isSharp = isSharp;
  }
  return surfaces.back();
}

}  // namespace

TextLayout::TextLayout(const TextLook& look, vec2 space) {
  const Font& font = look.font ? *look.font : Font::Default();
  ascent = font.Ascent(), descent = font.Descent();
  if (look.rich) {
    Cut(look, ReadRichText(look.text));
  } else {
    TextSpan whole;
    whole.text = look.text;
    Cut(look, {whole});
  }
  FindDirections();
  Measure(look);
  // If the attempt with whole phrases fails, the parts have their old break places again, and the
  // size may go down to the smallest allowed.
  if (!FillByPhrases(look, space)) Shrink(look, space, look.shrinks ? look.smallestSize : look.size);
  if (look.wraps) Balance(look, space);
}

void TextLayout::Cut(const TextLook& look, const std::vector<TextSpan>& spans) {
  const Font& usual = look.font ? *look.font : Font::Default();
  for (const TextSpan& span : spans) {
    Part model;
    model.font = span.isBold && usual.bolder ? usual.bolder : &usual;
    // The size is kept relative to the whole text, so that both shrink together: 40 in a text of
    // size 20 gives 2, which makes 30 once the text shrinks to 15.
    model.scale = span.size > 0 && look.size > 0 ? span.size / look.size : 1;
    model.color = span.color;
    model.isSlanted = span.isSlanted;
    if (span.sprite.empty()) {
      AddLetters(look, span, model);
      continue;
    }
    model.sprite = Resources::All().Find<Sprite>(span.sprite);
    if (!model.sprite) LogWarning("A text uses the unknown sprite {}", span.sprite);
    model.mayBreakBefore = true;
    parts.push_back(model);
  }
}

// Makes one part of a letter with its marks, or of a whole word if the script joins its letters.
// Lines are only broken between parts, so whatever must be rendered together has to be in one
// part.
void TextLayout::AddLetters(const TextLook& look, const TextSpan& span, const Part& model) {
  std::string_view text = span.text;
  auto peek = [&text](std::size_t place) { return NextLetter(text, place); };
  for (std::size_t place = 0; place < text.size();) {
    std::size_t begin = place;
    char32_t letter = NextLetter(text, place);
    if (letter == U'\r') continue;

    const Script& script = ScriptOf(letter);
    bool isWord = script.joins && IsLetter(letter) && !IsDigit(letter);
    while (place < text.size()) {
      char32_t next = peek(place);
      // Compares names instead of table entries, because a script such as Arabic has several
      // ranges.
      bool joins = isWord && ScriptOf(next).name == script.name && IsLetter(next) && !IsDigit(next);
      if (!joins && !IsMark(next)) break;
      NextLetter(text, place);
    }

    Part part = model;
    part.letters = text.substr(begin, place - begin);
    part.letter = letter;
    part.isSpace = IsSpace(letter);
    if (IsDigit(letter))
      part.direction = Direction::NUMBER;
    else if (IsLetter(letter) && letter != U'\n' && !part.isSpace)
      part.direction = script.rightToLeft ? Direction::LEFT : Direction::RIGHT;
    // Only places between two letters are marked here; Fill itself allows a break after a space.
    if (look.wraps && !parts.empty() && !parts.back().isSpace)
      part.mayBreakBefore =
          parts.back().sprite || (MayBreakBetween(parts.back().letter, letter) && !EndsWithNumberedHyphen());
    parts.push_back(std::move(part));
  }
}

// Whether the text so far ends with a digit and a hyphen, as in "J6-W3", which is a single name.
bool TextLayout::EndsWithNumberedHyphen() const {
  return parts.size() > 1 && parts.back().letter == U'-' && IsDigit(parts[parts.size() - 2].letter);
}

void TextLayout::FindDirections() {
  bool turns =
      std::any_of(parts.begin(), parts.end(), [](auto& part) { return part.direction == Direction::LEFT; });
  if (!turns) return;
  std::size_t begin = 0;
  // Runs one step past the last part, so that the last paragraph is handled without a "\n" after
  // it.
  for (std::size_t i = 0; i <= parts.size(); ++i) {
    if (i < parts.size() && parts[i].letter != U'\n') continue;
    FindDirections(begin, i);
    begin = i + 1;
  }
}

// A simplified form of the Unicode bidirectional algorithm. The first letter decides the direction of the
// paragraph, numbers always run from left to right, and punctuation marks and spaces take the direction of
// their neighbours if these agree.
void TextLayout::FindDirections(std::size_t begin, std::size_t end) {
  auto isStrong = [](const Part& part) {
    return part.direction == Direction::LEFT || part.direction == Direction::RIGHT;
  };
  auto first = std::find_if(parts.begin() + begin, parts.begin() + end, isStrong);
  if (first == parts.begin() + end) return;
  Direction whole = first->direction;

  // Texts such as "1,240", "5/5" and "+50%" are a single number.
  auto isNumber = [&](std::size_t i) {
    // For the part before index 0, the index wraps round to a huge number, which the check against
    // the end rejects.
    return i >= begin && i < end && parts[i].direction == Direction::NUMBER;
  };
  for (std::size_t i = begin; i < end; ++i) {
    Part& part = parts[i];
    if (part.direction != Direction::NONE || part.isSpace) continue;
    bool joinsNumbers = isNumber(i - 1) && isNumber(i + 1) &&
                        std::u32string_view(U".,:/+-").find(part.letter) != std::u32string_view::npos;
    bool belongsToNumber = (isNumber(i - 1) || isNumber(i + 1)) &&
                           std::u32string_view(U"+-%#$€£¥°").find(part.letter) != std::u32string_view::npos;
    if (joinsNumbers || belongsToNumber) part.direction = Direction::NUMBER;
  }

  Direction before = whole;  // the direction of the last letter
  // Even levels run from left to right, odd ones from right to left. In a right-to-left paragraph
  // its own letters get 1, and numbers and left-to-right words get 2. In a left-to-right paragraph
  // 0 is usual, but a number after a right-to-left word gets 2, so that it moves together with
  // that word.
  for (std::size_t i = begin; i < end; ++i) {
    Part& part = parts[i];
    if (isStrong(part)) {
      before = part.direction;
      part.level = before == Direction::LEFT ? 1 : whole == Direction::LEFT ? 2 : 0;
    } else if (part.direction == Direction::NUMBER) {
      part.level = whole == Direction::LEFT || before == Direction::LEFT ? 2 : 0;
    } else {
      // Handles a whole run of neutral parts at once. In a Latin paragraph, a space between two
      // Hebrew words gets 1, but a space between a Hebrew and a Latin word gets 0.
      std::size_t next = i;
      while (next < end && parts[next].direction == Direction::NONE) ++next;
      Direction after = next == end ? whole : parts[next].direction;
      if (after == Direction::NUMBER) after = before;
      Direction chosen = before == after ? before : whole;
      int level = chosen == Direction::LEFT ? 1 : whole == Direction::LEFT ? 2 : 0;
      for (; i < next; ++i) parts[i].level = level;
      // The inner loop has already moved past the run, and the outer loop adds one again.
      --i;
    }
  }
}

// Must run after FindDirections, because the level decides the direction in which a glyph is
// looked up. The advances already include the scale of their part.
void TextLayout::Measure(const TextLook& look) {
  Part* before = nullptr;
  for (Part& part : parts) {
    if (part.sprite) {
      vec2 size = part.sprite->size;
      // Keeps the sprite's proportions: 64 by 32 at scale 1 gives 1.15 * 64 / 32 = 2.3.
      part.advance = size.y > 0 ? SPRITE_HEIGHT * part.scale * size.x / size.y : 0;
      before = nullptr;
      continue;
    }
    if (part.letters.empty() || part.letter == U'\n' || part.letter == 0x200B) {
      before = nullptr;
      continue;
    }
    bool rightToLeft = part.level % 2 == 1;
    part.glyph = &part.font->Find(part.letter == U'\t' ? std::string_view(" ") : part.letters, rightToLeft);
    part.advance = (part.glyph->advance + look.letterSpacing) * part.scale;
    if (part.letter == U'\t') part.advance *= 4;
    // Kerning changes the distance to the next glyph, so it is added to the part before, and only
    // if both share a font and a scale.
    if (before && before->font == part.font && before->scale == part.scale)
      before->advance += part.font->Kerning(*before->glyph, *part.glyph) * part.scale;
    before = &part;
  }
}

// Tells whether the parts fit at this size without cutting a word. The lines, size, width and
// height are replaced even if they don't fit, so the last call decides what is drawn.
bool TextLayout::Fill(const TextLook& look, vec2 space, float letterSize) {
  size = letterSize;
  lines.clear();
  // The space in multiples of the letter size: 200 units at size 20 hold 10. The small extra keeps
  // rounding errors from breaking a line that just fits.
  float limit = look.wraps && size > 0 ? space.x / size + 0.001f : INFINITY;
  bool cutsWords = false;

  std::size_t begin = 0, lastBreak = 0;
  float x = 0;
  auto finish = [&](std::size_t end) {
    // Spaces at the end don't count as part of the line, but the next line must begin after them.
    std::size_t next = end;
    while (end > begin && parts[end - 1].isSpace) --end;
    Line line{begin, end, WidthOf(begin, end), 0};
    for (std::size_t i = begin; i < end; ++i) line.scale = std::max(line.scale, parts[i].scale);
    if (line.scale == 0) line.scale = 1;
    lines.push_back(line);
    begin = lastBreak = next;
    x = 0;
  };

  for (std::size_t i = 0; i < parts.size(); ++i) {
    const Part& part = parts[i];
    if (part.letter == U'\n') {
      finish(i);
      begin = lastBreak = i + 1;
      continue;
    }
    if (part.isSpace) {
      x += part.advance;
      lastBreak = i + 1;
      continue;
    }
    if (part.mayBreakBefore) lastBreak = i;
    if (i > begin && std::ranges::count(lineStarts, i)) finish(i);
    // Goes back to the last break place and continues from there. If "abc def" has seven parts of
    // width 1 and the limit is 5, the "e" would make 6, so the line ends before the "d", and x
    // becomes 1 again. The first part of a line stays however wide it is, or the loop would never
    // get past it.
    if (x + part.advance > limit && i > begin) {
      // The line has no break place after its beginning, so the word is cut at this part.
      if (lastBreak == begin) lastBreak = i, cutsWords = true;
      i = lastBreak;
      finish(i);
    }
    x += parts[i].advance;
  }
  // An empty text still gets one line, which Balance relies on, and a "\n" at the end is followed
  // by an empty line.
  if (begin < parts.size() || lines.empty() || parts.back().letter == U'\n') finish(parts.size());

  width = height = 0;
  for (const Line& line : lines) {
    width = std::max(width, line.width * size);
    height += (ascent + descent) * line.scale * look.lineHeight * size;
  }
  return !cutsWords && width <= space.x + 0.01f && height <= space.y + 0.01f;
}

// Halves the range between a size taken to fit and one that is too large until they are at most
// 0.25 apart. From 10 to 40, this takes seven tries.
bool TextLayout::Shrink(const TextLook& look, vec2 space, float smallest) {
  if (Fill(look, space, look.size)) return true;
  float fits = std::min(smallest, look.size), tooLarge = look.size;
  while (tooLarge - fits > 0.25f) {
    float middle = (fits + tooLarge) / 2;
    (Fill(look, space, middle) ? fits : tooLarge) = middle;
  }
  // The last try may have been too large, so the lines are made again. If even the smallest size
  // doesn't fit, the text keeps that size and the result is false.
  return Fill(look, space, fits);
}

bool TextLayout::FillByPhrases(const TextLook& look, vec2 space) {
  if (!look.wraps || std::ranges::none_of(parts, IsHiragana, &Part::letter)) return false;
  std::vector<Part> asTheyWere = parts;
  for (std::size_t i = 1; i < parts.size(); ++i)
    if (!EndsPhrase(parts[i - 1].letter, parts[i].letter)) parts[i].mayBreakBefore = false;
  // With a size of 40 and a smallest size of 20, phrases are kept whole down to 34.
  if (Shrink(look, space,
             look.shrinks ? std::max(look.smallestSize, look.size * SMALLEST_FOR_PHRASES) : look.size))
    return true;
  parts = std::move(asTheyWere);
  return false;
}

// Keeps the size and the number of lines that Fill has found, and only moves the breaks.
void TextLayout::Balance(const TextLook& look, vec2 space) {
  const auto endsParagraph = [this](const Line& line) {
    return line.end < parts.size() && parts[line.end].letter == U'\n';
  };
  for (auto first = lines.begin(); first != lines.end();) {
    const auto last = std::find_if(first, lines.end() - 1, endsParagraph);
    // The limit has to be the same as in Fill, which would otherwise break a chosen line once
    // more.
    BreakEvenly(first->begin, last->end, last - first + 1, space.x / size + 0.001f);
    first = last + 1;
  }
  Fill(look, space, size);
}

// Breaks these parts into this many lines. The lines are most even if the sum of their squared lengths is
// smallest.
void TextLayout::BreakEvenly(std::size_t begin, std::size_t end, std::size_t count, float limit) {
  if (count < 2) return;
  std::vector<std::size_t> places;  // indices at which a line may begin, and the end
  for (std::size_t i = begin; i < end; ++i)
    if (i == begin || (!parts[i].isSpace && (parts[i - 1].isSpace || parts[i].mayBreakBefore)))
      places.push_back(i);
  places.push_back(end);

  struct Way {
    float cost = INFINITY;
    std::size_t from = 0;  // the place where its last line begins
  };
  // ways[n][p] is the cheapest way to fill n lines with the parts before places[p]. Only the
  // beginning costs nothing; the infinite cost of the others marks them as not reachable yet.
  std::vector<std::vector<Way>> ways(count + 1, std::vector<Way>(places.size()));
  ways[0][0].cost = 0;
  // A line of average width costs 1. If a total of 10 is split into two lines, 5 + 5 costs 2 and 6
  // + 4 costs 2.08, so the first line may well be 6 long if a sentence ends there, which is worth
  // 0.3.
  const float usual = WidthOf(begin, end) / static_cast<float>(count);
  for (std::size_t line = 1; line <= count; ++line)
    for (std::size_t to = line; to < places.size(); ++to)
      for (std::size_t from = to; from-- > 0;) {
        const float length = WidthOf(places[from], places[to]);
        // Moving the beginning further back only makes the line longer.
        if (length > limit) break;
        // The penalty if a sentence ends just before the line's last word.
        const float hanging = from + 1 < to ? WorthOfEnding(places[to - 1]) : 0;
        const float cost = ways[line - 1][from].cost + length * length / (usual * usual) + hanging -
                           WorthOfEnding(places[to]);
        if (cost < ways[line][to].cost) ways[line][to] = {cost, from};
      }
  if (ways[count].back().cost == INFINITY) return;  // not possible, because a word had to be cut
  // Follows the cheapest way back from the end. The first line needs no entry, and Fill doesn't
  // depend on the order of the entries.
  std::size_t place = places.size() - 1;
  for (std::size_t line = count; line > 1; --line) {
    place = ways[line][place].from;
    lineStarts.push_back(places[place]);
  }
}

float TextLayout::WidthOf(std::size_t begin, std::size_t end) const {
  while (end > begin && parts[end - 1].isSpace) --end;
  float sum = 0;
  for (std::size_t i = begin; i < end; ++i) sum += parts[i].advance;
  return sum;
}

float TextLayout::WorthOfEnding(std::size_t end) const {
  while (end > 0 && parts[end - 1].isSpace) --end;
  return end > 0 ? WorthOfEndingWith(parts[end - 1].letter) : 0;
}

std::vector<std::string> TextLayout::Lines() const {
  std::vector<std::string> texts;
  for (const Line& line : lines) {
    std::string& text = texts.emplace_back();
    for (const Part* part : VisualOrder(line)) text += part->letters;
  }
  return texts;
}

std::vector<const TextLayout::Part*> TextLayout::VisualOrder(const Line& line) const {
  std::vector<const Part*> order;
  int deepest = 0;
  for (std::size_t i = line.begin; i < line.end; ++i) {
    order.push_back(&parts[i]);
    deepest = std::max(deepest, parts[i].level);
  }
  // Reverses the deepest runs first, then the longer ones around them. Two Hebrew letters A B, a
  // space and the number 12 have the levels 1 1 1 2 2. The first pass gives A B space 2 1, the
  // second 1 2 space B A, so the number stands to the left of the word with its digits in order.
  for (int level = deepest; level > 0; --level)
    for (auto run = order.begin(); run != order.end();) {
      auto isDeep = [level](const Part* part) { return part->level >= level; };
      run = std::find_if(run, order.end(), isDeep);
      auto end = std::find_if_not(run, order.end(), isDeep);
      std::reverse(run, end);
      run = end;
    }
  return order;
}

std::vector<Surface> TextLayout::Draw(const TextLook& look, const Color& color, Rect area,
                                      float pixelsPerUnit) const {
  // Kept apart and joined from back to front at the end, so that the shadow or outline of a letter
  // can't cover its neighbour's face.
  std::vector<Surface> shadows, outlines, faces;
  vec2 fraction = FractionOf(look.align);
  // The y axis points up. In an area 100 high, a text 40 high with a fraction of 0.5 reaches from
  // 70 down to 30.
  float top = area.corner.y + height + (area.size.y - height) * fraction.y;
  int outline =
      look.outline > 0 ? std::max(1, static_cast<int>(std::lround(look.outline * pixelsPerUnit))) : 0;
  // The text's alpha also applies to these colours, so that everything fades together.
  auto faded = [&color](Color other) { return other * Color(1, 1, 1, color.a); };
  Color shade = faded(look.shadowColor), rim = faded(look.outlineColor);
  Color lower = look.lowerColor ? faded(*look.lowerColor) : color;

  for (const Line& line : lines) {
    float lineSize = size * line.scale;
    // Must agree with the height in Fill. With an ascent of 0.9, a descent of 0.3 and size 10, the
    // baseline is 9 below the top; a line height of 1.5 instead of 1 makes that 12.
    float lineHeight = (ascent + descent) * look.lineHeight * lineSize;
    // A larger or smaller line height adds or removes the same space above and below the letters.
    float baseline = top - lineHeight / 2 - (ascent - descent) / 2 * lineSize;
    // Uses the size of the text and not of the line, because the advances already contain the
    // scales.
    vec2 pen{area.corner.x + (area.size.x - line.width * size) * fraction.x, baseline};
    for (const Part* part : VisualOrder(line)) {
      if (part->sprite) {
        Rect place{pen + vec2(0, SPRITE_FOOT * size * part->scale),
                   vec2(part->advance, SPRITE_HEIGHT * part->scale) * size};
        SurfaceFor(faces, part->sprite->texture, false).Add(place, part->sprite->uv, {1, 1, 1, color.a});
      } else if (part->glyph && !part->isSpace) {
        Color own = part->color ? faded(*part->color) : color;
        // The shadow gets the outline's width too, so that it has the shape of the whole outlined
        // letter.
        if (look.shadow != vec2(0))
          DrawGlyph(shadows, *part, pen + look.shadow, outline, pixelsPerUnit, shade, shade);
        if (outline > 0) DrawGlyph(outlines, *part, pen, outline, pixelsPerUnit, rim, rim);
        DrawGlyph(faces, *part, pen, 0, pixelsPerUnit, own, part->color ? own : lower);
      }
      pen.x += part->advance * size;
    }
    top -= lineHeight;
  }
  for (auto* front : {&outlines, &faces})
    std::move(front->begin(), front->end(), std::back_inserter(shadows));
  return shadows;
}

void TextLayout::DrawGlyph(std::vector<Surface>& surfaces, const Part& part, vec2 pen, int outline,
                           float pixelsPerUnit, const Color& upper, const Color& lower) const {
  float letterSize = size * part.scale;
  float exact = letterSize * pixelsPerUnit;
  // 20.3 pixels use a picture of 20 and count as sharp, while 300 use one of 200, which is
  // stretched by 1.5.
  int pixels = std::max(4, static_cast<int>(std::lround(std::min(exact, MAX_PIXELS))));
  bool isSharp = std::abs(exact - static_cast<float>(pixels)) < 0.51f;
  GlyphPicture picture = part.font->Draw(*part.glyph, pixels, outline);
  if (!picture.place.texture) return;

  // A sharp picture keeps its own size, so that one of its pixels covers one pixel of the screen.
  float unitsPerPixel = isSharp ? 1 / pixelsPerUnit : letterSize / static_cast<float>(pixels);
  Rect place{pen + picture.area.corner * unitsPerPixel, picture.area.size * unitsPerPixel};
  Surface& surface = SurfaceFor(surfaces, picture.place.texture, isSharp && !part.isSlanted);
  surface.Add(place, picture.place.uv, upper);
  // Add has just appended these four corners of the glyph's rectangle.
  for (std::size_t i = surface.vertices.size() - 4; i < surface.vertices.size(); ++i) {
    Vertex& corner = surface.vertices[i];
    float above = (corner.position.y - pen.y) / letterSize;
    corner.color = glm::mix(lower, upper, std::clamp(above / CAPITAL_HEIGHT, 0.0f, 1.0f));
    // The shift grows with the distance from the baseline, so a slanted letter keeps its place on
    // the line.
    if (part.isSlanted) corner.position.x += (corner.position.y - pen.y) * SLANT;
  }
}

}  // namespace qv
