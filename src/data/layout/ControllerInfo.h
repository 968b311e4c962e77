#pragma once

#include <string>
#include <vector>

#include "data/layout/CellInfo.h"
#include "data/layout/ReduceKind.h"
#include "data/levels/DestroyTilesPair.h"

namespace qv::layout {

// The position of a cell on the board.
struct CellPos {
  static void Describe(ClassDescription& is);
  int Row = 0;
  int Col = 0;
};

// A rectangular cage. Both sizes are one less than the number of cells that the cage covers.
struct SquarePanelInfo {
  static void Describe(ClassDescription& is);
  int OriginRow = 0;
  int OriginCol = 0;
  int HorizontalSize = 0;
  int VerticalSize = 0;
  int Lives = 0;
  int Layer = 0;
  bool IsMagnetPriority = false;
  int Variant = 0;
};

// A cage of any shape.
struct IrregularPanelInfo {
  static void Describe(ClassDescription& is);
  int MinRow = 0;
  int MinCol = 0;
  int MaxRow = 0;
  int MaxCol = 0;
  int Lives = 0;
  int Layer = 0;
  // Position of the counter relative to the cage.
  float CounterPositionOffset_X = 0;
  float CounterPositionOffset_Y = 0;
  float CounterPositionOffset_Z = 0;
  std::vector<CellPos> Cells;

  vec3 CounterPositionOffset() const {
    return {CounterPositionOffset_X, CounterPositionOffset_Y, CounterPositionOffset_Z};
  }
};

// A symbol that is hidden under the floor. Both sizes are one less than the number of cells that the symbol
// covers. Symbols with the same Alternative form a group. Each time the board is played, one group is chosen
// at random.
struct SymbolInfo {
  static void Describe(ClassDescription& is);
  int OriginRow = 0;
  int OriginCol = 0;
  int HorizontalSize = 0;
  int VerticalSize = 0;
  int Alternative = 0;
};

// A type of blocker that regains lost layers.
struct RegeneratorGroupInfo {
  static void Describe(ClassDescription& is);
  int TypeToRegenerate = 0;
  int LayersToRegenerate = 1;
  int TurnsBeforeRegenerating = 1;
};

// A type of blocker that spreads.
struct ReplicatorGroupInfo {
  static void Describe(ClassDescription& is);
  int TypeToReplicate = 0;
  int LayersToReplicateWith = 1;
  int TurnsBeforeReplicating = 1;
};

// A section of a board that is larger than the screen, with inclusive bounds. The game moves on to this
// section when the player's score reaches `Score`.
struct WindowInfo {
  static void Describe(ClassDescription& is);
  int MinRow = 0;
  int MinCol = 0;
  int MaxRow = 0;
  int MaxCol = 0;
  int Score = 0;
};

enum class DirectionToMoveTile { None, Up, Right, Down, Left };
const EnumNames& NamesOf(DirectionToMoveTile);

// The settings of a controller, which adds a special rule to a board. The Id determines the controller's type
// and its template. Each type only uses some of the fields.
struct ControllerInfo {
  static constexpr const char* IRREGULAR_PANEL_CREATOR_TOKEN = "QVPanelCreator_IrregularController";
  static constexpr const char* PANEL_CREATOR_TOKEN = "QVPanelCreatorController";
  static constexpr const char* PANEL_CREATOR_ALT_TOKEN = "QVPanelCreator_AltController";
  static constexpr const char* SYMBOL_CREATOR_TOKEN = "QVBurriedSymbolCreatorController";
  static constexpr const char* GLAIVRON_CREATOR_TOKEN = "QVBurriedGlaivronCreatorController";
  static constexpr const char* BOARD_EXTENDER_TOKEN = "QVBoardExtenderController";
  static constexpr const char* REPLICATOR_TOKEN = "QVReplicatorController";
  static constexpr const char* REPLICATOR_LAYERED_TOKEN = "QVReplicatorLayeredController";
  static constexpr const char* REGENERATOR_TOKEN = "QVRegeneratorController";
  static constexpr const char* DROPPERSPAWNER_TOKEN = "QVDropperSpawnerController";
  static constexpr const char* CONNECTIONSPAWNER_TOKEN = "QVConnectionSpawnerController";
  static constexpr const char* SPAWNER_TOKEN = "QVSpawnerController";
  static constexpr const char* BATTLE_TOKEN = "QVBattleController";
  static constexpr const char* PANEL_TUNNELTHROUGH_TOKEN = "QVTunnelThroughController";
  static constexpr const char* WORM_TOKEN = "QVWormController";
  static constexpr const char* WALL_PRESS_TOKEN = "QVWallPressController";
  static constexpr const char* MEGA_BOARD_TOKEN = "QVMegaBoardController";

  static void Describe(ClassDescription& is);

  std::string Id;

  // ---- Opponent on a versus board ----
  int TurnsBeforeActing = 1;
  int BattleInitialTurnsDelay = 0;
  float DelayBeforeAction = 1;
  int MaxExtraMoves = -1;
  float Difficulty = 100;
  float ChanceToCreateTrigger = 0;
  int ConsecutiveTurnsEnemyCanCreateTriggers = -1;
  float ChanceToIncludeTriggers = 0;

  // ---- Boards that shrink after certain moves, and boards larger than the screen ----
  std::vector<ReduceKind> Reductions;
  std::vector<int> ActionTurns;
  std::vector<WindowInfo> Windows;

  // ---- Cages ----
  std::vector<IrregularPanelInfo> IrregularPanels;
  std::vector<SquarePanelInfo> Panels;

  // ---- Hidden symbols, and the tiles that expand a board ----
  std::vector<SymbolInfo> Symbols;
  DestroyTilesPair TilesToExpand;

  // ---- Blockers that grow back or spread ----
  std::vector<RegeneratorGroupInfo> RegenerationGroups;
  std::vector<ReplicatorGroupInfo> ReplicationGroups;
  bool CanGrowOnBlankPieces = false;
  std::vector<ReplicatorGroupInfo> ReplicationLayeredGroups;
  bool CanGrowOnBlankPieces_Layered = false;

  // ---- Spawners of special tiles ----
  bool autoCalculeByWinCondition = false;
  bool loadTempSpawnersToIgnore = true;
  bool IsInfiniteSpawner = false;
  int TotalTilesToSpawn = 1;
  int DropperSpawnerInitialTurnsDelay = 0;
  int TurnsDelayAfterDropperDestruction = 0;
  int TurnsToSpawn = 1;
  int MaxTilesToSpawnPerTurn = 0;
  int MaxTilesOnBoard = 0;
  std::vector<CellPos> Spawners;
  std::vector<CellPos> DeSpawners;
  SpawnerRuleInfo SpawnRule;
  int minTilesToDestroy = 3;

  // ---- Tunnels ----
  std::vector<CellPos> Entries;
  std::vector<CellPos> Exits;
  DirectionToMoveTile Direction = DirectionToMoveTile::None;
};

}  // namespace qv::layout
