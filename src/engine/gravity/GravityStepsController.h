#pragma once

#include <vector>

#include "engine/flow/Match3Manager.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;
class BoardData;
class TileGravityController;

// Makes the tiles of the active board fall. While the board is shown, each frame has three steps: all tiles
// decide whether to fall, then all of them move, and then all of them arrive. Each step processes the board
// from the bottom row up and from right to left, then the tiles that are on no piece.
class GravityStepsController : public Component, public IEnginePart {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;

  // Runs all three steps for one frame. Nothing falls while the game is paused.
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
  // Falling tiles that are on no piece, because they are entering the board or were displaced by another
  // tile.
  std::vector<Ref<TileGravityController>> outside;
};

}  // namespace qv
