/*
 * Maps a cell's board piece, initial tile and spawner to their keys in a layout file. CellInfo
 * nests the other records, and SpawnerRuleInfo serves both initial tiles and spawners.
 */
#include "data/layout/CellInfo.h"

#include "platform/describe/Describe.h"

namespace qv::layout {

void RuleInfo::Describe(ClassDescription& is) { is.Field("tileToSpawn", &RuleInfo::tileToSpawn); }

void SpawnerRuleInfo::Describe(ClassDescription& is) {
  is.Field("ruleEntries", &SpawnerRuleInfo::ruleEntries);
  is.Field("numberOfExecutions", &SpawnerRuleInfo::numberOfExecutions);
}

void BoardPieceInfo::Describe(ClassDescription& is) {
  is.Field("Id", &BoardPieceInfo::Id);
  is.Field("Properties", &BoardPieceInfo::Properties);
}

void TileInfo::Describe(ClassDescription& is) {
  is.Field("Id", &TileInfo::Id);
  is.Field("Properties", &TileInfo::Properties);
  is.Field("InitialTileSpawnRule", &TileInfo::InitialTileSpawnRule);
}

void SpawnerInfo::Describe(ClassDescription& is) {
  is.Field("Id", &SpawnerInfo::Id);
  is.Field("CanSpawnMissionTiles", &SpawnerInfo::CanSpawnMissionTiles);
  is.Field("FirstTimeSpawnRules", &SpawnerInfo::FirstTimeSpawnRules);
  is.Field("TileSpawnRules", &SpawnerInfo::TileSpawnRules);
  // Goes through the setter, so that reading the flag also adjusts the rules.
  is.Property("EnableTileSpawnRule", &SpawnerInfo::EnableTileSpawnRule, &SpawnerInfo::SetEnableTileSpawnRule);
}

void SpawnerInfo::SetEnableTileSpawnRule(bool on) {
  // Setting the same value again must keep the rules that were already read.
  if (on == enableTileSpawnRule) return;
  enableTileSpawnRule = on;
  TileSpawnRules.clear();
  // A rule with no entries and 0 executions creates no tiles. An empty list would not say so,
  // because that is what switching the flag on leaves behind.
  if (!on) TileSpawnRules.push_back({{}, 0});
}

void CellInfo::Describe(ClassDescription& is) {
  is.Field("BoardPiece", &CellInfo::BoardPiece);
  is.Field("Tile", &CellInfo::Tile);
  is.Field("Spawner", &CellInfo::Spawner);
}

}  // namespace qv::layout
