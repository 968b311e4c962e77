/*
 * Tests how values become text, how placeholders are filled in and how text is parsed as a number.
 */
#include <gtest/gtest.h>

#include "platform/base/ParseNumber.h"
#include "platform/base/Text.h"

using namespace qv;

TEST(Text, ConvertsValuesToText) {
  EXPECT_EQ(ToText(true), "True");
  EXPECT_EQ(ToText(-12), "-12");
  EXPECT_EQ(ToText(18446744073709551615ull), "18446744073709551615");
  EXPECT_EQ(ToText(0.1f), "0.1");
  // Floats are written with their own precision. Converted to double first, 0.1f would show digits
  // such as 0.10000000149.
  EXPECT_EQ(ToText(1.0f / 3), "0.3333333");
  EXPECT_EQ(ToText(2.5), "2.5");
}

TEST(Text, FormatKeepsUnmatchedPlaceholders) {
  // The arguments are "a" and 2, so only the numbers 0 and 1 refer to something. Any other
  // placeholder or single brace stays in the text as it is.
  struct {
    const char* pattern;
    const char* text;
  } cases[] = {
      {"{} of {}", "a of 2"},
      {"{1} before {0}", "2 before a"},
      {"{0}{0}", "aa"},
      {"{} {} {}", "a 2 {}"},
      {"{7} {x} {-1}", "{7} {x} {-1}"},
      {"open { and }", "open { and }"},
      {"{", "{"},
      {"", ""},
  };
  for (auto& [pattern, text] : cases) EXPECT_EQ(Format(pattern, "a", 2), text);
}

TEST(Text, ParsesOnlyCompleteNumbers) {
  EXPECT_EQ(ParseNumber<int>(" +12\n"), 12);
  EXPECT_EQ(ParseNumber<float>("-0.5"), -0.5f);
  EXPECT_EQ(ParseNumber<unsigned>("-1"), std::nullopt);
  int number = 7;
  // The last text is a complete number, but too large for an int.
  for (const char* text : {"", " ", "+", "12x", "1 2", "1.5", "0x10", "99999999999"})
    EXPECT_FALSE(ParseNumber(text, number)) << text;
  EXPECT_EQ(number, 7) << "a failed conversion must not change the value";
}
