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

// A text that has been set: which letters stand on which line, and where. The same at every scale and without
// a window.
class TextLayout {
 public:
  TextLayout() = default;

  // Sets the text into a space of this width and height.
  TextLayout(const TextLook& look, vec2 space);

  // The space that it takes, from the first line's top to the last one's foot.
  vec2 Size() const { return {width, height}; }
  int LineCount() const { return static_cast<int>(lines.size()); }
  // The letters of each line from left to right, whatever the direction in which they are read.
  std::vector<std::string> Lines() const;
  // The size of its letters, which may have shrunk.
  float LetterSize() const { return size; }

  // Its picture within the area, for a screen with so many pixels in a unit.
  std::vector<Surface> Draw(const TextLook& look, const Color& color, Rect area, float pixelsPerUnit) const;

 private:
  enum class Direction : char { RIGHT, LEFT, NUMBER, NONE };

  // A glyph, a picture or a space. Lengths are in parts of the text's size.
  struct Part {
    std::string letters;
    char32_t letter = 0;  // the first of them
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
    int level = 0;  // how deep it stands in changes of direction; odd runs from right to left
  };

  struct Line {
    std::size_t begin;
    std::size_t end;
    float width;
    float scale;  // of its largest letters
  };

  void Cut(const TextLook& look, const std::vector<TextSpan>& spans);
  void AddLetters(const TextLook& look, const TextSpan& span, const Part& model);
  bool EndsWithNumberedHyphen() const;
  void FindDirections();
  void FindDirections(std::size_t begin, std::size_t end);
  void Measure(const TextLook& look);

  // Fills the lines for this size. False if something sticks out of the space or a word had to be cut.
  bool Fill(const TextLook& look, vec2 space, float letterSize);
  // The same in the largest letters that fit, but none smaller than these.
  bool Shrink(const TextLook& look, vec2 space, float smallest);
  // Breaks Japanese only between its phrases. False if it is none, or has no room for that.
  bool FillByPhrases(const TextLook& look, vec2 space);
  // Makes the lines about equally long, so that no word is left alone on the last, and lets them end where
  // one pauses for breath.
  void Balance(const TextLook& look, vec2 space);
  void BreakEvenly(std::size_t begin, std::size_t end, std::size_t count, float limit);
  // Without the spaces at its end.
  float WidthOf(std::size_t begin, std::size_t end) const;
  // How good it is for a line to end here.
  float WorthOfEnding(std::size_t end) const;

  void DrawGlyph(std::vector<Surface>& surfaces, const Part& part, vec2 pen, int outline, float pixelsPerUnit,
                 const Color& upper, const Color& lower) const;

  // The line's parts from left to right.
  std::vector<const Part*> InSight(const Line& line) const;

  std::vector<Part> parts;
  std::vector<Line> lines;
  // These parts begin lines, although those before may have room for them.
  std::vector<std::size_t> lineStarts;
  float size = 0;
  float width = 0;
  float height = 0;
  float ascent = 0;
  float descent = 0;
};

}  // namespace qv
