#pragma once

#include <functional>

#include "engine/flow/BoardSpace.h"

namespace qv {

class AbstractTile;
class Camera;

// How a tile that was collected flies off the board.
struct TweenMoveProperties {
  float moveSpeed = 10;            // units a second along its path
  float moveDelay = 0.1f;          // seconds that it stays in the air first
  float scaleUpOffsetPos = -0.5f;  // how far above its place it swells
  float scaleSpeed = 1.25f;
  float scaleMultiplier = 1.3f;
  bool speedBased = true;  // otherwise the way to that place takes scaleSpeed seconds
  AroundBoard target = AroundBoard::GOALS;
};

// A copy of a tile that is shown in its place when it leaves the board: it swells, and flies along a curve to
// the goal's counter or to whoever collects it. The tile itself counts as busy as long as that takes.
class FakeTile : public Component {
 public:
  static void Describe(ClassDescription& is);

  // At the start, and when it has arrived and is about to go.
  using Call = std::function<void(SceneObject& fakeTile)>;

  // To a place in the space of the camera that shows the board.
  static void CreateFakeTileAndMoveTo(AbstractTile& origTile, vec3 destPos,
                                      const TweenMoveProperties& properties = {}, Call onStart = {},
                                      Call onFinish = {});
  // To where an object appears on the screen, whichever camera draws it; in front of it, if it is interface.
  static void CreateFakeTileAndMoveBetweenCameras(AbstractTile& origTile, const SceneObject& other,
                                                  const TweenMoveProperties& properties = {},
                                                  Call onStart = {}, Call onFinish = {});
  // To where the main camera shows this place.
  static void CreateFakeTileAndMoveBetweenCameras(AbstractTile& origTile, vec3 destPos,
                                                  const TweenMoveProperties& properties = {},
                                                  Call onStart = {}, Call onFinish = {});

 private:
  void LookLike(const AbstractTile& tile);
  Routine Fly(Ref<AbstractTile> tile, vec3 goal, TweenMoveProperties properties, Call onStart, Call onFinish);
};

}  // namespace qv
