/*
 * Classifies characters for the text layout: their script, whether they are marks, spaces, digits
 * or letters, and whether a line or a phrase may end between two of them. NextLetter turns UTF-8
 * bytes into character codes, and the other functions look these codes up in constant tables or
 * compare them with ranges. Nothing here keeps state. A character without a script in the table
 * falls back to Latin.
 */
#include "platform/text/Letters.h"

#include <algorithm>
#include <iterator>

namespace qv {

namespace {

constexpr Script LATIN{0, 0, "Latn"};

// Names for the flags in the table, whose order must match the fields of Script.
constexpr bool JOINS = true;
constexpr bool RIGHT_TO_LEFT = true;
constexpr bool BREAKS_ANYWHERE = true;

// Sorted by character code, for a binary search.
constexpr Script SCRIPTS[] = {
    {0x0370, 0x03FF, "Grek"},
    {0x0400, 0x052F, "Cyrl"},
    {0x0530, 0x058F, "Armn"},
    {0x0590, 0x05FF, "Hebr", false, RIGHT_TO_LEFT},
    {0x0600, 0x06FF, "Arab", JOINS, RIGHT_TO_LEFT},
    {0x0700, 0x074F, "Syrc", JOINS, RIGHT_TO_LEFT},
    {0x0750, 0x077F, "Arab", JOINS, RIGHT_TO_LEFT},
    {0x08A0, 0x08FF, "Arab", JOINS, RIGHT_TO_LEFT},
    {0x0900, 0x097F, "Deva", JOINS},
    {0x0980, 0x09FF, "Beng", JOINS},
    {0x0A00, 0x0A7F, "Guru", JOINS},
    {0x0A80, 0x0AFF, "Gujr", JOINS},
    {0x0B00, 0x0B7F, "Orya", JOINS},
    {0x0B80, 0x0BFF, "Taml", JOINS},
    {0x0C00, 0x0C7F, "Telu", JOINS},
    {0x0C80, 0x0CFF, "Knda", JOINS},
    {0x0D00, 0x0D7F, "Mlym", JOINS},
    {0x0D80, 0x0DFF, "Sinh", JOINS},
    {0x0E00, 0x0E7F, "Thai"},
    {0x0E80, 0x0EFF, "Laoo"},
    {0x1000, 0x109F, "Mymr", JOINS},
    {0x10A0, 0x10FF, "Geor"},
    {0x1100, 0x11FF, "Hang"},
    {0x1780, 0x17FF, "Khmr", JOINS},
    {0x1F00, 0x1FFF, "Grek"},
    {0x2E80, 0x303F, "Hani", false, false, BREAKS_ANYWHERE},
    {0x3040, 0x309F, "Hira", false, false, BREAKS_ANYWHERE},
    {0x30A0, 0x30FF, "Kana", false, false, BREAKS_ANYWHERE},
    {0x3130, 0x318F, "Hang"},
    {0x31F0, 0x31FF, "Kana", false, false, BREAKS_ANYWHERE},
    {0x3400, 0x9FFF, "Hani", false, false, BREAKS_ANYWHERE},
    {0xAC00, 0xD7AF, "Hang"},
    {0xF900, 0xFAFF, "Hani", false, false, BREAKS_ANYWHERE},
    {0xFB1D, 0xFB4F, "Hebr", false, RIGHT_TO_LEFT},
    {0xFB50, 0xFDFF, "Arab", JOINS, RIGHT_TO_LEFT},
    {0xFE70, 0xFEFE, "Arab", JOINS, RIGHT_TO_LEFT},
    {0xFF00, 0xFFEF, "Hani", false, false, BREAKS_ANYWHERE},
    {0x20000, 0x3FFFF, "Hani", false, false, BREAKS_ANYWHERE},
};

struct Range {
  char32_t first, last;
};

// Includes invisible joiners and variation selectors, so that they stay together with the letter
// before them.
constexpr Range MARKS[] = {
    {0x0300, 0x036F}, {0x0483, 0x0489}, {0x0591, 0x05BD}, {0x05BF, 0x05BF}, {0x05C1, 0x05C7},
    {0x064B, 0x065F}, {0x0E31, 0x0E31}, {0x0E33, 0x0E3A}, {0x0E47, 0x0E4E}, {0x0EB1, 0x0EB1},
    {0x0EB3, 0x0EBC}, {0x0EC8, 0x0ECD}, {0x1AB0, 0x1AFF}, {0x1DC0, 0x1DFF}, {0x200C, 0x200F},
    {0x20D0, 0x20FF}, {0x3099, 0x309A}, {0xFE00, 0xFE0F}, {0xFE20, 0xFE2F}, {0xE0100, 0xE01EF},
};

constexpr Range DIGITS[] = {
    {U'0', U'9'}, {0x0660, 0x0669}, {0x06F0, 0x06F9}, {0x0966, 0x096F}, {0x0E50, 0x0E59}};

template <std::size_t COUNT>
bool IsIn(const Range (&ranges)[COUNT], char32_t letter) {
  return std::any_of(std::begin(ranges), std::end(ranges),
                     [letter](const Range& range) { return letter >= range.first && letter <= range.last; });
}

// Characters that must not begin a line, and characters that must not end one.
constexpr std::u32string_view CLOSING =
    U"!%),.:;?]}"
    U"¢°’”‰′″℃、。〃々〉》」』】〕〗〙〛ぁぃぅぇぉっゃゅょゎ゛゜ゝゞァィゥェォッャュョヮヵヶ・ーヽヾ！％），"
    U"．：；？］｝～";
constexpr std::u32string_view OPENING = U"$([{£¥‘“〈《「『【〔〖〘〚＄（［｛￡￥";

}  // namespace

// Finds the first range that begins after the letter; only the one before it can contain the
// letter. For U+0430 that is the Cyrillic range, which ends at U+052F. U+2014 lies beyond the end
// of the range before it, U+1FFF, and so counts as Latin.
const Script& ScriptOf(char32_t letter) {
  const Script* after =
      std::upper_bound(std::begin(SCRIPTS), std::end(SCRIPTS), letter,
                       [](char32_t value, const Script& script) { return value < script.first; });
  if (after == std::begin(SCRIPTS) || letter > after[-1].last) return LATIN;
  return after[-1];
}

// The position must be inside the text. The lead byte tells how many bytes follow, and each of
// these adds six bits: for C3 A9, 3 << 6 | 0x29 gives U+00E9.
char32_t NextLetter(std::string_view text, std::size_t& place) {
  auto byte = [&](std::size_t i) { return static_cast<unsigned char>(text[i]); };
  unsigned char lead = byte(place++);
  if (lead < 0x80) return lead;
  // Bytes 80 to C1 can't begin a character: they are continuation bytes, or could only encode
  // ASCII in two bytes.
  int more = lead >= 0xF0 && lead < 0xF5 ? 3 : lead >= 0xE0 ? 2 : lead >= 0xC2 ? 1 : 0;
  if (more == 0 || lead >= 0xF5) return 0xFFFD;
  char32_t letter = lead & (0x3F >> more);
  for (int i = 0; i < more; ++i) {
    // The unexpected byte isn't consumed, so the next call begins with it and no valid character
    // is lost.
    if (place >= text.size() || (byte(place) & 0xC0) != 0x80) return 0xFFFD;
    letter = letter << 6 | (byte(place++) & 0x3F);
  }
  bool isValid = letter <= 0x10FFFF && (letter < 0xD800 || letter > 0xDFFF) && (more < 2 || letter >= 0x800);
  return isValid ? letter : 0xFFFD;
}

bool IsMark(char32_t letter) { return letter >= 0x0300 && IsIn(MARKS, letter); }

// The no-break space U+00A0 and the figure space U+2007 are left out, because a line must not end
// at them.
bool IsSpace(char32_t letter) {
  return letter == U' ' || letter == U'\t' || letter == 0x200B || letter == 0x3000 ||
         (letter >= 0x2000 && letter <= 0x200A && letter != 0x2007);
}

bool IsDigit(char32_t letter) { return IsIn(DIGITS, letter); }

// Beyond ASCII, whatever isn't listed as a sign counts as a letter. That includes Arabic digits,
// so callers must ask IsDigit as well to tell them apart.
bool IsLetter(char32_t letter) {
  if (letter < 0x80) return (letter >= U'A' && letter <= U'Z') || (letter >= U'a' && letter <= U'z');
  bool isSign = letter < 0xC0 || letter == 0xD7 || letter == 0xF7 || (letter >= 0x2000 && letter <= 0x2BFF) ||
                (letter >= 0x3000 && letter <= 0x3004) || (letter >= 0x3008 && letter <= 0x3020) ||
                letter == 0x060C || letter == 0x061B || letter == 0x061F ||
                (letter >= 0xFF01 && letter <= 0xFF0F);
  return !isSign;
}

bool MayBreakBetween(char32_t before, char32_t after) {
  if (CLOSING.find(after) != CLOSING.npos || OPENING.find(before) != OPENING.npos) return false;
  // After a hyphen or dash, a line may end before a letter, as in "well-known", but not before a
  // digit, as in "-5".
  if (before == U'-' || before == 0x2010 || before == 0x2013 || before == 0x2014) return IsLetter(after);
  return ScriptOf(before).breaksAnywhere || ScriptOf(after).breaksAnywhere;
}

bool IsHiragana(char32_t letter) { return letter >= 0x3041 && letter <= 0x309F; }

// A phrase ends where hiragana changes to something else, as between は and 東 in 私は東京, but not
// after the polite prefix in お茶.
bool EndsPhrase(char32_t before, char32_t after) {
  constexpr std::u32string_view ALWAYS = U"、。！？：…」を", POLITE_PREFIXES = U"おご";
  if (ALWAYS.find(before) != ALWAYS.npos) return true;
  return IsHiragana(before) && !IsHiragana(after) && POLITE_PREFIXES.find(before) == POLITE_PREFIXES.npos;
}

}  // namespace qv
