/*
 * Registers the sprite renderer as a field that is taken from the object itself by default.
 */
#include "rendering/cells/PieceRenderer.h"

#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"

namespace qv {

void PieceSpriteRenderer::Describe(ClassDescription& is) {
  is.Named("PieceSpriteRenderer");
  is.Field("spriteRenderer", &PieceSpriteRenderer::spriteRenderer, ClassDescription::FROM_OBJECT);
}

}  // namespace qv
