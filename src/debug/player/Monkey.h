#pragma once

#include <deque>
#include <optional>
#include <string>

#include "platform/base/Random.h"
#include "platform/program/PlayerSteps.h"

namespace qv {

// A random player for stress tests. It taps, drags, resizes, minimises and presses Escape anywhere in the
// game, even if the game is not ready for it. Now and then it makes a good move or follows a tutorial, so
// that it reaches all parts of the game. It never quits the game.
class Monkey {
 public:
  // The random numbers are derived from the world's, so the same seed always leads to the same actions.
  explicit Monkey(World& world);

  // Must be called before each frame. Returns true when an action has been completed, which never happens
  // while the window is minimised.
  bool Play(TouchScript& player);
  void LiftOtherFinger();

  // Note adds a line to the log of recent actions, which all monkeys share. Trail returns this log.
  static void Note(const std::string& action);
  static std::string Trail();

 private:
  // The steps of a scripted player that perform one action. The methods below return no steps if their action
  // is not possible at the moment.
  using Steps = std::deque<std::string>;
  struct WeightedAction {
    int weight;
    Steps (Monkey::*action)();
  };

  Steps ChooseAction();
  Steps PressButton();
  Steps PressInScene();
  Steps PressAgain();
  Steps TapAnywhere();
  Steps DragAnywhere();
  Steps SwapAnyTiles();
  Steps UseOtherFinger();
  Steps TurnWheel();
  Steps HitEscape();
  Steps Resize();
  Steps Minimise();
  Steps Idle();
  Steps PressOnward();
  Steps MakeGoodMove();
  Steps PlayToEnd();
  Steps FollowTutorial();

  template <class Thing>
  std::optional<vec2> AnyInReach();
  vec2 AnyPixel();
  Steps TapAt(std::optional<vec2> pixel);

  inline static std::deque<std::string> trail;

  World& world;
  Random chance;
  Steps steps;
  PlayerSteps::Attempt attempt;
  double timeoutAt = 0;
  std::optional<vec2> lastTap;
  std::optional<vec2> otherFinger;  // position of a second finger that is held down
};

}  // namespace qv
