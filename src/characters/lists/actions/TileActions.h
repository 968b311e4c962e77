#pragma once

#include "board/TileSpawnInfo.h"
#include "characters/lists/AbstractAction.h"

namespace qv {

// Actions that change the tiles at the cell that an earlier action has stored. Each of them waits until these
// tiles are at rest.

class Match3BoardPiece;

// Settings of the actions that process an area in several passes. The action finishes after the first pass,
// while the remaining passes continue in the background.
struct WavesData : AbstractActionData {
  static void Describe(ClassDescription& is);
  void SetReadingDefaults() override;

  int waves = 1;
  float layersToDestroy = 1;      // number of hits on each tile per pass, if the action destroys tiles
  float delayBetweenRows = 0.1f;  // seconds before each pass
  bool forceSizeOne = false;      // process only one cell, regardless of the character's size
};

struct ReplaceTilesActionData : WavesData {
  static void Describe(ClassDescription& is);
  void InitFlags() override { showInLevelEditor = true; }

  TileSpawnInfo tileType;         // type and colour of the new tiles
  bool useReplacedColor = false;  // the new tiles keep the colour of the old ones
  int numLayersIfTypeCan = 1;
  bool replaceWithPoints = true;  // read and written, but not used
};

// Replaces the tiles of an area with others, such as blockers.
class ReplaceTilesAction : public ActionWith<ReplaceTilesActionData> {
 public:
  static void Describe(ClassDescription& is);

  void OnEnter() override;
  void ReplaceTile(vec2 boardPos, vec2 size) { Start(DoWaveDestroy(boardPos, size)); }
  void ReplaceTile(Match3BoardPiece& piece) const;

 private:
  Routine DoWaveDestroy(vec2 boardPos, vec2 size);
};

struct SpawnTileOnBoardActionData : AbstractActionData {
  static void Describe(ClassDescription& is);
  void InitFlags() override { showInLevelEditor = true; }

  TileSpawnInfo tileToSpawn;
};

// Places a tile in the stored cell. Replaces the tile that is there, if any.
class SpawnTileOnBoardAction : public ActionWith<SpawnTileOnBoardActionData> {
 public:
  static void Describe(ClassDescription& is);

  void OnEnter() override;

 private:
  Routine SpawnTiles();
};

struct DestroyTilesActionData : WavesData {
  static void Describe(ClassDescription& is);

  int tileType = 0;
  bool specificType = false;      // destroy only tiles of this type
  bool forceFullDestroy = false;  // destroy all layers at once, even those of unbreakable tiles
  bool updateRender = true;       // redraw the board's outline
  bool destroyBoardPiece = true;  // also hit the floor, unless hitting the tile already does so
  bool destroyWithPoints = true;  // award points; otherwise the tiles are just removed
  // Offsets that are added to the cell and to the size of the area, in columns and rows.
  int offsetPositionX = 0, offsetPositionY = 0;
  int offsetSizeX = 0, offsetSizeY = 0;
};

// Destroys the tiles of an area, and hits its floors.
class DestroyTilesAction : public ActionWith<DestroyTilesActionData> {
 public:
  static void Describe(ClassDescription& is);

  void OnEnter() override;
  void DestroyTiles(vec2 boardPos, vec2 size) { Start(DoWaveDestroy(boardPos, size)); }
  void DestroyPieceAndTile(Match3BoardPiece& piece);
  virtual bool IsTileType(const AbstractTile& tile) const;

 private:
  Routine DoWaveDestroy(vec2 boardPos, vec2 size);
  // Returns true if this also counts as a hit on the tile's floor.
  bool HitTile(AbstractTile& tile);
};

}  // namespace qv
