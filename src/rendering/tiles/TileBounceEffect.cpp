/*
 * Plays a landing bounce as two overlapping tweens of the tile's model, one away from gravity and
 * one back to its resting place. A bounce starts when a fall is completed, or through CheckBounce
 * for a tile that was armed before. The stored return tween also tells whether a tile is still
 * bouncing.
 */
#include "rendering/tiles/TileBounceEffect.h"

#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"
#include "engine/flow/Match3Configuration.h"
#include "engine/flow/Match3Manager.h"
#include "engine/gravity/TileGravityController.h"
#include "platform/animate/Animator.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "rendering/tiles/QVTileRendererAnimatorOptimization.h"

namespace qv {

namespace {

// The fraction of the upward movement after which the return movement starts.
constexpr float FIRST_BOUNCE_BACK = 0.4f;

vec3 AwayFromGravity(const AbstractTile& tile) {
  // A tile without a piece, or on another kind of piece, is treated as falling to the bottom and
  // bounces up.
  const auto* piece = dynamic_cast<const Match3BoardPiece*>(tile.BoardPiece());
  switch (piece ? piece->gravityDirection : TileGravityDirection::Bottom) {
    case TileGravityDirection::Left:
      return {1, 0, 0};
    case TileGravityDirection::Top:
      return {0, -1, 0};
    case TileGravityDirection::Right:
      return {-1, 0, 0};
    case TileGravityDirection::Bottom:
      break;
  }
  return {0, 1, 0};
}

}  // namespace

void TileBounceEffect::Describe(ClassDescription& is) { is.Named("TileBounceEffect"); }

void TileBounceEffect::WhenCreated() {
  TileGravityController::OnCompletedFall.Subscribe(this, &TileBounceEffect::CallBounceEffect);
  AbstractTile::OnAnyTileGameObjDestroyed.Subscribe(this, [this](AbstractTile& tile) {
    returnTweens.erase(tile);
    canBounce.erase(tile);
  });
}

bool TileBounceEffect::IsBouncing(AbstractTile& tile) const {
  const auto known = returnTweens.find(tile);
  return known != returnTweens.end() && known->second.IsPlaying();
}

void TileBounceEffect::CheckBounce(const AbstractBoardPiece* start, AbstractTile& tile) {
  // erase tests and disarms in one step, so arming lasts for one check, even if the tile is still
  // in its start cell.
  if (canBounce.erase(tile) > 0 && tile.BoardPiece() != start) CallBounceEffect(tile);
}

void TileBounceEffect::CallBounceEffect(AbstractTile& tile) {
  if (!tile.Model() || !tile.Object().IsActive() || IsBouncing(tile)) return;
  // Supplies default values if there is no manager or configuration. It must live as long as
  // tuning, which may point to it.
  const Match3Configuration usual;
  const Match3Configuration* tuning =
      Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->configuration.Get() : nullptr;
  if (!tuning) tuning = &usual;

  OnTileBounced(tile);
  // Despite its name, the stiffness is used as the duration of each movement in seconds.
  const float seconds = tuning->tileBounce_fallBounceStiffness;
  MoveLocalTo(tile.Model(), AwayFromGravity(tile) * tuning->tileBounce_fallBouncePower, seconds)
      .Ease(OUT_EXPO);
  // Starts before the upward movement ends. With a duration of 0.5 s it begins at 0.2 s and ends
  // at 0.7 s. The target is the local origin, not the position before the bounce, so an offset of
  // the model isn't kept.
  returnTweens[tile] =
      MoveLocalTo(tile.Model(), vec3(0), seconds).Ease(OUT_BOUNCE).Delay(seconds * FIRST_BOUNCE_BACK);
  EnableAndPlay(tile.Model()->FindInTree<Animator>(), "Land");
}

}  // namespace qv
