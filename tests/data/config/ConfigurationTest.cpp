/*
 * Checks the built-in configuration against the images, texts and levels it refers to, and then
 * the code that reads, updates and queries it. Reading is tolerant: a damaged value gives way to a
 * default and an unusable product is dropped, whereas a remote update is refused as a whole if one
 * of its values is wrong. The later tests build small settings, stores, chapters and missions by
 * hand, so that the expected numbers can be worked out from the lines above them. Changes reach
 * the shared DataConf::active through UpdateConfiguration, and the fixture resets it after each
 * test.
 */
#include <nlohmann/json.hpp>

#include "core/texts/Localization.h"
#include "data/config/DataConf.h"
#include "data/config/TweaksSystem.h"
#include "data/levels/LevelDataController.h"
#include "platform/content/ContentFolder.h"
#include "platform/describe/ParseJson.h"
#include "platform/draw/Sprite.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

class ConfigurationTest : public TestWorld {
 protected:
  // Each test gets a new copy and may change or damage it freely.
  DataConf conf = *DataConf::LoadBuiltIn();

  ~ConfigurationTest() override { DataConf::active = {}; }
};

TEST_F(ConfigurationTest, ShippedFileIsFullyValid) {
  // Strict reading makes mistakes in the shipped file fail here, where tolerant reading would hide
  // them behind defaults.
  Reading reading("Json/Configuration.json", Strictness::STRICT);
  Json json;
  ASSERT_TRUE(ParseJson(*ReadContent("Json/Configuration.json"), json, reading));
  EXPECT_TRUE(ReadRecord(json, conf, reading));

  for (const auto& image : conf.settings.atlasImageSettings)
    EXPECT_TRUE(Resources::All().Find<Sprite>(image.spriteName)) << image.spriteName;
  for (const auto& tile : conf.settings.atlasTileSettings)
    EXPECT_TRUE(Resources::All().Find<Sprite>(tile.spriteName)) << tile.spriteName;

  const Json levels = LevelDataController::GetChaptersObject();
  for (const ChapterSettings& chapter : conf.progression.chapterSettings) {
    // The map needs exactly one node for each level of a chapter, and none while the chapter is
    // still announced as coming soon. Adding levels without nodes, or the reverse, fails here.
    const int count =
        chapter.isComingSoon ? 0 : LevelDataController::GetCoreLevelsCount(levels, chapter.name);
    EXPECT_EQ(conf.progression.GetNodeCount(chapter.name), count) << chapter.name;
  }

  // A missing text comes back as its own key, so a result equal to the key means that the text
  // does not exist.
  auto expectText = [](const std::string& key) { EXPECT_NE(Localization::Get(key), key); };
  for (const auto& payment : conf.store.DeviceConfig().appStorePaymentsConfig)
    expectText(payment.description);
  for (const auto& payment : conf.store.DeviceConfig().virtualPaymentsConfig) expectText(payment.description);
  for (const auto& popup : conf.store.DeviceConfig().virtualPopUpsConfig) expectText(popup.title);
  for (const Mission* mission : conf.missionConf.GetAllCharacterMissions("Ysmerai", "Drennos"))
    expectText(mission->description);
}

TEST_F(ConfigurationTest, SurvivesRoundTrip) {
  std::string text = conf.Write();
  EXPECT_EQ(DataConf::Read(text, "a copy")->Write(), text);
}

TEST_F(ConfigurationTest, UpdatesValuesByPath) {
  conf.UpdateConfiguration();
  DataConf& active = DataConf::active;
  // Paths use the names of the written file, which can differ from those of the members:
  // "storeData" leads to store and "MaxLives" to maxLives. Values arrive as text and are converted
  // to the type of the field.
  EXPECT_TRUE(active.UpdateValues({{"settings.MaxLives", "7"},
                                   {"version", "12"},
                                   {"progression.normalMovesOffset", "2"},
                                   {"storeData.commonConfig.softToHardCurrencyConversionFactor", "0.5"}}));
  EXPECT_EQ(active.settings.maxLives, 7);
  EXPECT_EQ(active.version, 12);
  EXPECT_EQ(active.progression.normalMovesOffset, 2);
  EXPECT_EQ(active.store.DeviceConfig().softToHardCurrencyConversionFactor, 0.5f);

  // Unknown names in the middle of a path are skipped.
  EXPECT_TRUE(active.UpdateValues({{"settings.missing.MaxLives", "8"}}));
  EXPECT_EQ(active.settings.maxLives, 8);

  std::string before = active.Write();
  // The last name in a path must be a known single value. These paths end in an unknown name, go
  // on below a plain number, point into a list or are empty.
  for (const char* wrong : {"settings.Lives", "version.x", "settings.atlasTileSettings.0", ""}) {
    EXPECT_FALSE(active.UpdateValues({{wrong, "3"}})) << wrong;
    EXPECT_THAT(log.back(), testing::HasSubstr("a remote value"));
  }
  // Updates apply completely or not at all: version 13 is valid but must not remain after "many"
  // fails. The comparison with the earlier text at the end proves it.
  EXPECT_FALSE(active.UpdateValues({{"version", "13"}, {"settings.MaxLives", "many"}}));
  EXPECT_FALSE(active.UpdateValues({{"version", "2147483647"}}))
      << "the highest possible version would block all later updates";
  EXPECT_EQ(active.Write(), before);
}

