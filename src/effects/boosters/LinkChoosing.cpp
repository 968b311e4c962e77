/*
 * Builds the chain while a finger is down. TileAdderWhileDragging samples the finger's path and
 * hands each cell to Pick, which shortens the chain back to that cell, adds it if MayAdd agrees,
 * or ignores it. Glow, rope link and scale change together with chain, so RemoveLastEntry has to
 * undo what AddToSelection did. Original scales are kept in a separate list, where they stay after
 * a tile has left the chain.
 */
#include <algorithm>

#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"
#include "core/AudioEventsBroadcaster.h"
#include "effects/boosters/BoardTouch.h"
#include "effects/boosters/LinkAndDestroyEffect.h"
#include "platform/animate/Tweens.h"
#include "platform/object/World.h"

namespace qv {

namespace {

// A dragged finger selects a cell if it is no further than this from the cell's centre, in cells. This leaves
// out the corners, so that the finger can move diagonally.
constexpr float LINKING_REACH = 0.44f;
// A fast finger crosses several cells between two frames, so its path is sampled at this interval.
constexpr float PIXELS_BETWEEN_PICKS = 8;

ITileGlow* GlowOf(const Ref<AbstractTile>& tile) { return tile ? tile->Object().Find<ITileGlow>() : nullptr; }

}  // namespace

Routine LinkAndDestroyEffect::TileAdderWhileDragging(FingerRecord finger) {
  vec2 last = finger->position;
  // The first touch may be anywhere in the cell; only the drag afterwards uses the smaller reach.
  if (chain.empty()) Pick(BoardTouch::PieceAt(last));
  isDragging = true;
  while (finger->isDown) {
    co_await NextFrame();
    // Moving 30 pixels gives 1 + 3 = 4 picks, 7.5 pixels apart, and a still finger gives one. The
    // last pick is at the finger's own position.
    const int picks = 1 + static_cast<int>(glm::distance(last, finger->position) / PIXELS_BETWEEN_PICKS);
    for (int i = 1; i <= picks; ++i) {
      const vec2 pixel = glm::mix(last, finger->position, static_cast<float>(i) / static_cast<float>(picks));
      Pick(BoardTouch::PieceAt(pixel, LINKING_REACH));
    }
    last = finger->position;
  }
  isDragging = false;
}

// Moving back to a cell of the chain removes all cells after it.
void LinkAndDestroyEffect::Pick(Match3BoardPiece* piece) {
  if (!piece) return;
  // With A, B, C and D chained, a return to B removes D and then C. The loop ends because the cell
  // is known to be in the chain.
  if (std::ranges::count(chain, Ref<Match3BoardPiece>(piece), &Entry::piece) > 0)
    while (chain.back().piece.Get() != piece) RemoveLastEntry();
  else if (MayAdd(*piece))
    AddToSelection(*piece);
}

bool LinkAndDestroyEffect::IsValidTile(const AbstractTile& tile) const {
  if (!specificTileType.empty()) return std::ranges::count(specificTileType, tile.tileType) > 0;
  return IsInReach(tile) && tile.CanBeTarget() && tile.Can(TileAbility::BE_DESTROYED) &&
         !tile.IsDestroying() && !tile.IsMoving() && !tile.isTileSwitching;
}

bool LinkAndDestroyEffect::MayAdd(const Match3BoardPiece& piece) const {
  // A cell without a tile must not be empty or under a cage, and it can start a chain only if it
  // has layers to hit.
  const bool isValid = piece.Tile()
                           ? IsValidTile(*piece.Tile())
                           : canLinkThroughBlanks && !piece.IsEmpty() && !BoardTouch::CageOver(piece) &&
                                 (!chain.empty() || piece.HasLayers());
  if (!isValid || chain.empty()) return isValid;
  return std::ssize(chain) < maxSelectedTiles &&
         std::ranges::any_of(piece.Neighbors(), [this](const Ref<Match3BoardPiece>& each) {
           return each == chain.back().piece;
         });
}

void LinkAndDestroyEffect::AddToSelection(Match3BoardPiece& piece) {
  const vec3 place = piece.Place().Position();
  auto direction = QVGlowEffectDirection::RIGHT;
  if (chain.empty()) {
    if (selectedGraphicPrefab)
      GetWorld().Instantiate(*selectedGraphicPrefab, &Object()).Place().SetPosition(place);
  } else {
    // This reference is only used before push_back, which may move the entries in memory.
    const Entry& last = chain.back();
    direction = GetDirection(*last.piece, piece);
    if (ITileGlow* glow = GlowOf(last.tile))
      glow->ActivateGlow(QVGlowEffectType::DIRECTIONAL_GLOW, direction);
    if (linkGameObject) linksInScene.Add(*linkGameObject, *linksPool, last.piece->Place().Position(), place);
    AudioEventsBroadcaster::SendAudioEvent(linkSoundAudioEvent);
  }
  chain.push_back({piece, piece.Tile()});
  if (ITileGlow* glow = GlowOf(chain.back().tile))
    glow->ActivateGlow(QVGlowEffectType::DIRECTIONAL_GLOW, direction);
  if (piece.Tile()) ResizeTile(*piece.Tile(), selectScaleModifier);
  OnNewPieceSelected(piece);
}

void LinkAndDestroyEffect::RemoveLastEntry() {
  const Ref<AbstractTile> tile = chain.back().tile;
  if (ITileGlow* glow = GlowOf(tile)) glow->DeactivateGlow();
  if (tile) ResizeTile(*tile, 1);
  linksInScene.RemoveLast();
  chain.pop_back();
}

QVGlowEffectDirection LinkAndDestroyEffect::GetDirection(const Match3BoardPiece& from,
                                                         const Match3BoardPiece& to) {
  using enum QVGlowEffectDirection;
  constexpr QVGlowEffectDirection BY_STEP[3][3]{
      {RIGHT_UP, UP, UP_LEFT}, {RIGHT, UP, LEFT}, {DOWN_RIGHT, DOWN, DOWN_LEFT}};
  const BoardCoord a = from.BoardPosition(), b = to.BoardPosition();
  // Steps of -1, 0 and 1 become the indexes 0, 1 and 2. The next higher column in the same row
  // gives BY_STEP[1][2], which is LEFT; the next lower row number gives BY_STEP[0][1], which is
  // UP. Clamping keeps longer steps inside the table.
  return BY_STEP[1 + std::clamp(b.row - a.row, -1, 1)][1 + std::clamp(b.col - a.col, -1, 1)];
}

// Stores a tile's original scale only the first time the finger passes over it.
void LinkAndDestroyEffect::ResizeTile(AbstractTile& tile, float factor) {
  if (!tile.Model()) return;
  auto known = std::ranges::find(tilesTweensAndScales, Ref<AbstractTile>(tile), &TileTweenAndScale::tile);
  if (known == tilesTweensAndScales.end())
    known = tilesTweensAndScales.insert(known, {tile, {}, tile.Model()->Place().LocalScale()});
  // Two tweens would fight over the same scale. The new target comes from the original scale, so
  // repeated selection doesn't make a tile grow further.
  known->tweener.Kill();
  known->tweener = ScaleTo(*tile.Model(), known->originalScale * factor, selectScaleDuration)
                       .Ease(selectScaleAnimationCurve);
}

void LinkAndDestroyEffect::ResetTilesScales() {
  // ResizeTile already knows these tiles, so it inserts nothing into the list during this loop.
  for (const TileTweenAndScale& swollen : tilesTweensAndScales)
    if (swollen.tile) ResizeTile(*swollen.tile, 1);
  tilesTweensAndScales.clear();
}

void LinkAndDestroyEffect::DeselectAll() {
  for (const Entry& entry : chain)
    if (ITileGlow* glow = GlowOf(entry.tile)) glow->DeactivateGlow();
  linksInScene.FadeOut(linkFadeOutDuration);
}

}  // namespace qv
