/*
 * Exercises file and archive storage, record loading, JSON, XML and time parsing, and the small
 * collection helpers. Tests that write files, ask the calendar or expect logged errors use the
 * TestWorld fixture, while the others are plain tests that need no world. Many checks are round
 * trips: a value is written, zipped, encoded or generated and then read back. Damaged input has
 * its own checks, because the helpers answer it differently: with false, an empty result, a
 * default or a particular exception.
 */
#include <nlohmann/json.hpp>

#include "core/collections/ByteExtensions.h"
#include "core/collections/EnumHelper.h"
#include "core/collections/LinkedHashMap.h"
#include "core/collections/ListExtensions.h"
#include "core/files/DataStore.h"
#include "core/files/JsonText.h"
#include "core/files/PathUtils.h"
#include "core/files/TryGetValue.h"
#include "core/files/VectorSerializeData.h"
#include "core/files/XMLParser.h"
#include "core/files/ZipUtility.h"
#include "core/quality/QualityConfig.h"
#include "platform/describe/Describe.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

using CoreFilesTest = TestWorld;

struct Recipe {
  int eggs = 2;
  static void Describe(ClassDescription& is) { is.Field("eggs", &Recipe::eggs); }
};

TEST_F(CoreFilesTest, SavesAndLoadsFilesArchivesAndRecords) {
  // A path without a folder part is expected to be refused, while a nested one is accepted.
  EXPECT_FALSE(IOUtils::WriteFile("bare.txt", "x"));
  EXPECT_TRUE(IOUtils::WriteFile("a/b/c.txt", "ñ"));
  // Entry names are relative to the zipped folder: a/b/c.txt is stored without its leading "a", so
  // unpacking into "out" gives out/b/c.txt.
  EXPECT_TRUE(ZipUtility::ZipFolder("packs/a.zip", "", "a"));
  EXPECT_TRUE(ZipUtility::ExtractZipFile("packs/a.zip", "", "out"));
  EXPECT_EQ(IOUtils::ReadFile("out/b/c.txt"), "ñ");
  EXPECT_EQ(IOUtils::ReadFile("missing.txt"), std::nullopt);

  EXPECT_TRUE(DataStore::Save(Recipe{5}, "data/recipe.json"));
  EXPECT_EQ(DataStore::Load<Recipe>("data/recipe.json")->eggs, 5);
  // A missing file yields an empty result, not a default Recipe with 2 eggs, so callers can tell
  // the two apart.
  EXPECT_FALSE(DataStore::Load<Recipe>("data/other.json"));

  // Files that ship with the game are only found below resourcesPath, and are read-only.
  const std::string builtIn = std::string(DataStore::resourcesPath) + "/Priority.txt";
  EXPECT_TRUE(DataStore::Load<Recipe>(builtIn));
  EXPECT_FALSE(DataStore::Load<Recipe>("data/Priority.json"));
  EXPECT_FALSE(DataStore::Save(Recipe{}, builtIn));

  IOUtils::WriteFile("data/point.json", R"({"x": 1, "y": 2, "z": 3})");
  // One file serves both types: the two-dimensional one ignores the surplus "z" and returns 0
  // there instead of failing.
  EXPECT_EQ(DataStore::Load<Vector2SerializeData>("data/point.json")->ToVector2(), vec3(1, 2, 0));
  EXPECT_EQ(DataStore::Load<Vector3SerializeData>("data/point.json")->ToVector3(), vec3(1, 2, 3));
}

TEST(PathUtilsTest, SplitsUrlsAndEncodesBase64) {
  EXPECT_EQ(PathUtils::AddProtocolPrefix(ProtocolType::HTTPS, "a/b"), "https://a/b");
  // A protocol number that has no prefix leaves the address unchanged.
  EXPECT_EQ(PathUtils::AddProtocolPrefix(static_cast<ProtocolType>(9), "a/b"), "a/b");
  EXPECT_EQ(PathUtils::GetUrlPath("a/b/c.zip"), "a/b");
  EXPECT_EQ(PathUtils::GetFileName("a/b/c.zip"), "c.zip");
  // An empty URL is accepted, but a non-empty one without a slash throws, as the next line shows.
  EXPECT_EQ(PathUtils::GetUrlPath(""), "");
  EXPECT_THROW(PathUtils::GetUrlPath("c.zip"), std::invalid_argument);
  // In UTF-8 "ñ" is the two bytes C3 B1, so the last group of the encoded text is padded with one
  // "=".
  EXPECT_EQ(EncodeHelper::Base64Encode("ñ"), "w7E=");
  EXPECT_EQ(EncodeHelper::Base64Decode("w7E="), "ñ");
  EXPECT_THROW(EncodeHelper::Base64Decode("?"), std::invalid_argument);
}

