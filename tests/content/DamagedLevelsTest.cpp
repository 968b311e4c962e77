/*
 * Sends damaged level indexes and layouts through the same path that good ones take. ReadIndex
 * goes from parsing to summarized goals, and BuildLayout goes from parsing to initialized boards
 * that run for one step. Both return whether the text was usable. The test first requires this of
 * the undamaged samples, because a sample that is rejected early would leave the later stages
 * untested. The damaged rounds then ignore the results.
 */
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "board/Board.h"
#include "board/layout/LayoutBuilder.h"
#include "board/layout/MultiBoardLevel.h"
#include "data/config/DataConf.h"
#include "data/levels/GoalsSummary.h"
#include "data/levels/LevelDataController.h"
#include "platform/content/ContentFolder.h"
#include "platform/describe/ParseJson.h"
#include "platform/object/World.h"
#include "platform/storage/Zip.h"
#include "startup/RegisterGame.h"
#include "support/Damager.h"

namespace qv {

namespace {

// An index that uses most features of levels.
const char* const RICH_INDEX = R"({"version": 3, "chapter": {"A": {"coreMemories": [{
  "index": 0, "inProgress": true, "difficulty": 0, "description": "x", "layoutPrefab": null, "musicKey": "[\"a\"]",
  "tier1": [{}, {"name": "MemoryDiscs", "quantity": 3, "family": "Currency"}], "tier2": [],
  "afterLevelWonMapTutorials": [{"prefab": "T", "level": 3}],
  "puzzle": [{
    "tutorials": [{"prefab": "T", "chapter": "A", "difficulty": 1}],
    "charactersV2": ["{\"name\": \"Crab\", \"position\": 4, \"actionsSerialized\": [{\"Walk\": {\"a\": 1}}]}"],
    "characters": [
      {"hits": 1, "isInmortal": false, "position": 2, "tileColor": 3, "recipeOffset": {"mediumOffset": 1, "hardOffset": 2},
       "characterSelectTarget": {"zoneFilters": [{"rangeEndCol": 3}], "seekTargetsData": [{"tileType": 2}]},
       "throwGraphicAtCharacterSerializer": {"turns": [1], "actions": ["SetOffset"], "parameters": [{"vector_x": 1.5}]},
       "destroyTilePair": {"tileType": 0, "isByColor": true, "tileColor": 1, "number": 3, "current": 0,
                           "specificTileThumbnail": null}}],
    "objectives": {
      "QVBattleModeWinSerializer": {"quantity": 30, "player01Key": "a", "thumbnail": {"name": "tiles/red"}},
      "QVFindSymbolsSerializer": {"quantity": 3, "spriteName": "x"},
      "QVDropWinSerializer": {"destroyTiles": [{"tileType": 15, "isByColor": false, "tileColor": 0, "number": 3,
                                                "current": 0, "specificTileThumbnail": null}]},
      "Core.Json.Levels.WinConditionsSerializer.WinIlluminableSerializer":
        {"hasToFillAll": true, "targetIlluminations": 9, "thumbnail": null}}}]}]}}})";
// A board of one row and three columns that mixes the accepted notations: ValueType is a number or
// a name, and a number such as 40 can be given as text. The controller carries panels, entries and
// exits together, so the test can turn it into another kind by changing just its Id.
const char* const RICH_LAYOUT =
    R"({"boards": [{"NumRows": 1, "NumCols": 3, "GenericColors": [true, true, false],
  "BoardPiecePrefabNames": ["QVNormalBoardPiece"], "TilePrefabNames": ["QVTile_Normal", "QVTile_Metal"],
  "Confs": [null, {"size": 5}],
  "Cells": [
    {"BoardPiece": {"Id": "QVNormalBoardPiece", "Properties": {"Properties": [
        {"Name": "gravityDirection", "RawValue": "Left", "ValueType": 4},
        {"Name": "cantBeTarget", "RawValue": true, "ValueType": "BOOL"}]}},
     "Tile": {"Id": "QVTile_Normal", "Properties": {"Properties": [
        {"Name": "tileColor", "RawValue": 2, "ValueType": 2}, {"Name": "numPoints", "RawValue": "40", "ValueType": 2},
        {"Name": "spawnData", "RawValue": "QVTile_Normal;2;0", "ValueType": "TILE"}]}}},
    {"BoardPiece": {"Id": "QVNormalBoardPiece"}, "Spawner": {"Id": "x", "TileSpawnRules":
        [{"ruleEntries": [{"tileToSpawn": "QVTile_Metal;1;0"}], "numberOfExecutions": 2}]},
     "Tile": {"Id": "QVTile_Random", "InitialTileSpawnRule": {"ruleEntries": [{"tileToSpawn": "QVTile_Normal;7;0"}]}}},
    {"BoardPiece": {"Id": "QVNormalBoardPiece"}, "Tile": {"Id": "QVTile_Empty"}}],
  "Controllers": [{"Id": "QVRegeneratorController", "RegenerationGroups": [{"TypeToRegenerate": 7}],
                   "Panels": [{"OriginCol": 2, "HorizontalSize": 1}],
                   "Entries": [{"Row": 0}], "Exits": [{"Col": 2}], "Direction": 3}]
}]})";

