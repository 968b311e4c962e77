#pragma once

#include <optional>
#include <vector>

#include "platform/base/Math.h"
#include "platform/draw/Surface.h"

namespace qv {

class Font;
class Sprite;
struct Glyph;
struct TextLook;
struct TextSpan;

// The layout of a text: which letters are on which line, and where. It is the same at every scale, and also
// in headless mode.
class TextLayout {
 public:
  TextLayout() = default;

  // Lays out the text in a space of this width and height.
  TextLayout(const TextLook& look, vec2 space);

  // The size of the text, from the top of its first line to the bottom of its last one.
  vec2 Size() const { return {width, height}; }
  int LineCount() const { return static_cast<int>(lines.size()); }
  // The letters of each line from left to right, regardless of their reading direction.
  std::vector<std::string> Lines() const;
  // The size of the letters, which may be smaller than requested.
  float LetterSize() const { return size; }

  // Renders the text within the area, for a screen with this many pixels per unit.
  std::vector<Surface> Draw(const TextLook& look, const Color& color, Rect area, float pixelsPerUnit) const;

 private:
  enum class Direction : char { RIGHT, LEFT, NUMBER, NONE };

  // A glyph, a sprite or a space. Lengths are fractions of the font size.
  struct Part {
    std::string letters;
    char32_t letter = 0;  // the first of the letters
    const Font* font = nullptr;
    Glyph* glyph = nullptr;
    const Sprite* sprite = nullptr;
    float scale = 1;
    float advance = 0;
    std::optional<Color> color;
    bool isSlanted = false;
    bool isSpace = false;
    bool mayBreakBefore = false;
    Direction direction = Direction::NONE;
    int level = 0;  // the embedding level in bidirectional text; odd levels run from right to left
  };

  struct Line {
    std::size_t begin;
    std::size_t end;
    float width;
    float scale;  // of the line's largest letters
  };

  void Cut(const TextLook& look, const std::vector<TextSpan>& spans);
  void AddLetters(const TextLook& look, const TextSpan& span, const Part& model);
  bool EndsWithNumberedHyphen() const;
  void FindDirections();
  void FindDirections(std::size_t begin, std::size_t end);
  void Measure(const TextLook& look);

  // Breaks the text into lines at this letter size. Returns false if the text doesn't fit into the space, or
  // if a word had to be cut.
  bool Fill(const TextLook& look, vec2 space, float letterSize);
  // Uses the largest letters that fit, but none smaller than this. Returns false if even these don't fit.
  bool Shrink(const TextLook& look, vec2 space, float smallest);
  // Breaks Japanese text only between phrases. Returns false if the text isn't Japanese or doesn't fit this
  // way.
  bool FillByPhrases(const TextLook& look, vec2 space);
  // Makes the lines about equally long, so that no word is left alone on the last one. Prefers to end lines
  // where a reader would pause.
  void Balance(const TextLook& look, vec2 space);
  void BreakEvenly(std::size_t begin, std::size_t end, std::size_t count, float limit);
  // Returns the width of these parts, not including the spaces at the end.
  float WidthOf(std::size_t begin, std::size_t end) const;
  // Returns a bonus for ending a line here. It is highest at the end of a sentence.
  float WorthOfEnding(std::size_t end) const;

  void DrawGlyph(std::vector<Surface>& surfaces, const Part& part, vec2 pen, int outline, float pixelsPerUnit,
                 const Color& upper, const Color& lower) const;

  // Returns the line's parts from left to right.
  std::vector<const Part*> VisualOrder(const Line& line) const;

  std::vector<Part> parts;
  std::vector<Line> lines;
  // The indices of parts that begin a line even if the line before has room for them.
  std::vector<std::size_t> lineStarts;
  float size = 0;
  float width = 0;
  float height = 0;
  float ascent = 0;
  float descent = 0;
};

}  // namespace qv
