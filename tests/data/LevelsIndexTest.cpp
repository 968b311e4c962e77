/*
 * Builds small level indexes in memory, reads levels from them and checks the defaults, the values
 * taken from the configuration, the error messages and the goals and characters created. The
 * fixture's helpers wrap one another: Index completes partial levels, Read takes the first one,
 * ReadGoal puts a single goal into it and DataOf returns what the interface would show. The
 * outcome also depends on the shared DataConf::active, since a loaded configuration fills in
 * offsets, rewards and thumbnails. Tests that need it set it before reading, and the destructor
 * clears it.
 */
#include <nlohmann/json.hpp>

#include "data/RegisterData.h"
#include "data/config/DataConf.h"
#include "data/levels/GoalsSummary.h"
#include "data/levels/LevelDataController.h"
#include "platform/base/Random.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"
#include "support/TestWorld.h"

namespace qv {

namespace {

// An action that exists only for these tests. It is registered under a name that differs from its
// type, and a character's serialized actions refer to it by that name.
struct ShoutData : AbstractActionData {
  static void Describe(ClassDescription& is) {
    is.Named("ShoutAction");
    is.Extends<AbstractActionData>();
  }
};

class LevelsIndexTest : public TestWorld {
 protected:
  LevelsIndexTest() { RegisterData(); }
  // The active configuration outlives the test, so its values would otherwise reach the tests that
  // follow.
  ~LevelsIndexTest() override { DataConf::active = {}; }

  // Returns an index with a single chapter, "A". It has one minimal level for each string, which adds fields
  // to the level or replaces them.
  static Json Index(const std::vector<std::string>& levels) {
    Json list = Json::array();
    for (const std::string& more : levels) {
      Json level = Json::parse(R"({"index": 0, "inProgress": true, "difficulty": 0, "description": "x",
        "layoutPrefab": null, "tier1": [], "tier2": [], "puzzle": [{"characters": [], "objectives": {}}]})");
      // This replaces whole top-level fields and does not merge nested ones. A test that passes
      // its own "puzzle" must therefore repeat "characters" and "objectives", or they are missing,
      // which some tests do on purpose.
      level.update(Json::parse(more));
      list.push_back(level);
    }
    Json index;
    index["chapter"]["A"]["coreMemories"] = list;
    return index;
  }
  static std::optional<Level> Read(const std::string& more) {
    return LevelDataController::GetCoreMemory(Index({more}), "A", 0);
  }
  // Reads a level with one board and one goal.
  static std::optional<Level> ReadGoal(const std::string& name, const std::string& settings) {
    return Read(R"({"puzzle": [{"characters": [], "objectives": {")" + name + "\": " + settings + "}}]}");
  }
  // Needs a level that was read successfully, because the optional is not checked here. A missing
  // board or goal makes at() throw.
  static WinConditionData DataOf(const std::optional<Level>& level) {
    return level->puzzle.at(0).objectives.at(0).second->GetData();
  }
  // Writes one tile entry of a goal. The thumbnail is called "own" so that a test can tell it from
  // one taken from the settings. Only the numbered braces are filled in, and the braces of the
  // JSON stay.
  static std::string Entry(int type, bool isByColor, int color, int number) {
    return Format(R"({"tileType": {0}, "isByColor": {1}, "tileColor": {2}, "number": {3}, "current": 0,
                      "specificTileThumbnail": {"name": "own"}})",
                  type, isByColor ? "true" : "false", color, number);
  }

  // Some goals carry this prefix in the index, while others, such as QVDropWinSerializer, are
  // written without it.
  const std::string goals = "Core.Json.Levels.WinConditionsSerializer.";
};

}  // namespace

TEST_F(LevelsIndexTest, UsesDefaultsForMissingFields) {
  auto level =
      Read(R"({"movesToComplete": "many", "beforeLevelMapTutorials": [{"prefab": "T"}, {"level": 3}]})");
  ASSERT_TRUE(level);
  EXPECT_EQ(level->movesToComplete, 1);  // the default, since "many" is not a number
  // No configuration is loaded in this test, so the missing offset stays unset.
  EXPECT_EQ(level->movesOffsetEasy, LevelSummary::NOT_SET);
  EXPECT_EQ(level->timeToUnlock, 60);
  EXPECT_EQ(level->musicQuantity, 0);
  // The second tutorial has no prefab and is skipped without rejecting the level.
  ASSERT_EQ(level->beforeLevelMapTutorials.size(), 1u);
  EXPECT_EQ(level->beforeLevelMapTutorials[0].difficulty, -1);
  EXPECT_EQ(level->puzzle.at(0).boardBackground, "QVBackgroundBeveled");
  EXPECT_EQ(level->puzzle.at(0).boardColor, "Drennos Desert");
  // Wrong types in these optional fields do not make the level unreadable, in contrast to the
  // required fields tested further down.
  EXPECT_TRUE(Read(R"({"tier1": null, "tier2": 3, "description": null})"));
}

