/*
 * Makes the collectable tiles and their spawner controllers available by class, then ties layout
 * tokens to the controllers that handle them. Each token comes with a fill function that copies
 * the settings of a layout entry into the controller. FillSpawner does the common part and also
 * reaches into the board, where it sorts the tile spawners into used and ignored ones and equips
 * the exit cells. The board pieces must therefore exist before a fill function runs.
 */
#include "engine/collecting/RegisterCollecting.h"

#include <algorithm>

#include "board/Match3BoardPiece.h"
#include "board/layout/LayoutControllers.h"
#include "engine/collecting/DropTile.h"
#include "engine/collecting/QVConnectionSpawner.h"
#include "engine/spawning/TileSpawnerBehavior.h"
#include "platform/describe/ClassRegistry.h"

namespace qv {

namespace {

// Despawner is the component added to the cells that the layout lists as exits.
template <class Despawner>
void FillSpawner(SpecificTileSpawnerController& controller, const layout::ControllerInfo& info,
                 const layout::LayoutBoard& board) {
  controller.autoCalculeByWinCondition = info.autoCalculeByWinCondition;
  controller.isInfiniteSpawner = info.IsInfiniteSpawner;
  controller.totalTilesToSpawn = info.TotalTilesToSpawn;
  controller.initialTurnsDelay = info.DropperSpawnerInitialTurnsDelay;
  controller.turnsToSpawn = info.TurnsToSpawn;
  controller.maxTilesToSpawnPerTurn = info.MaxTilesToSpawnPerTurn;
  controller.maxTilesOnBoard = info.MaxTilesOnBoard;
  *controller.spawnRule = board.ToSpawnRule(info.SpawnRule);

  // Turns a layout cell into the object of its piece. Refuse has to abort the build here, because
  // the line after it dereferences the piece without another test.
  const auto pieceAt = [&](layout::CellPos cell) -> SceneObject& {
    Match3BoardPiece* piece = board.PieceAt(cell);
    if (!piece) board.Refuse(info.Id + " refers to a cell outside the board", BoardCoord{cell.Row, cell.Col});
    return piece->Object();
  };
  // Ignore all spawners first, then take those at the listed cells off the list. If three spawners
  // exist and one is listed, the other two stay ignored; an empty list leaves all of them ignored.
  for (TileSpawnerBehavior* spawner : board.object.FindAllInTree<TileSpawnerBehavior>(Search::ALL))
    controller.spawnersToIgnore.push_back(spawner);
  for (const layout::CellPos cell : info.Spawners)
    std::erase(controller.spawnersToIgnore,
               Ref<TileSpawnerBehavior>(pieceAt(cell).template Find<TileSpawnerBehavior>()));
  for (const layout::CellPos cell : info.DeSpawners) pieceAt(cell).template Add<Despawner>();
}

void FillConnectionSpawner(QVConnectionSpawner& controller, const layout::ControllerInfo& info,
                           const layout::LayoutBoard& board) {
  // Only this setting is special to the connection controller; limits and timing go through the
  // common fill.
  controller.minTilesToDestroy = info.minTilesToDestroy;
  FillSpawner<QVConnectionSpawner>(controller, info, board);
}

}  // namespace

void RegisterCollecting() {
  ClassRegistry<Component>::All()
      .Add<DropTile>()
      .Add<DropTileDespawnerBehaviour>()
      .Add<QVConnectionTile>()
      .Add<CoinTile>()
      .Add<SpecificTileSpawnerController>()
      .Add<ProbabilitySpawnerController>()
      .Add<DroppersTileSpawnerController>()
      .Add<QVConnectionSpawner>();

  using Info = layout::ControllerInfo;
  layout::LayoutControllers& controllers = layout::LayoutControllers::All();
  controllers.Add<SpecificTileSpawnerController>(Info::SPAWNER_TOKEN,
                                                 FillSpawner<DropTileDespawnerBehaviour>);
  controllers.Add<DroppersTileSpawnerController>(Info::DROPPERSPAWNER_TOKEN,
                                                 FillSpawner<DropTileDespawnerBehaviour>);
  controllers.Add<QVConnectionSpawner>(Info::CONNECTIONSPAWNER_TOKEN, FillConnectionSpawner);
}

}  // namespace qv
