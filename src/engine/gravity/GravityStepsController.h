#pragma once

#include <vector>

#include "engine/flow/Match3Manager.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;
class BoardData;
class TileGravityController;

// Lets the tiles of the active board fall, one pass over the board in each frame in which it is shown. All
// tiles decide before any moves, and all move before any arrives: from the bottom row up, from the right to
// the left, and at last those that stand on no piece.
class GravityStepsController : public Component, public IEnginePart {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;

  // One frame's pass. Nothing falls while the game is paused.
  void GravitySteps();

 private:
  void HandleOnShowBoard(float delay, float duration);
  void HandleOnHideBoard(float delay, float duration);
  void HandleOnPauseGame(bool paused) { isPaused = paused; }
  void HandleOnTileComingIn(AbstractTile& tile);
  void HandleOnTileChanged(AbstractBoardPiece& piece, AbstractTile* newTile, AbstractTile* oldTile);

  Routine FallWhileShown();
  void ForgetSettledTiles();
  template <class Step>
  void ForEachTile(Step step);

  Ref<Match3Configuration> tuning;
  Ref<BoardData> board;
  RoutineRef falling;
  bool isPaused = false;
  // Falling tiles that no piece holds: on their way in, or displaced by another tile.
  std::vector<Ref<TileGravityController>> outside;
};

}  // namespace qv
