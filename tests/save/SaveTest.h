/*
 * Sets up the configuration, a level list and the memory card in memory, so a test starts from
 * known values. The constructor fills the shared active configuration before it initialises the
 * card. The helpers then compare what the card wrote to its file with what it holds, and move the
 * clock.
 */
#pragma once

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "data/RegisterData.h"
#include "data/config/DataConf.h"
#include "save/QVMemoryCard.h"
#include "support/FullSave.h"
#include "support/TestWorld.h"

namespace qv {

using SaveGame::MAIN_TRACK;
using namespace std::chrono_literals;

// Test fixture for saves: the first run of a game with five lives and four levels. The third level is behind
// a gate.
class SaveTest : public TestWorld {
 protected:
  static constexpr const char* FILE_NAME = "Json/SaveGame.json";

  SaveTest() {
    RegisterData();
    DataConf::active = *DataConf::Read(R"({
      "settings": {"MaxLives": 5, "RegenerationTimeInSeconds": 1800, "oldSavedGameDefaultSoftCoins": 500},
      "progression": {"chapterSettings": [{"name": "Drennos"}, {"name": "Vellumor"}]}})",
                                       "test");
    auto& map = DataConf::active.progression.mapNodesSettings.emplace_back();
    map.name = "Drennos";
    map.nodesPosition.resize(4);
    for (int i = 0; i < 4; ++i) levels["chapter"]["Drennos"]["coreMemories"].push_back(LevelEntry(i));
    levels["chapter"]["Vellumor"]["coreMemories"] = Json::array();
    // Returns the fixture's own list by reference, so a change a test makes to levels shows at the
    // next call.
    card.levelIndex = [this]() -> const Json& { return levels; };
    card.InitComponent();
  }
  // The active configuration is static and outlives the fixture, so it is emptied for the next
  // test.
  ~SaveTest() override { DataConf::active = {}; }

  static Json LevelEntry(int index) {
    const auto discs = [](int quantity) {
      return Json::array({{{"name", "MemoryDiscs"}, {"quantity", quantity}}});
    };
    return {{"index", index},    {"difficulty", 0},    {"layoutPrefab", ""}, {"isBlocked", index == 2},
            {"quantityKey", 25}, {"timeToUnlock", 65}, {"tier1", discs(10)}, {"tier2", discs(100)}};
  }

  // A file that can't be read gives the same empty text as an empty file.
  std::string FileText() const { return Files::Data().Read(FILE_NAME).value_or(""); }
  Json InMemory() const { return Json::parse(card.GetSerializedString()); }
  void Pass(UtcTime::duration time) { world.Get<Calendar>().SimulateTime(SaveGame::Now() + time); }

  Json levels;
  QVMemoryCard& card = world.NewObject("Card").Add<QVMemoryCard>();
};

}  // namespace qv
