/*
 * Checks how text becomes lines, sizes and images, and how tags split it into spans. Most tests
 * build a TextLook with Look, lay it out in a given space and compare the lines or the size.
 * Widths are not written as numbers but measured from a sample text, so the expected line breaks
 * don't depend on the exact measures of the font. Tags are tested on ReadRichText alone, without a
 * layout.
 */
#include "platform/text/Font.h"
#include "platform/text/RichText.h"
#include "platform/text/TextLayout.h"
#include "platform/text/TextLook.h"
#include "support/TestWorld.h"

using namespace qv;

namespace {

using TextLayoutTest = TestWorld;
using Lines = std::vector<std::string>;

TextLook Look(std::string text, float size = 10) {
  TextLook look;
  look.text = std::move(text);
  look.size = size;
  return look;
}

// Returns the lines of `text`, wrapped at the width of `asWideAs`.
Lines Set(const std::string& text, const std::string& asWideAs) {
  // Unlimited space prevents wrapping, so this is the natural width of the sample on one line.
  float width = TextLayout(Look(asWideAs), {INFINITY, INFINITY}).Size().x;
  // The extra 0.1 keeps rounding from pushing out the last letter of a line that is exactly as
  // wide as the sample.
  return TextLayout(Look(text), {width + 0.1f, INFINITY}).Lines();
}

}  // namespace

TEST_F(TextLayoutTest, BreaksLines) {
  struct Case {
    std::string text, asWideAs;
    Lines lines;
  };
  // The sample is often wider than the expected first line, which shows that a line may end early
  // on purpose. In "one two three four five" four words would fit, but "four" moves down to join
  // "five". Spaces at a break vanish, a word without any place to break is cut where the width
  // ends, and a final line feed yields one more, empty line.
  const Case cases[] = {
      {"one two three", "one two", {"one two", "three"}},
      {"one two  three", "one two", {"one two", "three"}},
      {"well-known", "well-kn", {"well-", "known"}},
      {"one J6-W3 seven", "W3 seven", {"one", "J6-W3", "seven"}},  // names are not broken
      {"unbreakable", "unbrea", {"unbrea", "kable"}},
      {"a\nb\n", "long enough", {"a", "b", ""}},
      {"", "a", {""}},
      {"色をつなげて", "色をつ", {"色をつ", "なげて"}},
      {"色をつ、なげて", "色をつ", {"色を", "つ、", "なげて"}},  // no line begins with a comma
      {"色を「つなげ」", "色を「", {"色を", "「つな", "げ」"}},  // no line ends with an opening quote
      {"ab\u200Bcd", "abc", {"ab", "cd"}},
      {"one two three four five",
       "one two three four",
       {"one two three", "four five"}},  // no word is left alone on the last line
      {"All are here. Off we go", "All are here. Off we", {"All are here.", "Off we go"}},
      {"Soy M7VZ. Te doy la bienvenida.",
       "Te doy la bienvenida. Soy",
       {"Soy M7VZ.", "Te doy la bienvenida."}},  // no line ends with a sentence's first word
      {"宝箱とジェムが届いた", "宝箱とジェムが届い", {"宝箱とジェムが", "届いた"}},  // no word is broken
  };
  for (const Case& each : cases) EXPECT_EQ(Set(each.text, each.asWideAs), each.lines) << each.text;
}

TEST_F(TextLayoutTest, LaysOutMixedDirections) {
  struct Case {
    std::string text, fromLeftToRight;
  };
  // Lines() returns the characters as seen from left to right, so Hebrew words appear reversed
  // while numbers and Latin words keep their inner order. The first letter with a direction
  // decides the order of the whole line: "+50% אב" runs from right to left, which puts the number
  // on the right.
  const Case cases[] = {
      {"abc 12", "abc 12"},
      {"אב 12", "12 בא"},
      {"אב (גד)!", "!)דג( בא"},
      {"אב 5/5 גד", "דג 5/5 בא"},
      {"אב abc de גד", "דג abc de בא"},
      {"abc אב גד de", "abc דג בא de"},
      {"+50% אב", "בא +50%"},
  };
  for (const Case& each : cases)
    EXPECT_EQ(TextLayout(Look(each.text), {INFINITY, INFINITY}).Lines(), Lines{each.fromLeftToRight})
        << each.text;
}

