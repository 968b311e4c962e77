/*
 * Loads the game's content and checks that the names in it lead to something that exists, then
 * proves that the checker notices mistakes. ExpectProblems first requires that a correct record
 * yields no problem, then changes one place at a time in a copy and expects exactly one matching
 * message. Configuration, levels and sales go through this same path, the latter two checked
 * against the built-in configuration. The tests use the real content as their correct record, so
 * changing that content can require changes to the paths and numbers here. A last test limits how
 * slowly tiles may appear.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/levels/Level.h"
#include "data/levels/LevelDataController.h"
#include "debug/content/ContentCheck.h"
#include "platform/content/ContentFolder.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/describe/ParseJson.h"
#include "rendering/tiles/TileSpriteRenderer.h"
#include "startup/RegisterGame.h"
#include "support/TestWorld.h"

namespace qv {

// Checks that the files in content/ only name classes, fields, methods, pictures and sounds that exist. Each
// mistake is logged as an error with its file and position, which fails the test.
TEST_F(TestWorld, AllContentIsValid) {
  RegisterGame();
  // Requires a positive count, because a check that found no files at all would also log no
  // errors.
  EXPECT_GT(ContentCheck().LoadEverything(), 0);
}

namespace {

class ContentCheckTest : public TestWorld {
 protected:
  // `place` is a JSON pointer into the record, `wrong` replaces the value there, and `problem` is
  // a part of the expected message. A short part is enough where the start of the message depends
  // on an index.
  struct Mistake {
    std::string place;
    Json wrong;
    std::string problem;
  };

  // The classes must be registered before a ContentCheck looks up names.
  ContentCheckTest() { RegisterGame(); }

  // Checks that the record `right` has no problems, and that each of these mistakes causes exactly one.
  template <class Record, class... Configuration>
  void ExpectProblems(const Json& right, const std::vector<Mistake>& mistakes,
                      const Configuration&... configuration) {
    const ContentCheck content;
    // Uses a new Reading and a new Record for each call, so that problems of one mistake cannot be
    // counted for the next.
    const auto problemsOf = [&](const Json& json) {
      Reading reading("it");
      // Logged errors fail the test, but here the problems are expected. They are collected
      // without being logged.
      reading.isSilent = true;
      Record record;
      // The changed record must still be readable: the mistakes are well-formed values that mean
      // something wrong, so the reference check has to find them and not the reader.
      EXPECT_TRUE(ReadRecord(json, record, reading));
      content.CheckReferences(record, configuration..., reading);
      return reading.Problems();
    };
    EXPECT_THAT(problemsOf(right), testing::IsEmpty());
    for (const auto& [place, wrong, problem] : mistakes) {
      // Starts from the correct record each time, since mistakes that added up would produce more
      // than one problem.
      Json changed = right;
      // A missing last key would be created here instead of being refused, so a misspelled place
      // adds a field and leaves the intended one correct.
      changed[Json::json_pointer(place)] = wrong;
      EXPECT_THAT(problemsOf(changed), testing::ElementsAre(testing::HasSubstr(problem))) << place;
    }
  }

  // Members are initialised before the body of the constructor, so this is loaded before
  // RegisterGame() runs.
  const DataConf own = *DataConf::LoadBuiltIn();
};

TEST_F(ContentCheckTest, ReportsUnknownNamesInConfiguration) {
  const std::string shop = "/storeData/commonConfig/";
  const std::string search =
      "/missions/poolCharacterMission/0/chapters/0/levelMissions/1/collectTileMissions/0/tileTypesToCollect";
  // The first number that does not exist. It is computed so that the test still holds when levels
  // are added to the chapter.
  const int beyond = own.progression.GetNodeCount("Drennos") + 1;
  const Json all = WriteRecord(own);
  const Json& products = all.at("storeData").at("commonConfig").at("appStorePaymentsConfig");
  // More than two payments are needed because one of the mistakes below changes the payment with
  // index 2.
  const auto isBundle = [](const Json& product) { return product.at("virtualPayments").size() > 2; };
  const auto firstBundle = std::ranges::find_if(products, isBundle) - products.begin();
  const std::string bundle = Format("{}appStorePaymentsConfig/{}", shop, firstBundle);
  // Some mistakes are reported elsewhere than they are made. Renaming the first chapter is noticed
  // where the second names it as its predecessor, and lowering one "rewardXp" to 30 is noticed in
  // the sum, 730 against the required 750. In "gems_5O" the last character is the letter O.
  ExpectProblems<DataConf>(
      all,
      {{"/storeData/commonConfig/appStorePopUpsConfig/0/paymentIds/3", "gems_5O",
        "storeData.commonConfig.appStorePopUpsConfig[0].paymentIds[3]: unknown product \"gems_5O\""},
       {"/storeData/commonConfig/virtualPopUpsConfig/1/paymentIds/0", "extra_moves_6", "\"extra_moves_6\""},
       {"/storeData/commonConfig/virtualPaymentsConfig/0/packageCost", -12, "[0].packageCost: "},
       {"/storeData/commonConfig/virtualItemUnitaryCostConfig/1/unitaryCost", -7, "[1].unitaryCost: "},
       {shop + "appStorePaymentsConfig/1/imageAtlasKey", "gems_poch",
        "appStorePaymentsConfig[1].imageAtlasKey: picture \"gems_poch\" not found"},
       {shop + "appStorePaymentsConfig/1/description", "shop_gems_poch",
        "appStorePaymentsConfig[1].description: missing translation \"shop_gems_poch\""},
       {bundle + "/offerText", "shop_only_twice", "].offerText: "},
       {bundle + "/virtualPayments/2/imageAtlasKey", "heart_of_stone",
        "].virtualPayments[2].imageAtlasKey: "},
       {shop + "virtualPaymentsConfig/4/extraText/0", "store_blastr", "[4].extraText: "},
       {shop + "virtualPopUpsConfig/0/title", "store_more_lifes", "virtualPopUpsConfig[0].title: "},
       {shop + "virtualPopUpsConfig/0/imageAtlasName", "gems_pouch", "picture \"gems_pouch\" not found"},
       {"/settings/costHardCoinsPerTime/1/cost", -1, "costHardCoinsPerTime[1].cost: "},
       {"/itemsData/itemRewards/0/valueInHardCoins", -1, "itemRewards[0].valueInHardCoins: "},
       {"/itemsData/boxes/0/boxVariant/0/BoxPossibleRewards/1/itemRewards", "Gem", "\"Gem\""},
       {"/itemsData/boxes/0/boxVariant/1/BoxPossibleRewards/1/itemRewards", "Sword", "\"Sword\""},
       {"/missions/poolCharacterMission/0/chapters/0/levelMissions/0/rewards/0/name", "Chest", "\"Chest\""},
       {"/missions/poolCharacterMission/0/chapters/0/levelMissions/1/rewards/0/name", "Brozel", "\"Brozel\""},
       {"/missions/poolCharacterMission/0/chapters/0/levelMissions/1/rewards/0/name", "HennorakBastrel_Old",
        "missing translation \"rewardpopup_header_hennorakbastrel_old\""},
       {"/missions/poolCharacterMission/0/chapters/0/levelMissions/0/progressMissions/0/targetLevelNumber",
        beyond, Format("ysmerai_1: Drennos has no level {}", beyond)},
       {"/missions/poolCharacterMission/0/chapters/0/levelNumberToActivate", 80, "Drennos has no level 80"},
       {"/missions/poolCharacterMission/0/chapters/0/levelMissions/0/progressMissions/0/rewardXp", 30,
        "chapters[0]: the missions only earn 730 experience, but the last level requires 750"},
       {"/missions/poolCharacterMission/0/chapters/0/levelMissions/0/progressMissions/0/activationText",
        "level;mission_ysmerai_1_lin",
        "ysmerai_1.activationText: missing translation \"mission_ysmerai_1_lin\""},
       {"/missions/poolCharacterMission/0/characterPrefabBundleForDialogPopUp", "characters/drenos",
        "puppet \"Ysmerai-Guest\" not found in \"characters/drenos\""},
       {search + "/1", {{"tileType", 17}, {"count", 3}}, "ysmerai_2: expected exactly one type of tile"},
       {search + "/0/tileType", 1, "ysmerai_2: levels never drop tile 1 for missions"},
       {search + "/0/color", 2, "ysmerai_2: tiles of missions must have colour 0"},
       {search + "/0/count", 0, "ysmerai_2: the number of tiles must be at least 1"},
       {"/progression/chapterSettings/0/nextChapter", "Velumor",
        "progression.chapterSettings[0].nextChapter: unknown chapter \"Velumor\""},
       {"/progression/chapterSettings/0/name", "Drenos", "[1].previousChapterCompleted: "},
       {"/tutorialsData/scenesTutorials/0/tutorialItems/0", "Welcom",
        "tutorialsData.scenesTutorials[0].tutorialItems[0]: tutorial \"Welcom\" not found"},
       {"/tutorialsData/scenesTutorials/0/scene", "2_BrivoBay_FTU", "\"tutorials/2_brivobay_ftu\""},
       {"/assetBundles/bundlesPerPlanets/1/bundlesNeeded/2", "layouts/velumor",
        "assetBundles.bundlesPerPlanets[1].bundlesNeeded[2]: unknown bundle \"layouts/velumor\""}});
}

TEST_F(ContentCheckTest, ReportsUnknownNamesInLevels) {
  // The three wrong names for the same reward stop at different stages: "Sword" is unknown, "Gate"
  // is known but has no picture, and "Keys" gets as far as its missing template.
  ExpectProblems<LevelsJson>(
      LevelDataController::GetChaptersObject(),
      {{"/chapter/Drennos/coreMemories/11/quantityKey", -450,
        "chapter.Drennos.coreMemories[11].quantityKey: "},
       {"/chapter/Drennos/coreMemories/16/puzzle/0/objectives/QVFindSymbolsSerializer/spriteName",
        "board/kye", "puzzle[0].objectives.QVFindSymbolsSerializer: picture \"board/kye\" not found"},
       {"/chapter/Drennos/coreMemories/12/tier1/0/name", "Sword", "tier1[0]: unknown reward \"Sword\""},
       {"/chapter/Drennos/coreMemories/12/tier1/0/name", "Gate", "\"Gate\" has no picture under"},
       {"/chapter/Drennos/coreMemories/12/tier1/0/name", "Keys", "missing templates/Game/Items/Keys_Reward"},
       {"/chapter/Drennos/coreMemories/12/tier1/0",
        {{"name", "TravelChest"}, {"family", "Chest"}},
        "\"TravelChest\" has no picture under"}},
      own);
}

TEST_F(ContentCheckTest, ReportsUnknownNamesInSales) {
  Json sale;
  Reading reading("Promotion/starfall/sale.json");
  // Stops the test if the sale cannot be parsed, as the places below would otherwise point into an
  // empty record.
  ASSERT_TRUE(ParseJson(ReadContent("Promotion/starfall/sale.json").value(), sale, reading));
  const std::string products = "/devicesConfig/0/appStorePaymentsConfig/";
  // Takes the regular payments and removes the first, "refill_lives". Used as the payments of the
  // sale, they leave the popup "MoreLives" with a product that no longer exists, and the check
  // must report that popup.
  Json allButLives = WriteRecord(*own.store.commonConfig)["virtualPaymentsConfig"];
  allButLives.erase(0);
  // The configuration is passed along because a sale is checked together with the regular shop,
  // whose popups may need products that the sale replaces.
  ExpectProblems<PelmarPromotion>(
      sale,
      {{"/bundle", "promotions/starfell", "bundle: unknown bundle \"promotions/starfell\""},
       {"/headerStore", "Heder", "headerStore: template \"Heder\" not found"},
       {"/brivoBayElements/1/prefab", "Baner", "brivoBayElements[1].prefab: "},
       {"/devicesConfig/0/appStorePaymentsConfig/0/isFree", false,
        "billing.json has no price for \"starfall_gift\""},
       {products + "0/virtualPayments",
        {{{"virtualItemId", "HARD_COIN"}, {"amount", 15}}},
        "\"starfall_gift\" contains a single item"},
       {"/devicesConfig/0/virtualPaymentsConfig", allButLives, "\"refill_lives\" in the popup \"MoreLives\""},
       {"/devicesConfig/0/appStorePopUpsConfig/0/paymentIds/1", "gems_5O", "paymentIds[1]: "},
       {"/devicesConfig/0/appStorePopUpsConfig/0/popUpId", "mian", "missing popup \"main\""},
       {"/devicesConfig/0/appStorePaymentsConfig/0/imageAtlasKey", "falling_star", "\"falling_star\""},
       {"/devicesConfig/0/appStorePaymentsConfig/3/promotionOfferText", "starfall_mor", "\"starfall_mor\""}},
      own);
}

}  // namespace

// A tile that appears slowly would delay the start of every level.
TEST_F(TestWorld, TilesAppearQuickly) {
  RegisterGame();
  const std::string ending = ".json";
  int drawings = 0;
  for (const std::string& file : ListContent("templates/tiles")) {
    if (!file.ends_with(ending)) continue;
    // Templates are looked up without their extension, so "name.json" becomes "name".
    const SceneObject* model = FindTemplate(file.substr(0, file.size() - ending.size()));
    // Searches the whole tree of the template, since a tile can consist of several drawings and a
    // single slow one would be enough to delay it.
    for (const auto* drawing : model->FindAllInTree<TileSpriteRenderer>(Search::ALL)) {
      EXPECT_LE(drawing->appearTime, 0.3f) << file;
      ++drawings;
    }
  }
  // Without this, an empty or renamed folder would let the test pass without having looked at a
  // single drawing.
  EXPECT_GT(drawings, 0);
}

}  // namespace qv