// Returns whether the first level of every chapter is playable.
bool ReadIndex(const std::string& text) {
  // Uses lenient reading, so that small damage can get past this point and reach the functions
  // below.
  Json index;
  Reading reading("Levels.json", Strictness::LENIENT);
  if (!ParseJson(text, index, reading)) return false;
  // Stays true for an index without chapters. One unreadable chapter makes it false, but the loop
  // goes on so that the remaining chapters are read too.
  bool isValid = true;
  for (const std::string& chapter : LevelDataController::GetChapterNames(index)) {
    // The results of these two calls do not matter. They are made because they also walk through
    // the damaged index.
    LevelDataController::GetTotalKeysCount(index, chapter, 3);
    LevelDataController::GetMapTutorialNamesInChapter(index, chapter);
    auto level = LevelDataController::GetCoreMemory(index, chapter, 0);
    isValid = isValid && level;
    if (level)
      for (const levels::BoardData& board : level->puzzle) SummarizeGoals(board);
  }
  return isValid;
}

// Builds the boards if the reader accepts the layout. Whatever it accepts must not crash the game.
bool BuildLayout(const std::string& text) {
  // A world of its own for each call, so that the objects of one damaged layout do not reach the
  // next round.
  World world(1);
  auto level = layout::LevelInfo::CreateLevelFromString(text);
  if (!level) return false;
  SceneObject* root =
      layout::ToGameObject(*level, "Level", layout::CreatePrefabsFromNames(level->GetRequiredPrefabs()));
  if (!root) return false;
  // An exception is caught for each board separately. The other boards are still initialized, and
  // the step below also runs with a board whose initialization failed.
  for (Ref<Board> board : root->Find<MultiBoardLevel>()->boards)
    CatchAndLog("the board", [&] { board->Initialize(); });
  world.Step();
  return true;
}

}  // namespace

// Levels come from the network. Damaged ones must be rejected or repaired, whatever is wrong with them. The
// test only has to reach its end.
TEST(DamagedLevels, DoNotCrashGame) {
  RegisterGame();
  const std::vector<std::string> indexes{RICH_INDEX, ReadContent("Json/Levels.json").value()};
  // The active configuration is filled by hand instead of being loaded. It is shared state and has
  // to be reset at the end.
  DataConf::active.isLoaded = true;
  DataConf::active.characters.charactersInLevels = {
      {"MurKothWorm", "CharacterCollectSerializer", true, true, true, true, true}};
  std::vector<std::string> layouts{RICH_LAYOUT};
  // Adds two variants of the rich layout that differ from it just in the kind of controller, so
  // the same data also reaches the code of these kinds.
  for (const char* kind : {"QVPanelCreatorController", "QVTunnelThroughController"}) {
    Json layout = Json::parse(RICH_LAYOUT);
    layout["boards"][0]["Controllers"][0]["Id"] = kind;
    layouts.push_back(layout.dump());
  }
  // The real layouts of a chapter follow the three handmade ones in the list.
  auto pack = Zip::Open(ReadContent("levels/drennosLevels.zip").value(), "drennosLevels.zip");
  for (const std::string& name : pack->Entries()) layouts.push_back(pack->Read(name).value());

  ASSERT_TRUE(ReadIndex(RICH_INDEX));
  ASSERT_TRUE(BuildLayout(RICH_LAYOUT));
  // The damaged text is the only input that changes between rounds, and the indexes take turns:
  // even rounds use the rich one, odd rounds the real one.
  RepeatWithDamager([&](Damager& damager, std::size_t round) {
    ReadIndex(damager.Damage(indexes[round % indexes.size()]));
    // The factor round % 2 sends even rounds to layout 0, the rich one. Odd rounds walk through
    // the list: with 5 layouts, rounds 1, 3 and 5 take layouts 0, 1 and 2, and round 11 starts
    // again at 0.
    BuildLayout(damager.Damage(layouts[round % 2 * (round / 2 % layouts.size())]));
  });
  // The configuration and the resources outlive this test, so both are emptied for the tests that
  // follow.
  DataConf::active = {};
  Resources::All().Clear();
}

}  // namespace qv
