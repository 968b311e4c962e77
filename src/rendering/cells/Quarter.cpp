/*
 * Chooses a shape and orientation from the three neighbours that touch a quarter, then applies
 * them to its sprite renderer.
 */
#include "rendering/cells/Quarter.h"

#include "platform/draw/SpriteRenderer.h"

namespace qv {

Quarter Quarter::At(std::size_t slot, const std::function<bool(BoardPieceRenderer::LinkSense)>& joins) {
  using enum BoardPieceRenderer::LinkSense;
  static constexpr std::array DIAGONALS{TOP_LEFT, TOP_RIGHT, BOTTOM_LEFT, BOTTOM_RIGHT};
  // Slots run row by row, so slot 2 is at the bottom left.
  const bool isRight = slot % 2 == 1, isBottom = slot >= 2;
  const bool joinsBeside = joins(isRight ? RIGHT : LEFT), joinsOver = joins(isBottom ? BOTTOM : TOP);
  if (!joinsBeside && !joinsOver) return {ROUNDED, isRight, isBottom};
  if (!joinsBeside) return {BORDER, isRight};
  // The sprite's border is on the left; -90 degrees moves it to the top and 90 degrees to the
  // bottom.
  if (!joinsOver) return {.shape = BORDER, .turn = isBottom ? 90.0f : -90.0f};
  if (joins(DIAGONALS[slot])) return {NORMAL};
  return {CORNER, isRight, isBottom};
}

void Quarter::ShowIn(SpriteRenderer& picture, const std::array<const Sprite*, 4>& byShape) const {
  picture.sprite = byShape[shape];
  picture.layout.flipX = flipX;
  picture.layout.flipY = flipY;
  picture.Place().SetLocalAngles({0, 0, turn});
}

}  // namespace qv
