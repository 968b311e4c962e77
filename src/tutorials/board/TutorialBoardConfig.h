#pragma once

#include <optional>
#include <vector>

#include "board/BoardCoord.h"
#include "data/layout/ControllerInfo.h"

namespace qv {

// A cell that a tutorial highlights, darkens or unlocks.
struct TutorialTileLayerInfo {
  static void Describe(ClassDescription& is);

  int row = 0;
  int col = 0;

  bool operator==(const TutorialTileLayerInfo&) const = default;
  BoardCoord Cell() const { return {row, col}; }
};

using TutorialCells = std::vector<TutorialTileLayerInfo>;

// A tile of the taught match, other than the one that the player moves.
struct TutorialTile : TutorialTileLayerInfo {
  static void Describe(ClassDescription& is);

  int tileType = 0;
  int layers = 0;  // only for blockers

  bool operator==(const TutorialTile&) const = default;
};

// The tile that the player has to swap, and the direction.
struct TutorialTileToMove : TutorialTileLayerInfo {
  static void Describe(ClassDescription& is);

  int tileType = 0;
  layout::DirectionToMoveTile dir = layout::DirectionToMoveTile::None;

  bool operator==(const TutorialTileToMove&) const = default;
  // Returns the cell that the tile moves to, or its own cell if it has no direction.
  TutorialTileLayerInfo Goal() const;
};

// A tile near the match that has to keep its colour.
struct ExtraTutorialTile : TutorialTileLayerInfo {
  static void Describe(ClassDescription& is);

  bool canBeLocked = false;

  bool operator==(const ExtraTutorialTile&) const = default;
};

// The configuration of the swap that a tutorial teaches.
struct TutorialBoardConfig {
  static void Describe(ClassDescription& is);

  bool useRandomColor = true;
  int specificColor = 0;
  bool spawnsTilesForTutorials = true;  // if false, the level must already contain the tiles
  std::vector<TutorialTile> tutorialTiles;
  std::optional<TutorialTileToMove> tutorialTileToMove;
  std::vector<ExtraTutorialTile> extraTilesToHighlight;
  bool hasAutoCorrectNeighborTiles = false;  // recolours neighbours to prevent accidental matches

  bool operator==(const TutorialBoardConfig&) const = default;
  // Returns the cells of the match. The cell of the tile to move comes last.
  TutorialCells InvolvedCells() const;
};

}  // namespace qv

template <>
struct std::hash<qv::TutorialTileLayerInfo> {
  std::size_t operator()(const qv::TutorialTileLayerInfo& cell) const {
    return static_cast<std::size_t>(cell.col + 31 * cell.row + 22103);
  }
};
