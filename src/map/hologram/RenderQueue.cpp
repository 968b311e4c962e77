/*
 * Adjusts the renderers below an object once at startup: one component gives them all the same
 * draw order, the other supplies a material where none is set.
 */
#include "map/hologram/RenderQueue.h"

#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"

namespace qv {

void InvisibilityMaskAssistant::Describe(ClassDescription& is) {
  is.Named("InvisibilityMaskAssistant");
  is.Field("customRenderQueue", &InvisibilityMaskAssistant::customRenderQueue);
}

void InvisibilityMaskAssistant::WhenStarted() {
  // With the default queue of 2550, the order becomes 2550 - 3000 = -450.
  for (Renderer* renderer : Object().FindAllInTree<Renderer>())
    renderer->order = OrderOfRenderQueue(customRenderQueue);
}

void MapMaterial::Describe(ClassDescription& is) {
  is.Named("MapMaterial");
  is.Field("material", &MapMaterial::material);
}

void MapMaterial::WhenCreated() {
  for (SpriteRenderer* renderer : Object().FindAllInTree<SpriteRenderer>(Search::ALL))
    if (!renderer->material) renderer->material = material;
}

}  // namespace qv
