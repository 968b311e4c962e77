/*
 * Draws a tile's sprite, clipped to a half-plane while the tile is marked as being behind a mask
 * spawner and its gravity has a destination piece. The half-plane is computed in the coordinates
 * of the piece's parent, so the clip is pushed with that parent's matrix. In all other cases the
 * sprite is drawn without a clip.
 */
#include "rendering/tiles/TileSprite.h"

#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "engine/gravity/TileGravityController.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

// Stands in for infinity, so it has to exceed the distance from a cell to anything that should
// stay visible.
constexpr float FAR_AWAY = 100;

// Returns the half-plane that starts at the edge where tiles enter the cell and extends in the direction of
// gravity.
Rect BeyondOuterEdge(const Match3BoardPiece& piece) {
  const vec2 middle(piece.LocalPosition());
  const vec2 half(Match3BoardRenderer::spacing.HalfHorizTileDistance(),
                  Match3BoardRenderer::spacing.HalfVertTileDistance());
  // A square of 200 by 200 around the cell's center. The cases below move just the side where
  // tiles enter.
  Rect all{middle - FAR_AWAY, vec2(2 * FAR_AWAY)};
  switch (piece.gravityDirection) {
    // For a cell at y = 2 with a half height of 0.5, the square starts at -98 and is 100.5 high,
    // so it ends at 2.5, the cell's upper edge.
    case TileGravityDirection::Bottom:
      return {all.corner, {all.size.x, FAR_AWAY + half.y}};
    case TileGravityDirection::Left:
      return {all.corner, {FAR_AWAY + half.x, all.size.y}};
    // Here the lower side moves instead: the same cell gives a start at 1.5, and everything above
    // that is kept.
    case TileGravityDirection::Top:
      return {{all.corner.x, middle.y - half.y}, all.size};
    case TileGravityDirection::Right:
      return {{middle.x - half.x, all.corner.y}, all.size};
  }
  return all;
}

}  // namespace

void TileSprite::Describe(ClassDescription& is) {
  is.Extends<SpriteRenderer>();
  is.Named("TileSprite");
}

void TileSprite::WhenCreated() { tile = Object().FindInParents<AbstractTile>(); }

void TileSprite::Draw(Painter& painter) const {
  const Match3BoardPiece* first =
      tile && tile->isBehindMaskSpawner && tile->gravity ? tile->gravity->GetDestinationPiece() : nullptr;
  const SceneObject* board = first ? first->Object().Parent() : nullptr;
  if (!board) return SpriteRenderer::Draw(painter);
  painter.PushClip(board->Place().Matrix(), BeyondOuterEdge(*first));
  SpriteRenderer::Draw(painter);
  painter.PopClip();
}

}  // namespace qv
