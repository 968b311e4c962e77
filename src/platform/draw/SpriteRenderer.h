#pragma once

#include "platform/draw/Renderer.h"
#include "platform/draw/SpriteShape.h"

namespace qv {

class Sprite;

// Draws a sprite at its object's position, such as a tile on the board.
class SpriteRenderer : public Renderer {
 public:
  static void Describe(ClassDescription& is);

  const Sprite* sprite = nullptr;
  Color color{1, 1, 1, 1};
  SpriteLayout layout;
  vec2 size{0, 0};  // in local units; zero for the sprite's own size

  // Returns the rectangle that the sprite fills, in local space.
  Rect LocalArea() const;

  Bounds WorldBounds() const override;
  void Draw(Painter& painter) const override;

  // Called by name, from buttons and clips.
  void SetAlpha(float alpha) { color.a = alpha; }
};

}  // namespace qv
