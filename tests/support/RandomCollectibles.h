/*
 * Changes a board's JSON layout in place. It first lists the cells that have a spawner, then
 * decides for each kind of tile with an even chance whether to use it. A chosen kind is
 * registered, put on up to two cells and given a controller that refers to the listed spawners.
 */
#pragma once

#include <nlohmann/json.hpp>

#include "platform/base/Random.h"
#include "platform/describe/Json.h"

namespace qv {

// Adds random capsules, coins and pipes to a board's layout, each with a controller that spawns more of them.
inline void ScatterCollectibles(Json& board, Random& random) {
  static constexpr std::pair<const char*, const char*> KINDS[]{
      {"QVTile_Drop", "QVDropperSpawnerController"},
      {"QVTile_Coin", "QVConnectionSpawnerController"},
      {"QVTile_Pipe", "QVSpawnerController"}};
  const int columns = board["NumCols"], cells = static_cast<int>(board["Cells"].size());
  Json spawners = Json::array();
  // Cells are stored row by row: with 9 columns, index 20 is row 2, column 2.
  for (int i = 0; i < cells; ++i)
    if (board["Cells"][static_cast<std::size_t>(i)].contains("Spawner"))
      spawners.push_back({{"Row", i / columns}, {"Col", i % columns}});

  for (const auto& [tile, controller] : KINDS) {
    if (random.Range(0, 2) == 0) continue;
    board["TilePrefabNames"].push_back(tile);
    for (int left = 2; left > 0; --left) {
      Json& cell = board["Cells"][static_cast<std::size_t>(random.Range(0, cells))];
      // Only random tiles are replaced, so a draw that hits a blocker or an already placed
      // collectible has no effect.
      if (cell["Tile"]["Id"] == "QVTile_Random") cell["Tile"] = {{"Id", tile}};
    }
    const Json entry{{"tileToSpawn", std::string(tile) + ";1;0"}};
    board["Controllers"].push_back({{"Id", controller},
                                    {"SpawnRule", {{"ruleEntries", Json::array({entry})}}},
                                    {"Spawners", spawners},
                                    {"TotalTilesToSpawn", random.Range(1, 9)},
                                    {"MaxTilesOnBoard", 4},
                                    {"MaxTilesToSpawnPerTurn", 2},
                                    {"minTilesToDestroy", random.Range(2, 4)}});
  }
}

}  // namespace qv
