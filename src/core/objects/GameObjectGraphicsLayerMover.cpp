/*
 * Records the layers of a tree's rendered objects on construction, so that they can be switched by
 * name and put back later.
 */
#include "core/objects/GameObjectGraphicsLayerMover.h"

#include "platform/draw/Renderer.h"

namespace qv {

GameObjectGraphicsLayerMover::GameObjectGraphicsLayerMover(const SceneObject& object) {
  // An object with two renderers is listed twice, which is harmless because both entries hold the
  // same original layer.
  for (Renderer* renderer : object.FindAllInTree<Renderer>(Search::ALL))
    drawn.push_back({renderer->Object(), renderer->Object().layer});
}

void GameObjectGraphicsLayerMover::ChangeLayers(std::string_view layer) {
  int number = LayerNames::Render().Number(layer);
  // An unknown name leaves all layers unchanged.
  if (number < 0) return LogError("Unknown render layer \"{}\"", layer);
  for (Drawn& each : drawn)
    if (each.object) each.object->layer = number;
}

void GameObjectGraphicsLayerMover::ResetLayers() {
  for (Drawn& each : drawn)
    if (each.object) each.object->layer = each.originalLayer;
}

}  // namespace qv
