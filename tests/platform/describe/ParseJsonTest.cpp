/*
 * Tests a JSON parser that sets limits on nesting, number of fields and size before it hands a
 * text on as a value. Rejected texts must give a reason, and accepted ones must give the same
 * value as the JSON library does. Strict reading also rejects a key that occurs twice in one
 * object.
 */
#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "platform/describe/ParseJson.h"
#include "platform/describe/Reading.h"
#include "support/Damager.h"

namespace qv {

namespace {

std::string Repeated(const std::string& text, int times) {
  std::string all;
  for (int i = 0; i < times; ++i) all += text;
  return all;
}

// For a count of 2 the result is {"0":1,"1":1}, so the keys are all different and only their
// number can be the reason for a rejection.
std::string ObjectOf(int count) {
  std::string text = "{";
  for (int i = 0; i < count; ++i) text += (i ? ",\"" : "\"") + ToText(i) + "\":1";
  return text + "}";
}

}  // namespace

// Rejected texts leave the value unchanged and report a reason.
TEST(ParseJson, RejectsDangerousInput) {
  // In the fourth text the closing brackets are in a comment and must not be offset against the
  // opening ones. The large text is a valid number after 17 MiB of spaces, so only its size is
  // wrong.
  const std::pair<std::string, const char*> cases[] = {
      {Repeated("[", 100'000), "nested too deeply"},
      {Repeated("{\"a\":", 100'000), "nested too deeply"},
      {DEEPLY_NESTED, "nested too deeply"},
      {"//" + Repeated("]", 100'000) + "\n" + Repeated("[", 100'000), "nested too deeply"},
      {ObjectOf(200'000), "too many fields"},
      {std::string(17 << 20, ' ') + "1", "too large"},
      {"{\"a\": 1", "line 1, column"},
      {"{} {}", "line 1, column"},
      {"", "line 1, column"},
  };
  for (const auto& [text, reason] : cases) {
    Reading reading("a file");
    // Problems are still collected when the reading is silent, and the check below compares them.
    reading.isSilent = true;
    Json json = "before";
    EXPECT_FALSE(ParseJson(text, json, reading)) << reason;
    EXPECT_EQ(json, "before");
    EXPECT_THAT(reading.Problems(), testing::ElementsAre(testing::HasSubstr(reason)));
    EXPECT_TRUE(ParseJsonOrNull(text).is_null());
  }
}

TEST(ParseJson, RejectsDuplicateKeysOnlyInStrictMode) {
  for (const Strictness strictness : {Strictness::STRICT, Strictness::LENIENT}) {
    Reading reading("a file", strictness);
    reading.isSilent = true;
    Json json;
    // Only "a" occurs twice in the same object. The two "b" are in different objects and are no
    // duplicates.
    EXPECT_EQ(ParseJson(R"({"a": {"b": 1}, "b": 2, "a": 3})", json, reading), reading.IsLenient());
    EXPECT_EQ(reading.Succeeded(), reading.IsLenient());
  }
}

TEST(ParseJson, MatchesJsonLibrary) {
  // Brackets inside a string do not count as nesting, 500 levels are still allowed, and a repeated
  // key must be resolved as the library does it. The library is told to ignore comments, since one
  // text ends with one.
  for (const std::string& text :
       {Repeated("[", 500) + Repeated("]", 500),
        "[\"" + Repeated("[", 100'000) + "\", [1, -2, 0.5, true, null]]",
        std::string(R"({"b": {"c": []}, "a": "\u00e9", "b": {"d": [{}, {"e": 1}]}} // twice)"),
        ObjectOf(5000), std::string("\"alone\"")})
    EXPECT_EQ(ParseJsonOrNull(text).dump(), Json::parse(text, nullptr, true, true).dump());
}

}  // namespace qv