TEST_F(ConfigurationTest, ReplacesInvalidValuesWithDefaults) {
  const Json right = Json::parse(conf.Write());
  // Flattening gives one entry for each single value, with its full path as the key, so a random
  // entry can be any value in the file.
  const Json places = right.flatten();
  const Json wrongs[]{
      -1e99, 2147483648, "?", nullptr, true, Json::array({Json::array()}), Json::object({{"x", 1}})};
  // The fixed seed produces the same damage in every run, which makes a failure repeatable.
  Random random(7);
  for (int i = 0; i < 500; ++i) {
    Json damaged = right;
    auto place = std::next(places.begin(), random.Range(0, static_cast<int>(places.size())));
    // Sometimes replace an enclosing object or array instead.
    Json::json_pointer pointer(place.key());
    // Goes up by 0, 1 or 2 levels, since the upper bound is excluded. The check for an empty path
    // is needed because the root has no parent and pop_back would throw.
    for (int up = random.Range(0, 3); up > 0 && !pointer.empty(); --up) pointer.pop_back();
    damaged[pointer] = wrongs[random.Range(0, static_cast<int>(std::size(wrongs)))];
    std::optional<DataConf> read = DataConf::Read(damaged.dump(), "a damaged text");
    // The damaged text is still correct JSON, so the reading has to succeed. The calls that follow
    // only need to survive whatever values are left.
    ASSERT_TRUE(read);
    read->UpdateConfiguration();
    read->settings.GetCostPerMinute(100000);
    read->progression.GetNodeNumberToStart("Vellumor");
    read->missionConf.GetMissionOrderId("ysmerai_3");
  }
}

TEST_F(ConfigurationTest, RejectsProductsThatGrantNothing) {
  StoreDeviceConfig& sold = conf.store.commonConfig.value();
  // A negative amount and an amount of 0 must both remove the product, one sold for real money and
  // one sold for virtual items.
  sold.appStorePaymentsConfig.at(1).virtualPayments.at(0).amount = -5;
  sold.virtualPaymentsConfig.at(2).virtualPayments.at(0).amount = 0;
  const std::optional<DataConf> read = DataConf::Read(conf.Write(), "a published text");
  const StoreDeviceConfig& left = read->store.DeviceConfig();
  const std::string money = sold.appStorePaymentsConfig[1].appStorePaymentId;
  const std::string gems = sold.virtualPaymentsConfig[2].virtualPaymentId;
  EXPECT_FALSE(left.GetPaymentConfig(money) || left.GetVirtualPaymentConfig(gems));
  // Only the damaged product disappears, and the rest of the list stays.
  EXPECT_EQ(left.appStorePaymentsConfig.size(), sold.appStorePaymentsConfig.size() - 1);
  for (const std::string& name : {money, gems})
    EXPECT_THAT(log, testing::Contains(testing::HasSubstr("\"" + name + "\"")));
}

TEST_F(ConfigurationTest, PrefixesProductIdsForSandbox) {
  const StoreDeviceConfig& sold = conf.store.DeviceConfig();
  // Both ids are copied, because the next step changes the configuration that they come from.
  const std::string popup = sold.appStorePopUpsConfig.at(0).popUpId;
  const std::string product = sold.GetAppPaymentsConfigFromPopUp(popup).at(0)->appStorePaymentId;
  conf.store.GenerateSandboxPaymentsConfig();
  // The pop-up finds its products by id, so the prefix has to be added in both places. If it were
  // added only to the product, the pop-up would find nothing.
  EXPECT_EQ(sold.GetAppPaymentsConfigFromPopUp(popup).at(0)->appStorePaymentId, "test." + product);
}

TEST_F(ConfigurationTest, LoadsOldTweaksTable) {
  const TweaksSystem& tweaks = TweaksSystem::Instance();
  EXPECT_EQ(tweaks.IntValue("Level10Moves", 3), 20);
  // A name that is not in the table gives the fallback passed by the caller.
  EXPECT_EQ(tweaks.IntValue("Level0Moves", 3), 3);

  // The table must stay complete, although most of it is never looked up.
  EXPECT_EQ(tweaks.intValues.size(), 291u);
  EXPECT_EQ(tweaks.floatValues.size(), 191u);
  EXPECT_EQ(tweaks.stringValues.size(), 20u);
}

