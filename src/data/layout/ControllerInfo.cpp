/*
 * Maps the controllers of a board, and the panels, symbols, windows and groups inside them, to
 * their keys in a layout file. ControllerInfo is the outer record, and its nested records are read
 * through their own Describe functions. Nothing is validated here: BoardInfo::Check later compares
 * several of the cell lists with the size of the board. The strings are the file format, so a
 * member can be renamed freely, but a changed string no longer matches existing layouts.
 */
#include "data/layout/ControllerInfo.h"

#include "platform/describe/Describe.h"

namespace qv::layout {

// The unnamed parameter only selects the overload for this enum; its value is not used.
const EnumNames& NamesOf(DirectionToMoveTile) {
  // The names carry no numbers, so their order is the only link to the enum's values. A new
  // direction needs its name at the matching position. "Right", for example, is at position 2,
  // counted from 0.
  static const EnumNames names{"None", "Up", "Right", "Down", "Left"};
  return names;
}

// Both numbers count from 0. On a board with 9 rows and 8 columns, the last cell is row 8, column
// 7. BoardInfo::CellAt finds row 2, column 3 at index 3 + 2 * 8 = 19.
void CellPos::Describe(ClassDescription& is) {
  is.Field("Row", &CellPos::Row);
  is.Field("Col", &CellPos::Col);
}

// This panel is given by an origin and a size, unlike IrregularPanelInfo, which has bounds and a
// list of cells.
void SquarePanelInfo::Describe(ClassDescription& is) {
  is.Field("OriginRow", &SquarePanelInfo::OriginRow);
  is.Field("OriginCol", &SquarePanelInfo::OriginCol);
  is.Field("HorizontalSize", &SquarePanelInfo::HorizontalSize);
  is.Field("VerticalSize", &SquarePanelInfo::VerticalSize);
  is.Field("Lives", &SquarePanelInfo::Lives);
  is.Field("Layer", &SquarePanelInfo::Layer);
  is.Field("IsMagnetPriority", &SquarePanelInfo::IsMagnetPriority);
  is.Field("Variant", &SquarePanelInfo::Variant);
}

// The bounds and Cells are separate values in the data. Nothing here derives one from the other,
// so whoever edits a layout has to keep them in step.
void IrregularPanelInfo::Describe(ClassDescription& is) {
  is.Field("MinRow", &IrregularPanelInfo::MinRow);
  is.Field("MinCol", &IrregularPanelInfo::MinCol);
  is.Field("MaxRow", &IrregularPanelInfo::MaxRow);
  is.Field("MaxCol", &IrregularPanelInfo::MaxCol);
  is.Field("Lives", &IrregularPanelInfo::Lives);
  is.Field("Layer", &IrregularPanelInfo::Layer);
  // Each axis of the offset has a key of its own, rather than one nested vector.
  is.Field("CounterPositionOffset_X", &IrregularPanelInfo::CounterPositionOffset_X);
  is.Field("CounterPositionOffset_Y", &IrregularPanelInfo::CounterPositionOffset_Y);
  is.Field("CounterPositionOffset_Z", &IrregularPanelInfo::CounterPositionOffset_Z);
  is.Field("Cells", &IrregularPanelInfo::Cells);
}

void SymbolInfo::Describe(ClassDescription& is) {
  is.Field("OriginRow", &SymbolInfo::OriginRow);
  is.Field("OriginCol", &SymbolInfo::OriginCol);
  is.Field("HorizontalSize", &SymbolInfo::HorizontalSize);
  is.Field("VerticalSize", &SymbolInfo::VerticalSize);
  is.Field("Alternative", &SymbolInfo::Alternative);
}

// Has the same shape as ReplicatorGroupInfo, but the keys differ, so the two kinds of group cannot
// share a Describe function.
void RegeneratorGroupInfo::Describe(ClassDescription& is) {
  is.Field("TypeToRegenerate", &RegeneratorGroupInfo::TypeToRegenerate);
  is.Field("LayersToRegenerate", &RegeneratorGroupInfo::LayersToRegenerate);
  is.Field("TurnsBeforeRegenerating", &RegeneratorGroupInfo::TurnsBeforeRegenerating);
}

void ReplicatorGroupInfo::Describe(ClassDescription& is) {
  is.Field("TypeToReplicate", &ReplicatorGroupInfo::TypeToReplicate);
  is.Field("LayersToReplicateWith", &ReplicatorGroupInfo::LayersToReplicateWith);
  is.Field("TurnsBeforeReplicating", &ReplicatorGroupInfo::TurnsBeforeReplicating);
}

void WindowInfo::Describe(ClassDescription& is) {
  is.Field("MinRow", &WindowInfo::MinRow);
  is.Field("MinCol", &WindowInfo::MinCol);
  is.Field("MaxRow", &WindowInfo::MaxRow);
  is.Field("MaxCol", &WindowInfo::MaxCol);
  is.Field("Score", &WindowInfo::Score);
}

// One flat record holds the settings of all controllers. There is no call to Needs, so no key is
// declared as required, not even the Id.
void ControllerInfo::Describe(ClassDescription& is) {
  is.Field("Id", &ControllerInfo::Id);
  is.Field("TurnsBeforeActing", &ControllerInfo::TurnsBeforeActing);
  is.Field("BattleInitialTurnsDelay", &ControllerInfo::BattleInitialTurnsDelay);
  is.Field("DelayBeforeAction", &ControllerInfo::DelayBeforeAction);
  is.Field("MaxExtraMoves", &ControllerInfo::MaxExtraMoves);
  is.Field("Difficulty", &ControllerInfo::Difficulty);
  is.Field("ChanceToCreateTrigger", &ControllerInfo::ChanceToCreateTrigger);
  is.Field("ConsecutiveTurnsEnemyCanCreateTriggers", &ControllerInfo::ConsecutiveTurnsEnemyCanCreateTriggers);
  is.Field("ChanceToIncludeTriggers", &ControllerInfo::ChanceToIncludeTriggers);
  is.Field("Reductions", &ControllerInfo::Reductions);
  is.Field("ActionTurns", &ControllerInfo::ActionTurns);
  is.Field("Windows", &ControllerInfo::Windows);
  is.Field("IrregularPanels", &ControllerInfo::IrregularPanels);
  is.Field("Panels", &ControllerInfo::Panels);
  is.Field("Symbols", &ControllerInfo::Symbols);
  is.Field("TilesToExpand", &ControllerInfo::TilesToExpand);
  is.Field("RegenerationGroups", &ControllerInfo::RegenerationGroups);
  is.Field("ReplicationGroups", &ControllerInfo::ReplicationGroups);
  is.Field("CanGrowOnBlankPieces", &ControllerInfo::CanGrowOnBlankPieces);
  // Layered groups have their own list and their own flag for blank pieces. A change to the plain
  // pair above does not carry over to them.
  is.Field("ReplicationLayeredGroups", &ControllerInfo::ReplicationLayeredGroups);
  is.Field("CanGrowOnBlankPieces_Layered", &ControllerInfo::CanGrowOnBlankPieces_Layered);
  // The spelling of this key, including its small first letter, is part of the file format.
  is.Field("autoCalculeByWinCondition", &ControllerInfo::autoCalculeByWinCondition);
  is.Field("loadTempSpawnersToIgnore", &ControllerInfo::loadTempSpawnersToIgnore);
  is.Field("IsInfiniteSpawner", &ControllerInfo::IsInfiniteSpawner);
  is.Field("TotalTilesToSpawn", &ControllerInfo::TotalTilesToSpawn);
  is.Field("DropperSpawnerInitialTurnsDelay", &ControllerInfo::DropperSpawnerInitialTurnsDelay);
  is.Field("TurnsDelayAfterDropperDestruction", &ControllerInfo::TurnsDelayAfterDropperDestruction);
  is.Field("TurnsToSpawn", &ControllerInfo::TurnsToSpawn);
  is.Field("MaxTilesToSpawnPerTurn", &ControllerInfo::MaxTilesToSpawnPerTurn);
  is.Field("MaxTilesOnBoard", &ControllerInfo::MaxTilesOnBoard);
  is.Field("Spawners", &ControllerInfo::Spawners);
  // BoardInfo::Check tests each of these positions, as it does for Entries and Exits. A single one
  // outside the board refuses the layout.
  is.Field("DeSpawners", &ControllerInfo::DeSpawners);
  is.Field("SpawnRule", &ControllerInfo::SpawnRule);
  is.Field("minTilesToDestroy", &ControllerInfo::minTilesToDestroy);
  is.Field("Entries", &ControllerInfo::Entries);
  is.Field("Exits", &ControllerInfo::Exits);
  is.Field("Direction", &ControllerInfo::Direction);
}

}  // namespace qv::layout