TEST_F(CoreFilesTest, ReadsValuesOrDefaults) {
  Json data = {{"whole", 3}, {"text", "2.5"}, {"on", true}, {"when", "2024-03-01T12:00:00Z"}};
  EXPECT_EQ(TryGetValue(data, "whole", 7), 3);
  EXPECT_EQ(TryGetValue(data, "missing", 7), 7);
  // Text is converted when the default asks for a number: "2.5" becomes 2.5f.
  EXPECT_EQ(TryGetValue(data, "text", 1.0f), 2.5f);
  EXPECT_EQ(TryGetValue(data, "when", UtcTime()), world.Get<Calendar>().Now());
  // A missing key returns the default silently, but a value of the wrong type, here a bool where
  // an int is wanted, also logs an error. The expectation is set up before the call that logs.
  ExpectError("Error Loading on from Levels, returning default value: 7");
  EXPECT_EQ(TryGetValue(data, "on", 7), 7);
}

TEST(JsonTextTest, WritesOneLineAndParsesFirstValue) {
  Json value = {{"a", 1}, {"b", {1, "x/\"", nullptr}}};
  std::string text = JsonGenerator::Generate(value);
  EXPECT_EQ(text, R"({"a":1, "b":[1, "x\/\"", null]})");
  // Parsing stops after the first complete value, so trailing text is no error.
  EXPECT_EQ(JsonParser::Parse(text + " and more"), value);
  EXPECT_EQ(JsonParser::Parse("42"), 42);
  EXPECT_TRUE(JsonParser::Parse("").is_null());
  // Reading starts at index 4, just behind "junk". The parser is lenient: "+2" is 2, the doubled
  // comma and missing commas are skipped, "trux" counts as true and "nope" as null, and the
  // unknown escape \q vanishes. 2147483648 is one above the largest 32-bit int and must not wrap.
  EXPECT_EQ(JsonParser::Parse(R"(junk [1 +2,,1e3 trux nope {"a":"\u0041\q\ud83d\ude00" "b":2147483648}])", 4),
            Json::parse(R"([1, 2, 1000.0, true, null, {"a": "A\ud83d\ude00", "b": 2147483648}])"));
  // Each damaged text is paired with a part of its message. A reported index points just past the
  // offending character: in {"a" 1} the 1 stands at index 5 and the message says 6. The 100000
  // brackets must meet a nesting limit instead of exhausting the stack.
  for (const auto& [damaged, why] : {std::pair<std::string, std::string>{R"({"a":)", "Reached end"},
                                     {R"({"a":1,"a":2})", "already exists"},
                                     {R"({"a" 1})", "Expected colon at index: 6"},
                                     {R"(["a)", "Expected quote"},
                                     {"[1-2]", "value '1-2' is not a number."},
                                     {"[x]", "Unrecognized token at index: 2"},
                                     {std::string(100000, '['), "too deeply"}})
    EXPECT_THAT([&] { JsonParser::Parse(damaged); },
                testing::ThrowsMessage<JsonDeserializationException>(testing::HasSubstr(why)));

  text = "{";
  // With true as last argument the comma goes in front even directly after the brace. 1900 ms is
  // written as 1, so the fraction is cut off, not rounded.
  JsonGeneratorHelper::AddDateTimeField("at", UtcTime(std::chrono::milliseconds(1900)), text, true);
  EXPECT_EQ(text, R"({, "at":1)");
}

TEST(MomentsTest, ParsesTimeZones) {
  const UtcTime noon(std::chrono::seconds(1709294400));
  // All three texts name the same instant: 14:00 minus 2 h, and 08:30 plus 3 h 30, are both 12:00
  // UTC. The 250 ms of the last one are dropped.
  for (const char* text :
       {"2024-03-01T12:00:00Z", "2024-03-01T14:00:00+02:00", "2024-03-01 08:30:00.250-0330"})
    EXPECT_EQ(ParseTime(text), noon) << text;
  // Without this check two failed parses would compare equal in the next line. That line also
  // fixes the order of the slashed form as month, day, year.
  ASSERT_TRUE(ParseTime("2024-03-01"));
  EXPECT_EQ(ParseTime("2024-03-01"), ParseTime("03/01/2024 00:00:00"));
  for (const char* text : {"", "soon", "2024-03-01T12:00:00+2", "2024-03-01T"})
    EXPECT_FALSE(ParseTime(text)) << text;
  // A key that is present but null gives an empty string, not the default.
  EXPECT_EQ(TryGetValue<std::string>(Json{{"name", nullptr}}, "name", "usual"), "");
}

