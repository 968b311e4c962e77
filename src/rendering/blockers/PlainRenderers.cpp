/*
 * Draws pipes and shields as plain tile sprites; a pipe also gets a random look when it is
 * created.
 */
#include "rendering/blockers/PlainRenderers.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/object/World.h"

namespace qv {

void PipeRenderer::Describe(ClassDescription& is) {
  is.Extends<TileSpriteRenderer>();
  is.Named("PipeRenderer");
  is.Field("sprites", &PipeRenderer::sprites);
  is.Field("leftEdge", &PipeRenderer::leftEdge);
  is.Field("rightEdge", &PipeRenderer::rightEdge);
  is.Field("destroyDelayTime", &PipeRenderer::destroyDelayTime);
}

void PipeRenderer::WhenCreated() {
  TileSpriteRenderer::WhenCreated();
  const auto look = static_cast<std::size_t>(GetWorld().looks.Range(0, 3));
  // If the list has no entry for the number drawn, the sprite from the template stays. With two
  // sprites, this happens for a look of 2.
  if (spriteRenderer && look < sprites.size()) spriteRenderer->sprite = sprites[look];
}

void ShieldRenderer::Describe(ClassDescription& is) {
  is.Extends<TileSpriteRenderer>();
  is.Named("ShieldRenderer");
}

}  // namespace qv
