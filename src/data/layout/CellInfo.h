#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/layout/PropertyInfo.h"

namespace qv::layout {

// One entry of a spawn rule: a tile and its colour in one text. An empty text stands for any ordinary tile.
struct RuleInfo {
  static void Describe(ClassDescription& is);

  std::string tileToSpawn;
};

// What a spawner or a piece brings, and how often.
struct SpawnerRuleInfo {
  static void Describe(ClassDescription& is);

  std::vector<RuleInfo> ruleEntries;
  int numberOfExecutions = -1;
};

struct BoardPieceInfo {
  static constexpr const char* DEFAULT_ID_TOKEN = "QVNormalBoardPiece";
  static void Describe(ClassDescription& is);

  std::string Id;  // the name of its template
  PropertiesInfo Properties;
};

// The tile that a cell begins with.
struct TileInfo {
  // The rule of the piece makes the first tile.
  static constexpr const char* DEFAULT_ID_TOKEN = "QVTile_Random";
  // There is none.
  static constexpr const char* EMPTY_ID_TOKEN = "QVTile_Empty";
  static void Describe(ClassDescription& is);

  std::string Id;
  PropertiesInfo Properties;
  std::optional<SpawnerRuleInfo> InitialTileSpawnRule;

  bool IsFixed() const { return Id != DEFAULT_ID_TOKEN && Id != EMPTY_ID_TOKEN; }
  // No template is looked for under a name that contains one of the two.
  static bool IsPseudoName(const std::string& name) {
    return name.find(DEFAULT_ID_TOKEN) != name.npos || name.find(EMPTY_ID_TOKEN) != name.npos;
  }
};

// New tiles come in at this cell, if it has an Id.
struct SpawnerInfo {
  static void Describe(ClassDescription& is);

  std::string Id;
  bool CanSpawnMissionTiles = true;
  std::vector<SpawnerRuleInfo> FirstTimeSpawnRules;
  std::vector<SpawnerRuleInfo> TileSpawnRules;

  // Changing this empties the rules; files rely on the order in which they name both.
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
