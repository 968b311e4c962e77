/*
 * Edits a board's layout in place: it lists the blocker templates, replaces the tiles of some
 * cells and adds controllers. The choices all come from the given Random, so the same random state
 * and layout lead to the same result. Cells with a spawner or a tile other than the random one
 * keep what they have.
 */
#pragma once

#include <array>
#include <nlohmann/json.hpp>

#include "data/catalogues/TileTypeAsset.h"
#include "platform/base/Random.h"
#include "platform/describe/Json.h"

namespace qv {

// Scatters blockers of all kinds over the lower half of a board's layout, with the controllers that let them
// grow and spread. Some cells get an ordinary tile with a value tag.
inline void ScatterBlockers(Json& board, Random& random) {
  static constexpr std::array KINDS{"QVTile_Metal",   "QVTile_MetalGem",      "QVTile_QuickSand",
                                    "QVTile_Sand",    "QVTile_Surprise",      "QVTile_Inmortal",
                                    "QVTile_Charger", "QVTile_BlockerGrower", "QVTile_GrowerRegenerable",
                                    "QVTile_Normal"};
  static constexpr std::array INSIDE{"QVTile_Normal;2;0", "QVTile_Bomb;1;0", "QVTile_ColorBomb;1;0",
                                     "QVTile_Directional_ver;3;0", "QVTile_Metal;1;0"};
  const auto anyOf = [&](const auto& list) {
    // This relies on Range leaving out its upper bound. The result is a std::string, so the
    // comparisons with kind below compare text and not pointers.
    return std::string(list[static_cast<std::size_t>(random.Range(0, static_cast<int>(list.size())))]);
  };
  const auto value = [](const char* name, Json raw, const char* type = "INTEGER") {
    return Json{{"Name", name}, {"RawValue", std::move(raw)}, {"ValueType", type}};
  };
  for (const char* kind : KINDS) board["TilePrefabNames"].push_back(kind);

  const int cells = static_cast<int>(board["Cells"].size());
  // These are 3 to 8 attempts, not blockers, because a skipped cell uses one up too. With 81
  // cells, the index runs from 40 to 80.
  for (int left = random.Range(3, 9); left > 0; --left) {
    Json& cell = board["Cells"][static_cast<std::size_t>(random.Range(cells / 2, cells))];
    // A cell that was filled in an earlier round no longer holds QVTile_Random, so it is not
    // replaced twice.
    if (cell["Tile"]["Id"] != "QVTile_Random" || cell.contains("Spawner")) continue;
    const std::string kind = anyOf(KINDS);
    Json values = Json::array({value("NumLayers", random.Range(1, 4))});
    if (kind == "QVTile_Normal") values = {value("tileColor", 1), value("tileValue", 4)};
    if (kind == "QVTile_Surprise") values.push_back(value("spawnData", anyOf(INSIDE), "TILE"));
    cell["Tile"] = {{"Id", kind}, {"Properties", {{"Properties", values}}}};
  }

  const auto add = [&](const char* id, const char* list, const std::string& verb, const char* turns,
                       const char* type) {
    // Pairs that start with a string become a JSON object, while Json::array below keeps the
    // single group in a list. For the verb Replicate, the group has the key TypeToReplicate, and
    // the number of turns is 2 to 4.
    const Json group{{"TypeTo" + verb, TileTypeAsset::Get().GetTileByName(type)},
                     {turns, random.Range(2, 5)}};
    board["Controllers"].push_back({{"Id", id}, {list, Json::array({group})}});
  };
  const char *regrowing = "TurnsBeforeRegenerating", *spreading = "TurnsBeforeReplicating";
  // All four controllers are added, whichever blockers were scattered. GrowerRegenerable appears
  // in two of them, once to regrow and once to spread.
  add("QVIslandRegeneratorController", "RegenerationGroups", "Regenerate", regrowing, "SandBlocker");
  add("QVRegeneratorController", "RegenerationGroups", "Regenerate", regrowing, "GrowerRegenerable");
  add("QVReplicatorController", "ReplicationGroups", "Replicate", spreading, "BlockerGrower");
  add("QVReplicatorLayeredController", "ReplicationLayeredGroups", "Replicate", spreading,
      "GrowerRegenerable");
}

}  // namespace qv