TEST_F(TextLayoutTest, SupportsManyScripts) {
  for (const char* text :
       {"Tiếng Việt", "Привет", "Γειά", "שלום", "مرحبا", "नमस्ते", "สวัสดี", "宝石", "ほうせき", "보석"}) {
    TextLayout small(Look(text, 10), {INFINITY, INFINITY}), large(Look(text, 40), {INFINITY, INFINITY});
    EXPECT_GT(small.Size().x, 12) << text;
    EXPECT_LT(small.Size().x, 70) << text;
    // Widths must grow in proportion to the size, so a layout may not round the advance of its
    // letters to whole pixels.
    EXPECT_NEAR(large.Size().x, small.Size().x * 4, 0.01f) << text;
    // Every letter has an image, even without a window.
    std::size_t letters = 0;
    // Each letter is drawn as a rectangle of four vertices, hence the division by 4 below.
    for (const Surface& surface : small.Draw(Look(text), WHITE, {{0, 0}, {100, 20}}, 2))
      letters += surface.vertices.size() / 4;
    EXPECT_GT(letters, 0u) << text;
  }
  for (const std::string& line : log) EXPECT_EQ(line.find("No file of the font"), line.npos) << line;

  // These two letters form a ligature, which is narrower.
  const Font& font = Font::Default();
  EXPECT_LT(font.Find("لا", true).advance,
            font.Find("ل", true).advance + font.Find("ا", true).advance - 0.1f);
}

TEST_F(TextLayoutTest, ShrinksUntilItFits) {
  TextLook look = Look("Shrinks until everything fits", 40);
  look.shrinks = true;
  vec2 space{180, 50};
  TextLayout layout(look, space);
  EXPECT_LT(layout.LetterSize(), 40);
  EXPECT_GT(layout.LetterSize(), 15);
  EXPECT_LE(layout.Size().x, space.x + 0.1f);
  EXPECT_LE(layout.Size().y, space.y + 0.1f);
  // The limit takes precedence over the space: letters stop shrinking at 38 instead of going down
  // to a size that fits.
  look.smallestSize = 38;
  EXPECT_NEAR(TextLayout(look, space).LetterSize(), 38, 0.01f);
}

TEST_F(TextLayoutTest, ParsesTags) {
  // The six spans are "a", "b", "c", "d", the sprite and "e". Inner tags add to outer ones, so "c"
  // is both bold and red, and closing a tag restores the look from before it.
  std::vector<TextSpan> spans =
      ReadRichText("a<b>b<color=#ff0000>c</color></b><size=30>d</size><sprite=icons/coin>e");
  ASSERT_EQ(spans.size(), 6u);
  EXPECT_TRUE(spans[1].isBold && !spans[1].color);
  EXPECT_TRUE(spans[2].isBold && spans[2].color == Color(1, 0, 0, 1));
  EXPECT_TRUE(!spans[3].isBold && spans[3].size == 30);
  EXPECT_EQ(spans[4].sprite, "icons/coin");
  EXPECT_TRUE(spans[5].text == "e" && spans[5].sprite.empty());

  // Tags that are malformed, unopened or out of range stay in the text as written. Only the joined
  // text is compared, since it does not matter into how many spans it is split.
  for (const char* broken :
       {"<", "a < b > c", "</b>", "<color=#12>x", "<size=-3>x", "<size=1e9>x", "<i", "<b >x", "<>"}) {
    std::string text;
    for (const TextSpan& span : ReadRichText(broken)) text += span.text;
    EXPECT_EQ(text, broken);
  }
}