TEST_F(LevelsIndexTest, TakesMissingValuesFromConfiguration) {
  const std::string noCoins = R"({"tier1": [{"name": "MemoryDiscs", "quantity": 0}], "tier2": [{}]})";
  // Without a loaded configuration the rewards stay as written, even one with a quantity of 0.
  EXPECT_EQ(Read(noCoins)->tier1.size(), 1u);

  // From here on the configuration counts as loaded, and reading fills the gaps from its
  // progression values.
  DataConf::active.isLoaded = true;
  Progression& usual = DataConf::active.progression;
  usual.normalMovesOffset = 2;
  usual.expertTierMovesOffset = -4;
  usual.normalSoftCoinsRewards = 10;
  usual.normalHardCoinsRewards = 1;
  usual.expertSoftCoinsRewards = 20;

  // -999 is the mark for an unset offset, so the configured 2 replaces it, while -5 is a real
  // value and stays. The index has no rewards for the first tier, which therefore gets 10 discs
  // and 1 gem.
  auto level = Read(R"({"movesOffsetEasy": -999, "movesOffsetMedium": -5})");
  EXPECT_EQ(level->movesOffsetEasy, 2);
  EXPECT_EQ(level->movesOffsetMedium, -5);
  ASSERT_EQ(level->tier1.size(), 2u);
  EXPECT_EQ(level->tier1[0].name, "MemoryDiscs");
  EXPECT_EQ(level->tier1[0].quantity, 10);
  EXPECT_EQ(level->tier1[1].name, "Gems");

  // The written 0 suppresses the 10 configured discs, but the configured gem is still added.
  level = Read(noCoins);
  ASSERT_EQ(level->tier1.size(), 1u);  // a quantity of 0 means that there is no such reward
  EXPECT_EQ(level->tier1[0].name, "Gems");
  ASSERT_EQ(level->tier2.size(), 2u);  // an empty reward means one gem
  EXPECT_EQ(level->tier2[0].name, "Gems");
  EXPECT_EQ(level->tier2[0].quantity, 1);

  const Json index = Index({"{}"});
  // The minimum information is read without the configuration, so the mark for an unset offset
  // remains visible.
  EXPECT_EQ(LevelDataController::GetMinimumInfoCoreMemory(index, "A", 0)->movesOffsetEasy, -999);
  // The rewards missing from the index count as well: 10 discs for the normal tier and 20 for the
  // expert tier make 30.
  EXPECT_EQ(LevelDataController::GetTotalKeysCount(index, "A", 1), 30);
}

