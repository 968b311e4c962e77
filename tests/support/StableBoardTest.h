#pragma once

#include "engine/RegisterEngine.h"
#include "engine/moves/HintsController.h"
#include "engine/moves/PossibleMatchesController.h"
#include "engine/reshuffle/BoardShuffleController.h"
#include "support/PlayTest.h"

namespace qv {

// Test fixture for what happens on a stable board: possible moves, hints and reshuffles.
class StableBoardTest : public PlayTest {
 protected:
  StableBoardTest() {
    RegisterEngine();
    setup.eachEngine = [this](SceneObject& engine) {
      moves = engine.Add<PossibleMatchesController>();
      hints = engine.Add<HintsController>();
      if (withReshuffles) engine.Add<BoardShuffleController>();
    };
    setup.eachTileTemplate = [](SceneObject& tile) { (new SceneObject("Model"))->SetParent(&tile, false); };
  }

  bool HasMatch() { return MatchesFinder().FindMatches(Board().Data(), true); }
  bool HasMove() { return moves->IsThereFirstPossibleMatch(); }

  // Recolours the tiles so that no move is left. Works for boards of any size.
  void RemoveAllMoves() {
    for (AbstractTile* tile : Board().Data().GetAllTilesInBoard())
      if (tile->canHaveColor) tile->tileColor = (tile->Position().row * 2 + tile->Position().col) % 5 + 1;
    ASSERT_FALSE(HasMove()) << Board().Text();
    logic->AskForStableBoard();
  }

  bool withReshuffles = true;
  Ref<PossibleMatchesController> moves;
  Ref<HintsController> hints;
};

}  // namespace qv
