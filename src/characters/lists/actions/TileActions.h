#pragma once

#include "board/TileSpawnInfo.h"
#include "characters/lists/AbstractAction.h"

namespace qv {

// The actions that change the tiles at the noted cell. Each lets those tiles come to rest first.

class Match3BoardPiece;

// What the actions share that go over an area in passes. They finish with the first; the others follow.
struct WavesData : AbstractActionData {
  static void Describe(ClassDescription& is);
  void SetReadingDefaults() override;

  int waves = 1;
  float layersToDestroy = 1;      // the hits that a destroying pass gives each tile
  float delayBetweenRows = 0.1f;  // seconds before each pass
  bool forceSizeOne = false;      // one cell, whatever the character's size
};

struct ReplaceTilesActionData : WavesData {
  static void Describe(ClassDescription& is);
  void InitFlags() override { showInLevelEditor = true; }

  TileSpawnInfo tileType;         // kind and colour of the new tiles
  bool useReplacedColor = false;  // they keep the colour of the old ones
  int numLayersIfTypeCan = 1;
  bool replaceWithPoints = true;  // only carried along
};

// Turns the tiles of an area into others, such as blockers.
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

// Puts one tile into the cell, whether or not another stands there.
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
  bool specificType = false;      // only tiles of that type
  bool forceFullDestroy = false;  // all layers at once, also of what nothing else breaks
  bool updateRender = true;       // the board's outline is drawn anew
  bool destroyBoardPiece = true;  // floors are hit where no tile was
  bool destroyWithPoints = true;  // otherwise tiles just vanish
  // Added to the cell and to the size, in columns and rows.
  int offsetPositionX = 0, offsetPositionY = 0;
  int offsetSizeX = 0, offsetSizeY = 0;
};

// Destroys what stands in an area.
class DestroyTilesAction : public ActionWith<DestroyTilesActionData> {
 public:
  static void Describe(ClassDescription& is);

  void OnEnter() override;
  void DestroyTiles(vec2 boardPos, vec2 size) { Start(DoWaveDestroy(boardPos, size)); }
  void DestroyPieceAndTile(Match3BoardPiece& piece);
  virtual bool IsTileType(const AbstractTile& tile) const;

 private:
  Routine DoWaveDestroy(vec2 boardPos, vec2 size);
  // True if that counts as a hit on its floor as well.
  bool HitTile(AbstractTile& tile);
};

}  // namespace qv
