/*
 * Places a sprite around its object's position and passes its triangles to the painter. LocalArea
 * gives the rectangle that both WorldBounds and Draw use, so the bounds match what is drawn.
 */
#include "platform/draw/SpriteRenderer.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"

namespace qv {

void SpriteRenderer::Describe(ClassDescription& is) {
  is.Extends<Renderer>();
  is.Named("SpriteRenderer");
  is.Field("sprite", &SpriteRenderer::sprite);
  is.Field("color", &SpriteRenderer::color);
  is.Field("size", &SpriteRenderer::size);
  is.Field("layout", &SpriteRenderer::layout);
  is.Method("SetAlpha", &SpriteRenderer::SetAlpha);
}

Rect SpriteRenderer::LocalArea() const {
  if (!sprite) return {};
  vec2 shown = size == vec2(0) ? sprite->size : size;
  vec2 pivot = sprite->pivot;
  // Mirrors the pivot too, because Build flips the image around the rectangle's centre. With a
  // pivot of 0.25, the rectangle then starts 0.75 of its width left of the object.
  if (layout.flipX) pivot.x = 1 - pivot.x;
  if (layout.flipY) pivot.y = 1 - pivot.y;
  return {-pivot * shown, shown};
}

Bounds SpriteRenderer::WorldBounds() const {
  Rect area = LocalArea();
  const mat4& matrix = Place().Matrix();
  vec2 half = area.size * 0.5f;
  vec3 centre = vec3(matrix * vec4(area.Centre(), 0, 1));
  vec3 reach = glm::abs(vec3(matrix[0])) * half.x + glm::abs(vec3(matrix[1])) * half.y;
  return {centre - reach, centre + reach};
}

void SpriteRenderer::Draw(Painter& painter) const {
  if (!sprite || color.a <= 0) return;
  // Shared by all sprite renderers to reuse its memory, so its contents last only until the next
  // Draw.
  static SpriteShape shape;
  shape.Build(sprite, LocalArea(), layout, color, Place().Matrix());
  painter.Draw(sprite->texture, material, shape.vertices, shape.indices);
}

}  // namespace qv
