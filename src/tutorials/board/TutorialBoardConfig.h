#pragma once

#include <optional>
#include <vector>

#include "board/BoardCoord.h"
#include "data/layout/ControllerInfo.h"

namespace qv {

// A cell that a lesson lights, darkens or opens.
struct TutorialTileLayerInfo {
  static void Describe(ClassDescription& is);

  int row = 0;
  int col = 0;

  bool operator==(const TutorialTileLayerInfo&) const = default;
  BoardCoord Cell() const { return {row, col}; }
};

using TutorialCells = std::vector<TutorialTileLayerInfo>;

// A tile of the taught match that stays where it is.
struct TutorialTile : TutorialTileLayerInfo {
  static void Describe(ClassDescription& is);

  int tileType = 0;
  int layers = 0;  // of a blocker

  bool operator==(const TutorialTile&) const = default;
};

// The tile that the player is to swap, and which way.
struct TutorialTileToMove : TutorialTileLayerInfo {
  static void Describe(ClassDescription& is);

  int tileType = 0;
  layout::DirectionToMoveTile dir = layout::DirectionToMoveTile::None;

  bool operator==(const TutorialTileToMove&) const = default;
  // Where it goes to; its own cell if it has no direction.
  TutorialTileLayerInfo Goal() const;
};

// A tile near the match that keeps its colour.
struct ExtraTutorialTile : TutorialTileLayerInfo {
  static void Describe(ClassDescription& is);

  bool canBeLocked = false;

  bool operator==(const ExtraTutorialTile&) const = default;
};

// The one swap that a lesson teaches.
struct TutorialBoardConfig {
  static void Describe(ClassDescription& is);

  bool useRandomColor = true;
  int specificColor = 0;
  bool spawnsTilesForTutorials = true;  // otherwise the level has drawn them
  std::vector<TutorialTile> tutorialTiles;
  std::optional<TutorialTileToMove> tutorialTileToMove;
  std::vector<ExtraTutorialTile> extraTilesToHighlight;
  bool hasAutoCorrectNeighborTiles = false;  // no other match comes about by chance

  bool operator==(const TutorialBoardConfig&) const = default;
  // The cells of the match, that of the tile to move last.
  TutorialCells InvolvedCells() const;
};

}  // namespace qv

template <>
struct std::hash<qv::TutorialTileLayerInfo> {
  std::size_t operator()(const qv::TutorialTileLayerInfo& cell) const {
    return static_cast<std::size_t>(cell.col + 31 * cell.row + 22103);
  }
};