TEST(XMLParserTest, ParsesElementsAttributesAndText) {
  XMLNode root = XMLParser::Parse(
      "<?xml version=\"1.0\"?><!-- <no> --><a x=\"1\" y='2 3'>t<b/><b n=\"7\"><![CDATA[<i>]]></b>u</a>");
  // A path alternates element names with an index among siblings of that name, and ends in
  // @attribute or _text. Text on both sides of child elements is joined, hence "tu", and CDATA
  // content is kept literally.
  EXPECT_EQ(root.GetValue("a>0>@y"), "2 3");
  EXPECT_EQ(root.GetValue("a>0>_text"), "tu");
  EXPECT_EQ(root.GetNodeList("a>0>b")->size(), 2u);
  EXPECT_EQ(root.GetValue("a>0>b>1>@n") + root.GetValue("a>0>b>1>_text"), "7<i>");
  EXPECT_EQ(root.GetNode("a>0>b>2"), nullptr);
  // An index that is not a number finds nothing and gives an empty string.
  EXPECT_EQ(root.GetValue("a>x>@y"), "");
  // Nothing is compared here: these calls only have to return without throwing or hanging.
  for (const char* damaged : {"<a", "<a b=", "</a>", "<a =\"\">", "<a><", "<!", "<a /"})
    XMLParser::Parse(damaged);
  // Both parsing and destroying so deep an input must get by without overflowing the stack.
  std::string deep;
  for (int i = 0; i < 100000; ++i) deep += "<a>";
  XMLParser::Parse(deep);
}

TEST(CollectionsTest, MapKeepsOrderAndShuffleMovesEveryElement) {
  LinkedHashMap<std::string, int> map;
  map.Add("c", 1), map.Add("a", 2), map.Add("b", 3);
  // Setting an existing key keeps its position, whereas removing and setting it again moves it to
  // the end.
  map.Set("a", 4);
  EXPECT_EQ(map.ToString(), "[c=1,a=4,b=3]");
  map.Remove("a");
  map.Set("a", 5);
  EXPECT_EQ(LinkedHashMap(map).ToString(), "[c=1,b=3,a=5]");
  EXPECT_THROW(map.Add("a", 6), std::invalid_argument);
  // Keys() follows later changes of the map. A failed Remove leaves iterators usable, but a
  // successful one makes the next step of an old iterator throw.
  auto keys = map.Keys();
  auto walk = map.Values().begin();
  EXPECT_FALSE(map.Remove("z"));
  EXPECT_EQ(*++walk, 3);
  map.Remove("c");
  EXPECT_THROW(++walk, std::logic_error);
  EXPECT_EQ(keys.front(), "b");
  std::vector<std::pair<std::string, int>> entries(3);
  // Two entries are left, so they fit into slots 1 and 2 of three; starting at 2 would need a
  // fourth slot.
  map.CopyTo(entries, 1);
  EXPECT_EQ(entries.back().second, 5);
  EXPECT_THROW(map.CopyTo(entries, 2), std::out_of_range);

  Random random;
  for (int i = 0; i < 20; ++i) {
    std::vector<int> list{0, 1, 2, 3, 4};
    Shuffle(list, random);
    // Shuffle must move every element. A uniform shuffle of five would leave at least one in place
    // about 63% of the time, so 20 rounds would expose it.
    for (int j = 0; j < 5; ++j) EXPECT_NE(list[static_cast<std::size_t>(j)], j);
    std::vector<int> mixed = ShuffleList(list, random);
    // ShuffleList takes the elements out of its source instead of copying them.
    EXPECT_TRUE(list.empty());
    EXPECT_THAT(mixed, testing::UnorderedElementsAre(0, 1, 2, 3, 4));
  }
}

TEST(CollectionsTest, ChecksBoundsOfBitsRangesAndEnumNames) {
  // Step by step: 3 with bit 7 set is 10000011, clearing bit 0 gives 10000010, and toggling bit 2
  // gives 10000110. Valid positions are 0 to 7.
  EXPECT_EQ(ToBinaryString(ToggleBit(UnsetBit(SetBit(3, 7), 0), 2)), "10000110");
  EXPECT_THROW(IsBitSet(0, 8), std::out_of_range);
  const std::vector<int> list{1, 2, 3};
  // The arguments are start and length, so (2, 2) would need index 3 of a list that ends at 2.
  EXPECT_EQ(SubArray(list, 1, 2), (std::vector{2, 3}));
  EXPECT_THROW(SubArray(list, 2, 2), std::out_of_range);

  using Levels = EnumHelper<QualityConfig::DeviceLevel>;
  EXPECT_THAT(Levels::GetEnumAsStringArray(),
              testing::ElementsAre("NotSet", "VeryLow", "Low", "Medium", "High", "VeryHigh"));
  EXPECT_EQ(Levels::GetEnumValFromString("High", QualityConfig::Low), QualityConfig::High);
  // Names are case-sensitive and digits are not accepted as a name; both fall back to the default.
  for (const char* wrong : {"high", "40"})
    EXPECT_EQ(Levels::GetEnumValFromString(wrong, QualityConfig::Low), QualityConfig::Low) << wrong;
}

}  // namespace
}  // namespace qv
