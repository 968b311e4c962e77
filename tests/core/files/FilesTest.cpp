#include <nlohmann/json.hpp>

#include "core/collections/LinkedHashMap.h"
#include "core/collections/ListExtensions.h"
#include "core/files/DataStore.h"
#include "core/files/JsonText.h"
#include "core/files/TryGetValue.h"
#include "core/files/XMLParser.h"
#include "core/files/ZipUtility.h"
#include "platform/describe/Describe.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

using CoreFilesTest = TestWorld;

struct Recipe {
  int eggs = 2;
  static void Describe(ClassDescription& is) { is.Field("eggs", &Recipe::eggs); }
};

TEST_F(CoreFilesTest, KeepsFilesArchivesAndRecords) {
  EXPECT_FALSE(IOUtils::WriteFile("bare.txt", "x"));
  EXPECT_TRUE(IOUtils::WriteFile("a/b/c.txt", "ñ"));
  EXPECT_TRUE(ZipUtility::ZipFolder("packs/a.zip", "", "a"));
  EXPECT_TRUE(ZipUtility::ExtractZipFile("packs/a.zip", "", "out"));
  EXPECT_EQ(IOUtils::ReadFile("out/b/c.txt"), "ñ");
  EXPECT_EQ(IOUtils::ReadFile("missing.txt"), std::nullopt);

  EXPECT_TRUE(DataStore::Save(Recipe{5}, "data/recipe.json"));
  EXPECT_EQ(DataStore::Load<Recipe>("data/recipe.json")->eggs, 5);
  EXPECT_FALSE(DataStore::Load<Recipe>("data/other.json"));
}

TEST_F(CoreFilesTest, ReadsSingleValuesOrTheirDefaults) {
  Json data = {{"whole", 3}, {"text", "2.5"}, {"on", true}, {"when", "2024-03-01T12:00:00Z"}};
  EXPECT_EQ(TryGetValue(data, "whole", 7), 3);
  EXPECT_EQ(TryGetValue(data, "missing", 7), 7);
  EXPECT_EQ(TryGetValue(data, "text", 1.0f), 2.5f);
  EXPECT_EQ(TryGetValue(data, "when", UtcTime()), world.Get<Calendar>().Now());
  ExpectError("Error Loading on from Levels, returning default value: 7");
  EXPECT_EQ(TryGetValue(data, "on", 7), 7);
}

TEST(JsonTextTest, WritesOnOneLineAndReadsTheFirstValue) {
  Json value = {{"a", 1}, {"b", {1, "x/\"", nullptr}}};
  std::string text = JsonGenerator::Generate(value);
  EXPECT_EQ(text, R"({"a":1, "b":[1, "x\/\"", null]})");
  EXPECT_EQ(JsonParser::Parse(text + " and more"), value);
  EXPECT_EQ(JsonParser::Parse("42"), 42);
  EXPECT_TRUE(JsonParser::Parse("").is_null());
  EXPECT_THROW(JsonParser::Parse("{\"a\":"), JsonDeserializationException);
}

TEST(XMLParserTest, FindsElementsAttributesAndTexts) {
  XMLNode root = XMLParser::Parse(
      "<?xml version=\"1.0\"?><!-- <no> --><a x=\"1\" y='2 3'>t<b/><b n=\"7\"><![CDATA[<i>]]></b>u</a>");
  EXPECT_EQ(root.GetValue("a>0>@y"), "2 3");
  EXPECT_EQ(root.GetValue("a>0>_text"), "tu");
  EXPECT_EQ(root.GetNodeList("a>0>b")->size(), 2u);
  EXPECT_EQ(root.GetValue("a>0>b>1>@n") + root.GetValue("a>0>b>1>_text"), "7<i>");
  EXPECT_EQ(root.GetNode("a>0>b>2"), nullptr);
  EXPECT_EQ(root.GetValue("a>x>@y"), "");
  for (const char* damaged : {"<a", "<a b=", "</a>", "<a =\"\">", "<a><", "<!", "<a /"})
    XMLParser::Parse(damaged);
  std::string deep;
  for (int i = 0; i < 100000; ++i) deep += "<a>";
  XMLParser::Parse(deep);
}

TEST(CollectionsTest, KeepTheirPromises) {
  LinkedHashMap<std::string, int> map;
  map.Add("c", 1), map.Add("a", 2), map.Add("b", 3);
  map.Set("a", 4);
  EXPECT_EQ(map.ToString(), "[c=1,a=4,b=3]");
  map.Remove("a");
  map.Set("a", 5);
  EXPECT_EQ(LinkedHashMap(map).ToString(), "[c=1,b=3,a=5]");
  EXPECT_THROW(map.Add("a", 6), std::invalid_argument);

  Random random;
  for (int i = 0; i < 20; ++i) {
    std::vector<int> list{0, 1, 2, 3, 4};
    Shuffle(list, random);
    for (int j = 0; j < 5; ++j) EXPECT_NE(list[static_cast<std::size_t>(j)], j);
    std::vector<int> mixed = ShuffleList(list, random);
    EXPECT_TRUE(list.empty());
    EXPECT_THAT(mixed, testing::UnorderedElementsAre(0, 1, 2, 3, 4));
  }
}

}  // namespace
}  // namespace qv
