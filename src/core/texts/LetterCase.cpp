#include "core/texts/LetterCase.h"

namespace qv {

std::string ToUpper(std::string text) {
  for (std::size_t i = 0; i < text.size(); ++i) {
    const auto first = static_cast<unsigned char>(text[i]);
    if (first >= 'a' && first <= 'z') text[i] = static_cast<char>(first - 32);
    if (first >> 5 != 0b110 || i + 1 == text.size()) continue;

    // This character takes two bytes in UTF-8. So does its upper-case form, so it can be replaced in place.
    char32_t letter = (first & 0x1F) << 6 | (text[i + 1] & 0x3F);
    if ((letter >= U'à' && letter <= U'þ' && letter != U'÷') || (letter >= U'а' && letter <= U'я'))
      letter -= 32;
    else if (letter == U'ё')
      letter = U'Ё';
    else if (letter == U'œ')
      letter = U'Œ';
    else if (letter == U'ÿ')
      letter = U'Ÿ';
    else
      continue;
    text[i] = static_cast<char>(0xC0 | letter >> 6);
    text[++i] = static_cast<char>(0x80 | (letter & 0x3F));
  }
  return text;
}

}  // namespace qv
