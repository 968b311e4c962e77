/*
 * Turns a swap into tweens. Begin works out a goal for each tile from the pieces they occupy,
 * adjusts the goals when power tiles merge or meet, and then starts the scaling and returns the
 * movements for the caller to await. It changes drawing order and visuals but not the grid, so the
 * caller must exchange the tiles itself.
 */
#include "engine/swap/SwapMotion.h"

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "engine/swap/BoardAnimations.h"
#include "platform/animate/Tweens.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

// The tile must be on a piece.
vec3 HomeOf(const AbstractTile& tile) { return tile.BoardPiece()->LocalPosition(); }

bool IsAbsorbedByColorBomb(const AbstractTile& tile) {
  return tile.IsUserMoveable() && tile.canHaveColor && tile.canInteractWithTriggerTiles;
}

// Returns the tile that disappears when two power tiles merge.
AbstractTile* AbsorbedOf(AbstractTile& source, AbstractTile& target) {
  const auto absorbs = [](const AbstractTile& tile, int type) {
    return tile.tileType == type || (type == TileKind::HORIZONTAL && tile.tileType == TileKind::VERTICAL);
  };
  // The order of the types sets the priority, and the source is tested first. A line tile moved to
  // a crystal bomb is absorbed; of two crystal bombs, the target is. Two plain bombs give null, so
  // neither is hidden.
  for (int type : {TileKind::COLOR_BOMB, TileKind::CRYSTAL_BOMB, TileKind::HORIZONTAL}) {
    if (absorbs(source, type)) return &target;
    if (absorbs(target, type)) return &source;
  }
  return nullptr;
}

Routine HideAbsorbedTile(Ref<AbstractTile> source, Ref<AbstractTile> target, float delay) {
  co_await Seconds(delay);
  if (!source || !target) co_return;
  const AbstractTile* absorbed = AbsorbedOf(*source, *target);
  if (absorbed && absorbed->Model()) absorbed->Model()->SetActive(false);
}

}  // namespace

SwapMotion::Steps SwapMotion::Begin(AbstractTile* source, AbstractTile* target, bool isChangingPlaces) const {
  const float up = settings.scaleUpMultiplier, down = settings.scaleDownMultiplier;
  if (!source || !target) {
    AbstractTile* left = source ? source : target;
    return {left ? MoveHome(*left, up, true) : Tween(), Tween()};
  }
  vec3 sourceGoal = HomeOf(*(isChangingPlaces ? target : source));
  vec3 targetGoal = HomeOf(*(isChangingPlaces ? source : target));
  // Tiles that return to their own pieces do not merge, whatever their types are.
  switch (isChangingPlaces ? MeetingOf(*source, *target) : Meeting::PASS_EACH_OTHER) {
    case Meeting::PASS_EACH_OTHER:
      break;
    case Meeting::MOVE_INTO_TARGET:
      targetGoal = HomeOf(*target);
      // The delay equals the duration of the movement, so the absorbed tile vanishes about when
      // the source arrives.
      source->Start(HideAbsorbedTile(source, target, settings.TileSwitchAnimDuration()));
      break;
    case Meeting::MEET_HALF_WAY:
      // Pieces at x = 0 and x = 2 send both tiles to x = 1.
      sourceGoal = targetGoal = (sourceGoal + targetGoal) * 0.5f;
      break;
  }
  Pulse(*source, up, true);
  Pulse(*target, down, false);
  return {Go(*source, sourceGoal), Go(*target, targetGoal)};
}

SwapMotion::Meeting SwapMotion::MeetingOf(const AbstractTile& source, const AbstractTile& target) const {
  const int sourceType = source.tileType, targetType = target.tileType;
  const bool arePowerTiles = source.isTrigger && target.isTrigger && sourceType != TileKind::TIME_BOMB &&
                             targetType != TileKind::TIME_BOMB;
  if (settings.isQVAnimations) {
    const bool isAbsorbed = (sourceType == TileKind::COLOR_BOMB && IsAbsorbedByColorBomb(target)) ||
                            (targetType == TileKind::COLOR_BOMB && IsAbsorbedByColorBomb(source));
    return arePowerTiles || isAbsorbed ? Meeting::MOVE_INTO_TARGET : Meeting::PASS_EACH_OTHER;
  }
  const auto isPlainPowerTile = [](int type) {
    return type == TileKind::BOMB || TileKind::IsDirectional(type);
  };
  // A bomb and a line tile therefore pass each other, while a crystal bomb and a bomb meet
  // halfway.
  const bool goOffApart = isPlainPowerTile(sourceType) && isPlainPowerTile(targetType);
  return arePowerTiles && !goOffApart ? Meeting::MEET_HALF_WAY : Meeting::PASS_EACH_OTHER;
}

Tween SwapMotion::MoveTo(AbstractTile& tile, vec3 place, float scale) const {
  if (scale != 1) Pulse(tile, scale, true);
  return Go(tile, place);
}

Tween SwapMotion::MoveHome(AbstractTile& tile, float scale, bool isOnTop) const {
  if (!tile.BoardPiece()) return Tween();
  Pulse(tile, scale, isOnTop);
  return Go(tile, HomeOf(tile));
}

Tween SwapMotion::Go(AbstractTile& tile, vec3 place) const {
  return MoveLocalTo(tile, place, settings.TileSwitchAnimDuration()).Ease(IN_SINE);
}

void SwapMotion::Pulse(AbstractTile& tile, float scale, bool isOnTop) const {
  settings.MoveTileRenderers(tile, isOnTop);
  if (!tile.Model()) return;
  // The scaling has two parts of this length. For a movement of 0.2 seconds, they take 0.1 each
  // with isQVAnimations and end with it; otherwise they take 0.2 each and outlast it by 0.2.
  const float seconds = settings.TileSwitchAnimDuration() * (settings.isQVAnimations ? 0.5f : 1.0f);
  TweenSequence pulse(tile);
  pulse.Append(ScaleTo(tile.Model(), scale, seconds).Ease(IN_SINE));
  pulse.Append(ScaleTo(tile.Model(), 1, seconds).Ease(IN_SINE));
}

}  // namespace qv
