#include "engine/flow/BoardSpace.h"

#include "board/Match3BoardRenderer.h"
#include "engine/flow/Match3Manager.h"
#include "platform/draw/Camera.h"
#include "platform/interface/Canvas.h"
#include "platform/object/World.h"

namespace qv {

vec3 CellsAcross(float rows, float columns) {
  const BoardSpacing& spacing = Match3BoardRenderer::spacing;
  return {columns * spacing.horizTileDistance, -rows * spacing.vertTileDistance, 0};
}

vec3 OnBoardBehind(const SceneObject& interfaceObject) {
  vec3 place = interfaceObject.Place().Position();
  const auto* canvas = interfaceObject.FindAbove<Canvas>();
  const Camera* board =
      Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->gameCamera.Get() : nullptr;
  if (canvas && board) place = board->ViewportToWorld(canvas->ViewedBy().WorldToViewport(place));
  return {place.x, place.y, 0};
}

void ShowOnBoard(const Ref<SceneObject>& effect, vec3 place, float seconds) {
  if (!effect || !Match3Manager::IsInstanceValid()) return;
  const Match3Manager& engine = *Match3Manager::Instance();
  engine.GetWorld().Instantiate(*effect, place, {1, 0, 0, 0}, engine.fxPool.Get()).DestroyAfter(seconds);
}

}  // namespace qv
