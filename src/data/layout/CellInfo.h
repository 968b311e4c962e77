#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/layout/PropertyInfo.h"

namespace qv::layout {

// An entry of a spawn rule: a tile and its colour, in the format of TileData. An empty string means any
// normal tile.
struct RuleInfo {
  static void Describe(ClassDescription& is);

  std::string tileToSpawn;
};

// The tiles that a spawner or board piece creates, and how many.
struct SpawnerRuleInfo {
  static void Describe(ClassDescription& is);

  std::vector<RuleInfo> ruleEntries;
  int numberOfExecutions = -1;  // number of tiles to create; -1 for no limit
};

struct BoardPieceInfo {
  static constexpr const char* DEFAULT_ID_TOKEN = "QVNormalBoardPiece";
  static void Describe(ClassDescription& is);

  std::string Id;  // name of the template
  PropertiesInfo Properties;
};

// The initial tile of a cell.
struct TileInfo {
  // The id for a tile that is chosen by the board piece's spawn rule.
  static constexpr const char* DEFAULT_ID_TOKEN = "QVTile_Random";
  // The id for a cell that starts without a tile.
  static constexpr const char* EMPTY_ID_TOKEN = "QVTile_Empty";
  static void Describe(ClassDescription& is);

  std::string Id;
  PropertiesInfo Properties;
  std::optional<SpawnerRuleInfo> InitialTileSpawnRule;

  bool IsFixed() const { return Id != DEFAULT_ID_TOKEN && Id != EMPTY_ID_TOKEN; }
  // Whether a name contains DEFAULT_ID_TOKEN or EMPTY_ID_TOKEN, which are not names of templates.
  static bool IsPseudoName(const std::string& name) {
    return name.find(DEFAULT_ID_TOKEN) != name.npos || name.find(EMPTY_ID_TOKEN) != name.npos;
  }
};

// A spawner, which creates new tiles in a cell. If the Id is empty, the cell has no spawner.
struct SpawnerInfo {
  static void Describe(ClassDescription& is);

  std::string Id;
  bool CanSpawnMissionTiles = true;
  std::vector<SpawnerRuleInfo> FirstTimeSpawnRules;
  std::vector<SpawnerRuleInfo> TileSpawnRules;

  // Changing this value replaces TileSpawnRules, so the order of the two fields in a layout file matters.
  bool EnableTileSpawnRule() const { return enableTileSpawnRule; }
  void SetEnableTileSpawnRule(bool on);

 private:
  bool enableTileSpawnRule = false;
};

// One cell of a board.
struct CellInfo {
  static void Describe(ClassDescription& is);

  BoardPieceInfo BoardPiece;
  TileInfo Tile;
  SpawnerInfo Spawner;
};

}  // namespace qv::layout
