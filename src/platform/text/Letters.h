#pragma once

#include <cstddef>
#include <string_view>

namespace qv {

// A writing system, such as Latin or Arabic, with the properties that affect the layout of its texts.
struct Script {
  char32_t first;
  char32_t last;
  const char* name;  // its ISO 15924 code, which fonts use
  // Letters change shape depending on their neighbours, so only whole words can be rendered.
  bool joins = false;
  bool rightToLeft = false;
  bool breaksAnywhere = false;  // written without spaces, so a line may end after any letter
};

// Returns the script of a letter. Punctuation marks and digits, which all scripts share, count as Latin.
const Script& ScriptOf(char32_t letter);

// Decodes the character at this position of a UTF-8 string, and advances the position to the next one.
// Returns U+FFFD for invalid bytes.
char32_t NextLetter(std::string_view text, std::size_t& place);

// Whether this is a combining mark, such as an accent.
bool IsMark(char32_t letter);
// Whether this is a space at which a line may end, including the zero-width space.
bool IsSpace(char32_t letter);
bool IsDigit(char32_t letter);
// Whether this character has a direction of its own. Punctuation marks and spaces follow their neighbours.
bool IsLetter(char32_t letter);

// Whether a line may end between these two letters, neither of which is a space.
bool MayBreakBetween(char32_t before, char32_t after);

// Whether this is a hiragana letter. Many Japanese words end with one.
bool IsHiragana(char32_t letter);
// Whether a phrase ends between these letters. Japanese lines may be broken almost anywhere, but are easier
// to read if a line ends after a whole word with its ending.
bool EndsPhrase(char32_t before, char32_t after);

}  // namespace qv
