#pragma once

#include <functional>
#include <string>

#include "platform/base/Owner.h"
#include "platform/program/PlayerSteps.h"

namespace qv {

class Match3Manager;

// A recorded player who finds the way alone: follows every lesson, plays every board to its win, and presses
// what leads onward. It helps itself to moves and lives, and to nothing else. A level that it cannot win, a
// window that it cannot leave and a hold that is not given back fail the play.
class Traveller {
 public:
  Traveller();

  // Goes on for one frame. True once it has arrived.
  bool Travel(TouchScript& player, const std::function<bool()>& hasArrived);

  // This level waits for a move, and no lesson is on.
  static bool CanPlay(const std::string& chapter, int levelNumber);
  // The name of the topmost window; empty while windows or scenes change.
  static std::string OpenWindow();

 private:
  // Each gives the line of a play that is to be done now, or none.
  std::string Choose(World& world);
  std::string ChooseOnBoard(const Match3Manager& engine);
  std::string ChooseOnMap();
  void Begin(std::string next);

  std::string line;  // the step that it is at
  PlayerSteps::Attempt attempt;
  double nextLook = 0;
  bool isShownSomething = false;
  int stepsSinceWin = 0;
  int movesSinceWin = 0;
  int movesSinceRest = 0;
  Owner listener;
};

}  // namespace qv
