#pragma once

#include <functional>

#include "engine/flow/BoardSpace.h"

namespace qv {

class AbstractTile;
class Camera;

// Parameters for the animation in which a collected tile flies off the board.
struct TweenMoveProperties {
  float moveSpeed = 10;            // units per second; see SecondsOfFlight
  float moveDelay = 0.1f;          // seconds to wait before flying off
  float scaleUpOffsetPos = -0.5f;  // vertical movement while the tile grows; negative values move it down
  float scaleSpeed = 1.25f;
  float scaleMultiplier = 1.3f;
  bool speedBased = true;  // if false, the vertical movement takes scaleSpeed seconds
  AroundBoard target = AroundBoard::GOALS;
};

// A copy that replaces a tile that leaves the board. It grows, then flies along a curve to the goal's counter
// or to the character that collects it. The original tile counts as busy until the copy arrives.
class FakeTile : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Callback for the start of the animation, and for the arrival, just before the copy is destroyed.
  using Call = std::function<void(SceneObject& fakeTile)>;

  // Sends the copy to a position on the board's plane.
  static void CreateFakeTileAndMoveTo(AbstractTile& origTile, vec3 destPos,
                                      const TweenMoveProperties& properties = {}, Call onStart = {},
                                      Call onFinish = {});
  // Sends the copy to the position at which an object appears on the screen, regardless of the camera that
  // draws the object. If the object is part of the interface, the copy is drawn in front of it.
  static void CreateFakeTileAndMoveBetweenCameras(AbstractTile& origTile, const SceneObject& other,
                                                  const TweenMoveProperties& properties = {},
                                                  Call onStart = {}, Call onFinish = {});
  // Sends the copy to the position at which the main camera shows this point.
  static void CreateFakeTileAndMoveBetweenCameras(AbstractTile& origTile, vec3 destPos,
                                                  const TweenMoveProperties& properties = {},
                                                  Call onStart = {}, Call onFinish = {});

 private:
  void LookLike(const AbstractTile& tile);
  Routine Fly(Ref<AbstractTile> tile, vec3 goal, TweenMoveProperties properties, Call onStart, Call onFinish);
};

}  // namespace qv
