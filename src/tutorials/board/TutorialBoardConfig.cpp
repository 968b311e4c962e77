/*
 * Registers the configuration's fields under their names and derives cells from it, namely the
 * goal of the moved tile and the cells of the match. The types derived from TutorialTileLayerInfo
 * describe it as their base, which gives them row and col.
 */
#include "tutorials/board/TutorialBoardConfig.h"

#include "platform/describe/Describe.h"

namespace qv {

void TutorialTileLayerInfo::Describe(ClassDescription& is) {
  is.Field("row", &TutorialTileLayerInfo::row);
  is.Field("col", &TutorialTileLayerInfo::col);
}

void TutorialTile::Describe(ClassDescription& is) {
  is.Extends<TutorialTileLayerInfo>();
  is.Field("tileType", &TutorialTile::tileType);
  is.Field("layers", &TutorialTile::layers);
}

void TutorialTileToMove::Describe(ClassDescription& is) {
  is.Extends<TutorialTileLayerInfo>();
  is.Field("tileType", &TutorialTileToMove::tileType);
  is.Field("dir", &TutorialTileToMove::dir);
}

TutorialTileLayerInfo TutorialTileToMove::Goal() const {
  using enum layout::DirectionToMoveTile;
  // Each comparison counts as 0 or 1, and rows grow downwards. From row 4, col 2, Up gives row 3,
  // col 2. The result isn't limited to the board: Up from row 0 gives row -1.
  return {row + (dir == Down) - (dir == Up), col + (dir == Right) - (dir == Left)};
}

void ExtraTutorialTile::Describe(ClassDescription& is) {
  is.Extends<TutorialTileLayerInfo>();
  is.Field("canBeLocked", &ExtraTutorialTile::canBeLocked);
}

void TutorialBoardConfig::Describe(ClassDescription& is) {
  is.Field("useRandomColor", &TutorialBoardConfig::useRandomColor);
  is.Field("specificColor", &TutorialBoardConfig::specificColor);
  is.Field("spawnsTilesForTutorials", &TutorialBoardConfig::spawnsTilesForTutorials);
  is.Field("tutorialTiles", &TutorialBoardConfig::tutorialTiles);
  is.Field("tutorialTileToMove", &TutorialBoardConfig::tutorialTileToMove);
  is.Field("extraTilesToHighlight", &TutorialBoardConfig::extraTilesToHighlight);
  is.Field("hasAutoCorrectNeighborTiles", &TutorialBoardConfig::hasAutoCorrectNeighborTiles);
}

TutorialCells TutorialBoardConfig::InvolvedCells() const {
  // Copies only row and col of each tile. The goal cell isn't added, so callers that need it
  // append it themselves.
  TutorialCells cells(tutorialTiles.begin(), tutorialTiles.end());
  if (tutorialTileToMove) cells.push_back(*tutorialTileToMove);
  return cells;
}

}  // namespace qv
