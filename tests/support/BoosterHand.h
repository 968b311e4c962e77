#pragma once

#include <vector>

#include "board/AbstractBoardPiece.h"
#include "levelflow/boosters/AbstractPowerUp.h"
#include "levelflow/boosters/AbstractPowerUpAction.h"
#include "platform/touch/Touch.h"
#include "support/LevelPlayer.h"

namespace qv {

// Touches the board of a LevelPlayer, in order to use boosters.
class BoosterHand {
 public:
  BoosterHand(World& world, LevelPlayer& player) : world(world), player(player) {}

  void Feed(Touch::Action action, BoardCoord cell, int finger = 0) {
    const AbstractBoardPiece* piece = player.Board().Find(cell);
    const vec3 place = piece ? piece->Place().Position() : vec3(99, 99, 0);
    world.Get<Touch>().Feed(action, vec2(Match3Manager::Instance()->gameCamera->WorldToScreen(place)),
                            finger);
    player.Step();
  }

  void Tap(BoardCoord cell) { Drag({cell}); }

  void Drag(const std::vector<BoardCoord>& cells, bool lifts = true) {
    Feed(Touch::Action::DOWN, cells.front());
    for (std::size_t i = 1; i < cells.size(); ++i) Feed(Touch::Action::MOVE, cells[i]);
    if (lifts) Feed(Touch::Action::UP, cells.back());
  }

  // Presses a random booster, whatever the board is doing, and touches random cells. Cancels the booster if
  // no touch has used it.
  void UseAny() {
    const std::vector<AbstractPowerUp*> all = world.FindAll<AbstractPowerUp>();
    if (all.empty()) return;  // the level has been won
    all.at(static_cast<std::size_t>(Any(static_cast<int>(all.size()))))->PressPowerUpButton();
    for (int tries = Any(4); tries > 0 && AbstractPowerUp::usingPUP && player.ending == player.PLAYING;
         --tries) {
      std::vector<BoardCoord> cells{{Any(player.Board().numRows), Any(player.Board().numColumns)}};
      for (int more = AbstractPowerUp::usingPUP->powerUpKey == "KR6" ? Any(8) : 0; more > 0; --more)
        cells.push_back({cells.back().row + Any(3) - 1, cells.back().col + Any(3) - 1});
      Drag(cells);
    }
    if (AbstractPowerUp::usingPUP) AbstractPowerUp::usingPUP->Cancel();
  }

 private:
  int Any(int count) { return world.random.Range(0, count); }

  World& world;
  LevelPlayer& player;
};

}  // namespace qv
