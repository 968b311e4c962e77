#pragma once

#include "platform/draw/Renderer.h"
#include "platform/draw/SpriteShape.h"

namespace qv {

class Sprite;

// Shows a sprite at its object's place, as the tiles of the board are shown.
class SpriteRenderer : public Renderer {
 public:
  static void Describe(ClassDescription& is);

  const Sprite* sprite = nullptr;
  Color color{1, 1, 1, 1};
  SpriteLayout layout;
  vec2 size{0, 0};  // in the object's own units; zero for the sprite's own size

  // The rectangle that it fills, in the object's own space.
  Rect LocalArea() const;

  Bounds WorldBounds() const override;
  void Draw(Painter& painter) const override;

  // For buttons and clips.
  void SetAlpha(float alpha) { color.a = alpha; }
};

}  // namespace qv
