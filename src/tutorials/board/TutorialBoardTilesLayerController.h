#pragma once

#include <vector>

#include "board/TileLock.h"
#include "platform/object/Component.h"
#include "rendering/tiles/TileGraphicsSortingMover.h"
#include "tutorials/board/TutorialBoardConfig.h"

namespace qv {

class Board;
class TutorialEmptyLayer;

// An invisible cover over one cell. While it is locked, it blocks all touches on the cell.
class TutorialTileLayer : public Component {
 public:
  static void Describe(ClassDescription& is);

  TutorialTileLayerInfo cell;

  void Lock() const { Switch(true); }
  void Unlock() const { Switch(false); }

 private:
  void Switch(bool on) const;
};

// Locks and darkens the board during a tutorial, except for the cells that the tutorial highlights or lets
// the player use. All settings belong to cells, not tiles: a tile that moves into a cell is treated like that
// cell. Tiles are restored to their normal state when the tutorial is over.
class TutorialBoardTilesLayerController : public Component {
 public:
  static void Describe(ClassDescription& is);

  static constexpr const char* TILE_LAYERS_CONTENT_NAME = "TutorialTileLayer";
  static constexpr const char* SORTING_LAYER_TILEFRONT = "TileFront";
  static constexpr const char* LAYER_TUTORIALS = "Tutorials";

  Ref<TutorialTileLayer> tileLayerTemplate;
  Ref<TutorialEmptyLayer> backgroundLayer;
  float distanceFromCamera = 10;  // distance at which the cell covers are placed; see TutorialTileLayer

  // Locks every cell. As soon as the board is stable, its tiles can no longer be moved either.
  void LockAll(bool applyDarkness, bool forceGeneration);
  // Locks all cells except unlockTiles, and darkens all except highlightTiles.
  void UnlockTiles(const TutorialCells& unlockTiles, const TutorialCells& highlightTiles);
  // Unlock all cells and tiles. UnlockAll also hides the dark overlay.
  void UnlockAllTiles();
  void UnlockAll();

  void HighlightTiles(const TutorialCells& cells);
  void DarkenTiles(const TutorialCells& cells);

  void LockBackground(bool affectPowerUps);
  void UnlockBackground(bool affectPowerUps);

  void EachLateFrame() override { FollowTiles(); }

 private:
  struct LiftedTile {
    Ref<AbstractTile> tile;
    TileGraphicsLayerMover layers;
    TileGraphicsSortingMover sortings;
  };
  struct LockedTile {
    Ref<AbstractTile> tile;
    TileLock lock;
  };

  void GenerateTileLayers(Board& board);
  void SwitchTileLayers() const;
  void FollowTiles();
  void LiftHighlightedTiles();
  void LockTilesInLockedCells();

  Ref<Board> activeBoard;  // the board that the covers were created for
  Ref<SceneObject> tutorialTileLayersContent;
  std::vector<Ref<TutorialTileLayer>> tileLayerControllers;

  Hold noReshuffle;  // held while the board is locked, because no move is possible then
  TutorialCells unlockedCells;
  TutorialCells highlightedCells;
  std::vector<LiftedTile> lifted;
  std::vector<LockedTile> lockedMoveableBoardTiles;
};

}  // namespace qv
