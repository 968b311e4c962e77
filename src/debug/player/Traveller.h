#pragma once

#include <functional>
#include <string>

#include "platform/base/Owner.h"
#include "platform/program/PlayerSteps.h"

namespace qv {

class Match3Manager;

// A scripted player that finds its own way: it follows every tutorial, wins every board, and presses the
// buttons that lead onwards. It may give itself moves and lives, but nothing else. The script fails if a
// level cannot be won, a window cannot be closed, or a Hold is never released.
class Traveller {
 public:
  Traveller();

  // Continues for one frame. Returns true once the player has arrived.
  bool Travel(TouchScript& player, const std::function<bool()>& hasArrived);

  // Whether this level is waiting for a move and no tutorial is active.
  static bool CanPlay(const std::string& chapter, int levelNumber);
  // Returns the name of the topmost window, or an empty string while windows or scenes are changing.
  static std::string OpenWindow();

 private:
  // The Choose methods return the next step as a line of a player's script, or an empty string.
  std::string Choose(World& world);
  std::string ChooseOnBoard(const Match3Manager& engine);
  std::string ChooseOnMap();
  void Begin(std::string next);

  std::string line;  // the current step
  PlayerSteps::Attempt attempt;
  double nextLook = 0;
  bool isShownSomething = false;
  int stepsSinceWin = 0;
  int movesSinceWin = 0;
  int movesSinceRest = 0;
  Owner listener;
};

}  // namespace qv
