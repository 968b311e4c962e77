/*
 * Picks one template per list by colour and writes the three results into the caller's references.
 * TileGraphicController passes its own prefab fields, just before it spawns the renderer.
 */
#include "rendering/tiles/RendererController.h"

#include "platform/describe/Describe.h"

namespace qv {

void RendererController::Describe(ClassDescription& is) {
  is.Named("RendererController");
  is.Field("tileRenderers", &RendererController::tileRenderers);
  is.Field("hitByTriggerRenderers", &RendererController::hitByTriggerRenderers);
  is.Field("tileDestroyRenderers", &RendererController::tileDestroyRenderers);
}

void RendererController::ChangeColor(int color, Ref<SceneObject>& drawing, Ref<SceneObject>& hit,
                                     Ref<SceneObject>& burst) const {
  const auto oneOf = [color](const std::vector<Ref<SceneObject>>& templates) {
    // With three entries, colour 3 takes index 2, while colours 0 and 4 give null. The null
    // replaces what the caller had, and each list is checked against its own length.
    return color > 0 && color <= std::ssize(templates) ? templates[static_cast<std::size_t>(color - 1)]
                                                       : nullptr;
  };
  drawing = oneOf(tileRenderers);
  hit = oneOf(hitByTriggerRenderers);
  burst = oneOf(tileDestroyRenderers);
}

}  // namespace qv
