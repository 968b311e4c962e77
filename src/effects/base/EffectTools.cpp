/*
 * Answers questions that effects ask about the board, such as which tiles they can reach and where
 * the visible cells lie, and provides shared steps for quiet removal, growing volumes and the
 * timing of graphics. The functions keep no state of their own; they read the active board, the
 * renderer's spacing and the tile catalogue.
 */
#include "effects/base/EffectTools.h"

#include <limits>

#include "board/AbstractBoardPiece.h"
#include "board/BoardData.h"
#include "board/BoardLookUps.h"
#include "board/Match3BoardRenderer.h"
#include "data/catalogues/TileTypeAsset.h"
#include "effects/base/TilesTriggerListener.h"
#include "platform/animate/Tweens.h"
#include "platform/object/World.h"
#include "platform/particles/ParticleSystem.h"
#include "tiles/BombTile.h"

namespace qv {

bool IsInReach(const AbstractTile& tile) {
  return !tile.outOfCamera && tile.Board() == ActiveBoardData() &&
         TileTypeAsset::Get().GetTileFamily(tile.tileType) != "Dropper";
}

vec3 CellOf(const AbstractTile& tile) {
  return tile.BoardPiece() ? tile.BoardPiece()->Place().Position() : tile.Place().Position();
}

VisibleCells FindVisibleCells() {
  // The box starts inside out, so that the first visible cell sets both corners. If no cell
  // qualifies, it stays that way, with least above most.
  VisibleCells found{vec2(std::numeric_limits<float>::max()), vec2(std::numeric_limits<float>::lowest())};
  for (const AbstractBoardPiece* piece : ActiveBoardData()->GetAllPiecesInBoard()) {
    if (piece->IsEmpty() || (piece->Tile() && piece->Tile()->outOfCamera)) continue;
    found.least = glm::min(found.least, vec2(piece->Place().Position()));
    found.most = glm::max(found.most, vec2(piece->Place().Position()));
  }
  return found;
}

void RemoveQuietly(AbstractTile& tile) {
  if (auto* bomb = dynamic_cast<BombTile*>(&tile)) bomb->spawnTimeBomb = false;
  tile.ForceTileDestroy({.useEffect = false, .usePoints = false, .useSound = false});
}

Tween Swell(TilesTriggerListener& volume, int rings, float seconds) {
  const BoardSpacing& spacing = Match3BoardRenderer::spacing;
  // With 2 rings the volume becomes 4 cell distances wide. Centred on a cell, its edges then lie 2
  // distances away, at the centres of the outermost cells.
  const float cells = 2 * static_cast<float>(rings);
  return ScaleTo(volume, {cells * spacing.horizTileDistance, cells * spacing.vertTileDistance, 1}, seconds);
}

float DurationOf(const Ref<SceneObject>& model) {
  if (!model) return 0;
  if (const auto* particles = model->Find<ParticleSystem>()) return particles->duration;
  LogError("[AbstractQVDestroyEffect_ColorBomb] - InitAndLaunchEffect: Unable to get the ParticleSystem");
  return 0;
}

}  // namespace qv