TEST_F(LevelsIndexTest, LimitsNumberOfMoves) {
  // Adding 5 to the largest int would overflow, so the result has to be limited without computing
  // that sum in an int. Ordinary values are simply added, as in 20 - 3 = 17.
  const auto level = Read(R"({"movesToComplete": 2147483647, "movesOffsetEasy": 5})");
  EXPECT_EQ(level->MovesWith(level->movesOffsetEasy), 9'999);
  EXPECT_EQ(level->MovesWith(LevelSummary::NOT_SET), 9'999);
  EXPECT_EQ(Read(R"({"movesToComplete": 20})")->MovesWith(-3), 17);
}

TEST_F(LevelsIndexTest, LooksUpChapterInformation) {
  // The first level has tutorials on its board, the second has tutorials on the map, a reward of 4
  // discs and a heroic prefab. Each lookup below should find its data in just one of the two,
  // apart from those that list or count levels.
  const Json index =
      Index({R"({"description": "one", "puzzle": [{"characters": [], "objectives": {}, "tutorials": [
               {"prefab": "First", "chapter": "A"}, {"prefab": "Hard", "chapter": "A", "difficulty": 1},
               {"prefab": "Lost"}]}]})",
             R"({"description": "two", "isBlocked": true, "tier1": [{"name": "MemoryDiscs", "quantity": 4}],
               "beforeLevelMapTutorials": [{"prefab": "Before"}],
               "afterLevelWonMapTutorials": [{"prefab": "After"}], "heroicMemoryPrefabName": "Hero"})"});
  using Levels = LevelDataController;
  using Names = std::vector<std::string>;
  // The index has no version field, which reads as 0.
  EXPECT_EQ(Levels::Version(index), 0);
  EXPECT_EQ(Levels::GetCoreLevelsCount(index, "A"), 2);
  EXPECT_EQ(Levels::GetCoreNamesFromChapter(index, "A"), (Names{"one", "two"}));
  EXPECT_EQ(Levels::GetFirstHeroic(index, "A"), 1);
  // The last argument limits how many levels are counted. The first level alone has no discs, and
  // 5 goes past the end of the two levels without an error, which gives the 4 discs of the second.
  EXPECT_EQ(Levels::GetTotalKeysCount(index, "A", 1), 0);
  EXPECT_EQ(Levels::GetTotalKeysCount(index, "A", 5), 4);
  EXPECT_EQ(Levels::GetLevelHeroicMemoryPrefabName(index, "A", 1), "Hero");
  // A tutorial without a difficulty belongs to difficulty 0 and is not repeated for 1. "Lost"
  // names no chapter and appears in neither list.
  EXPECT_EQ(Levels::GetTutorialNamesInLevel(index, "A", 0, 0), Names{"First"});
  EXPECT_EQ(Levels::GetTutorialNamesInLevel(index, "A", 0, 1), Names{"Hard"});
  EXPECT_EQ(Levels::GetMapTutorialNamesInChapter(index, "A"), (Names{"Before", "After"}));
  // Two levels have the indices 0 and 1, so 2 is the first one past the end.
  EXPECT_FALSE(Levels::GetCoreMemory(index, "A", 2));
  EXPECT_FALSE(Levels::GetCoreMemory(index, "A", -1));
}

TEST_F(LevelsIndexTest, RejectsUnplayableLevels) {
  // Messages count levels from 1, although the index counts from 0, and they give the path to the
  // field at fault.
  ExpectError("Levels.json, A, level 1: puzzle[0]: missing field \"objectives\"");
  EXPECT_FALSE(Read(R"({"puzzle": [{"characters": []}]})"));
  // Component is an existing class but not a goal, so its name must not be accepted here.
  ExpectError("puzzle[0].objectives.Component: unknown goal");
  EXPECT_FALSE(ReadGoal("Component", "{}"));
  ExpectError("missing field \"scoreTier\"");
  EXPECT_FALSE(ReadGoal(goals + "WinScoreSerializer", "{}"));
  // Each entry in "destroyTiles" needs its own flag, and here there is one entry without any flag.
  ExpectError("\"tilesWillFlyToUI\" is shorter");
  EXPECT_FALSE(
      ReadGoal(goals + "WinDestroyTilesSerializer", R"({"destroyTiles": [)" + Entry(7, false, 0, 0) + "]}"));
  ExpectError("invalid goal");
  // The first two entries have a tile type outside the table. The third has a valid type, but it
  // goes by colour, and colour 999 does not exist.
  for (const std::string& unknown : {Entry(999, false, 0, 5), Entry(-1, false, 0, 5), Entry(0, true, 999, 5)})
    EXPECT_FALSE(ReadGoal(goals + "WinDestroyTilesSerializer",
                          R"({"tilesWillFlyToUI": [true], "destroyTiles": [)" + unknown + "]}"))
        << unknown;
  // The description also serves as the name of the layout, so it must not contain a path that
  // leads elsewhere.
  ExpectError("invalid layout name");
  EXPECT_FALSE(Read(R"({"description": "../Json/Configuration"})"));
  ExpectError("no character \"Nobody\"");
  EXPECT_FALSE(Read(R"({"puzzle": [{"characters": [{"prefab": "Nobody"}], "objectives": {}}]})"));
  ExpectError("missing \"B\"");
  EXPECT_FALSE(LevelDataController::GetCoreMemory(Index({}), "B", 0));
  EXPECT_FALSE(LevelDataController::GetCoreMemory(Index({}), "..", 0));
}