TEST(SettingsTest, CalculatesWaitingCostsAndChoosesIcons) {
  Settings settings;
  // Waiting up to 60 minutes costs 40, and up to 180 minutes costs 90.
  settings.costHardCoinsPerTime = {{60, 40}, {180, 90}};
  settings.costPerBlock = 30;
  // A block length of 0 must not lead to a division by zero. The highest tier then applies to
  // longer times without any addition.
  EXPECT_EQ(settings.GetCostPerMinute(1000), 90);  // blockOfMinutesAfterLimit is still 0
  settings.blockOfMinutesAfterLimit = 60;
  // Past 180 minutes, each full block of 60 adds 30: 200 minutes stay at 90 because the block is
  // incomplete, while 240 give 90 + 30 = 120.
  for (auto [minutes, cost] : {std::pair{0, 40}, {30, 40}, {120, 90}, {200, 90}, {240, 120}})
    EXPECT_EQ(settings.GetCostPerMinute(minutes), cost) << minutes;

  // The limits are out of order on purpose. The smallest limit that covers the quantity wins, so 5
  // gives "Some", and 250 exceeds them all and gives the key itself.
  settings.itemsQuantityToImageSettings = {{"Gems", 50, "Bag"}, {"Gems", 10, "Some"}, {"Gems", 200, "Chest"}};
  EXPECT_EQ(settings.GetIconFromKeyAndQuantity("Gems", 5), "Some");
  EXPECT_EQ(settings.GetIconFromKeyAndQuantity("Gems", 250), "Gems");

  auto tiers = Settings::DeserializeCostHardCoinsPerTime(R"({"costHardCoinsPerTime": [{"time": 5}]})");
  ASSERT_EQ(tiers.size(), 1u);
  // Checks both fields at once: the time of 5 that was read and the default cost of 40 give 5 *
  // 100 + 40 = 540.
  EXPECT_EQ(tiers[0].time * 100 + tiers[0].cost, 540);
  EXPECT_TRUE(Settings::DeserializeCostHardCoinsPerTime(R"({"costHardCoinsPerTime": [5]})").empty());
}

TEST(StoreTest, MissingDeviceSettingsComeFromCommonOnes) {
  Store store;
  store.commonConfig.emplace();
  store.commonConfig->appStorePaymentsConfig.resize(2);
  store.commonConfig->appStorePaymentsConfig[0].appStorePaymentId = "gems";
  store.commonConfig->softToHardCurrencyConversionFactor = 2;
  store.devicesConfig.resize(1);
  store.devicesConfig[0].deviceId = "ANDROID";
  // A 0 written for the device counts as a setting of its own and must not be replaced by the
  // common 2.
  store.devicesConfig[0].softToHardCurrencyConversionFactor = 0;
  store.devicesConfig[0].appStorePopUpsConfig = {{"Shop", {"gone", "gems"}}};

  // The device is found although its id is written in capitals. Its pop-up lists "gone", which no
  // product has, so only the product taken from the common settings is left.
  StoreDeviceConfig android = store.GenerateDeviceConfig("Android");
  EXPECT_EQ(android.softToHardCurrencyConversionFactor, 0);
  EXPECT_EQ(android.GetAppPaymentsConfigFromPopUp("Shop").size(), 1u);
  // No entry exists for this device, so all its values are the common ones.
  StoreDeviceConfig amazon = store.GenerateDeviceConfig("Amazon");
  EXPECT_EQ(amazon.softToHardCurrencyConversionFactor, 2);
  EXPECT_EQ(amazon.GetUnitaryCost(VirtualItemIds::KEYS), -1);
}

