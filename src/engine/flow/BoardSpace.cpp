/*
 * Converts between cells, UI positions and the board's plane, and creates effects there. Flight
 * times are computed from the grid alone, not from the camera, and effects go below the engine's
 * pool if there is an engine.
 */
#include "engine/flow/BoardSpace.h"

#include <algorithm>

#include "board/BoardData.h"
#include "board/Match3BoardRenderer.h"
#include "engine/flow/Match3Manager.h"
#include "platform/draw/Camera.h"
#include "platform/interface/Canvas.h"
#include "platform/object/World.h"

namespace qv {

vec3 CellOffset(float rows, float columns) {
  const BoardSpacing& spacing = Match3BoardRenderer::spacing;
  // Rows count downwards while y points up, hence the minus: 2 rows and 1 column give one tile
  // distance to the right and two down.
  return {columns * spacing.horizTileDistance, -rows * spacing.vertTileDistance, 0};
}

vec3 ProjectOntoBoard(const SceneObject& interfaceObject) {
  vec3 place = interfaceObject.Place().Position();
  const auto* canvas = interfaceObject.FindInParents<Canvas>();
  const Camera* board =
      Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->gameCamera.Get() : nullptr;
  // The viewport position is what both cameras share, so it carries the place from the canvas's
  // view to the board's. Without a canvas or game camera, the position is used as it is.
  if (canvas && board) place = board->ViewportToWorld(canvas->ViewedBy().WorldToViewport(place));
  return {place.x, place.y, 0};
}

float SecondsOfFlight(vec3 placeOnBoard, float speed, AroundBoard farEnd) {
  constexpr int ROWS_AWAY = 3;
  // The maximum distance in cells, because the camera only shows a part of a large board.
  constexpr float LONGEST_WAY = 12;
  Match3BoardRenderer* board = Match3BoardRenderer::Active();
  if (!board || speed <= 0) return 0;
  const BoardData& grid = board->GetBoardData();
  // With 9 rows, the goals lie at row -3 and the characters at row 11, three rows beyond the edge.
  const int row = farEnd == AroundBoard::GOALS ? -ROWS_AWAY : grid.numRows - 1 + ROWS_AWAY;
  const vec3 left = board->PlaceOf({row, 0}), right = board->PlaceOf({row, grid.numColumns - 1});
  // Measured in the board's local space, to the middle between the first and last column of that
  // row.
  const float way = glm::distance(vec2(board->Place().ToLocal(placeOnBoard)), vec2(left + right) / 2.0f);
  return std::min(way, LONGEST_WAY * board->verticalTileDistance) / speed;
}

SceneObject* EffectsPool() {
  return Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->fxPool.Get() : nullptr;
}

SceneObject& SpawnAmongEffects(const SceneObject& model, vec3 place) {
  return World::Current().Instantiate(model, place, model.Place().Rotation(), EffectsPool());
}

SceneObject* ShowOnBoard(const Ref<SceneObject>& model, vec3 place, float seconds) {
  if (!model) return nullptr;
  SceneObject& shown = SpawnAmongEffects(*model, place);
  shown.DestroyAfter(seconds);
  return &shown;
}

}  // namespace qv