TEST_F(LevelsIndexTest, RejectsInvalidRequiredFields) {
  ExpectError("Levels.json, A, level 1");
  for (const char* damaged : {R"({"puzzle": null})", R"({"puzzle": {}})", R"({"index": "first"})",
                              R"({"puzzle": [{"characters": [], "objectives": null}]})",
                              R"({"puzzle": [{"characters": null, "objectives": {}}]})"})
    EXPECT_FALSE(Read(damaged)) << damaged;
  Json entry = Json::parse(Entry(0, true, 1, 5));
  // Entry can write only whole numbers, so the null has to be put in afterwards.
  entry["number"] = nullptr;
  // A required value of the wrong type, an empty list of tiles and an entry without a usable
  // number must each reject the whole level.
  for (const auto& [name, damaged] :
       {std::pair<std::string, std::string>{"QVFindSymbolsSerializer", R"({"quantity": "x"})"},
        {goals + "WinScoreSerializer", R"({"scoreTier": "x"})"},
        {goals + "WinCollectSerializer", R"({"destroyTiles": []})"},
        {goals + "WinCollectSerializer", R"({"destroyTiles": [)" + entry.dump() + "]}"}})
    EXPECT_FALSE(ReadGoal(name, damaged)) << damaged;
}

TEST_F(LevelsIndexTest, DescribesGoalsForInterface) {
  // Colour 1 appears in the text by its name, Red, while the data keeps the number.
  auto data = DataOf(
      ReadGoal(goals + "WinCollectSerializer", R"({"destroyTiles": [)" + Entry(0, true, 1, 20) + "]}"));
  EXPECT_EQ(data.text, "Collect all Red circuits");
  EXPECT_EQ(data.quantity, std::vector<int>{20});
  EXPECT_EQ(data.color, std::vector<int>{1});
  EXPECT_EQ(data.thumbnails, std::vector<std::string>{"own"});

  // The null entry is dropped before the lengths are compared, so one flag is enough for the
  // remaining tile.
  data = DataOf(
      ReadGoal(goals + "WinDestroyTilesSerializer",
               R"({"tilesWillFlyToUI": [true], "destroyTiles": [null, )" + Entry(7, false, 2, 5) + "]}"));
  EXPECT_EQ(data.quantity, std::vector<int>{0});  // counted on the board later
  // This goal does not go by colour, so the list holds the tile type 7 and not the tile's colour
  // 2.
  EXPECT_EQ(data.color, std::vector<int>{7});

  EXPECT_EQ(DataOf(ReadGoal(goals + "WinScoreSerializer", R"({"scoreTier": 5000})")).text, "Get 5000 points");
  EXPECT_EQ(DataOf(ReadGoal("QVBattleModeWinSerializer", R"({"thumbnail": null})")).text, "Defeat Skivrel");

  DataConf::active.isLoaded = true;
  DataConf::active.settings.atlasTileSettings = {{0, "settings"}};
  // The entry that goes by colour keeps its own thumbnail. The other one takes the image
  // configured for tile type 0.
  data = DataOf(ReadGoal("QVDropWinSerializer", R"({"destroyTiles": [)" + Entry(0, true, 1, 2) + "," +
                                                    Entry(0, false, 1, 3) + "]}"));
  EXPECT_EQ(data.thumbnails, (std::vector<std::string>{"own", "settings"}));
}

TEST_F(LevelsIndexTest, SummarizesGoalsOfBoard) {
  // The three closing braces end the settings, the objectives and the board, so the text can
  // finish either of the two boards below.
  const std::string score = "\"" + goals + R"(WinScoreSerializer": {"scoreTier": 700}}})";
  auto level = Read(R"({"puzzle": [{"characters": [], "objectives": {)" + score +
                    R"(, {"characters": [], "objectives": {
                      "QVBattleModeWinSerializer": {"thumbnail": null, "quantity": 30}, )" +
                    score + "]}");
  auto summary = SummarizeGoals(level->puzzle.at(0));
  EXPECT_EQ(summary.at(0).id, "single");
  EXPECT_EQ(summary.at(0).title, "win_cond_title_score");
  // The second argument supplies the quantities to show, with one inner list for each goal in
  // order. A board with more than one goal gets the id "multi".
  summary = SummarizeGoals(level->puzzle.at(1), {{30}, {700}});
  ASSERT_EQ(summary.size(), 2u);
  EXPECT_EQ(summary[0].id, "multi");
  EXPECT_EQ(summary[0].goals.at(0).quantity, "30");
  EXPECT_EQ(summary[1].goals.at(0).quantity, "700");  // not the previous goal's quantity
}

