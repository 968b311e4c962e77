#pragma once

#include "engine/flow/Match3Logic.h"
#include "engine/gravity/GravityStepsController.h"
#include "engine/gravity/TileGravityController.h"
#include "engine/spawning/TileSpawnerBehavior.h"
#include "support/RecordingEngine.h"
#include "support/TestWorld.h"
#include "support/TextBoard.h"

namespace qv {

// Test fixture for falling tiles, without the rest of the engine.
class FallTest : public TestWorld {
 protected:
  // Lays out a board and shows it. Its tiles fall from the next frame on.
  TextBoard& Show(const std::string& picture, TextBoard::Setup setup = {}) {
    setup.eachTileTemplate = [](SceneObject& tile) { tile.Add<TileGravityController>(); };
    if (!setup.eachSpawner) setup.eachSpawner = [](SceneObject& piece) { piece.Add<TileSpawnerBehavior>(); };
    if (board) board->Root().Object().DestroyNow();
    board.emplace(world, picture, setup);
    if (!gravity) {
      gravity = world.NewObject("Gravity").Add<GravityStepsController>();
      gravity->InitComponent();
    }
    Match3Logic::OnShowBoard(0, 0);
    return *board;
  }

  // Shows a board whose tiles fall in this direction.
  TextBoard& Show(const std::string& picture, TileGravityDirection down) {
    TextBoard::Setup setup;
    setup.beforeStart = [down](SceneObject& object) {
      for (auto* piece : object.FindAllInTree<Match3BoardPiece>()) piece->gravityDirection = down;
    };
    return Show(picture, setup);
  }

  // Removes a tile from the board, as a match does.
  void Remove(int row, int column) { board->Tile(row, column)->RemoveAtOnce(); }

  bool IsMoving() const {
    for (const Ref<AbstractTile>& tile : AbstractTile::AllInstantiatedTiles())
      if (tile && tile->IsMoving()) return true;
    return false;
  }

  // Runs frames until no tile has moved for ten frames, and returns the board's text.
  std::string Settled() {
    const double tooLate = world.clock.gameTime + 60;
    for (int calmFrames = 0; calmFrames < 10; calmFrames = IsMoving() ? 0 : calmFrames + 1) {
      Step();
      if (world.clock.gameTime > tooLate) return "still falling after a minute:\n" + board->Text();
    }
    return board->Text();
  }

  RecordingEngine engine;
  std::optional<TextBoard> board;
  Ref<GravityStepsController> gravity;
};

}  // namespace qv
