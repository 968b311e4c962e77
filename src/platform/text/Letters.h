#pragma once

#include <cstddef>
#include <string_view>

namespace qv {

// What a family of letters asks of whoever sets a text in them.
struct Script {
  char32_t first;
  char32_t last;
  const char* name;    // its code in ISO 15924, by which fonts know it
  bool joins = false;  // letters change with their neighbours, so that only whole words can be drawn
  bool rightToLeft = false;
  bool breaksAnywhere = false;  // written without spaces, a line may end after any letter
};

// The script of a letter. Signs and digits, which all scripts share, count as Latin.
const Script& ScriptOf(char32_t letter);

// Takes the next letter out of a text and moves on behind it. Damaged bytes read as U+FFFD.
char32_t NextLetter(std::string_view text, std::size_t& place);

// A sign that sits on the letter before it, such as an accent.
bool IsMark(char32_t letter);
// Spaces at which a line may end, the invisible one of zero width too.
bool IsSpace(char32_t letter);
bool IsDigit(char32_t letter);
// True for what has a direction of its own; signs and spaces follow their neighbours.
bool IsLetter(char32_t letter);

// Whether a line may end between these two, neither of them a space.
bool MayBreakBetween(char32_t before, char32_t after);

// The syllables that Japanese words end in.
bool IsHiragana(char32_t letter);
// Japanese may be broken almost anywhere, but reads better where a word with its ending is over.
bool EndsPhrase(char32_t before, char32_t after);

}  // namespace qv
