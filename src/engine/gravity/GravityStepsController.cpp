/*
 * Drives falling tiles frame by frame between the show and hide events of a board. GravitySteps
 * works on the tiles found on pieces and on those in the outside list, which two event handlers
 * fill and ForgetSettledTiles prunes. The tiles keep their own movement state; this class sets
 * when and in what order they act.
 */
#include "engine/gravity/GravityStepsController.h"

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "engine/flow/Match3Configuration.h"
#include "engine/flow/Match3Logic.h"
#include "engine/gravity/TileGravityController.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void GravityStepsController::Describe(ClassDescription& is) { is.Named("GravityStepsController"); }

void GravityStepsController::InitComponent() {
  Match3Logic::OnShowBoard.Subscribe(this, &GravityStepsController::HandleOnShowBoard);
  Match3Logic::OnHideBoard.Subscribe(this, &GravityStepsController::HandleOnHideBoard);
  Match3Logic::OnPauseGame.Subscribe(this, &GravityStepsController::HandleOnPauseGame);
  TileGravityController::OnTileComingIn.Subscribe(this, &GravityStepsController::HandleOnTileComingIn);
  AbstractBoardPiece::OnTileChanged.Subscribe(this, &GravityStepsController::HandleOnTileChanged);
}

// ---- While the board is shown ----

void GravityStepsController::HandleOnShowBoard(float, float) {
  // Stop an earlier loop first, so that showing a board twice in a row does not leave two loops
  // running.
  falling.Stop();
  outside.clear();
  tuning = GetWorld().Find<Match3Configuration>();
  if (!tuning) tuning = Object().Add<Match3Configuration>();
  Match3BoardRenderer* renderer = Match3BoardRenderer::Active();
  if (!renderer) return LogError("Missing board for falling tiles");
  board = renderer->GetBoardData();
  falling = Start(FallWhileShown());
}

void GravityStepsController::HandleOnHideBoard(float, float) { falling.Stop(); }

Routine GravityStepsController::FallWhileShown() {
  for (;;) {
    co_await NextFrame();
    GravitySteps();
  }
}

// ---- One frame ----

void GravityStepsController::GravitySteps() {
  if (isPaused || !board) return;
  ForgetSettledTiles();
  const IMatchEngine* engine = IMatchEngine::Current();
  // Only new falls depend on this check. Tiles already in motion still move and arrive when play
  // is not running.
  if (engine && engine->IsPlayRunning())
    ForEachTile([](TileGravityController& tile) { tile.PassiveGravityStartMoving(); });
  ForEachTile([this](TileGravityController& tile) { tile.ActiveGravityMove(*tuning); });
  ForEachTile([](TileGravityController& tile) { tile.ActiveGravityArrive(); });
}

template <class Step>
void GravityStepsController::ForEachTile(Step step) {
  auto take = [&step](TileGravityController* tile) {
    if (tile) CatchAndLog("a falling tile", [&] { step(*tile); });
  };
  for (int row = board->numRows - 1; row >= 0; --row)
    for (int column = board->numColumns - 1; column >= 0; --column) {
      const AbstractBoardPiece* piece = board->At(row, column);
      const AbstractTile* tile = piece ? piece->Tile() : nullptr;
      if (tile) take(tile->gravity.Get());
    }
  // Use an index and read the size each time: a step can displace a falling tile, and
  // HandleOnTileChanged then appends to this list, which could invalidate iterators. A tile met
  // twice in a frame still moves once, since its controller remembers the frame.
  for (std::size_t i = 0; i < outside.size(); ++i) take(outside[i].Get());
}

// ---- Tiles without a piece ----

void GravityStepsController::HandleOnTileComingIn(AbstractTile& tile) { outside.push_back(tile.gravity); }

void GravityStepsController::HandleOnTileChanged(AbstractBoardPiece&, AbstractTile*, AbstractTile* oldTile) {
  // A normal arrival adds nothing: the tile is already in state ARRIVED, not FALLING, when it
  // leaves its old piece.
  if (oldTile && oldTile->gravity && oldTile->gravity->IsFalling()) outside.push_back(oldTile->gravity);
}

void GravityStepsController::ForgetSettledTiles() {
  std::erase_if(outside, [](const Ref<TileGravityController>& gravity) {
    if (!gravity || !gravity->IsFalling()) return true;
    const auto* tile = gravity->Object().Find<AbstractTile>();
    // The link must hold both ways, because a displaced tile may still refer to a piece that now
    // holds another tile.
    return tile->BoardPiece() && tile->BoardPiece()->Tile() == tile;
  });
}

}  // namespace qv
