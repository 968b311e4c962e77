#pragma once

#include <vector>

#include "board/TileLock.h"
#include "platform/object/Component.h"
#include "rendering/tiles/TileGraphicsSortingMover.h"
#include "tutorials/board/TutorialBoardConfig.h"

namespace qv {

class Board;
class TutorialEmptyLayer;

// A lid on one cell: while it is locked, it takes every finger that aims at the cell.
class TutorialTileLayer : public Component {
 public:
  static void Describe(ClassDescription& is);

  TutorialTileLayerInfo cell;

  void Lock() const { Switch(true); }
  void Unlock() const { Switch(false); }

 private:
  void Switch(bool on) const;
};

// Closes the board to the player during a lesson, shades it, and lets chosen cells stand out or be played.
// It goes by cells: whichever tile comes to stand in one is treated as the cell is, and gets back all that it
// had when the lesson is over.
class TutorialBoardTilesLayerController : public Component {
 public:
  static void Describe(ClassDescription& is);

  static constexpr const char* TILE_LAYERS_CONTENT_NAME = "TutorialTileLayer";
  static constexpr const char* SORTING_LAYER_TILEFRONT = "TileFront";
  static constexpr const char* LAYER_TUTORIALS = "Tutorials";

  Ref<TutorialTileLayer> tileLayerTemplate;
  Ref<TutorialEmptyLayer> backgroundLayer;
  float distanceFromCamera = 10;  // of the lids

  // Closes every cell. Tiles are held in place as soon as the board is calm.
  void LockAll(bool applyDarkness, bool forceGeneration);
  // Closes and shades all but the first of these; the second stand out.
  void UnlockTiles(const TutorialCells& unlockTiles, const TutorialCells& highlightTiles);
  // Gives back all cells and tiles; the second also takes the shade away.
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
  struct PinnedTile {
    Ref<AbstractTile> tile;
    TileLock lock;
  };

  void GenerateTileLayers(Board& board);
  void SwitchTileLayers() const;
  void FollowTiles();
  void LiftHighlightedTiles();
  void PinClosedTiles();

  Ref<Board> activeBoard;  // for which the lids were made
  Ref<SceneObject> tutorialTileLayersContent;
  std::vector<Ref<TutorialTileLayer>> tileLayerControllers;

  Hold noReshuffle;  // held while the board is closed, which then has no move
  TutorialCells open;
  TutorialCells lit;
  std::vector<LiftedTile> lifted;
  std::vector<PinnedTile> lockedMoveableBoardTiles;
};

}  // namespace qv