TEST(ProgressionTest, CountsLevelsOfPreviousChapters) {
  Progression progression;
  progression.chapterSettings = {
      {"A", BrivoEnum::KR6, ""}, {"B", BrivoEnum::KR6, "A"}, {"C", BrivoEnum::KR6, "B"}};
  for (auto [name, count] : {std::pair{"A", 20u}, {"B", 15u}, {"C", 10u}}) {
    progression.mapNodesSettings.push_back({name});
    progression.mapNodesSettings.back().nodesPosition.resize(count);
    // Marks the last node, so that the test can recognize it when an index past the end is limited
    // to it.
    progression.mapNodesSettings.back().nodesPosition.back().distance = 5;
  }
  // C comes after A and B, which have 20 + 15 levels.
  EXPECT_EQ(progression.GetNodeNumberToStart("C"), 35);
  EXPECT_EQ(progression.GetFirstChapter(), std::vector<std::string>{"A"});
  EXPECT_EQ(progression.GetNodePosition("A", 999).distance, 5);
  progression.chapterSettings[0].previousChapterCompleted = "C";
  // The chapters now form a loop, and the walk back must still end. It stops after 50 chapters: 16
  // rounds of 10 + 15 + 20 = 45, then C and B once more with 25.
  EXPECT_EQ(progression.GetNodeNumberToStart("A"), 16 * 45 + 25);
  const std::string map =
      R"([{"name": "A", "baseDistance": 0, "cameraStart": 0, "cameraEnd": "9", "nodesPosition": )";
  EXPECT_EQ(Progression::DeserializeNodesFromJson(map + "[]}]").at(0).cameraEnd, 9);
  // Unlike the tolerant reading of the configuration, this one throws if a node or a chapter lacks
  // fields or the outermost value is not a list.
  for (const std::string& partial :
       {map + R"([{"xPos": 1}]}])", std::string(R"([{"name": "A"}])"), std::string("{}")})
    EXPECT_THROW(Progression::DeserializeNodesFromJson(partial), std::invalid_argument) << partial;
}

TEST(MissionsTest, NumbersMissionsWithinChapter) {
  Missions missions;
  missions.poolCharacterMission.resize(1);
  missions.poolCharacterMission[0].characterName = "Ysmerai";
  missions.poolCharacterMission[0].chapters.resize(1);
  ChapterMissions& chapter = missions.poolCharacterMission[0].chapters[0];
  chapter.chapterName = "Drennos";
  chapter.levelMissions.resize(1);
  LevelMissions& level = chapter.levelMissions[0];
  level.progressMissions.resize(2);
  level.expertMissions.resize(1);
  level.collectTileMissions.resize(3);
  level.progressMissions[0].id = "p1", level.progressMissions[1].id = "p2";
  level.expertMissions[0].id = "e1";
  level.collectTileMissions[0].id = "c1", level.collectTileMissions[2].id = "c3";
  // The number is the total of 6, less the size of the mission's own list, plus its position in
  // that list: p1 gives 6 - 2 + 1 = 5 and c1 gives 6 - 3 + 1 = 4. Different missions can therefore
  // share a number. Ids are case-sensitive, so "P1" is not found.
  for (auto [id, number] : {std::pair{"p1", 5}, {"p2", 6}, {"e1", 6}, {"c1", 4}, {"c3", 6}, {"P1", -1}})
    EXPECT_EQ(missions.GetMissionOrderId(id), number) << id;
  // Names of characters and chapters, unlike mission ids, match regardless of case.
  EXPECT_EQ(missions.GetCharacterMissionsForLevel("ysmerai", "DRENNOS", 0).size(), 6u);
  EXPECT_EQ(missions.GetCharacterLevelMissions("Ysmerai", "Drennos", 1), nullptr);
  EXPECT_TRUE(missions.IsForceUnknown("Nobody"));
}

TEST_F(ConfigurationTest, RequestsReachablePlanetsAndCurrentOneLast) {
  AssetsBundles bundles;
  bundles.layoutsExcludedFromBundles = {"dunes"};
  EXPECT_TRUE(bundles.IsLayoutExcluded("Dunes"));
  bundles.bundlesPerPlanets = {{"A", "", 0, {"a"}}, {"B", "A", 3, {"b"}}, {"C", "B", 1, {"c"}}};
  Owner downloader;
  std::string wanted, missing;
  AssetsBundles::OnBundlesWanted.Subscribe(&downloader, [&](auto& names) { wanted += names[0]; });
  AssetsBundles::OnBundleMissing.Subscribe(&downloader, [&](auto& name) { missing += name; });
  // The player has reached 2 in A and nothing elsewhere. B follows A and is requested, C follows
  // the unreached B and is not, and the current planet A comes last.
  bundles.AutoLoadBundles("A", [](auto& chapter) { return chapter == "A" ? 2 : -1; });
  EXPECT_EQ(wanted, "ba");

  // A preference set to 1 under a bundle's name marks it as downloaded, so of b and c only c is
  // reported as missing.
  Preferences::All().SetInt("b", 1);
  EXPECT_TRUE(bundles.NeedDownloadPlanetAssets("C", {"b", "c"}));
  EXPECT_EQ(missing, "c");
  EXPECT_FALSE(bundles.NeedDownloadPlanetAssets("B", {"b"}));
  EXPECT_TRUE(bundles.IsChapterLoaded("B") && !bundles.IsChapterLoaded("C"));
}

}  // namespace
}  // namespace qv