TEST_F(LevelsIndexTest, ReadsCharactersAccordingToConfiguration) {
  // The registry must know the action before the level is read, because the character below names
  // it only in its text.
  ClassRegistry<AbstractActionData>::All().Add<ShoutData>();
  DataConf::active.isLoaded = true;
  // This one offset reaches the character's medium difficulty, while the hard one stays unset at
  // -999.
  DataConf::active.progression.expertTierCharactersOffset = 3;
  DataConf::active.characters.charactersInLevels = {{"MurKothWorm", "CharacterCollectSerializer"},
                                                    {"Walker", "CharacterTurnSerializer", true, true}};
  // The first character has no prefab and is still read as the class configured for MurKothWorm.
  // "charactersV2" holds JSON inside a string, which explains the escaped quotes.
  auto level = Read(R"({"puzzle": [{"objectives": {}, "characters": [
      {"hits": 1, "isInmortal": false, "position": 2, "tileColor": 3,
       "characterSelectTarget": {"useAllBoard": false}, "destroyTilePair": )" +
                    Entry(0, true, 1, 9) + R"(},
      {"prefab": "Walker", "hits": 1, "isInmortal": false, "position": 0, "tileColor": 0,
       "doActionAfterTurns": 4, "repeatActionInvokeMaxTimes": 1, "waitNturnsBeforeFirstActionInvocation": 2,
       "characterSelectTarget": {"useAllBoard": false, "seekTargetsData": null, "zoneFilters": []}}],
    "charactersV2": ["{\"name\": \"Crab\", \"actions\": [{}], \"actionsSerialized\": )" +
                    R"([{\"Nothing\": {}}, {\"ShoutAction\": {\"actionName\": \"Ha\"}}]}"]}]})");
  ASSERT_TRUE(level);
  const levels::BoardData& board = level->puzzle.at(0);
  // The cast to a reference throws if the configuration led to a different class, so it also
  // checks the choice of class.
  const auto& worm = dynamic_cast<const CharacterCollectSerializer&>(*board.characters.at(0));
  EXPECT_EQ(worm.recipeOffset.mediumOffset, 3);
  EXPECT_EQ(worm.recipeOffset.hardOffset, -999);
  EXPECT_EQ(worm.destroyTilePair.number, 9);
  EXPECT_TRUE(worm.characterSelectTarget.useAllBoard);  // this character ignores the option
  const auto& walker = dynamic_cast<const CharacterTurnSerializer&>(*board.characters.at(1));
  EXPECT_EQ(walker.doActionAfterTurns, 4);
  EXPECT_FALSE(walker.characterSelectTarget.useAllBoard);
  ASSERT_EQ(board.charactersTemplate.size(), 1u);
  EXPECT_EQ(board.charactersTemplate[0].name, "Crab");
  // The action comes from "actionsSerialized". The unknown "Nothing" is skipped, and the empty
  // entry in "actions" adds nothing.
  ASSERT_EQ(board.charactersTemplate[0].actions.size(), 1u);
  EXPECT_EQ(board.charactersTemplate[0].actions[0]->actionName, "Ha");
  const ActionList copies = board.charactersTemplate[0].GetCopyActions();
  EXPECT_EQ(copies.at(0)->actionName, "Ha");
  // The copies must be separate objects, or a change to one character's actions would also change
  // the template.
  EXPECT_NE(copies.at(0), board.charactersTemplate[0].actions[0]);
}

TEST_F(LevelsIndexTest, ChoosesOnlyExistingMusic) {
  Random random;
  Level level;
  // The key is a JSON list written as text, and the bracketed part stands for a number. The
  // callback tells which keys exist, so Song_1 is the only possible result, and with no existing
  // key the choice falls back to the usual board music.
  level.musicKey = R"(["Song_[X]"])";
  level.musicKeyOverrided = true;
  EXPECT_EQ(level.MusicKey(random, [](auto& key) { return key == "Song_1"; }), "Song_1");
  EXPECT_TRUE(level.MusicKey(random, [](auto&) { return false; }).starts_with("Drennos_Board_Music_"));
}

}  // namespace qv
