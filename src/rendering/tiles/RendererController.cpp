#include "rendering/tiles/RendererController.h"

#include "platform/describe/Describe.h"

namespace qv {

void RendererController::Describe(ClassDescription& is) {
  is.Named("RendererController");
  is.Field("tileRenderers", &RendererController::tileRenderers);
  is.Field("hitByTriggerRenderers", &RendererController::hitByTriggerRenderers);
  is.Field("tileDestroyRenderers", &RendererController::tileDestroyRenderers);
}

Ref<SceneObject> RendererController::ForColor(const std::vector<Ref<SceneObject>>& templates, int color) {
  const auto place = static_cast<std::size_t>(color - 1);
  return color > 0 && place < templates.size() ? templates[place] : nullptr;
}

}  // namespace qv
