/*
 * When a destroy request finds no layers left, spawns the hidden tile at the parcel's position,
 * and only then raises the event and lets the base class continue.
 */
#include "engine/blockers/SurpriseBlockerTile.h"

#include "board/AbstractBoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "platform/describe/Describe.h"

namespace qv {

void SurpriseBlockerTile::Describe(ClassDescription& is) {
  is.Extends<BlockerTile>();
  is.Named("SurpriseBlockerTile");
  is.Field("hasInnerTileData", &SurpriseBlockerTile::hasSurprise);
  is.Field("toSpawnType", &SurpriseBlockerTile::toSpawnType);
  is.Field("toSpawnColor", &SurpriseBlockerTile::toSpawnColor);
  is.Field("usesLevelEditorLogic", &SurpriseBlockerTile::usesLevelEditorLogic);
  is.Field("spawnData", &SurpriseBlockerTile::spawnData);
}

TileSpawnData SurpriseBlockerTile::Surprise() const {
  // With usesLevelEditorLogic off, toSpawnType 3 and toSpawnColor 2 give {3, 2}, whatever
  // spawnData holds.
  return usesLevelEditorLogic ? spawnData : TileSpawnData{toSpawnType, toSpawnColor};
}

void SurpriseBlockerTile::TileDestroy(DestroyOptions options) {
  if (NumLayers() < 1 && hasSurprise) SpawnSurprise();
  OnSurpriseBlockerTileDestroyed(*this);
  BlockerTile::TileDestroy(options);
}

void SurpriseBlockerTile::SpawnSurprise() {
  // Without a piece there is no renderer to spawn the tile with.
  if (!BoardPiece()) return;
  const auto [type, color] = Surprise();
  AbstractTile* revealed = BoardPiece()->BoardRenderer()->SpawnSpecificTileAt(Position(), type, color);
  // The effect that opened the parcel is still active, so protect the hidden tile from it.
  if (revealed) revealed->MakeTemporallyImmune();
  // The revealed tile can complete a match without a move.
  RequestMatchSearch();
}

}  // namespace qv
